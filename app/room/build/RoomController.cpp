/*
 * Holds a built room and keeps its look in step with its detail: sky, lamps, materials, styles,
 * ornaments and render order. The constructor applies sky and materials, adds the lighting object,
 * lights the room and puts down ornaments that rest on nothing. The detail is shared and written
 * to, both by changes of light and by the removal of interiors. The clock is read only in
 * UpdateSkybox, so the owner has to call that again as time passes. The settings must not be null,
 * even for a room that has none of its own.
 */
#include "app/room/build/RoomController.h"

#include <algorithm>

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/DateTimeExtension.h"
#include "app/masterdata/RoomKinds.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/RoomTables.h"
#include "app/room/assets/RoomSettingsAsset.h"
#include "app/room/assets/RoomSkyboxMaterialAsset.h"
#include "app/room/assets/RoomStyleAsset.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "app/room/shell/RoomLightingController.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/assets/AssetError.h"
#include "engine/render/Environment.h"

namespace Zorvan {

namespace {

// Tells whether the place lies within the interior's placement area, with each extent grown by
// 0.1. The margin also catches an ornament that stands just on the edge of the bounds. An interior
// without such an area carries nothing.
bool Carries(const Ref<InteriorController>& interior, Vector3 place) {
  const auto* top = interior ? interior->GetInChildren<OrnamentPlacementArea>() : nullptr;
  if (!top) return false;
  Bounds reach = top->Bounds();
  reach.Extents += Vector3::One() * 0.1f;
  return reach.Contains(place);
}

// What they stood on may have been given away. What only can't be shown now keeps them.
void PutDownOrnaments(const RoomControllerBase::InteriorList& interiors, const RoomDetail& detail) {
  // With five items listed and four built, the missing one may be the table under an ornament, so
  // nothing is moved. Furniture that was given away is gone from both lists and does not stop the
  // check.
  if (interiors.size() < detail.InteriorItems.size()) return;
  for (const auto& ornament : interiors) {
    if (!ornament || !ornament->MasterInterior->OrnamentCost) continue;
    SceneObject* object = ornament->Owner();
    const bool isCarried = std::ranges::any_of(
        interiors, [&](const auto& interior) { return Carries(interior, object->Position()); });
    // Only the height changes: from 1, 0.8, 2 an ornament comes to 1, 0, 2 below its parent.
    if (!isCarried) object->SetLocalPosition(object->LocalPosition().WithY(0));
  }
}

// Upon those that were laid before it. All are pressed thin: the shade under furniture lies 18 mm
// above the floor, and a room takes three rugs.
void LayRug(const InteriorController& rug, int rugsBelow) {
  // Works on the children, so the rug's own transform stays as it was placed. The heights are 0,
  // 0.005 and 0.01 for three rugs, which keeps the third below the shade. Both values are set and
  // not added, so laying the rugs again does no harm.
  for (SceneObject* look : rug.Owner()->Children()) {
    look->SetLocalScale(look->LocalScale().WithY(0.4f));
    look->SetLocalPosition(look->LocalPosition().WithY(rugsBelow * 0.005f));
  }
}

}  // namespace

RoomControllerBase::RoomControllerBase(std::shared_ptr<RoomDetail> detail, SceneObject* root,
                                       SceneObject* floor, SceneObject* wall,
                                       InteriorList interiors,
                                       std::shared_ptr<const Zorvan::RoomSettingsAsset> settings)
    : Root(root),
      Floor(floor),
      Wall(wall),
      Interiors(std::move(interiors)),
      RoomSettingsAsset(std::move(settings)),
      _detail(std::move(detail)) {
  ApplyVisualSettings();
  if (const auto& lights = RoomSettingsAsset->LightingController) {
    _lightingController = lights->Instantiate(Root)->GetOrAdd<RoomLightingController>();
  }
  // UpdateSkybox may have done this already, but before _lightingController existed, and not at
  // all in a room without skies.
  ApplyLighting();
  PutDownOrnaments(Interiors, *_detail);
}

// Floor before wall, without the ones that the room lacks, so callers need no null test.
std::vector<SceneObject*> RoomControllerBase::BaseObject() const {
  std::vector<SceneObject*> objects{Floor.FloorObject, Wall.WallObject};
  std::erase(objects, nullptr);
  return objects;
}

std::vector<SceneObject*> RoomControllerBase::AllObjects() const {
  std::vector<SceneObject*> objects = BaseObject();
  for (const auto& interior : Interiors) {
    if (interior) objects.push_back(interior->Owner());
  }
  return objects;
}

// The shells are searched too, so that usable things built into floor or wall are found along with
// the furniture.
std::vector<Ref<InteractableObject>> RoomControllerBase::InteractableObjects() const {
  std::vector<Ref<InteractableObject>> found;
  for (SceneObject* object : AllObjects()) {
    for (InteractableObject* thing : object->AllInChildren<InteractableObject>())
      found.push_back(thing);
  }
  return found;
}

std::vector<Ref<RoomMeshRendererController>> RoomControllerBase::RoomMeshRenderer() const {
  auto meshes = Wall.Renderers;
  meshes.insert(meshes.end(), Floor.Renderers.begin(), Floor.Renderers.end());
  return meshes;
}

LightIntensityLevel RoomControllerBase::LightIntensityLevel() const {
  return _detail->LightIntensity;
}

Stream<LightIntensityLevel>& RoomControllerBase::LightIntensityLevelObservable() {
  return _lightIntensityLevelSubject;
}

void RoomControllerBase::NextLightIntensity() {
  // Steps down by one and starts again at the top: 3 leads to 2, 2 to 1, and 1 to Max. Level 0 is
  // not reached this way.
  const int darker = static_cast<int>(_detail->LightIntensity) - 1;
  SetLightIntensity(darker > 0 ? Zorvan::LightIntensityLevel(darker)
                               : Zorvan::LightIntensityLevel::Max);
}

void RoomControllerBase::SetLightIntensity(Zorvan::LightIntensityLevel level) {
  // Stored first, because ApplyLighting reads the level from the detail. The event comes last, so
  // that subscribers meet a room that is already lit.
  _detail->LightIntensity = level;
  ApplyLighting();
  _lightIntensityLevelSubject.Publish(level);
}

// Switches the lighting object alone; the level in the detail stays, and no event is published.
void RoomControllerBase::SetLightEnabled(bool isEnabled) {
  if (_lightingController) _lightingController->SetActive(isEnabled);
}

void RoomControllerBase::UpdateSkybox() {
  const auto& skies = RoomSettingsAsset->SkyboxAssets;
  if (!skies) return;
  const bool isDay = DateTimeExtension::IsDayTime(ServerDateTime::Now());
  const Thing* sky = (isDay ? skies->SkyMaterialDay : skies->SkyMaterialNight).get();
  // A sky that is missing leaves the present one in place, and the same sky is not built twice,
  // which makes repeated calls cheap.
  if (!sky || sky == _shownSky) return;

  if (_sky) Destroy(_sky.Get());
  // _shownSky is the asset, kept for the comparison above, while _sky is its instance in this
  // room.
  _shownSky = sky;
  _sky = sky->Instantiate(Root);
  // Kept aside because ApplyLighting overwrites Mood.Lamps with 0 while the lights are off, and
  // needs the sky's own value to bring the lamps back.
  if (const auto* air = _sky->GetInChildren<Environment>(true)) _lamps = air->Mood.Lamps;
  // The new instance comes with its lamps as the asset has them, so a dark room has to be darkened
  // again.
  ApplyLighting();
}

Task<> RoomControllerBase::SetFloorStyleAsync(const MasterFloorStyle* style, CancelToken token) {
  // Without a style there is nothing to load, and the floor keeps the look it has.
  if (!style) return Task<>::FromCanceled();
  return SetStyleAsync(Floor, Floor.FloorObject, "floor_style", style->AssetAddress, token);
}

Task<> RoomControllerBase::SetWallStyleAsync(const MasterWallStyle* style, CancelToken token) {
  if (!style) return Task<>::FromCanceled();
  return SetStyleAsync(Wall, Wall.WallObject, "wall_style", style->AssetAddress, token);
}

// The surface is held by reference across the load, so this controller must outlive the task.
Task<> RoomControllerBase::SetStyleAsync(RoomSurface& surface, Ref<SceneObject> object,
                                         std::string slot, std::string address,
                                         CancelToken token) {
  // Noted before the load to mark the latest choice. If oak is chosen and then tile, oak finds
  // tile here when it arrives, and is released without being shown.
  surface.Style = address;
  const auto style =
      co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<RoomStyleAsset>(address, token);
  if (!style) throw AssetError(address + " is no style");
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  // Loads end in any order, and the last choice holds.
  if (!object || surface.Style != address) co_return assets.ReleaseAsset(address);
  RemoteAssetAutoRelease::Create(assets, object, address);
  for (const auto& mesh : surface.Renderers) mesh->SetMaterial(slot, style->Material);
}

// Takes the item out of the detail and, if it was built, out of the room. False means only that
// nothing was shown; the detail may have lost the item all the same.
bool RoomControllerBase::TryRemoveInterior(const std::string& itemId) {
  // What could not be built is listed all the same.
  auto& listed = _detail->InteriorItems;
  const auto item = std::ranges::find(listed, itemId, &InteriorItemData::ItemId);
  // Has to happen before PutDownOrnaments, which does nothing while more items are listed than
  // built.
  if (item != listed.end()) listed.erase(item);

  const auto shown = std::ranges::find_if(
      Interiors, [&](const auto& interior) { return interior && interior->ItemId == itemId; });
  if (shown == Interiors.end()) return false;
  // Fetched before the erase, which makes shown invalid. The interior leaves the list before the
  // ornaments are checked, so it no longer counts as something to stand on.
  SceneObject* object = (*shown)->Owner();
  Interiors.erase(shown);
  Destroy(object);
  PutDownOrnaments(Interiors, *_detail);
  return true;
}

// Numbers the wall interiors from 1 in list order and stacks the rugs in the same pass. Other
// interiors take no number. With two wall pieces it returns 3, the first free number, from which
// an override can go on.
int RoomControllerBase::UpdaterRoomItemRenderOrder() {
  int order = 1, rugs = 0;
  for (const auto& interior : Interiors) {
    if (!interior) continue;
    const auto part = InteriorPartType(interior->MasterInterior->PartsType.value_or(0));
    if (part == InteriorPartType::Carpet) LayRug(*interior, rugs++);
    const auto placement = RoomPlacementType(interior->MasterInterior->PlacementType);
    if (placement == RoomPlacementType::Wall) interior->SetRenderOrder(order++);
  }
  return order;
}

// Offers each pair of the settings to each mesh of wall and floor. It runs during construction, so
// a style set later for the same slot takes the place of the material given here.
void RoomControllerBase::ApplyVisualSettings() {
  UpdateSkybox();
  for (const auto& mesh : RoomMeshRenderer()) {
    for (const MaterialKeyPair& pair : RoomSettingsAsset->Materials) {
      mesh->SetMaterial(pair.Key, pair.Material);
    }
  }
}

// Can be repeated at will, since it sets values from the detail and does not build on the last
// ones. If the sky came with lamps of 2, lights off makes that 0, and lights on makes it 2 again.
void RoomControllerBase::ApplyLighting() {
  const auto level = _detail->LightIntensity;
  if (_lightingController) _lightingController->SetLightIntensity(level);
  if (auto* air = _sky ? _sky->GetInChildren<Environment>(true) : nullptr) {
    air->Mood.Lamps = RoomLightingController::AreLightsOn(level) ? _lamps : 0;
  }
  for (const auto& interior : Interiors) {
    const auto part = InteriorPartType(interior->MasterInterior->PartsType.value_or(0));
    if (part == InteriorPartType::CeilingLight) {
      interior->SetLit(RoomLightingController::AreLightsOn(level));
    }
  }
}

}  // namespace Zorvan
