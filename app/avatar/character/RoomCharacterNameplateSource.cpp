/*
 * Feeds the player's own nameplate from the signed-in character, the user settings and the model
 * in the room. Visibility and position are worked out from the character at each call, while the
 * name, badges, authorities and live state are handed out as pointers to streams that live
 * elsewhere.
 */
#include "app/avatar/character/RoomCharacterNameplateSource.h"

#include "app/avatar/character/RoomCharacter.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

RoomCharacterNameplateSource::RoomCharacterNameplateSource(RoomCharacter& roomCharacter)
    : _characterId(SignedIn::Character().ID), _roomCharacter(&roomCharacter) {}

bool RoomCharacterNameplateSource::IsEnable() const {
  // Off until SetEnable(true); the reference is tested before its use, so a plate without a
  // character counts as disabled.
  return _isEnable && _roomCharacter && _roomCharacter->IsAvatarVisible();
}

// Asked of the character each time: a new model has a new head.
Vector3 RoomCharacterNameplateSource::Position() const {
  if (!_roomCharacter || !_roomCharacter->HeadObjectTransform) return {};
  return _roomCharacter->HeadObjectTransform->Position() +
         Vector3::Up() * _roomCharacter->NameplateOffset;
}

Stream<std::string>* RoomCharacterNameplateSource::Name() {
  return &SignedIn::Character().Name;
}

Stream<std::string>* RoomCharacterNameplateSource::BadgeIds() {
  return &UserSettings::Current().BadgeIds;
}

Stream<SystemAuthority>* RoomCharacterNameplateSource::Authorities() {
  return &SignedIn::Character().AuthoritiesObservable();
}

Stream<bool>* RoomCharacterNameplateSource::IsLive() {
  return &UserSettings::Current().IsLiveStreamingState;
}

}  // namespace Zorvan
