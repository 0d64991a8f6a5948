/*
 * Builds the UI that stays while scenes change, and lets other code show, hide and steer it. AddTo
 * makes two canvases, one for the touch area, the stick and the shared controls, the other for
 * menus and panels that open over them. OnCreate needs both: it subscribes to scene loads, view
 * changes, player holds and turns of the screen. From then on a loaded scene's setting decides
 * what shows, and a turn lays the controls out again. Many other methods only pass a call on to
 * the side menu, the turner or the controls.
 */
#include "app/ui/global/GlobalUIManager.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneMainBase.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/core/util/ScreenOrientationExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/ui/gestures/PointerClickListener.h"
#include "app/ui/global/ElPanel.h"
#include "app/ui/global/IEmoteButton.h"
#include "app/ui/global/IEventNotificationPanel.h"
#include "app/ui/global/SafeAreaPanel.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/global/ScreenRotateButton.h"
#include "app/ui/global/ScreenTurner.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "app/ui/global/sticks/OnScreenControls.h"
#include "app/ui/global/sticks/StickMoveController.h"
#include "app/ui/global/sticks/WorldTouchArea.h"
#include "app/ui/layout/ReferenceResolutionManager.h"
#include "app/ui/layout/ScreenScale.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/sidemenu/GlobalSideMenuControls.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/ButtonOver.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/IKeyboardStops.h"

