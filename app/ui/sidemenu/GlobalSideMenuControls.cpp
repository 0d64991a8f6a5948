#include "app/ui/sidemenu/GlobalSideMenuControls.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"

namespace Zorvan {

void GlobalSideMenuControls::OnCreate() {
  RoundControl::OnCreate();
  SetLook("menu", Texts::MenuTitleText);
}

void GlobalSideMenuControls::SetPanel(GlobalSideMenuPanel* panel) {
  _sideMenu = panel;
  panel->IsSideMenuPanel = true;
}

GlobalSideMenuPanel& GlobalSideMenuControls::Panel() const {
  return *_sideMenu;
}

void GlobalSideMenuControls::Activate(SceneMainBase* sceneBase) {
  _sideMenu->Initialize(sceneBase);
  SetActive(true);
}

Task<> GlobalSideMenuControls::OnClickInternal() {
  return _sideMenu->ShowAsync();
}

void GlobalSideMenuControls::ReturnToSideMenu(CancelToken token) {
  // What closes may have been opened without the menu, in a scene that has none.
  if (Owner()->IsActiveSelf()) _sideMenu->ReturnToSideMenuAsync(token).Forget();
}

}  // namespace Zorvan
