#pragma once

#include <functional>
#include <vector>

#include "app/core/IBackButtonHandle.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/ui/global/ShareControlManager.h"
#include "app/ui/global/UIPanelGroup.h"
#include "app/ui/global/UprightHold.h"
#include "engine/device/DeviceScreen.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

class Canvas;
class ElPanel;
class GlobalSideMenuControls;
class GlobalSideMenuPanel;
class MainSystem;
class NameplatePanel;
class OnScreenControls;
class PlayerNameSwitcher;
class PointerClickListener;
class ReferenceResolutionManager;
class ScreenRotateButton;
class ScreenTurner;
class SequentialEmoteController;
class Texture;

// What stays on the screen over every scene: the stick, the shared buttons, the side menu and the
// other pop-up panels, and the nameplates.
//   GlobalUIManager::Current().ForcePortrait();
class GlobalUIManager : public Component, public IBackButtonHandle {
 public:
  static GlobalUIManager& Current();
  // Builds it on the resident object, around the canvas of the views.
  static GlobalUIManager* AddTo(MainSystem& mainSystem, SceneObject* viewCanvas);
  void InitGlobalCanvasScaler(ReferenceResolutionManager& resolutions);

  // --- What features bring, each from its own function.

  // A control that shows in the scenes whose setting has all bits of the type.
  template <class T>
  T* AddControl(ControlType type, ControlPlace place) {
    return _shareControlManager->Add<T>(type, place);
  }
  // A pop-up panel, hidden at first; only one of them is open at a time.
  template <class T>
  T* AddPanel(std::string_view templateKey = Template::ShortNameOf<T>()) {
    return AddPanelTo<T>(_sharePanelRoot, templateKey);
  }
  // One that keeps to the middle of a screen that lies.
  template <class T>
  T* AddEmotePanel(std::string_view templateKey = Template::ShortNameOf<T>()) {
    return AddPanelTo<T>(_emoteMenuPanel, templateKey);
  }
  GlobalSideMenuPanel& SideMenu() const;

  // --- What shows.

  void OnSceneMainBaseLoaded(SceneMainBase* sceneBase);
  void ApplySetting(SceneMainBase* sceneBase, const GlobalUISetting& setting);
  // The stick, the shared controls and the currency panel.
  std::vector<SceneObject*> MainObjects() const;
  void SetVisibility(bool isVisible);
  // While a special camera has the screen.
  void SetUIVisible(bool isVisible);
  void SetViewVisible(bool isVisible) { _viewCanvas->SetActive(isVisible); }
  Canvas* ControlCanvas() const;
  void SetControlCanvasVisible(bool isVisible);
  bool GetControlCanvasVisible() const;
  void SetShareControlEnable(bool isEnabled) { _shareControlManager->SetActive(isEnabled); }
  void SetMoveControlEnable(bool isEnabled);
  void SetOnScreenControlEnable(bool isEnabled);
  void SetElPanelActive(bool isActive);
  bool IsElPanelActive() const;
  void SetShowRange(bool isShown);
  void ResetJoyStick();
  void SetUserInputEnable(bool isEnabled);

  // --- The shared controls.

  ControlType CurrentControlType() const { return _shareControlManager->CurrentControlType(); }
  void SetShareControlType(SceneMainBase* sceneBase, ControlType type) {
    _shareControlManager->Apply(sceneBase, type);
  }
  // Hides the others until they are restored. False when no control showed.
  bool DisplayControlType(SceneMainBase* sceneBase, const std::vector<ControlType>& types) {
    return _shareControlManager->DisplayControlType(sceneBase, types);
  }
  void RestoreDisplayControlType(SceneMainBase* sceneBase) {
    _shareControlManager->RestoreDisplayControlType(sceneBase);
  }
  template <class T>
  std::vector<T*> GetGlobalControls() const {
    return _shareControlManager->GetControls<T>();
  }
  // The first of its class, or none: GetGlobalControl<LiveMicrophone>().
  template <class T>
  T* GetGlobalControl() const {
    return _shareControlManager->GetControl<T>();
  }
  Zorvan::PlayerNameSwitcher* PlayerNameSwitcher() const;
  Zorvan::ScreenRotateButton* ScreenRotateButton() const;
  GridLayoutGroup* LeftShareButtonsGridLayout() const;
  // Room above the left buttons, for what a scene shows there.
  void SetShareControlLeftButtonTop(int topValuePortrait, int topValueLandscape);
  void MenuButtonInteractState(bool isInteractable);
  bool IsMenuButtonInteractState() const { return _menuButtonInteractState; }
  void UpdateEmoteButtonNotificationState();
  bool GetEmoteButtonInteractable() const;
  void SetEmoteButtonInteractable(bool isInteractable);
  void AddHalloween2023UIAdjustObject() { _shareControlManager->AddHalloween2023AdjustObject(); }
  void RemoveHalloween2023AdjustObject() {
    _shareControlManager->RemoveHalloween2023AdjustObject();
  }
  void SetHalloween2023AdjustObjectSiblingIndex() {
    _shareControlManager->SetHalloween2023AdjustObjectSiblingIndex();
  }
  // A banner for somebody who has come in; the icon may be none.
  void AddEventNotification(std::shared_ptr<Texture> icon, const std::string& text);
  Ref<Zorvan::SequentialEmoteController> SequentialEmoteController;

