/*
 * Describes a character as its identity, what it wears, and two profiles that are kept apart by
 * who may see them.
 */
#pragma once

#include "app/api/ops/character/Avatar.h"

namespace Zorvan {

// What other players see of a character.
struct CharacterPublicProfile {
  // LastLogin and IsOfficial are the fields not marked Required, so code that reads them must cope
  // with their absence.
  RECORD(CharacterPublicProfile,
         (String, CharacterName, Required),
         (int32_t, CharacterStatus, Required),
         (String, IconPath, Required),
         (String, HeaderImagePath, Required),
         (String, Profile, Required),
         (String, LastLogin),
         (String, SelectedAvatarId, Required),
         (bool, IsOfficial));
};

// What only its owner sees of a character.
struct CharacterPrivateProfile {
  RECORD(CharacterPrivateProfile,
         (String, UserId, Required),
         (String, Details, Required));
};

struct Character {
  // The boxed fields share their types' names, hence the written-out namespace.
  RECORD(Character,
         (String, CharacterId, Required),
         (int64_t, CharacterCode, Required),
         (Box<Zorvan::Avatar>, Avatar, Required),
         (Box<Zorvan::CharacterPublicProfile>, CharacterPublicProfile, Required),
         (Box<Zorvan::CharacterPrivateProfile>, CharacterPrivateProfile, Required));
};

}  // namespace Zorvan
