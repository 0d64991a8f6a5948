/*
 * Registers scenery components by name and ties names of fields to the members that hold them. The
 * names are plain strings, separate from the C++ ones, so renaming a member does not rename its
 * field. The emitter depends on another kind added here: its templates need a WireframeObject on
 * their root.
 */
#include "app/core/effects/SceneryFeature.h"

#include "app/core/authoring/CushionTransformer.h"
#include "app/core/authoring/ObjectPlacer.h"
#include "app/core/effects/BillBoard.h"
#include "app/core/effects/WireframeObjectEmitter.h"
#include "app/world/effects/ShownAtHours.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

void AddSceneryFeature() {
  ComponentKinds::Add<ShownAtHours>("ShownAtHours");
  ComponentKinds::Add<BillBoard>("BillBoard");
  // The one field registered is the camera that OnCreate switches off; the placement settings are
  // left out.
  ComponentKinds::Add<ObjectPlacer>("ObjectPlacer").Field("debugCam", &ObjectPlacer::DebugCam);
  // Field and member names differ here: "renderer" stands for Model, and for Shape in
  // WireframeObject below.
  ComponentKinds::Add<CushionTransformer>("CushionTransformer")
      .Field("rendererRoot", &CushionTransformer::RendererRoot)
      .Field("renderer", &CushionTransformer::Model)
      .Field("boxCollider", &CushionTransformer::Box);
  ComponentKinds::Add<WireframeObject>("WireframeObject")
      .Field("renderer", &WireframeObject::Shape)
      .Field("collider", &WireframeObject::Box);
  using Emitter = WireframeObjectEmitter;
  ComponentKinds::Add<Emitter>("WireframeObjectEmitter")
      .Field("buildingPrefs", &Emitter::BuildingPrefs)
      .Field("speed", &Emitter::Speed)
      .Field("emitIntervalSec", &Emitter::EmitIntervalSec)
      .Field("emitNum", &Emitter::EmitNum)
      .Field("instanceLifeTime", &Emitter::InstanceLifeTime)
      .Field("positionRange", &Emitter::PositionRange)
      .Field("alignDirection", &Emitter::AlignDirection)
      .Field("rotation", &Emitter::Rotation)
      .Field("scaleBias", &Emitter::ScaleBias)
      .Field("scaleRange", &Emitter::ScaleRange)
      .Field("colorTop", &Emitter::ColorTop)
      .Field("colorBottom", &Emitter::ColorBottom);
}

}  // namespace Zorvan
