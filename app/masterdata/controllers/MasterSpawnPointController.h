/*
 * Gives spawn points by group and turns one point into a place in the world. Position, angle and
 * range are read apart and then joined into a transform, scattered or centred.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// Declared only, as pointers and return types need no full definition here; code that uses the
// values must include it.
struct MasterArea;
struct TransformPoint;

class MasterSpawnPointController : public MasterController<MasterSpawnPoint> {
 public:
  using MasterController::MasterController;

  // Gives the whole group and leaves the choice of a point to the caller.
  Rows<const MasterSpawnPoint*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterSpawnPoint::GroupId, groupId);
  }
};

struct MasterSpawnPointExtensions {
  static Vector3 WorldPosition(const MasterSpawnPoint& spawnPoint);
  static Quaternion WorldRotation(const MasterSpawnPoint& spawnPoint);
  static Vector3 WorldAngle(const MasterSpawnPoint& spawnPoint);
  // The full size along each axis, not the distance from the centre.
  static Vector3 WorldRange(const MasterSpawnPoint& spawnPoint);
  // Anywhere within the range.
  static Zorvan::TransformPoint TransformPoint(const MasterSpawnPoint& spawnPoint);
  // The type needs its namespace here because the method TransformPoint hides the name.
  static Zorvan::TransformPoint CenterTransformPoint(const MasterSpawnPoint& spawnPoint);
  // Null when no area has the point's group.
  static const MasterArea* GetArea(const MasterSpawnPoint& spawnPoint);
  // A point outside all areas counts as open.
  static bool IsOpenArea(const MasterSpawnPoint& spawnPoint);
};

}  // namespace Zorvan
