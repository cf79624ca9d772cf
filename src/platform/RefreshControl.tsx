import type { ComponentType } from 'react';
import { RefreshControl as PhoneRefreshControl, type RefreshControlProps } from 'react-native';

export const RefreshControl: ComponentType<RefreshControlProps> = PhoneRefreshControl;
