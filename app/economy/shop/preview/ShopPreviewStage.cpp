/*
 * Builds a small scene far below the world and films it into the texture of a picture in the
 * interface. Create sets up the light, the camera and a parent for people; after that the owner
 * adds people, one thing, or a floor or wall style. Each kind has its own framing: fixed camera
 * places for people and rooms, a distance worked out from the bounds for things. What was added
 * also decides what a swipe turns, through _thing and _isRoom.
 */
#include "app/economy/shop/preview/ShopPreviewStage.h"

#include <algorithm>
#include <cmath>

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/assembly/AvatarFactory.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/HoldThings.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterShopPreviewAdjustmentController.h"
#include "app/room/assets/RoomStyleAsset.h"
#include "app/room/shell/RoomMeshRendererController.h"
#include "app/world/interactables/kinds/InteractableCurtains.h"
#include "engine/core/Needed.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/render/RenderImage.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

// Beyond what any camera of the world sees.
constexpr Vector3 StagePlace{0, -3000, 0};
constexpr Vector3 PeopleEye{0, 0.7f, -2.3f};
// Towards the corner between two plain walls.
constexpr Vector3 RoomEye{-1.7f, 1.45f, -1.7f};
constexpr float RoomTilt = 15, RoomHeading = 52;
const Color Backdrop = Color::Rgb(0xebe7fb);
// Length of the texture's longer side in pixels; the shorter one follows the picture.
constexpr int PictureSide = 1024;
constexpr float SwipeMax = 30;

const std::string FloorObject = "RoomArc/Floor/0002/0001";
const std::string WallObject = "RoomArc/Wall/0002/0001";

// As bright as in a shop window: things show their own colours.
Mood LightOfStage() {
  Mood mood;
  mood.ShadowReach = 0;
  return mood;
}

// The box around all renderers below the object, in world coordinates.
Bounds BoundsOf(const SceneObject& thing) {
  std::optional<Bounds> all;
  for (const Renderer* renderer : thing.AllInChildren<Renderer>()) {
    const Bounds bounds = renderer->WorldBounds();
    // The first renderer sets the box and the others widen it, so no starting point of its own
    // gets included.
    all ? all->Encapsulate(bounds) : void(all = bounds);
  }
  // With no renderer there is still a small box at the object's place for the camera to look at.
  return all.value_or(Bounds{thing.Position(), Vector3::One() * 0.5f});
}

// In the proportions that the picture has now.
std::shared_ptr<RenderTexture> TargetFor(const RenderImage& image) {
  const Vector2 size = image.Rect()->Size();
  // A picture of 512 by 256 gives a scale of 2 and a texture of 1024 by 512. The 1 here prevents a
  // division by zero before layout, and the 1 below keeps each side at one pixel or more.
  const float scale = PictureSide / std::max({size.X, size.Y, 1.f});
  return RenderTexture::Create(std::max(1, static_cast<int>(size.X * scale)),
                               std::max(1, static_cast<int>(size.Y * scale)));
}

}  // namespace

ShopPreviewStage* ShopPreviewStage::Create(RenderImage& image) {
  SceneObject* place = SceneObject::Create("ShopPreviewStage");
  place->SetPosition(StagePlace);
  place->Add<Environment>(LightOfStage());
  auto* stage = place->Add<ShopPreviewStage>();
  stage->_people = SceneObject::Create("AvatarParent", place);

  stage->_camera = SceneObject::Create("camera", place)->Add<Camera>();
  stage->_camera->Settings() = {
      .NearClip = 0.05f,
      .FarClip = 40,
      .Clear = CameraClear::Color,
      .Background = Color::Clear(),
      .Target = TargetFor(image)};
  image.SetTarget(stage->_camera->Target);
  // A new size needs a new texture, given to both the camera and the picture. Things are framed
  // again after that, since their distance depends on the camera's aspect; people and rooms keep
  // their fixed camera places.
  image.Rect()->OnSizeChanged().Subscribe(stage, [stage, &image] {
    stage->_camera->Target = TargetFor(image);
    image.SetTarget(stage->_camera->Target);
    if (stage->_thing) stage->LookAt(*stage->_thing);
  });
  return stage;
}

void ShopPreviewStage::SetLit(bool isLit) { Needed(Get<Environment>()).SetEnabled(isLit); }

// --- People.

Task<Ref<PlaybackEmote>> ShopPreviewStage::AddPersonAsync(Avatar avatar, Vector3 place,
                                                          float heading) {
  const CancelToken token = LifeToken();
  // Everybody goes below _people, which Turn rotates as one, so two people circle their common
  // middle.
  const Ref<SceneObject> model = co_await AvatarFactory::CreateAvatarAsync(avatar, _people, token);
  auto* person = model->GetOrAdd<CharacterAvatar>();
  co_await person->InitializeAsync(token);
  model->SetLocalPosition(place);
  model->SetLocalEulerAngles({0, heading, 0});
  co_await HoldThingsAsync(person->MotionController, AvatarEquipData(avatar), token);
  // The user may have closed the preview meanwhile.
  if (!model) throw Canceled();
  co_return person->PlaybackEmote;
}

