import { accountPictures } from '../api/accountPictures';
import { useRecord } from './useRecord';

export function useResidenceDoc(address?: string | null) {
  const { data, failure } = useRecord(
    ['residence document', address],
    () => accountPictures.residenceDoc(address!),
    { enabled: !!address },
  );
  return { picture: data, hasFailed: failure !== null };
}
