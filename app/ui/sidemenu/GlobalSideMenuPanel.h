#pragma once

#include <map>

#include "app/core/input/PlayerHold.h"
#include "app/ui/global/SafeAreaPanel.h"
#include "app/ui/panels/UIPanel.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "app/ui/sidemenu/SideMenuButtonBase.h"
#include "app/ui/sidemenu/SideMenuEntry.h"
#include "app/ui/sidemenu/animations/SidemenuOpenCloseAnimation.h"
#include "engine/assets/Template.h"
#include "engine/core/Tween.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The app's main menu. It slides in from the right, with an entry for each feature that has added
// one:
//   GlobalUIManager::Current().SideMenu().AddEntry<SideMenuFriendButton>(
//       {.Icon = "people", .Caption = Texts::FriendButtonText, .Place = 60});
class GlobalSideMenuPanel : public UIPanel {
 public:
  // It is built like its neighbours, unless there is a template "SideMenu/<its class>".
  template <class T>
  T* AddEntry(const SideMenuEntry& look) {
    const std::string name = Template::ShortNameOf<T>();
    T* entry = Template::Instantiate<T>(TemplateKey(look, name), RootOf(look));
    entry->Owner()->SetName(name);
    Insert(look, entry);
    return entry;
  }

  void Initialize(SceneMainBase* sceneBase);
  // Also from the choice of an entry until what it opens is on the screen.
  bool IsOpenSideMenu() const { return IsActive(); }
  Task<> ReturnToSideMenuAsync(CancelToken token = {});
  void CloseGlobalSideMenu();
  void SetOneTimeOnHiddenEvent(std::function<void()> action);
  void PanelHidden() override;

  void SetPortrait() { SetOrientation(true); }
  void SetLandscape() { SetOrientation(false); }
  // The switch for visitors' details, which only performers have.
  void SetLiverUserInfoUI();
  void UpdateButtonsNoticeIcon();
  // It scrolls, and shows an arrow, only where the entries don't fit.
  void CheckScrollable();
  void SetScrollable(bool isScrollable) { _scroll->SetEnabled(isScrollable); }
  void PausePlayerMove(bool paused) { _standing = paused ? PlayerHold::Take() : PlayerHold(); }

 protected:
  void OnCreate() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;
  Task<> ButtonSelectHideInternalAsync(CancelToken token) override;

 private:
  static std::string TemplateKey(const SideMenuEntry& look, const std::string& name);
  SceneObject* RootOf(const SideMenuEntry& look) const;
  void Insert(const SideMenuEntry& look, SideMenuButtonBase* entry);
  void SetOrientation(bool isPortrait);
  void FitScroll();
  Task<> SlideOutAsync(CancelToken token);
  void FadeShade(float alpha, double seconds);

  // By their places.
  std::multimap<int, Ref<SideMenuButtonBase>> _buttons;
  PlayerHold _standing;
  bool _isOut = true;
  Tween _shadeFade;

  ELEMENT(Image, _shade);
  ELEMENT(SidemenuOpenCloseAnimation, _sidemenuOpenCloseAnimation);
  ELEMENT(UISlideAnimation, _slideAnimation);
  ELEMENT(SceneObject, _bg);
  ELEMENT(SafeAreaPanel, _safeAreaPanel);
  ELEMENT(Text, _titleText);
  ELEMENT(Button, _closeButton);
  ELEMENT(ScrollView, _scroll);
  ELEMENT(SceneObject, _wideEntries);
  ELEMENT(SceneObject, _tileEntries);
  ELEMENT(SceneObject, _officialUserInfoParent);
  ELEMENT(Text, _officialUserInfoText);
  ELEMENT(Toggle, _toggleOfficialUserInfo);
  ELEMENT(SceneObject, _arrowIcon);
  ELEMENT(SceneObject, _arrowMark);
  TUNED(float, _portraitWidth, 940);
  TUNED(float, _landscapeWidth, 1524);
};

}  // namespace Zorvan
