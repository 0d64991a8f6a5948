#pragma once

#include "app/core/PlayerDataManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan {

// The user of this device, with the character that is played.
namespace SignedIn {

inline UserData& User() {
  return *PlayerDataManager::Current().User;
}
inline CharacterData& Character() {
  return *User().CharacterData;
}
inline bool MayModerate() {
  return SystemAuthorityExtensions::Intersect(Character().Authorities(),
                                              SystemAuthority::AreaManager);
}

}  // namespace SignedIn

}  // namespace Zorvan
