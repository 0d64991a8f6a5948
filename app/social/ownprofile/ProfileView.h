#pragma once

#include "app/social/ownprofile/CreateUserController.h"
#include "app/ui/sidemenu/SideMenuViewBase.h"
#include "app/user/CharacterData.h"

namespace Zorvan {

enum class UserContentType : std::int32_t;

// The user edits the own profile. What is under way when the view closes is saved all the same.
class ProfileView : public SideMenuViewBase {
 public:
  // What has been entered waits under what a notice leads to.
  bool IsCachedView() const override { return true; }
  Task<> InitAsync(CancelToken token);

 protected:
  void OnCreate() override;

 private:
  using UserData = CreateUserController::UserData;
  using Picture = ObservableValue<CharacterData::Image> CharacterData::*;

  void CreateForm();
  // What was saved before a step failed stays saved, and the next try leaves it out.
  Task<> ProfileUpdateAsync(UserData data);
  static Task<> SaveTextsAsync(UserData data);
  static Task<> SavePictureAsync(std::shared_ptr<Texture> texture, UserContentType type,
                                 Picture picture);
  static CharacterData& Character();

  ELEMENT(Text, _profileText);
  ELEMENT(SceneObject, _formParent);
  Ref<CreateUserController> _form;
};

}  // namespace Zorvan