  // --- The side menu.

  bool IsOpenSideMenu() const;
  void OpenSideMenu();
  // For what an entry has opened, when it closes.
  void ReturnToSideMenu();
  // A mark on the button that opens it.
  void ShowMenuNotice(bool isShown);
  void CloseGlobalSideMenu();
  void SetLiverUserInfoUI();
  void SetOneTimeOnHiddenEvent(std::function<void()> action);
  bool IsSideManagementMenuOpenArchive = true;

  // --- How the screen lies: ScreenTurner says who decides it.

  // To the other orientation, with everything laid out anew.
  Task<> ScreenRotate();
  // Only the screen itself.
  Task<> ScreenSwitch();
  void ForcePortrait() { TurnUprightAsync().Forget(); }
  // For a screen that is made for an upright one only. In a wide window it stands in the middle, and
  // turns back by itself when nothing is open any more and nobody holds it.
  Task<UprightHold> TurnUprightAsync();
  // After something that needed portrait: a scene that is only seen in landscape turns back.
  Task<> TryApplyForceLandscapeAsync();
  static void ScreenRotatedAction(const std::function<void()>& portraitAction,
                                  const std::function<void()>& landscapeAction);
  template <class TPortrait, class TLandscape>
  static auto ScreenRotatedFunc(TPortrait portraitFunc, TLandscape landscapeFunc) {
    return IsScreenLandscape() ? landscapeFunc() : portraitFunc();
  }
  static bool IsScreenLandscape();
  // The scene turns the screen back whenever it stands upright.
  static bool IsLandscapeForced();
  static bool CheckIsTablet();

  bool IsScreenRotating() const;
  // As everything is laid out.
  bool IsPortrait() const;
  bool IsTablet() const { return CheckIsTablet(); }
  float Scalefactor() const;
  // Changes at the end of a turn, also of one that came from the window's own size.
  ObservableValue<ScreenOrientation> orientation{ScreenOrientation::Portrait};

  // --- Panels and the rest.

  bool BackButtonPressHandle() override { return _panelGroup.HideCurrent(); }
  void OnClickFrontBackPanel() { _panelGroup.HideCurrent(); }
  // All but the side menu.
  void CloseAllSharePanels();
  template <class T>
  T* GetPanel() const {
    for (const Ref<UIPanel>& panel : _panelGroup.Panels()) {
      if (T* found = dynamic_cast<T*>(panel.Get())) return found;
    }
    return nullptr;
  }
  // Taps on the world.
  Stream<PointerEvent>& OnControlBackPanelClickedObservable() const;
  Stream<PointerEvent>& OnControlBackPanelDoubleClickedObservable() const;
  Zorvan::NameplatePanel* NameplatePanel() const;
  void DisplayLiverUI(bool isShown);

 protected:
  void OnCreate() override;
  void OnEnabled() override { ResetJoyStick(); }

 private:
  template <class T>
  T* AddPanelTo(SceneObject* root, std::string_view templateKey) {
    T* panel = Template::Instantiate<T>(templateKey, root);
    panel->SetActive(false);
    _panelGroup.Add(panel);
    return panel;
  }

  void BuildControlCanvas();
  void BuildFrontCanvas();
  void TellControlsWhere(const SceneMainBase& sceneBase);
  void FollowScreen();
  void SetEmotePanelLayout();

  Ref<ScreenTurner> _turner;
  Ref<Canvas> _controlCanvas;
  Ref<Canvas> _frontCanvas;
  Ref<SceneObject> _viewCanvas;
  Ref<OnScreenControls> _onScreenControl;
  Ref<ShareControlManager> _shareControlManager;
  Ref<GlobalSideMenuControls> _sideMenuControls;
  Ref<SceneObject> _header;
  Ref<ElPanel> _elPanel;
  Ref<Zorvan::NameplatePanel> _nameplatePanel;
  Ref<PointerClickListener> _controlPanelClickListener;
  Ref<SceneObject> _frontBackPanel;
  Ref<SceneObject> _sharePanelRoot;
  Ref<SceneObject> _emoteMenuPanel;
  UIPanelGroup _panelGroup;
  bool _menuButtonInteractState = true;
};

}  // namespace Zorvan
