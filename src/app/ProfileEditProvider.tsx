import { createContext, useContext, useState, type ReactNode } from 'react';

interface ProfileEdit {
  isProfileEditing: boolean;
  setIsProfileEditing: (isEditing: unknown) => void;
}

const ProfileEditContext = createContext<ProfileEdit>({
  isProfileEditing: false,
  setIsProfileEditing: () => undefined,
});

/** The quick-action button hides while the member edits the profile. */
export const useProfileEdit = () => useContext(ProfileEditContext);

export function ProfileEditProvider({ children }: { children: ReactNode }) {
  const [isProfileEditing, setEditing] = useState(false);
  const setIsProfileEditing = (isEditing: unknown) => setEditing(Boolean(isEditing));
  return (
    <ProfileEditContext value={{ isProfileEditing, setIsProfileEditing }}>
      {children}
    </ProfileEditContext>
  );
}
