/*
 * Works out where and how a player appears at a spawn point, either at its centre or at a random
 * place within its range. It also finds the area that the point belongs to and whether that area
 * is open.
 */
#include "app/masterdata/controllers/MasterSpawnPointController.h"

#include <random>

#include "app/core/util/TransformPoint.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "engine/core/App.h"

namespace Zorvan {

Vector3 MasterSpawnPointExtensions::WorldPosition(const MasterSpawnPoint& spawnPoint) {
  return Placement::Position(spawnPoint);
}

Quaternion MasterSpawnPointExtensions::WorldRotation(const MasterSpawnPoint& spawnPoint) {
  return Quaternion::FromEuler(WorldAngle(spawnPoint));
}

// The View columns are angles in thousandths, which WorldRotation takes as Euler angles.
Vector3 MasterSpawnPointExtensions::WorldAngle(const MasterSpawnPoint& spawnPoint) {
  return Placement::FromThousandths(spawnPoint.ViewX, spawnPoint.ViewY, spawnPoint.ViewZ);
}

Vector3 MasterSpawnPointExtensions::WorldRange(const MasterSpawnPoint& spawnPoint) {
  return Placement::FromThousandths(spawnPoint.RangeX, spawnPoint.RangeY, spawnPoint.RangeZ);
}

TransformPoint MasterSpawnPointExtensions::TransformPoint(const MasterSpawnPoint& spawnPoint) {
  // Shifts a random number from 0 to 1 down by a half, so a size of 4 gives offsets from -2 to 2,
  // and a size of 0 gives none.
  const auto within = [](float size) {
    return size * (std::generate_canonical<float, 24>(App::Current().Random()) - 0.5f);
  };
  const Vector3 range = WorldRange(spawnPoint);
  // Each axis draws its own number, x first.
  const float x = within(range.X);
  const float y = within(range.Y);
  const float z = within(range.Z);
  const Quaternion rotation = WorldRotation(spawnPoint);
  // The offset is rotated before it is added, so the range turns with the point instead of lying
  // along the world axes.
  return {WorldPosition(spawnPoint) + rotation.Rotate({x, y, z}), rotation};
}

// Draws no random number, so the result is the same on each call for the same row.
TransformPoint MasterSpawnPointExtensions::CenterTransformPoint(
    const MasterSpawnPoint& spawnPoint) {
  return {WorldPosition(spawnPoint), WorldRotation(spawnPoint)};
}

const MasterArea* MasterSpawnPointExtensions::GetArea(const MasterSpawnPoint& spawnPoint) {
  // Areas are found by the point's group, so points of one group share an area.
  return MasterDataManager::Current().Area->TryGetRecordBySpawnPointGroup(spawnPoint.GroupId);
}

bool MasterSpawnPointExtensions::IsOpenArea(const MasterSpawnPoint& spawnPoint) {
  const MasterArea* area = GetArea(spawnPoint);
  return !area || MasterAreaExtensions::IsOpen(*area);
}

}  // namespace Zorvan
