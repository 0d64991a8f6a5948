#include "app/ui/global/GlobalUIManager.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneMainBase.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/core/scene/AreaControlSceneParams.h"
#include "app/core/util/ScreenOrientationExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/gestures/PointerClickListener.h"
#include "app/ui/global/ElPanel.h"
#include "app/ui/global/IEmoteButton.h"
#include "app/ui/global/IEventNotificationPanel.h"
#include "app/ui/global/SafeAreaPanel.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/global/ScreenRotateButton.h"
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
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Button.h"
#include "engine/ui/ButtonOver.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr float EmoteMenuLandscapeMargin = 550;
// How the user has the screen, where the shape of its window does not tell.
const AppStatic<ScreenOrientation> UsersWay;

bool LiesForUser() {
  const Screen& screen = Screen::Current();
  const bool isWindowWide = screen.IsLandscape() != screen.IsInset();
  return *UsersWay == ScreenOrientation::Unknown ? isWindowWide : IsLandscape(*UsersWay);
}

// The shape of an upright window that the screen fills tells enough.
void LetWindowTell() {
  const bool isFilled = !GlobalUIManager::IsScreenLandscape() && !Screen::Current().IsInset();
  if (isFilled && IsPortrait(*UsersWay)) *UsersWay = ScreenOrientation::Unknown;
}

// Neither the place nor what opens in it wants it one way.
bool IsFree() {
  return !Screen::Current().IsHeld() && !UprightHold::IsAny();
}

// Lies behind an open panel, which is above all screens. A tap beside that closes it; the keys have
// the back key for that.
struct PanelGround : Component, IKeyboardStops {
  std::vector<Rect> KeyboardStops() override { return {}; }
  void OnBackKey() {
    PlaySe(Se::Cancel);
    GlobalUIManager::Current().BackButtonPressHandle();
  }
};

// When what wanted it otherwise has ended.
void TurnBack(GlobalUIManager& ui) {
  ui.ScreenRotate().OnEnd([] { Screen::Current().KeepOrientation(); });
}

SceneObject* CreateFilling(std::string name, SceneObject* parent) {
  SceneObject* object = CreateUi(std::move(name), parent);
  RectTransform::Of(object)->Stretch();
  return object;
}

}  // namespace

GlobalUIManager& GlobalUIManager::Current() {
  return *MainSystem::Instance()->GlobalUIManager;
}

GlobalUIManager* GlobalUIManager::AddTo(MainSystem& mainSystem, SceneObject* viewCanvas) {
  auto* manager = SceneObject::Create("GlobalUI", mainSystem.Owner())->Add<GlobalUIManager>();
  manager->_viewCanvas = viewCanvas;
  manager->_nameplatePanel =
      SceneObject::Create("Nameplates", manager->Owner())->Add<Zorvan::NameplatePanel>();
  manager->BuildControlCanvas();
  manager->BuildFrontCanvas();
  mainSystem.GlobalUIManager = manager;
  return manager;
}

void GlobalUIManager::BuildControlCanvas() {
  _controlCanvas = Canvas::Create("ControlCanvas", UiLayers::Controls, Owner());
  SceneObject* world = CreateFilling("WorldTouchArea", _controlCanvas->Owner());
  _controlPanelClickListener = world->Add<PointerClickListener>();
  // Hands at a mouse are slower than thumbs.
  _controlPanelClickListener->DoubleClickDeltaTime = EventSystem::DoubleClickSeconds;
  world->Add<WorldTouchArea>();

  SceneObject* safeArea = CreateFilling("SafeArea", _controlCanvas->Owner());
  safeArea->Add<SafeAreaPanel>();
  _onScreenControl = CreateFilling("OnScreenControls", safeArea)->Add<OnScreenControls>();
  _onScreenControl->Build(_controlPanelClickListener);
  _shareControlManager =
      Template::Instantiate<ShareControlManager>("GlobalUI/ShareControls", safeArea);
  _header = CreateFilling("Header", safeArea);
  _elPanel = Template::Instantiate<ElPanel>("GlobalUI/ElPanel", _header);
}

void GlobalUIManager::AddEventNotification(std::shared_ptr<Texture> icon, const std::string& text) {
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
  _sideMenuControls->SetPanel(AddPanel<GlobalSideMenuPanel>("SideMenu/Panel"));
}

