#pragma once

#include <set>

#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/preview/AvatarModelLoader.h"
#include "app/core/SceneTransitionManager.h"
#include "app/user/UserSettings.h"
#include "engine/assets/Template.h"
#include "tests/app/avatar/AvatarTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// A guest who can open the avatar editor, as the side menu does for users with an account.
class EditorTest : public AvatarTest {
 protected:
  void OpenEditor() {
    MainSystem::Instance()->SceneTransition->GoTo(CreateAvatarManager::SceneName);
    App().Until([&] { return App().CanPress("previewButton"); }, "the editor");
    AwaitRest(App());
  }
  void Tap(std::initializer_list<std::string> controls) {
    for (const std::string& control : controls) {
      // What has just been made has no place yet.
      App().Frames(2);
      App().Tap(control);
      AwaitRest(App());
    }
  }
  // A tab that lies beyond the edge is dragged into view.
  void OpenTab(const std::string& category) {
    for (int drags = 0; drags < 8 && !App().CanPress("tab" + category); ++drags) {
      App().Drag("categoryButtons", {-250, 0}, 0.5);
      AwaitRest(App());
    }
    Tap({"tab" + category});
  }
  void Save() {
    App().Tap("saveButton");
    WaitForRoom();
  }
  void WaitForRoom() {
    App().Until(
        [&] { return App().SceneName() == "MyRoom" && !Transitions().LoadingWindowActive(); },
        "the room");
    AwaitRest(App());
  }

  static SceneTransitionManager& Transitions() { return *MainSystem::Instance()->SceneTransition; }
  static CreateAvatarManager& Editor() { return *CreateAvatarManager::Instance(); }
  static SceneObject* Model() { return AvatarModelLoader::Instance()->CreateAvatar(); }
  // 0 for an empty slot.
  static std::int32_t Chosen(EnumMenuCategory slot) {
    const CreateAvatarUserData* selection = Editor().UserDataManager.Find(slot);
    return selection ? selection->Equip.PartsID : 0;
  }
  static std::set<std::int32_t> Worn() {
    const std::vector<std::int32_t> items = ItemsOf(*Own().Avatar);
    return {items.begin(), items.end()};
  }
  // Something that the editor itself does not show, in the place of its menus.
  template <class T>
  T* Mount(std::string_view key) {
    SceneObject* place = App().Find("modes");
    for (SceneObject* mode : place->Children()) mode->SetActive(false);
    return Template::Instantiate<T>(key, place);
  }
};

}  // namespace Zorvan
