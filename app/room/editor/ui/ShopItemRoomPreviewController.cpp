/*
 * Shows a shop item inside a room of its own, drawn into a picture that the caller supplies.
 * InitAsync clears the former preview, takes over the lighting, builds the room and puts the item
 * or style in, then lets touches through. Work for the room shown runs on the token of _showing,
 * which FormatAsync cancels. Switching the room type goes the same way behind a backdrop. The
 * preview is kept apart from the scene around it by a layer that its camera and lamps are limited
 * to.
 */
#include "app/room/editor/ui/ShopItemRoomPreviewController.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/room/assets/RoomSettingsAsset.h"
#include "app/room/build/RoomBuilder.h"
#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/items/CustomizeInteriorController.h"
#include "app/room/myroom/MyRoomScene.h"
#include "app/room/shell/RoomLightingController.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/core/Restart.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/render/Light.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

// Looking direction for the search for a spot, for items that do not go on a wall.
constexpr Vector3 CameraForward{-0.68f, -0.57f, 0.45f};
// Out of the way of the scene's own colliders while a spot is looked for.
constexpr float FarBelow = -2000;
const std::string SettingsAddress = "Room/RoomSettings_100104001.asset";

}  // namespace

void ShopItemRoomPreviewController::OnCreate() {
  _gestureDetector->Owner()->GetOrAdd<Graphic>();
  _cameraRotateBtn->AddClickSeEvent(Se::Select);
  _cameraRotateBtn->OnClick.AddListener([this] {
    // Not while the rooms are being switched, when the controller is about to be replaced.
    if (_isTouchable) _roomController->CameraController()->DoRotateCameraAsync().Forget();
  });
  _roomTypeChangeButton->AddClickWithAnimation([this] { RoomTypeChangeAsync().Forget(); },
                                               Se::Select);
}

// May be called again for another item, as it starts by clearing the former one. On return the
// view is still invisible: InitCamera and SetVisible(true) are up to the caller.
Task<> ShopItemRoomPreviewController::InitAsync(std::int32_t itemId, Constants::ItemType itemType,
                                                Ref<RenderImage> roomRenderImage) {
  co_await FormatAsync();
  SetActive(true);
  TakeOverLighting();
  SetVisible(false);
  _itemId = itemId;
  _itemType = itemType;
  _roomRenderImage = roomRenderImage;
  co_await InitializeAsync(RoomType::CharacterRoom);
  TouchSubscribe();
}

// The place keeps its own light: the user may be led elsewhere before the preview is gone.
void ShopItemRoomPreviewController::TakeOverLighting() {
  auto* air = Get<Environment>();
  // An Environment left from an earlier call is used again, so the place's lighting is looked up
  // and switched off only once. OnDestroyed switches it back on.
  if (!air) {
    SceneManager& scenes = App::Current().Scenes();
    if (scenes.FindFirst<MyRoomScene>())
      _currentLightingController = scenes.FindFirst<RoomLightingController>();
    if (_currentLightingController) _currentLightingController->SetActive(false);
    // No sun of the place: nothing here would keep it off the floor.
    Mood mood;
    mood.ShadowReach = 0;
    air = Owner()->Add<Environment>(mood);
  }
  air->Mood.AmbientMode = AmbientMode::Flat;
  air->Mood.AmbientColor = _ambientColor;
  air->Mood.AmbientIntensity = 1;
}

void ShopItemRoomPreviewController::OnDestroyed() {
  if (_currentLightingController) _currentLightingController->SetActive(true);
}