void GlobalUIManager::InitGlobalCanvasScaler(ReferenceResolutionManager& resolutions) {
  resolutions.Resolution().Subscribe(this, [this](Vector2 resolution) {
    _controlCanvas->SetReferenceResolution(resolution);
    _frontCanvas->SetReferenceResolution(resolution);
  });
}

void GlobalUIManager::OnCreate() {
  _frontBackPanel->SetActive(false);
  _panelGroup.PanelShowingObservable().Subscribe(
      this, [this](bool isShowing) { _frontBackPanel->SetActive(isShowing); });
  MainSystem::Instance()->AddBackKeyCover(_frontBackPanel->Get<PanelGround>(),
                                          &PanelGround::OnBackKey);
  // Keys and events get past an open panel, which would lie over whatever comes.
  const auto giveWay = [this] { CloseAllSharePanels(); };
  PlayerHold::OnTaken().Subscribe(this, giveWay);
  if (ViewManager* views = MainSystem::Instance()->ViewManager.Get()) {
    views->OnChangeViewStarted().Subscribe(this, giveWay);
    views->AddViewStartedObservable().Subscribe(this, giveWay);
  }
  if (SceneTransitionManager* transition = MainSystem::Instance()->SceneTransition) {
    transition->OnSceneMainBaseLoaded.Subscribe(
        this, [this](SceneMainBase* sceneBase) { OnSceneMainBaseLoaded(sceneBase); });
  }
  // On a desktop the user turns the screen by giving the window another shape.
  Screen::Current().OnChanged().Subscribe(this, [this] {
    LetWindowTell();
    if (_isScreenRotating || IsScreenLandscape() != _isPortrait) return;
    *UsersWay = ScreenOrientation::Unknown;
    FollowScreen();
    orientation.Set(Screen::Current().Orientation());
  });
  // The app begins with scenes that are only upright.
  Screen::Current().SetHeld(true);
  FollowScreen();
  orientation.Set(Screen::Current().Orientation());
  SetVisibility(false);
}

void GlobalUIManager::OnEachFrame() {
  if (_isScreenRotating || UprightHold::IsAny() || !IsOutOfPlace()) return;
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  const bool isBusy = mainSystem->SceneTransition->IsChangingScene() ||
                      mainSystem->Dialog->IsOpenDialog() || mainSystem->ViewManager->IsShowing();
  if (!isBusy) TurnBack(*this);
}

bool GlobalUIManager::IsOutOfPlace() {
  if (Screen::Current().IsHeld()) return IsLandscapeForced() && !IsScreenLandscape();
  return LiesForUser() != IsScreenLandscape();
}

GlobalSideMenuPanel& GlobalUIManager::SideMenu() const {
  return _sideMenuControls->Panel();
}

void GlobalUIManager::OnSceneMainBaseLoaded(SceneMainBase* sceneBase) {
  // The cover of the journey still hides the turn.
  if (IsFree() && !_isScreenRotating && IsOutOfPlace()) TurnBack(*this);
  if (!sceneBase) return SetVisibility(false);
  if (const auto setting = sceneBase->GetGlobalUISetting()) {
    ApplySetting(sceneBase, *setting);
  } else {
    SetVisibility(false);
  }
  TellControlsWhere(*sceneBase);
}

void GlobalUIManager::ApplySetting(SceneMainBase* sceneBase, const GlobalUISetting& setting) {
  SetOnScreenControlEnable(setting.EnableOnScreenControl);
  SetElPanelActive(setting.EnableElPanel);
  SetShareControlEnable(true);
  _shareControlManager->Begin(sceneBase, setting.Control);
}

void GlobalUIManager::TellControlsWhere(const SceneMainBase& sceneBase) {
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  if (IsScene(&sceneBase, SceneNames::MyRoom)) {
    _shareControlManager->SetCurrentArea("MyRoom", 0);
  } else if (area) {
    _shareControlManager->SetCurrentArea(Localized(area->Name, area->NameEn).Str(), area->Id);
  } else {
    _shareControlManager->SetCurrentArea("", 0);
  }
}

std::vector<SceneObject*> GlobalUIManager::MainObjects() const {
  return {_onScreenControl->Owner(), _shareControlManager->Owner(), _elPanel->Owner()};
}

void GlobalUIManager::SetVisibility(bool isVisible) {
  for (SceneObject* object : MainObjects()) object->SetActive(isVisible);
}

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
  if (!isEnabled) ResetJoyStick();
  _onScreenControl->SetEnable(isEnabled);
  _controlPanelClickListener->Get<WorldTouchArea>()->TurnsView = isEnabled;
}

