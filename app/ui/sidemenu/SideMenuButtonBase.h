#pragma once

#include "app/text/LocalizedText.h"
#include "app/ui/MainServices.h"
#include "app/ui/views/ViewManager.h"
#include "app/ui/widgets/NoticeBadge.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

class SceneMainBase;

// An entry of the side menu. All that most entries say is what they open:
//   class SideMenuFriendButton : public SideMenuButtonBase {
//     Task<> OnPressedAsync() override { return SelectAfterLoginBonusAsync(); }
//     Task<> OpenAsync() override { return OpenViewAsync<FriendView>(); }
//   };
// The menu slides out, closes when the thing is on the screen, and comes back when that fails.
class SideMenuButtonBase : public Component, protected MainServices {
 public:
  UiEvent<> OnSelected;
  // What the entry opens is on the screen.
  UiEvent<> OnShowed;

  void SetLook(std::string icon, LocalizedText::CatalogueText caption);
  // For each scene that shows the menu.
  void Initialize(SceneMainBase* sceneBase);
  // One entry at a time; for half a second after a click all of them are deaf.
  Task<> OnClickAsync();

  void EnableButton(bool isEnable);
  void BroadcastSelected() { OnSelected.Invoke(); }

 protected:
  void OnCreate() override;

  virtual void OnInitialize() {}
  // The menu is still open here, and stays so if the entry selects nothing.
  virtual Task<> OnPressedAsync() { return SelectAsync(); }
  // Runs while the menu slides out.
  virtual Task<> OpenAsync() = 0;

  Task<> SelectAsync();
  // A login bonus that is due shows in place of what the entry opens.
  Task<> SelectAfterLoginBonusAsync();

  template <class TView>
  Task<> OpenViewAsync(ViewParams<TView> params = {}) {
    _isOpenView = true;
    if (!co_await viewManager().ChangeViewAsync<TView>(std::move(params))) throw Canceled();
  }

  // For what opens once the menu is gone.
  Task<> SlideOutAsync();

  Ref<SceneMainBase> SceneBase;
  // The menu waits for the end of OpenAsync before it closes.
  bool _isOpenView = false;

  ELEMENT(Button, _button);
  ELEMENT(NoticeBadge, _noticeBadge);

 private:
  ELEMENT(Image, _icon);
  ELEMENT(Text, _captionText);
};

}  // namespace Zorvan
