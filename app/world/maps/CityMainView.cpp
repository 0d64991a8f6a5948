/*
 * Runs the main screen of a city: the title picture, the mini map and the chat, whose open buttons
 * share the left side. OnCreate builds both panels and ties their events together, InitAsync
 * stores the parameters and loads what depends on the language, and BeginView then decides whether
 * the map opens by itself. Opening either panel hides both buttons, and they return only when both
 * panels are closed. Whether this world has a mini map is kept in one flag, which the button,
 * BeginView and StartNavigation all obey.
 */
#include "app/world/maps/CityMainView.h"

#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterMiniMapController.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/panels/area/CityChatPanel.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/UserLanguage.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/world/maps/FullMapView.h"
#include "app/world/maps/MiniMapPanel.h"
#include "app/world/maps/NavigationManager.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

// Below its own buttons, and while those are away.
constexpr int LeftButtonTop = 430, LeftButtonTopAlone = 65;
constexpr float TitleTop = -240, TitleTopLying = -36;
constexpr double SlideBackSeconds = 0.12;

ObservableValue<bool>& ChatAllowed() {
  return LiveSessionManager::Instance()->Chat().ChatAllowed;
}

}  // namespace

void CityMainView::OnCreate() {
  _miniMapPanel = Template::Instantiate<MiniMapPanel>("Maps/MiniMapPanel", Owner());
  _miniMapSight = _miniMapPanel->Owner()->GetOrAdd<CanvasGroup>();
  _cityChatPanel = Template::Instantiate<CityChatPanel>(Owner());
  // Both panels must exist by now, as this and the subscriptions below use them.
  ConnectPanels();
  ChatAllowed().Subscribe(this, [this](bool isAllowed) { _cityChatPanel->SetActive(isAllowed); });
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { PlaceTitle(); });
}

// Upright it stands below the buttons.
void CityMainView::PlaceTitle() {
  if (!_titleImage) return;
  _titleImage->Rect()->SetAnchoredPosition(
      {0, GlobalUIManager::IsScreenLandscape() ? TitleTopLying : TitleTop});
}

void CityMainView::ConnectPanels() {
  _cityChatPanel->OnOpened.AddListener([this] { HideLeftButtons(); });
  _cityChatPanel->OnClosed.AddListener([this] { BringBackLeftButtons(); });
  _miniMapPanel->OnOpened.AddListener([this] {
    // The buttons are only half of it: NavigationManager is told as well, so that BeginView in the
    // next city knows whether to open the map again.
    HideLeftButtons();
    NavigationManager::Current().OnMiniMapOpen();
  });
  _miniMapPanel->OnClosed.AddListener([this] {
    BringBackLeftButtons();
    NavigationManager::Current().OnMiniMapClose();
  });
  _miniMapPanel->OnOpenFullMap.AddListener(
      [this] { FullMapView::OpenFullMapView(_param->ToFullMapViewParam()); });
}

// An open map takes the chat's button away, not its key; it waits unseen behind the chat.
void CityMainView::OnEachFrame() {
  // The panel is switched off while chat isn't allowed, and then the key must not open it.
  if (_cityChatPanel->Owner()->IsActive() &&
      WorldKeyPresses(Key::Enter, _miniMapPanel->FoldButton())) {
    _cityChatPanel->OpenByKey();
  }
  const bool isInSight = !_cityChatPanel->IsOpen();
  // Alpha hides the map without closing it, so it is still open when the chat goes away. Touches
  // have to be turned off along with it, or the unseen map could catch those meant for the chat.
  _miniMapSight->Alpha = isInSight ? 1 : 0;
  _miniMapSight->BlocksTouches = isInSight;
}

void CityMainView::HideLeftButtons() {
  _cityChatPanel->OpenButton()->SetActive(false);
  _miniMapPanel->OpenButton()->SetActive(false);
}

