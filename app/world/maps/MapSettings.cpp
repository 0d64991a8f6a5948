/*
 * Loads a map's settings by their asset key and turns world positions into places on its picture.
 */
#include "app/world/maps/MapSettings.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"

namespace Zorvan {

Fields<MapSettings> MapSettings::FieldList() {
  return Fields<MapSettings>()
      .Field("center", &MapSettings::Center)
      .Field("mapSize", &MapSettings::MapSize)
      .Field("directionCorrection", &MapSettings::DirectionCorrection);
}

Task<std::shared_ptr<const MapSettings>> MapSettings::LoadAsync(std::string key,
                                                                Ref<SceneObject> holder,
                                                                CancelToken token) {
  const Ref<MainSystem> system = MainSystem::Instance();
  const auto settings = co_await system->RemoteAssets->LoadAssetAsync<MapSettings>(key, token);
  // Ties the release of the asset under this key to the holder, which therefore has to live as
  // long as the map is used.
  RemoteAssetAutoRelease::Create(*system->RemoteAssets, &*holder, key);
  co_return settings;
}

// MapSize must not be 0 in either direction. With Center at x 100, a MapSize of 200 and no
// correction, x 150 gives a share of 50 / 200 = 0.25, which on a picture 1000 wide is 250 right of
// the middle. The correction turns the shares before they are scaled to the picture.
Vector2 MapSettings::Project(Vector3 position, Vector2 imageSize) const {
  const Vector3 share = DirectionCorrection.Rotate(
      {(position.X - Center.X) / MapSize.X, 0, (position.Z - Center.Z) / MapSize.Y});
  return {share.X * imageSize.X, share.Z * imageSize.Y};
}

}  // namespace Zorvan