PlayerNameSwitcher* GlobalUIManager::PlayerNameSwitcher() const {
  return GetGlobalControl<Zorvan::PlayerNameSwitcher>();
}

ScreenRotateButton* GlobalUIManager::ScreenRotateButton() const {
  return GetGlobalControl<Zorvan::ScreenRotateButton>();
}

GridLayoutGroup* GlobalUIManager::LeftShareButtonsGridLayout() const {
  return _shareControlManager->LeftButtonsGridLayout();
}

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
  {
    _isScreenRotating = true;
    const AtEnd turned([this] { _isScreenRotating = false; });
    const bool layForUser = LiesForUser();
    const bool isByUser = IsFree() && layForUser == IsScreenLandscape() &&
                          !MainSystem::Instance()->SceneTransition->IsChangingScene();
    co_await ScreenSwitch();
    // An upright window becomes wide with its screen, and tells it no more.
    const bool widensWindow = IsScreenLandscape() && Screen::Current().IsInset();
    if (isByUser || widensWindow) {
      const bool lies = isByUser ? IsScreenLandscape() : layForUser;
      *UsersWay = lies ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
      LetWindowTell();
    }
    FollowScreen();
  }
  orientation.Set(Screen::Current().Orientation());
}

Task<> GlobalUIManager::ScreenSwitch() {
  const bool toPortrait = !Zorvan::IsPortrait(Screen::Current().Orientation());
  const auto wanted = toPortrait ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
  Platform::Current().Device().Screen->ShowStatusBar(toPortrait);
  Platform::Current().Device().Screen->RequestOrientation(wanted);
  // A later request for the other way must not leave this one waiting for ever.
  co_await WaitUntil(
      [] {
        const DeviceScreen& device = *Platform::Current().Device().Screen;
        return device.Orientation() == device.RequestedOrientation();
      },
      LifeToken());
  Screen::Current().Turn(Platform::Current().Device().Screen->Orientation());
}

void GlobalUIManager::FollowScreen() {
  using ScreenType = StickMoveController::ScreenType;
  _isPortrait = !IsScreenLandscape();
  _shareControlManager->ScreenRotated();
  SetEmotePanelLayout();
  _onScreenControl->MoveStick().SetSize(_isPortrait ? ScreenType::Vertical
                                                    : ScreenType::Horizontal);
}

void GlobalUIManager::SetEmotePanelLayout() {
  const float margin = _isPortrait ? 0 : EmoteMenuLandscapeMargin;
  RectTransform::Of(_emoteMenuPanel)->Stretch(margin, 0, margin, 0);
}

Task<UprightHold> GlobalUIManager::TurnUprightAsync() {
  UprightHold upright = UprightHold::Take();
  if (IsScreenLandscape()) co_await ScreenRotate();
  co_return upright;
}

Task<> GlobalUIManager::TryApplyForceLandscapeAsync() {
  if (IsLandscapeForced() && !IsScreenLandscape()) co_await ScreenRotate();
}

void GlobalUIManager::ScreenRotatedAction(const std::function<void()>& portraitAction,
                                          const std::function<void()>& landscapeAction) {
  const auto& action = IsScreenLandscape() ? landscapeAction : portraitAction;
  if (action) action();
}

bool GlobalUIManager::IsScreenLandscape() {
  return IsLandscape(Screen::Current().Orientation());
}
bool GlobalUIManager::IsLandscapeForced() {
  const auto area = std::dynamic_pointer_cast<const AreaControlSceneParams>(
      MainSystem::Instance()->SceneTransition->LastLoadedSceneParam());
  return area && area->IsForceLandscapeScene();
}

bool GlobalUIManager::CheckIsTablet() {
  return ScreenScale::IsTablet();
}
float GlobalUIManager::Scalefactor() const {
  return ScreenScale::Factor();
}

void GlobalUIManager::CloseAllSharePanels() {
  for (const Ref<UIPanel>& panel : _panelGroup.Panels()) {
    if (panel && !panel->IsSideMenuPanel) panel->HideAsync().Forget();
  }
}

Stream<PointerEvent>& GlobalUIManager::OnControlBackPanelClickedObservable() const {
  return _controlPanelClickListener->OnClickedObservable();
}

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