Task<> ShopItemRoomPreviewController::InitializeAsync(RoomType roomType) {
  const CancelToken token = Restart(_showing, {LifeToken()});
  _roomController = MyRoomCustomizeScene::CreateCustomizeRoomController(roomType);
  SceneManager& scenes = App::Current().Scenes();
  // Taken before the wait, because the active scene may be another one after it. It is looked up
  // again by name, as the place itself may be gone by then.
  const std::string place = scenes.Active()->Name();
  co_await _roomController->InitializeAsync(token);
  // What appears there meanwhile must not go with the preview.
  if (Scene* scene = scenes.Find(place)) scenes.SetActive(scene);
  _roomController->Reset();

  bool suitsPerformers = true;
  if (_itemType == Constants::ItemType::Floor) {
    _roomController->SetFloorStyleAsync(_itemId, token).Forget();
  } else if (_itemType == Constants::ItemType::Wall) {
    _roomController->SetWallStyleAsync(_itemId, token).Forget();
  } else {
    co_await AddInteriorAsync(token);
    // Floors and walls keep the true from above, so for them the button depends on the character
    // alone. An interior whose record has no IsStreamRoom hides it for everyone.
    suitsPerformers =
        MasterDataManager::Current().Interior->GetRecordByItemId(_itemId)->IsStreamRoom;
  }
  _roomTypeChangeButton->SetActive(suitsPerformers && SignedIn::Character().IsLiver());
  // Walks the tree as it stands, so the item has to be in it already, which is why the add is
  // awaited.
  SetLayer();
}

Task<> ShopItemRoomPreviewController::AddInteriorAsync(CancelToken token) {
  const auto settings = co_await assets().LoadAssetAsync<RoomSettingsAsset>(SettingsAddress, token);
  RemoteAssetAutoRelease::Create(assets(), _roomController->Root(), SettingsAddress);
  // The item id is the master id as text: 1234 gives "1234".
  const auto built = co_await _roomController->RoomBuilder().CreateInteriorObjectAsync(
      _roomController->Root(), {_itemId, std::to_string(_itemId), {}, {}}, token);
  const Ref<CustomizeInteriorController> item = CustomizeInteriorController::AddTo(*built);
  _roomController->CameraController()->SetCameraMode(
      item->PlacementType() == RoomPlacementType::Ceiling ? MyRoomCustomizeCameraMode::Ceil
                                                          : MyRoomCustomizeCameraMode::Floor);
  co_await NextPhysicsStep(token);

  SceneObject* root = _roomController->Root();
  // Only the height changes, x and z are kept.
  root->SetLocalPosition(root->LocalPosition().WithY(FarBelow));
  // Off before the search, so that the item does not stand in its own way.
  for (const auto& collider : item->Colliders()) collider->SetEnabled(false);
  // A locked item takes its place from the settings, found by file name. If they have none for it,
  // it is searched for like the others.
  const auto* fixed = item->IsLockPosition()
                          ? settings->TryGetInitTransform(item->MasterInterior().FileName)
                          : nullptr;
  if (fixed) co_return item->Owner()->SetLocalPosition(fixed->LocalPosition);
  // The walls that are seen are those that face the room's own camera.
  const Vector3 forward =
      item->PlacementType() == RoomPlacementType::Wall
          ? _roomController->CameraController()->MainCamera()->Owner()->Forward()
          : CameraForward;
  // Nobody comes here, so that it may stand in the middle.
  _roomController->PositionCalculator.InitArrivals({});
  const auto spot = _roomController->PositionCalculator.TryCalcPosition(
      item->PlacementType(), item->Bounds().Size(), item->CenterOffset(), forward);
  // Without a spot the item stays where it was built.
  if (spot) item->ApplyPositionCalculatorResult(*spot);
}

// If the layer were 5, its bit would be 1 << 5 = 32: the camera sees only that bit, lamps
// elsewhere lose it, and the preview's own lamps get it alone. The first loop has to come before
// the second, or it would take the bit from the preview's lamps again.
void ShopItemRoomPreviewController::SetLayer() {
  const int layer = Layers::NameToLayer("UI");
  const auto camera = _roomController->CameraController();
  camera->MainCamera()->CullingMask = 1 << layer;
  // The lamps of the place are near, and nothing of its own is on this layer.
  for (Light* light : App::Current().Scenes().FindAll<Light>(true))
    light->CullingMask &= ~(1 << layer);
  for (SceneObject* top : {_roomController->Root(), camera->Owner()}) {
    for (SceneObject* object : top->Descendants(true)) object->Layer = layer;
    for (Light* light : top->AllInChildren<Light>(true)) light->CullingMask = 1 << layer;
    // Only now, as the search for a spot in AddInteriorAsync works with the room's colliders.
    for (Collider* collider : top->AllInChildren<Collider>(true)) collider->SetEnabled(false);
    // The light comes from the Environment that TakeOverLighting set up on this object.
    for (Environment* air : top->AllInChildren<Environment>(true)) air->SetEnabled(false);
  }
}

