#include "app/avatar/character/RoomCharacterNameplateSource.h"

#include "app/avatar/character/RoomCharacter.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

namespace {
CharacterData& Own() {
  return *MainSystem::Instance()->PlayerData->User->CharacterData;
}
}  // namespace

RoomCharacterNameplateSource::RoomCharacterNameplateSource(RoomCharacter& roomCharacter)
    : _characterId(Own().ID), _roomCharacter(&roomCharacter) {}

bool RoomCharacterNameplateSource::IsEnable() const {
  return _isEnable && _roomCharacter && _roomCharacter->IsAvatarVisible();
}

// Asked of the character each time: a new model has a new head.
Vector3 RoomCharacterNameplateSource::Position() const {
  if (!_roomCharacter || !_roomCharacter->HeadObjectTransform) return {};
  return _roomCharacter->HeadObjectTransform->Position() +
         Vector3::Up() * _roomCharacter->NameplateOffset;
}

Stream<std::string>* RoomCharacterNameplateSource::Name() {
  return &Own().Name;
}

Stream<std::string>* RoomCharacterNameplateSource::BadgeIds() {
  return &UserSettings::Current().BadgeIds;
}

Stream<SystemAuthority>* RoomCharacterNameplateSource::Authorities() {
  return &Own().AuthoritiesObservable();
}

Stream<bool>* RoomCharacterNameplateSource::IsLive() {
  return &UserSettings::Current().IsLiveStreamingState;
}

}  // namespace Zorvan