namespace Zorvan {

namespace {

constexpr float EmoteMenuLandscapeMargin = 550;

// Lies behind an open panel, which is above all screens. A tap beside that closes it; the keys have
// the back key for that.
struct PanelGround : Component, IKeyboardStops {
  // Empty, so that the ground offers the keyboard nothing to stop at, although it can be clicked.
  std::vector<Rect> KeyboardStops() override { return {}; }
  void OnBackKey() {
    PlaySe(Se::Cancel);
    GlobalUIManager::Current().BackButtonPressHandle();
  }
};

SceneObject* CreateFilling(std::string name, SceneObject* parent) {
  SceneObject* object = CreateUi(std::move(name), parent);
  RectTransform::Of(object)->Stretch();
  return object;
}

}  // namespace

// Callable only once AddTo has stored the manager in the main system.
GlobalUIManager& GlobalUIManager::Current() {
  return *MainSystem::Instance()->GlobalUIManager;
}

GlobalUIManager* GlobalUIManager::AddTo(MainSystem& mainSystem, SceneObject* viewCanvas) {
  auto* manager = SceneObject::Create("GlobalUI", mainSystem.Owner())->Add<GlobalUIManager>();
  manager->_viewCanvas = viewCanvas;
  manager->_nameplatePanel =
      SceneObject::Create("Nameplates", manager->Owner())->Add<Zorvan::NameplatePanel>();
  manager->_turner = manager->Owner()->Add<ScreenTurner>();
  manager->BuildControlCanvas();
  manager->BuildFrontCanvas();
  // Comes last, so code that runs while the canvases are being built can't reach this manager
  // through Current() yet.
  mainSystem.GlobalUIManager = manager;
  return manager;
}

void GlobalUIManager::BuildControlCanvas() {
  _controlCanvas = Canvas::Create("ControlCanvas", UiLayers::Controls, Owner());
  // The touch area fills the canvas itself and not the safe area, so the world can be touched
  // beside the controls up to the edges.
  SceneObject* world = CreateFilling("WorldTouchArea", _controlCanvas->Owner());
  _controlPanelClickListener = world->Add<PointerClickListener>();
  // Hands at a mouse are slower than thumbs.
  _controlPanelClickListener->DoubleClickDeltaTime = EventSystem::DoubleClickSeconds;
  world->Add<WorldTouchArea>();

  SceneObject* safeArea = CreateFilling("SafeArea", _controlCanvas->Owner());
  safeArea->Add<SafeAreaPanel>();
  _onScreenControl = CreateFilling("OnScreenControls", safeArea)->Add<OnScreenControls>();
  // The click listener has to exist by now, since the controls are built with it.
  _onScreenControl->Build(_controlPanelClickListener);
  _shareControlManager =
      Template::Instantiate<ShareControlManager>("GlobalUI/ShareControls", safeArea);
  // A parent of its own for the balance, so that SetUIVisible can hide it without changing the
  // panel's own switch, which belongs to the scene's setting.
  _header = CreateFilling("Header", safeArea);
  _elPanel = Template::Instantiate<ElPanel>("GlobalUI/ElPanel", _header);
}

void GlobalUIManager::AddEventNotification(std::shared_ptr<Texture> icon, const std::string& text) {
  // Without such a control the notification is dropped; it isn't kept for later.
  if (auto* panel = GetGlobalControl<IEventNotificationPanel>()) panel->AddNotification(icon, text);
}

void GlobalUIManager::BuildFrontCanvas() {
  _frontCanvas = Canvas::Create("FrontCanvas", UiLayers::GlobalUi, Owner());
  SceneObject* front = _frontCanvas->Owner();
  _frontBackPanel = CreateFilling("frontBackPanel", front);
  ButtonOver(_frontBackPanel)->OnClick.AddListener([this] { OnClickFrontBackPanel(); });
  _frontBackPanel->Add<PanelGround>();
  _emoteMenuPanel = CreateFilling("EmoteMenus", front);
  _sharePanelRoot = CreateFilling("SharePanels", front);

  _sideMenuControls = AddControl<GlobalSideMenuControls>(ControlType::Menu, ControlPlace::Corner);
  // SideMenu() asks these controls for the panel, so they are given it here, before anything can
  // call the methods that go through it.
  _sideMenuControls->SetPanel(AddPanel<GlobalSideMenuPanel>("SideMenu/Panel"));
}

void GlobalUIManager::InitGlobalCanvasScaler(ReferenceResolutionManager& resolutions) {
  // Both canvases follow the same resolution, so that sizes on one match those on the other.
  resolutions.Resolution().Subscribe(this, [this](Vector2 resolution) {
    _controlCanvas->SetReferenceResolution(resolution);
    _frontCanvas->SetReferenceResolution(resolution);
  });
}

void GlobalUIManager::OnCreate() {
  // Comes before the subscription, so that whatever the panel group reports has the last word.
  _frontBackPanel->SetActive(false);
  _panelGroup.PanelShowingObservable().Subscribe(
      this, [this](bool isShowing) { _frontBackPanel->SetActive(isShowing); });
  MainSystem::Instance()->AddBackKeyCover(_frontBackPanel->Get<PanelGround>(),
                                          &PanelGround::OnBackKey);
  // Keys and events get past an open panel, which would lie over whatever comes.
  const auto giveWay = [this] { CloseAllSharePanels(); };
  // The side menu stays open through these three signals, since CloseAllSharePanels passes it
  // over.
  PlayerHold::OnTaken().Subscribe(this, giveWay);
  // The view manager and the scene transition are looked up just once. One that is missing now is
  // skipped, and nothing here subscribes to it later.
  if (ViewManager* views = MainSystem::Instance()->ViewManager.Get()) {
    views->OnChangeViewStarted().Subscribe(this, giveWay);
    views->AddViewStartedObservable().Subscribe(this, giveWay);
  }
  if (SceneTransitionManager* transition = MainSystem::Instance()->SceneTransition) {
    transition->OnSceneMainBaseLoaded.Subscribe(
        this, [this](SceneMainBase* sceneBase) { OnSceneMainBaseLoaded(sceneBase); });
  }
  _turner->Orientation.Subscribe(this, [this](ScreenOrientation now) {
    // Laid out before the new value goes out, so that whoever observes the orientation finds the
    // controls already arranged for it.
    FollowScreen();
    orientation.Set(now);
  });
  // The main objects stay hidden until a loaded scene brings a setting.
  SetVisibility(false);
}

GlobalSideMenuPanel& GlobalUIManager::SideMenu() const {
  return _sideMenuControls->Panel();
}

// A scene without a setting hides the main objects, but its controls are still told where the user
// is. Without a scene there is nothing to tell, so it returns early.
void GlobalUIManager::OnSceneMainBaseLoaded(SceneMainBase* sceneBase) {
  if (!sceneBase) return SetVisibility(false);
  if (const auto setting = sceneBase->GetGlobalUISetting()) {
    ApplySetting(sceneBase, *setting);
  } else {
    SetVisibility(false);
  }
  TellControlsWhere(*sceneBase);
}

// Also brings back what SetVisibility(false) hid for an earlier scene. The setting decides about
// the on-screen controls and the balance; the share controls are always enabled and get their own
// part of it in Begin.
void GlobalUIManager::ApplySetting(SceneMainBase* sceneBase, const GlobalUISetting& setting) {
  SetOnScreenControlEnable(setting.EnableOnScreenControl);
  SetElPanelActive(setting.EnableElPanel);
  SetShareControlEnable(true);
  _shareControlManager->Begin(sceneBase, setting.Control);
}

void GlobalUIManager::TellControlsWhere(const SceneMainBase& sceneBase) {
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  // The room is asked about first, so that it wins over an area that the player data may hold at
  // the same time. With neither, the name is empty and the id 0.
  if (IsScene(&sceneBase, SceneNames::MyRoom)) {
    _shareControlManager->SetCurrentArea("MyRoom", 0);
  } else if (area) {
    _shareControlManager->SetCurrentArea(Localized(area->Name, area->NameEn).Str(), area->Id);
  } else {
    _shareControlManager->SetCurrentArea("", 0);
  }
}

// What SetVisibility switches together. The touch area, the nameplates and the front canvas are
// not among them, so they aren't affected by a scene without a setting.
std::vector<SceneObject*> GlobalUIManager::MainObjects() const {
  return {_onScreenControl->Owner(), _shareControlManager->Owner(), _elPanel->Owner()};
}

void GlobalUIManager::SetVisibility(bool isVisible) {
  for (SceneObject* object : MainObjects()) object->SetActive(isVisible);
}

// Switches the stick and the header rather than the on-screen controls and the balance panel as a
// whole. What the scene's setting chose for those two is therefore still there when the UI comes
// back.
void GlobalUIManager::SetUIVisible(bool isVisible) {
  SetMoveControlEnable(isVisible);
  _header->SetActive(isVisible);
  SetViewVisible(isVisible);
  SetShareControlEnable(isVisible);
}

Canvas* GlobalUIManager::ControlCanvas() const {
  return _controlCanvas;
}

void GlobalUIManager::SetControlCanvasVisible(bool isVisible) {
  _controlCanvas->SetActive(isVisible);
  // What a hidden control has opened would lie over whatever they give way to.
  if (!isVisible) CloseAllSharePanels();
}

bool GlobalUIManager::GetControlCanvasVisible() const {
  return _controlCanvas->Owner()->IsActiveSelf();
}

// Only the stick; SetOnScreenControlEnable switches the whole component that holds it.
void GlobalUIManager::SetMoveControlEnable(bool isEnabled) {
  _onScreenControl->MoveStick().SetActive(isEnabled);
}

void GlobalUIManager::SetOnScreenControlEnable(bool isEnabled) {
  _onScreenControl->SetActive(isEnabled);
}

void GlobalUIManager::SetElPanelActive(bool isActive) {
  _elPanel->SetActive(isActive);
}
bool GlobalUIManager::IsElPanelActive() const {
  return _elPanel->Owner()->IsActiveSelf();
}
void GlobalUIManager::SetShowRange(bool isShown) {
  _onScreenControl->MoveStick().ShowRange(isShown);
}
void GlobalUIManager::ResetJoyStick() {
  _onScreenControl->ResetToDefault();
}

void GlobalUIManager::SetUserInputEnable(bool isEnabled) {
  // Reset before the input goes off, so that a stick held at that moment isn't left as it was.
  if (!isEnabled) ResetJoyStick();
  _onScreenControl->SetEnable(isEnabled);
  // The touch area sits on the same object as the click listener and is found through it.
  _controlPanelClickListener->Get<WorldTouchArea>()->TurnsView = isEnabled;
}

PlayerNameSwitcher* GlobalUIManager::PlayerNameSwitcher() const {
  // Inside the class the method's name hides that of the type, so the type needs its namespace.
  // The result may be null, as with the other lookups of this kind.
  return GetGlobalControl<Zorvan::PlayerNameSwitcher>();
}

ScreenRotateButton* GlobalUIManager::ScreenRotateButton() const {
  return GetGlobalControl<Zorvan::ScreenRotateButton>();
}

GridLayoutGroup* GlobalUIManager::LeftShareButtonsGridLayout() const {
  return _shareControlManager->LeftButtonsGridLayout();
}

// Keeps both values but applies only the one for the screen as it is now: with 100 and 40, an
// upright screen gets 100.
void GlobalUIManager::SetShareControlLeftButtonTop(int topValuePortrait, int topValueLandscape) {
  _shareControlManager->TopValuePortrait = topValuePortrait;
  _shareControlManager->TopValueLandscape = topValueLandscape;
  _shareControlManager->SetLeftControlTop(IsScreenLandscape() ? topValueLandscape
                                                              : topValuePortrait);
}

void GlobalUIManager::MenuButtonInteractState(bool isInteractable) {
  _menuButtonInteractState = isInteractable;
  _shareControlManager->SetMenuButtonInteract(isInteractable);
  _shareControlManager->SetLeftButtonLayoutShowState(isInteractable);
}

void GlobalUIManager::UpdateEmoteButtonNotificationState() {
  if (auto* button = GetGlobalControl<IEmoteButton>()) button->UpdateNotificationState();
}

bool GlobalUIManager::GetEmoteButtonInteractable() const {
  const auto* button = GetGlobalControl<IEmoteButton>();
  // The emote button is known here only by its interface, so this casts across to the control
  // base. A cast to a reference throws std::bad_cast if the button doesn't derive from that.
  // Without a button the answer is false.
  return button && dynamic_cast<const GlobalControlBase&>(*button).IsInteractable();
}

void GlobalUIManager::SetEmoteButtonInteractable(bool isInteractable) {
  if (auto* button = GetGlobalControl<IEmoteButton>()) {
    dynamic_cast<GlobalControlBase&>(*button).SetInteractable(isInteractable);
  }
}

bool GlobalUIManager::IsOpenSideMenu() const {
  return SideMenu().IsOpenSideMenu();
}
void GlobalUIManager::OpenSideMenu() {
  _sideMenuControls->OpenSideMenu();
}
void GlobalUIManager::ReturnToSideMenu() {
  _sideMenuControls->ReturnToSideMenu();
}
void GlobalUIManager::ShowMenuNotice(bool isShown) {
  _sideMenuControls->ShowNotice(isShown);
}
void GlobalUIManager::CloseGlobalSideMenu() {
  SideMenu().CloseGlobalSideMenu();
}
void GlobalUIManager::SetLiverUserInfoUI() {
  SideMenu().SetLiverUserInfoUI();
}

void GlobalUIManager::SetOneTimeOnHiddenEvent(std::function<void()> action) {
  SideMenu().SetOneTimeOnHiddenEvent(std::move(action));
}

Task<> GlobalUIManager::ScreenRotate() {
  return _turner->TurnAsync();
}
Task<> GlobalUIManager::ScreenSwitch() {
  return _turner->SwitchAsync();
}
Task<UprightHold> GlobalUIManager::TurnUprightAsync() {
  return _turner->TurnUprightAsync();
}
bool GlobalUIManager::IsScreenRotating() const {
  return _turner->IsTurning();
}
// Goes by the published orientation, which is set only after FollowScreen() has run. Code called
// from there has to use IsScreenLandscape(), which asks the turner directly.
bool GlobalUIManager::IsPortrait() const {
  return !IsLandscape(orientation.Value());
}
bool GlobalUIManager::IsScreenLandscape() {
  return ScreenTurner::Lies();
}
bool GlobalUIManager::IsLandscapeForced() {
  return ScreenTurner::IsForcedToLie();
}

void GlobalUIManager::FollowScreen() {
  using ScreenType = StickMoveController::ScreenType;
  _shareControlManager->ScreenRotated();
  SetEmotePanelLayout();
  _onScreenControl->MoveStick().SetSize(IsScreenLandscape() ? ScreenType::Horizontal
                                                            : ScreenType::Vertical);
}

void GlobalUIManager::SetEmotePanelLayout() {
  // A lying screen keeps 550 free on two opposite sides of the emote menus, an upright one lets
  // them fill the whole width.
  const float margin = IsScreenLandscape() ? EmoteMenuLandscapeMargin : 0;
  RectTransform::Of(_emoteMenuPanel)->Stretch(margin, 0, margin, 0);
}

Task<> GlobalUIManager::TryApplyForceLandscapeAsync() {
  // The second check keeps a screen that already lies from being turned again.
  if (IsLandscapeForced() && !IsScreenLandscape()) co_await ScreenRotate();
}

void GlobalUIManager::ScreenRotatedAction(const std::function<void()>& portraitAction,
                                          const std::function<void()>& landscapeAction) {
  const auto& action = IsScreenLandscape() ? landscapeAction : portraitAction;
  // Either action may be left empty; calling an empty std::function would throw.
  if (action) action();
}

bool GlobalUIManager::CheckIsTablet() {
  return ScreenScale::IsTablet();
}
float GlobalUIManager::Scalefactor() const {
  return ScreenScale::Factor();
}

// Only starts the hiding: nothing waits for the tasks, so panels may still be showing when this
// returns. References that are null by now are skipped.
void GlobalUIManager::CloseAllSharePanels() {
  for (const Ref<UIPanel>& panel : _panelGroup.Panels()) {
    if (panel && !panel->IsSideMenuPanel) panel->HideAsync().Forget();
  }
}

// The back panel is the touch area that fills the control canvas, so these are clicks on the world
// and not on a control.
Stream<PointerEvent>& GlobalUIManager::OnControlBackPanelClickedObservable() const {
  return _controlPanelClickListener->OnClickedObservable();
}

// Both clicks of a double click also go out through the stream for single ones, so a subscriber to
// the two streams hears three events.
Stream<PointerEvent>& GlobalUIManager::OnControlBackPanelDoubleClickedObservable() const {
  return _controlPanelClickListener->OnDoubleClickedObservable();
}

NameplatePanel* GlobalUIManager::NameplatePanel() const {
  return _nameplatePanel;
}

void GlobalUIManager::DisplayLiverUI(bool isShown) {
  _nameplatePanel->DisplayLiverListenerSummaryUI(isShown);
}

}  // namespace Zorvan
