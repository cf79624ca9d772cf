import { createContext, useContext, useState, type ReactNode } from 'react';

interface ProfileEdit {
  isProfileEditing: boolean;
  setIsProfileEditing: (isEditing: unknown) => void;
}

const ProfileEditContext = createContext<ProfileEdit>({
  isProfileEditing: false,
  setIsProfileEditing: () => undefined,
});

/** Whether the member is editing the profile: the quick-action button then leaves the form alone. */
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
