/*
 * Runs the minimap, a sliding panel whose map shifts and turns so that the player's place stays in
 * the middle, and which marks the navigation's target. InitializeAsync loads picture and settings;
 * the frame step does nothing until these are there and the panel is open. The target belongs to
 * NavigationManager, so the panel reads it there and refreshes its parts when the navigation's
 * state changes. Arrival, a target that is gone and the button for stopping each end the
 * navigation and then close the panel.
 */
#include "app/world/maps/MiniMapPanel.h"

#include <algorithm>

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/controllers/MasterMiniMapController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/buttons/SlideAwayClick.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/SwipeClose.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sidemenu/animations/SideMenuSlideAnimation.h"
#include "app/ui/sound/Se.h"
#include "app/world/WorldTexts.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/maps/MapSettings.h"
#include "app/world/maps/NavigationManager.h"
#include "app/world/maps/spots/MiniMapSpotIcon.h"
#include "engine/core/App.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr double LostTargetSeconds = 10;

NavigationManager& Navigation() {
  return NavigationManager::Current();
}

const SceneObject* Player() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  return player ? player->Owner() : nullptr;
}

Vector3 PlayerPosition() {
  // Without a character the world's origin stands in, so callers need no check of their own.
  return Player() ? Player()->Position() : Vector3();
}

void Turn(SceneObject* object, float degrees) {
  object->SetLocalEulerAngles({0, 0, degrees});
}

}  // namespace

void MiniMapPanel::OnCreate() {
  SetUpButtons();
  SetUpSwipe();
  _animation =
      Owner()->Add<SideMenuSlideAnimation>(_slider->Owner()->Add<CanvasGroup>(), _slider.Get());
  _animation->Initialize();
  *_isDefaultOpen ? _animation->OpenImmediate() : _animation->CloseImmediate();
  _slider->SetActive(_isDefaultOpen);
  Navigation().OnNavigationStateChanged.Subscribe(this, [this] { UpdateNavigationParts(); });
}

void MiniMapPanel::SetUpButtons() {
  LocalizedText::Show(_openCaption, Texts::MapText);
  LocalizedText::Show(_finishNaviButton->Label(), Texts::EndNavigationText);
  _openButton->AddClickSeEvent(Se::Popup);
  AddClickWithSlideAway(_openButton, static_cast<int>(RectTransform::Of(OpenButton())->Width()),
                        [panel = Ref<MiniMapPanel>(this)] {
                          // The callback holds a Ref and does nothing if the panel has gone by the
                          // time it runs.
                          if (panel) panel->OpenAsync().Forget();
                        });
  _fullMapButton->GivesWay = false;
  _fullMapButton->OnClick.AddListener([this] {
    // A swipe that ends on the map must not count as a click on it.
    if (!_isOnDragging) OnOpenFullMap.Invoke();
  });
  // Goes through the other button's click, so the check for a swipe holds here too.
  _enlargeButton->OnClick.AddListener([this] { _fullMapButton->Click(); });
  _finishNaviButton->AddClickSeEvent(Se::Ok);
  _finishNaviButton->OnClick.AddListener([this] { AskToStopAsync().Forget(); });
  _foldButton->OnClick.AddListener([this] { CloseAsync().Forget(); });
}

void MiniMapPanel::SetUpSwipe() {
  // It measures in its own space, so it must not move along.
  auto* swipe = _slider->Owner()->Add<SwipeClose>();
  swipe->OnBeginSwipe.AddListener([this] { _isOnDragging = true; });
  swipe->OnSwipe.AddListener([this](float step) {
    _scrollObject->SetAnchoredPosition(_scrollObject->AnchoredPosition() + Vector2{step, 0});
  });
  swipe->OnEndSwipe.AddListener([this] { EndSwipe(); });
  swipe->OnSwipeBreakoff.AddListener([this] { EndSwipe(); });
  swipe->OnSwipeClosing.AddListener([this] { CloseAsync().Forget(); });
}

// Serves a finished and a broken-off swipe alike: the content springs back, and clicks on the map
// count again.
void MiniMapPanel::EndSwipe() {
  _scrollObject->SetAnchoredPosition({});
  _isOnDragging = false;
}

