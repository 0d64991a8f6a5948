#pragma once

#include "app/social/ownprofile/CreateUserController.h"
#include "app/ui/sidemenu/SideMenuViewBase.h"
#include "app/user/CharacterData.h"

namespace Zorvan {

enum class UserContentType : std::int32_t;

// The user edits the own profile. Its form follows the screen, with what has been entered.
class ProfileView : public SideMenuViewBase {
 public:
  Task<> InitAsync(CancelToken token);

 protected:
  void OnCreate() override;

 private:
  using UserData = CreateUserController::UserData;
  using Picture = ObservableValue<CharacterData::Image> CharacterData::*;

  CreateUserController* FormForScreen() const;
  void FollowScreen();
  // What was saved before a step failed stays saved, and the next try leaves it out.
  Task<> ProfileUpdateAsync(UserData data, CancelToken token);
  static Task<> SaveTextsAsync(UserData data, CancelToken token);
  static Task<> SavePictureAsync(std::shared_ptr<Texture> texture, UserContentType type,
                                 Picture picture, CancelToken token);
  static CharacterData& Character();

  ELEMENT(Text, _profileText);
  ELEMENT(CreateUserController, _createUserController);
  ELEMENT(CreateUserController, _landScapeCreateUserController);
  Ref<CreateUserController> _form;
};

}  // namespace Zorvan