void ShopPreviewStage::LookAtPeople(float fieldOfView) {
  _camera->FieldOfView = fieldOfView;
  // Local, because the stage itself lies at -3000. LookAt works with world positions instead, as
  // the bounds do.
  _camera->Owner()->SetLocalPosition(PeopleEye);
}

// --- Things.

Task<> ShopPreviewStage::ShowInteriorAsync(std::string address, std::int32_t itemId,
                                           bool isCurtain) {
  const CancelToken token = LifeToken();
  _thing = co_await assets().InstantiateAsync(std::move(address), Owner(), token);
  _thing->SetLocalEulerAngles({0, 180, 0});
  // Something has to show in a mirror.
  _camera->Background = Backdrop;
  if (isCurtain) {
    co_await EndOfFrame(token);
    if (auto* curtains = _thing->GetInChildren<InteractableCurtains>(true))
      curtains->SetIsOpen(false);
  }
  if (const auto* row = MasterDataManager::Current().ShopPreviewAdjustment->GetRecordById(itemId)) {
    _thing->SetLocalPosition({row->PosX, row->PosY, row->PosZ});
    // The row's Scale is added, not multiplied: a thing of scale 1 with 0.2 in the row becomes
    // 1.2, and 0 changes nothing.
    _thing->SetLocalScale(_thing->LocalScale() + Vector3::One() * row->Scale);
    _thing->SetLocalEulerAngles({row->RotateX, 180, 0});
  }
  // Last, because the adjustments above change the bounds from which the distance comes.
  LookAt(*_thing);
}

// A little from above, so near that it fills the picture however it is turned.
void ShopPreviewStage::LookAt(SceneObject& thing) {
  const Bounds bounds = BoundsOf(thing);
  // Half the diagonal of the box, which stays the same however the thing is turned. The minimum
  // keeps the camera from ending up inside something tiny.
  const float radius = std::max(0.1f, bounds.Extents.Length());
  const float narrow = std::min(1.f, _camera->Aspect());
  // With radius 1, a field of view of 60 and a square picture this is 0.85 / 0.5 = 1.7. A picture
  // half as wide as high doubles it to 3.4; a wide one counts as square.
  const float distance =
      0.85f * radius / std::sin(_camera->FieldOfView / 2 * Math::ToRadians) / narrow;
  SceneObject* eye = _camera->Owner();
  eye->SetPosition(bounds.Center + Vector3(0, 0.3f, -1).Normalized() * distance);
  eye->LookAt(bounds.Center);
}

Task<> ShopPreviewStage::ShowStyleAsync(std::string styleAddress, bool isFloor) {
  const CancelToken token = LifeToken();
  const auto style = co_await assets().LoadAssetAsync<RoomStyleAsset>(styleAddress, token);
  RemoteAssetAutoRelease::Create(assets(), Owner(), styleAddress);
  // Floor and walls are both loaded for either kind of style, so that it is seen in a corner of a
  // room. Only one of them gets the material.
  const Ref<SceneObject> floor = co_await assets().InstantiateAsync(FloorObject, Owner(), token);
  const Ref<SceneObject> walls = co_await assets().InstantiateAsync(WallObject, Owner(), token);
  const Ref<SceneObject> styled = isFloor ? floor : walls;
  for (auto* part : styled->AllInChildren<RoomMeshRendererController>(true))
    part->SetMaterial(isFloor ? "floor_style" : "wall_style", style->Material);
  // From here on Turn moves the camera instead of the room.
  _isRoom = true;
  _camera->Owner()->SetLocalPosition(RoomEye);
  _camera->Owner()->SetLocalEulerAngles({RoomTilt, RoomHeading, 0});
}

void ShopPreviewStage::Turn(float way) {
  // A way of 50 counts as 30, which turns a thing or people by 3 degrees per call and the camera
  // in a room by 0.75.
  way = std::clamp(way, -SwipeMax, SwipeMax);
  // _people exists from Create on, so a swipe before anything has loaded still has something to
  // turn.
  SceneObject* turned = _isRoom ? _camera->Owner() : _thing ? _thing.Get() : _people.Get();
  const Vector3 angles = turned->LocalEulerAngles();
  // The tilt is kept, so an adjusted RotateX or the room camera's 15 degrees survive the swipe.
  turned->SetLocalEulerAngles({angles.X, angles.Y - way / (_isRoom ? 40 : 10), 0});
}

}  // namespace Zorvan
