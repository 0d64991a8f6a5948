#pragma once

#include <map>

#include "app/masterdata/tables/AvatarPartTables.h"
#include "app/startup/account/CreateUserController.h"
#include "app/startup/avatar/AvatarPartPicker.h"

namespace Zorvan {

// A small avatar maker for new characters. It lies over the title.
class CreateAvatarScene : public Component, private MainServices {
 public:
  static constexpr const char* SceneName = "Create";

  // Ends when the avatar has been saved on this device.
  static Task<> CreateAsync(CreateUserController::UserData profile);

 protected:
  void OnCreate() override;

 private:
  // The parts that new characters may wear, by kind.
  static std::map<EnumAvatarPartCategory, std::vector<std::int32_t>> StartingParts();
  Task<> SaveAsync();

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _messageText);
  ELEMENT(SceneObject, _pickerList);
  ELEMENT(Button, _decideButton);

  std::vector<Ref<AvatarPartPicker>> _pickers;
};

}  // namespace Zorvan