// Needed again after each change of room, since the target belongs to that room's camera.
void ShopItemRoomPreviewController::InitCamera() {
  const auto camera = _roomController->CameraController();
  _shownViewport = _roomViewArea->WorldCorners();
  camera->SetViewportByRectTransform(*_roomViewArea);
  camera->FrameRoom();
  _roomRenderImage->SetTarget(camera->MainCamera()->Target);
}

// The window may have turned.
void ShopItemRoomPreviewController::OnEachFrame() {
  if (IsReady() && _roomRenderImage->Target() && _shownViewport != _roomViewArea->WorldCorners())
    InitCamera();
}

void ShopItemRoomPreviewController::SetActiveRoom(bool isActive) {
  _roomController->Root()->SetActive(isActive);
}

// Works through the CanvasGroup and leaves the object active. An invisible preview takes no
// touches either.
void ShopItemRoomPreviewController::SetVisible(bool isVisible) {
  auto* group = Owner()->GetOrAdd<CanvasGroup>();
  group->Alpha = isVisible ? 1 : 0;
  group->Interactable = group->BlocksTouches = isVisible;
}

void ShopItemRoomPreviewController::TouchSubscribe() {
  // Clears first, so that a second call does not leave two handlers that would move the camera
  // twice for one drag.
  TouchDispose();
  _isTouchable = true;
  _gestureDetector->DragObservable().Subscribe(_touches, [this](Vector2 delta) {
    _roomController->CameraController()->DoMoveCamera(delta);
  });
  _gestureDetector->PinchObservable().Subscribe(_touches, [this](float delta) {
    _roomController->CameraController()->DoZoomCamera(delta, _gestureDetector->PinchCenter());
  });
}

void ShopItemRoomPreviewController::TouchDispose() {
  _touches.Clear();
  _isTouchable = false;
}

Task<> ShopItemRoomPreviewController::FormatAsync() {
  // Touches go first, as their handlers use the camera of the room that is about to be cleared.
  // Then the work still loading for it is canceled.
  TouchDispose();
  _showing.Cancel();
  if (_roomController) co_await _roomController->FormatAsync();
}

Task<> ShopItemRoomPreviewController::RoomTypeChangeAsync() {
  // Fetched before the wait for the backdrop. If the preview is cleared or given another item
  // meanwhile, this token is canceled and the switch does not start.
  const CancelToken showing = _showing.Token();
  co_await sceneTransition().ShowBackgroundCanvasAsync(true);
  const Task<> change = showing.IsCanceled() ? Task<>::FromCanceled() : ShowOtherRoomAsync();
  // The backdrop goes also when the other room does not come.
  co_await WhenAny({change});
  co_await sceneTransition().ShowBackgroundCanvasAsync(false);
  // WhenAny above only waits for the end. Awaiting the task itself passes on its failure or
  // cancel, now that the backdrop is gone.
  co_await Task<>(change);
}

Task<> ShopItemRoomPreviewController::ShowOtherRoomAsync() {
  // Read before the room is cleared, to know which of the two kinds comes next.
  const bool wasOwn = _roomController->RoomType() == RoomType::CharacterRoom;
  co_await FormatAsync();
  co_await InitializeAsync(wasOwn ? RoomType::LiverCustomRoom : RoomType::CharacterRoom);
  InitCamera();
  TouchSubscribe();
  // The token is fetched anew, as FormatAsync has canceled the former one and InitializeAsync has
  // started another.
  co_await Frames(10, _showing.Token());
  _roomController->CameraController()->DoMoveCamera({});
}

}  // namespace Zorvan
