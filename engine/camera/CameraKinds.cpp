/*
 * Gives the camera components and their settings text names in ComponentKinds. Most entries tie a
 * name straight to a member; the priority has a getter and a setter, the lens and the orbit's
 * rings are groups with fields of their own, and the obstacle mask is taken from layer names. The
 * names are plain strings, so renaming a member in C++ leaves them as they are.
 */
#include "engine/camera/CameraBrain.h"
#include "engine/camera/CameraOffsetStage.h"
#include "engine/camera/FollowBody.h"
#include "engine/camera/FollowZoom.h"
#include "engine/camera/FramingBody.h"
#include "engine/camera/LookAtAim.h"
#include "engine/camera/OrbitBody.h"
#include "engine/camera/PovAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"
#include "engine/scene/LayerNames.h"

namespace Zorvan {

void AddCameraKinds() {
  // A member that isn't listed has no name there: `Rig` is public too, but is left to code.
  ComponentKinds::Add<CameraBrain>("CameraBrain").Field("blendSeconds", &CameraBrain::BlendSeconds);
  // The priority goes through SetPriority instead of being written directly to the `_priority` by
  // which CameraSystem ranks.
  ComponentKinds::Add<VirtualCamera>("VirtualCamera")
      .Field("priority", &VirtualCamera::Priority, &VirtualCamera::SetPriority)
      .Field("follow", &VirtualCamera::Follow)
      .Field("lookAt", &VirtualCamera::LookAt)
      .Group("lens", &VirtualCamera::Lens,
             Fields<CameraLens>()
                 .Field("fieldOfView", &CameraLens::FieldOfView)
                 .Field("nearClip", &CameraLens::NearClip)
                 .Field("farClip", &CameraLens::FarClip));

  using Orbit = OrbitBody::Orbit;
  // One description for all three rings: a field added here appears in top, middle and bottom
  // alike.
  const auto ring = Fields<Orbit>().Field("height", &Orbit::Height).Field("radius", &Orbit::Radius);
  ComponentKinds::Add<OrbitBody>("OrbitBody")
      .Group("top", &OrbitBody::Top, ring)
      .Group("middle", &OrbitBody::Middle, ring)
      .Group("bottom", &OrbitBody::Bottom, ring)
      .Field("aimHeight", &OrbitBody::AimHeight)
      .Field("xAxis", &OrbitBody::XAxis)
      .Field("yAxis", &OrbitBody::YAxis)
      .Field("heightDampSeconds", &OrbitBody::HeightDampSeconds)
      .With<LayerNames>("obstacleMask", [](OrbitBody& orbit,
                                           LayerNames layers) { orbit.ObstacleMask = layers.Mask; })
      .OnCopy([](OrbitBody& copy, const OrbitBody& original, const CloneMap&) {
        // The mask is set by a function that takes LayerNames, not through a pointer to the
        // member, so its copying is spelled out.
        copy.ObstacleMask = original.ObstacleMask;
      })
      .Field("obstacleRadius", &OrbitBody::ObstacleRadius);
  // The order of these entries has no say in the order in which stages run; that is what RunsAt
  // answers.
  ComponentKinds::Add<FollowBody>("FollowBody")
      .Field("offset", &FollowBody::Offset)
      .Field("turnsWithTarget", &FollowBody::TurnsWithTarget)
      .Field("dampSeconds", &FollowBody::DampSeconds);
  ComponentKinds::Add<FramingBody>("FramingBody")
      .Field("trackedObjectOffset", &FramingBody::TrackedObjectOffset)
      .Field("screenX", &FramingBody::ScreenX)
      .Field("screenY", &FramingBody::ScreenY)
      .Field("cameraDistance", &FramingBody::CameraDistance)
      .Field("dampSeconds", &FramingBody::DampSeconds);
  ComponentKinds::Add<PovAim>("PovAim")
      .Field("horizontal", &PovAim::Horizontal)
      .Field("vertical", &PovAim::Vertical)
      .Field("minVertical", &PovAim::MinVertical)
      .Field("maxVertical", &PovAim::MaxVertical);
  ComponentKinds::Add<LookAtAim>("LookAtAim")
      .Field("offset", &LookAtAim::Offset)
      .Field("dampSeconds", &LookAtAim::DampSeconds);
  ComponentKinds::Add<FollowZoom>("FollowZoom")
      .Field("width", &FollowZoom::Width)
      .Field("minFOV", &FollowZoom::MinFOV)
      .Field("maxFOV", &FollowZoom::MaxFOV);
  // `offset` is also a name in FollowBody and LookAtAim, but each is tied to a member of its own.
  // This one shifts the finished view along the camera's axes.
  ComponentKinds::Add<CameraOffsetStage>("CameraOffsetStage")
      .Field("offset", &CameraOffsetStage::Offset);
}

}  // namespace Zorvan
