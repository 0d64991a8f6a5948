#pragma once

#include "app/ui/global/nameplates/INameplateSource.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

class RoomCharacter;

// The player's own nameplate where there is no session. Made once the character has its model.
class RoomCharacterNameplateSource : public INameplateSource {
 public:
  explicit RoomCharacterNameplateSource(RoomCharacter& roomCharacter);

  void SetEnable(bool isEnable) { _isEnable = isEnable; }

  bool IsEnable() const override;
  bool IsRemote() const override { return false; }
  Vector3 Position() const override;
  Stream<std::string>* Name() override;
  Stream<std::string>* BadgeIds() override;
  Stream<SystemAuthority>* Authorities() override;
  Stream<bool>* IsLive() override;
  Stream<std::string>* CharacterId() override { return &_characterId; }

 private:
  ObservableValue<std::string> _characterId;
  Ref<RoomCharacter> _roomCharacter;
  bool _isEnable = false;
};

}  // namespace Zorvan