Task<> MiniMapPanel::InitializeAsync(const MasterWorld* masterWorld,
                                     const MasterMiniMap* masterMiniMap) {
  _currentWorld = masterWorld;
  // Has to be set before the picture is shown, as spots and markers are placed by the image's
  // size.
  PictureSlot::Of(_mapImage).TakesNativeSize = true;
  co_await PictureSlot::Of(_mapImage).ShowAsync(PictureSource::Asset(masterMiniMap->AssetId));
  _mapSettings = co_await MapSettings::LoadAsync(
      MasterMiniMapExtensions::GetSettingAssetId(*masterMiniMap), Owner(), LifeToken());
  // Without settings nothing can be projected, so there are no spots and OnEachFrame keeps
  // returning early.
  if (!_mapSettings) co_return;
  SetUpSpots();
  UpdateNavigationParts();
}

void MiniMapPanel::SetUpSpots() {
  // The old icons go first, or a second InitializeAsync would leave them lying under the new ones.
  for (const Ref<MiniMapSpotIcon>& icon : _spotIcons) Destroy(icon->Owner());
  _spotIcons = MiniMapSpotIcon::PlaceAll(_currentWorld->Id, _mapPositionHandles[0]->Owner(),
                                         *_mapSettings, _mapImage->Rect()->Size(), false,
                                         [](std::shared_ptr<NavigationTarget> spot) {
                                           Navigation().StartNavigationMode(std::move(spot));
                                         });
}

Task<> MiniMapPanel::OpenAsync() {
  OnOpened.Invoke();
  // A swipe that closed the panel may have left the content shifted.
  _scrollObject->SetAnchoredPosition({});
  _slider->SetActive(true);
  _isOpen = true;
  // A share of 1 jumps to the player at once, so the map does not open at an old place and glide
  // from there.
  if (_mapSettings) FollowPlayer(1);
  // Opening and closing share _moving, so a new slide takes over from one that is still running.
  co_await _animation->OpenAsync(Restart(_moving, {LifeToken()}));
  _isOnDragging = false;
}

Task<> MiniMapPanel::CloseAsync() {
  co_await _animation->CloseAsync(Restart(_moving, {LifeToken()}));
  // Of several closings that get here only the first goes on, so the sound and OnClosed come once
  // for each opening. _isOpen stays true while the panel slides, which keeps the map following
  // until it is out of sight.
  if (!std::exchange(_isOpen, false)) co_return;
  PlaySe(Se::Close);
  _isOnDragging = false;
  _slider->SetActive(false);
  OnClosed.Invoke();
}

Task<> MiniMapPanel::OpenWithDelay(double delaySec) {
  co_await Delay(delaySec, LifeToken());
  PlaySe(Se::Popup);
  co_await OpenAsync();
}

void MiniMapPanel::OpenIfInNaviAndNotYetOpenMiniMap(double delaySec) {
  if (Navigation().isInNaviAndNotYetOpenMiniMap()) OpenWithDelay(delaySec).Forget();
}

void MiniMapPanel::OnEachFrame() {
  if (!_isOpen || !_mapSettings) return;
  // Covers a part of the way in each frame: with a _lerpParam of 5, a frame of 0.02 seconds makes
  // a tenth. The cap at 1 keeps a long frame from overshooting.
  FollowPlayer(std::min(App::Current().Time().Delta() * _lerpParam, 1.f));
  TurnWithCamera();
  if (Navigation().isInNavigation()) FollowTarget();
}

Vector2 MiniMapPanel::Project(Vector3 position) const {
  return _mapSettings->Project(position, _mapImage->Rect()->Size());
}

// A map that has arrived stays put, and so is not drawn again.
void MiniMapPanel::FollowPlayer(float share) {
  constexpr float Arrived = 0.05f;
  const Vector2 now = _mapPositionHandles[0]->AnchoredPosition();
  // The map moves against the player: if the player projects to (30, -20), the handles head for
  // (-30, 20), which brings that place to the middle. From (0, 0) a share of 0.1 gets them to (-3,
  // 2).
  const Vector2 way = Vector2() - Project(PlayerPosition()) - now;
  if (way.Length() < Arrived) return;
  for (const Ref<RectTransform>& handle : _mapPositionHandles)
    handle->SetAnchoredPosition(now + way * share);
}

