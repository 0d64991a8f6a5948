#pragma once

#include <memory>
#include <vector>

#include "app/core/util/TransformPoint.h"
#include "app/room/build/ILightIntensityController.h"
#include "app/room/data/RoomDetail.h"
#include "app/room/items/InteriorController.h"
#include "app/room/shell/RoomSurfaces.h"

namespace Zorvan {

class Environment;
class InteractableObject;
class RoomLightingController;
class Thing;
struct RoomSettingsAsset;

// Runs a built room. The room's objects go with its root; the controller is simply dropped.
class RoomControllerBase : public ILightIntensityController,
                           public std::enable_shared_from_this<RoomControllerBase> {
 public:
  using InteriorList = std::vector<Ref<InteriorController>>;

  Ref<SceneObject> Root;
  RoomFloorController Floor;
  RoomWallController Wall;
  std::vector<Ref<SceneObject>> Doors;
  InteriorList Interiors;
  std::shared_ptr<const Zorvan::RoomSettingsAsset> RoomSettingsAsset;

  // Floor and walls; then these with the interiors.
  std::vector<SceneObject*> BaseObject() const;
  std::vector<SceneObject*> AllObjects() const;
  // In the same order for everybody who builds this room.
  std::vector<Ref<InteractableObject>> InteractableObjects() const;
  std::vector<Ref<RoomMeshRendererController>> RoomMeshRenderer() const;
  virtual TransformPoint GetCharacterSpawnPoint() const = 0;

  Zorvan::LightIntensityLevel LightIntensityLevel() const override;
  Stream<Zorvan::LightIntensityLevel>& LightIntensityLevelObservable() override;
  // One step darker; after the darkest comes the brightest.
  void NextLightIntensity() override;
  void SetLightIntensity(Zorvan::LightIntensityLevel level);
  void SetLightEnabled(bool isEnabled);
  // Lights the room as its level says, with what has been placed since.
  void ApplyLighting();
  // Day or night, by the server's clock.
  void UpdateSkybox();

  // These two change the look, not the detail. They end as cancelled without a style.
  Task<> SetFloorStyleAsync(const MasterFloorStyle* style, CancelToken token = {});
  Task<> SetWallStyleAsync(const MasterWallStyle* style, CancelToken token = {});

  // From the room and from its detail.
  bool TryRemoveInterior(const std::string& itemId);
  // What hangs on the walls is drawn in the order of placing, and rugs lie in that order. Tells the
  // next free number.
  virtual int UpdaterRoomItemRenderOrder();

 protected:
  RoomControllerBase(std::shared_ptr<RoomDetail> detail, SceneObject* root, SceneObject* floor,
                     SceneObject* wall, InteriorList interiors,
                     std::shared_ptr<const Zorvan::RoomSettingsAsset> settings);

 private:
  void ApplyVisualSettings();
  Task<> SetStyleAsync(RoomSurface& surface, Ref<SceneObject> object, std::string slot,
                       std::string address, CancelToken token);

  std::shared_ptr<RoomDetail> _detail;
  Ref<RoomLightingController> _lightingController;
  Subject<Zorvan::LightIntensityLevel> _lightIntensityLevelSubject;
  const Thing* _shownSky = nullptr;
  Ref<SceneObject> _sky;
  // How much of the baked lamplight shows under this sky while the lights are on.
  float _lamps = 0;
};

template <class T>
class RoomController : public RoomControllerBase {
 public:
  const std::shared_ptr<T> RoomDetail;

 protected:
  RoomController(std::shared_ptr<T> roomDetail, SceneObject* root, SceneObject* floor,
                 SceneObject* wall, InteriorList interiors,
                 std::shared_ptr<const Zorvan::RoomSettingsAsset> settings)
      : RoomControllerBase(roomDetail, root, floor, wall, std::move(interiors),
                           std::move(settings)),
        RoomDetail(roomDetail) {}
};

}  // namespace Zorvan
