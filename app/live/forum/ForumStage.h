#pragma once

#include <map>
#include <optional>

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"
#include "engine/realtime/PlayerRef.h"

namespace Zorvan {

class NavMesh;

// Shows guests beside the stage that are on it by the word of their own apps.
class ForumStage : public Component {
 public:
  // Of the navigation mesh.
  static constexpr const char* Area = "ForumStage";

  // The player, whose power has ended there: nobody can walk on ground that is closed to them.
  static void LeadPlayerOff();

 protected:
  void OnLateFrame() override;

 private:
  // Where somebody was last, and where to show them instead.
  struct Guest {
    std::optional<Vector3> Place;
    std::optional<Vector3> Beside;
  };

  // None for a place that is not on the stage, nor above it.
  static std::optional<Vector3> FindPlaceBeside(const NavMesh& ground, Vector3 place);

  std::map<ReplicatedObjectId, Guest> _guests;
};

}  // namespace Zorvan