void CityMainView::BringBackLeftButtons() {
  // When the chat closes over an open map, the buttons stay away until the map closes too.
  if (_miniMapPanel->IsOpen() || _cityChatPanel->IsOpen()) return;
  _cityChatPanel->OpenButton()->SetActive(true);
  SceneObject* button = _miniMapPanel->OpenButton();
  // The chat can close in a world without a map, and its closing must not bring up a map button.
  button->SetActive(_hasMap);
  const int distance = static_cast<int>(RectTransform::Of(button)->Width());
  // The button is set back by its own width on both axes, and the slide then covers the same
  // distance. Both use the truncated number: a width of 90.5 gives 90 each time, so no fraction is
  // left over to shift the button.
  button->SetPosition(button->Position() - Vector3(distance, distance, 0));
  UiAnimation::SlideAnimationToTopRightAsync(button, distance, SlideBackSeconds).Forget();
}

Task<> CityMainView::InitAsync(const Params& params, CancelToken) {
  // Stored before the subscription, because UpdateLocalizedAsync reads it.
  _param = params;
  UserLanguage().Subscribe(this, [this] { UpdateLocalizedAsync().Forget(); });
  GlobalUIManager::Current().SetShareControlLeftButtonTop(LeftButtonTop, LeftButtonTop);
  co_return;
}

Task<> CityMainView::UpdateLocalizedAsync() {
  const MasterWorld* world = MasterAreaExtensions::GetWorld(*_param->MasterArea);
  const MasterMiniMap* miniMap =
      world ? MasterDataManager::Current().MiniMap->TryGetRecordByWorldId(world->Id) : nullptr;
  // Settled before the first wait below, so the flag doesn't depend on how long the title picture
  // takes to load.
  _hasMap = miniMap != nullptr;
  if (!_hasMap) _miniMapPanel->OpenButton()->SetActive(false);
  if (world && _titleImage) {
    // Set before the picture is shown, so that it applies to this one already.
    PictureSlot::Of(_titleImage).TakesNativeSize = true;
    co_await PictureSlot::Of(_titleImage).ShowAsync(PictureSource::Asset(world->AssetId));
  }
  if (miniMap) co_await _miniMapPanel->InitializeAsync(world, miniMap);
}

void CityMainView::BeginView() {
  if (!_hasMap) return;
  // A navigation that had its map open in the last city gets it back at once; otherwise the map
  // waits for the loading window to go.
  if (NavigationManager::Current().isInNavigationAndMiniMapOpen()) {
    _miniMapPanel->OpenAsync().Forget();
  } else {
    // It may have been open in the last city, and is not here.
    NavigationManager::Current().OnMiniMapClose();
    OpenMiniMapForNewNavigationAsync().Forget();
  }
}

Task<> CityMainView::OpenMiniMapForNewNavigationAsync() {
  // Taken before the wait, since the view may be gone after it; the check then stops the task
  // before it touches a panel.
  const CancelToken token = LifeToken();
  co_await sceneTransition().WaitWhileLoadingWindowActive();
  token.ThrowIfCanceled();
  // The player may have opened the map during the wait.
  if (!_miniMapPanel->IsOpen()) _miniMapPanel->OpenIfInNaviAndNotYetOpenMiniMap(0.5);
}

void CityMainView::StartNavigation(std::shared_ptr<NavigationTarget> navigationTarget,
                                   bool openMiniMapImmediately) {
  NavigationManager::Current().StartNavigationMode(std::move(navigationTarget));
  // The navigation starts in any case; only the opening of the map depends on there being one.
  if (openMiniMapImmediately && _hasMap) _miniMapPanel->OpenWithDelay(1).Forget();
}

Task<> CityMainView::OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) {
  // A performer's gifts cover only the lower half of the screen.
  const bool isInSight = isFocus || (covering && covering.Name() == "LiverGiftView");
  const int top = isInSight ? LeftButtonTop : LeftButtonTopAlone;
  GlobalUIManager::Current().SetShareControlLeftButtonTop(top, top);
  // The base class gets the adjusted value, not isFocus, so it too treats this view as focused
  // beneath the gifts.
  return SceneViewBase::OnFocusChangedAsync(isInSight, token, covering);
}

}  // namespace Zorvan
