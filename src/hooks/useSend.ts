import type { ApiResponse } from '../api/client';
import { PermissionError } from '../api/errors';
import { useToast } from '../feedback/ToastProvider';

interface Texts {
  /** Said when the service refuses without a reason. */
  refusal?: string;
  /** What is said of a request that failed on its way. */
  failure?: (error: unknown) => string;
}

// The service gives its reasons for what it forbids.
const failureText = (error: unknown) =>
  error instanceof PermissionError ? error.message : 'Erreur réseau';

/**
 * Sends a change. When it is refused or fails the member is told why, and there is no answer. A
 * refusal often means that what they see is out of date: `reload` is called then.
 */
export function useSend(reload?: () => unknown) {
  const { showToast } = useToast();
  return async <Data>(
    change: () => Promise<ApiResponse<Data>>,
    { refusal = 'Erreur', failure = failureText }: Texts = {},
  ) => {
    const answer = await Promise.resolve()
      .then(change)
      .then((given) => {
        if (!given.success) reload?.();
        return given;
      })
      .catch((error: unknown) => ({ success: false, message: failure(error) }));
    if (answer.success) return answer as ApiResponse<Data>;
    showToast(answer.message || refusal, 'error');
    return null;
  };
}
