import { accountPictures } from '../api/accountPictures';
import { useRecord } from './useRecord';

/** The picture of a proof of residence, fetched for who may see it. */
export function useResidenceDoc(address?: string | null) {
  const { data, failure } = useRecord(
    ['residence document', address],
    () => accountPictures.residenceDoc(address!),
    { enabled: !!address },
  );
  return { picture: data, hasFailed: failure !== null };
}
