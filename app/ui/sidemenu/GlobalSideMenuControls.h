/*
 * Hands the clicks of a round button to a menu panel; SetPanel has to come before Activate, Panel
 * or a click, since these use the panel without a check.
 */
#pragma once

#include "app/ui/global/RoundControl.h"

namespace Zorvan {

class GlobalSideMenuPanel;

// The button that opens the side menu.
class GlobalSideMenuControls : public RoundControl {
 public:
  void SetPanel(GlobalSideMenuPanel* panel);
  GlobalSideMenuPanel& Panel() const;

  void Activate(SceneMainBase* sceneBase) override;
  Task<> OnClickInternal() override;
  void OpenSideMenu() { OnClickInternal().Forget(); }
  void ReturnToSideMenu(CancelToken token = {});
  void ShowNotice(bool isShown) { _noticeBadge->SetMark(isShown); }

 protected:
  void OnCreate() override;

 private:
  Ref<GlobalSideMenuPanel> _sideMenu;
};

}  // namespace Zorvan
