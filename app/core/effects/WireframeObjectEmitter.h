#pragma once

#include <memory>
#include <vector>

#include "app/core/effects/WireframeObject.h"
#include "engine/core/Task.h"
#include "engine/render/Gizmos.h"

namespace Zorvan {

class Thing;

// Lets wireframe buildings appear around it at a steady rate, drift by and vanish.
class WireframeObjectEmitter : public Component, public IGizmoSource {
 public:
  // With a WireframeObject on its root.
  using Template = std::shared_ptr<Thing>;

  std::vector<Template> BuildingPrefs;
  Vector3 Speed = Vector3::Forward();  // a second
  float EmitIntervalSec = 1;
  int EmitNum = 1;
  float InstanceLifeTime = 1;
  // How far from the emitter, to both sides, a shape can appear.
  Vector3 PositionRange;
  // Moves a shape along x and z by this part of half its size, so that shapes can stand in line.
  Vector3 AlignDirection;
  Vector3 Rotation;
  float ScaleBias = 1;
  float ScaleRange = 0;
  Color ColorTop;
  Color ColorBottom;

  void DrawGizmos(Gizmos& gizmos) const override;

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  Task<> EmitAsync();
  void InstansingNext();
  WireframeObject* CreateNext();

  std::vector<Template> _createQueue;
  std::vector<Ref<WireframeObject>> _instanceList;
};

}  // namespace Zorvan
