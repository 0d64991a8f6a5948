#pragma once

#include <optional>

#include "app/masterdata/Agenda.h"
#include "app/world/builder/AreaObjectController.h"

namespace Zorvan {

struct MasterBuilding;

// The street door of a building, for the showing that runs now or comes next.
class BuildingPortalData : public IAreaObjectData {
 public:
  static constexpr const char* HIDE_TEXT = "null";

  explicit BuildingPortalData(const Zorvan::MasterBuilding* building);

  Vector3 Position() const override;
  Quaternion Rotation() const override;
  bool IsVisible() const override { return CurrentCourse && CurrentCourse->IsHolding(); }
  bool IsFinished() const { return !CurrentCourse; }
  bool IsPortalRenderActive() const;
  float EntrancePortalRadius() const;

  const Zorvan::MasterBuilding* const MasterBuilding;
  std::optional<Course> CurrentCourse;
};

}  // namespace Zorvan