// Turns the map so that the camera's direction points up, then turns spots and target back by the
// same angle so that they stay upright. The arrow shows the player relative to the camera: with
// the camera at 90 and the player at 180 it gets -90 and points right.
void MiniMapPanel::TurnWithCamera() {
  const Ref<Camera> camera = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  const float heading = _mapSettings->HeadingOf(camera->Owner()->Rotation());
  for (const Ref<RectTransform>& handle : _mapRotateHandles) Turn(handle->Owner(), heading);
  for (const Ref<MiniMapSpotIcon>& icon : _spotIcons) Turn(icon->Owner(), -heading);
  Turn(_naviTargetIcon->Owner(), -heading);
  if (Player()) Turn(_playerArrow, heading - _mapSettings->HeadingOf(Player()->Rotation()));
}

void MiniMapPanel::FollowTarget() {
  const std::shared_ptr<NavigationTarget> target = Navigation().navigationTarget;
  target->ReloadFromCacheIfNeeded();
  // TellOfEndAsync finishes the navigation before its first wait, so the next frame does not get
  // here again and open a second dialog.
  if (const std::string message = target->GoneMessage(); !message.empty())
    return TellOfEndAsync(message).Forget();
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  _naviTargetIcon->SetActive(area && target->IsShowIcon(*area, &*area));
  const Vector3 here = PlayerPosition();
  // A target further off than MapAreaRadius is drawn at that distance in its direction: with a
  // radius of 50, one 200 to the east is marked 50 to the east.
  const Vector3 marker = here + Vector3::ClampLength(target->worldPosition() - here, MapAreaRadius);
  RectTransform::Of(_naviTargetIcon->Owner())->SetAnchoredPosition(Project(marker));

  // The exchange yields the last frame's state and stores the present one, so the search starts
  // only in the frame in which a chase ends.
  if (std::exchange(_inChase, target->isInChase()) && !_inChase) LookForLostTargetAsync().Forget();
  Navigation().CheckCatchTargetInCity([this] { TellOfArrivalAsync().Forget(); });
}

void MiniMapPanel::UpdateNavigationParts() {
  const std::shared_ptr<NavigationTarget> target = Navigation().navigationTarget;
  const MasterWorld* world = target ? target->world() : nullptr;
  // _currentWorld can still be null here, as the subscription in OnCreate may fire before
  // InitializeAsync.
  _naviTargetIcon->SetActive(world && _currentWorld && world->Id == _currentWorld->Id);
  _naviTargetIcon->SetData(target);
  _finishNaviButton->SetActive(target != nullptr);
  _mapLineNaviObj->SetActive(target != nullptr);
}

// By then the server knows where she has gone.
Task<> MiniMapPanel::LookForLostTargetAsync() {
  // The wait hangs on the navigation's life and not on the panel's, and nothing here touches the
  // panel, so the search outlasts it.
  co_await Delay(LostTargetSeconds, Navigation().LifeToken());
  co_await NetworkClientLiver::Current().RequestLiverListWhereIsStreamingAll();
  // The navigation may have ended during the wait or the request, and then there is no target to
  // refresh.
  if (Navigation().isInNavigation()) Navigation().navigationTarget->ReloadFromCache();
}

// Here and below: the panel may go away under its dialog.
Task<> MiniMapPanel::TellOfArrivalAsync() {
  // Holds the dialog back until the loading window has gone.
  co_await MainSystem::Instance()->SceneTransition->WaitWhileLoadingWindowActive();
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::ArrivedAtDestinationText(), .OKButtonText = Texts::ConfirmationText()});
  // The navigation goes on until the dialog is answered, unlike in TellOfEndAsync, where it ends
  // first.
  Navigation().FinishNavigationMode();
  // NavigationManager does not depend on the panel and can be called in any case; CloseAsync uses
  // the panel's own parts and needs the check.
  if (!IsDestroyed()) co_await CloseAsync();
}

Task<> MiniMapPanel::TellOfEndAsync(std::string message) {
  Navigation().FinishNavigationMode();
  co_await MainSystem::Instance()->SceneTransition->WaitWhileLoadingWindowActive();
  co_await OkCancelDialog::OpenAsync({.Message = message});
  if (!IsDestroyed()) co_await CloseAsync();
}

Task<> MiniMapPanel::AskToStopAsync() {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Message = Texts::AskEndNavigationText(),
                                          .OKButtonText = Texts::EndNavigationText(),
                                          .CancelButtonText = Texts::CancelText()});
  // Any answer but OK leaves navigation and panel as they are.
  if (!answer.SelectOK) co_return;
  Navigation().FinishNavigationMode();
  if (!IsDestroyed()) co_await CloseAsync();
}

}  // namespace Zorvan
