/*
 * Registers the navigation components with ComponentKinds, tying each field name to a member or a
 * setter.
 */
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/navigation/NavMeshObstacle.h"
#include "engine/navigation/NavMeshSurface.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"
#include "engine/scene/LayerNames.h"

namespace Zorvan {

void AddNavigationKinds() {
  using Surface = NavMeshSurface;
  // Layers arrive as LayerNames and are stored as a mask. Cell size and cell height aren't offered
  // here, so a surface keeps their defaults unless code changes them.
  ComponentKinds::Add<Surface>("NavMeshSurface")
      .Field("mesh", &Surface::Mesh)
      .With<LayerNames>(
          "layers", [](Surface& surface, LayerNames layers) { surface.LayerMask = layers.Mask; })
      .Group("baking", &Surface::Settings,
             Fields<NavMeshSettings>()
                 .Field("radius", &NavMeshSettings::AgentRadius)
                 .Field("height", &NavMeshSettings::AgentHeight)
                 .Field("step", &NavMeshSettings::StepHeight)
                 .Field("slope", &NavMeshSettings::MaxSlope));
  // The area mask is taken as 64 bits and cut to an int, so that 4294967295 gives -1, all bits
  // set. Its setter can't read the value back, so OnCopy carries it over to a copy.
  ComponentKinds::Add<NavMeshAgent>("NavMeshAgent")
      .Field("speed", &NavMeshAgent::Speed)
      .Field("angularSpeed", &NavMeshAgent::AngularSpeed)
      .Field("acceleration", &NavMeshAgent::Acceleration)
      .Field("stoppingDistance", &NavMeshAgent::StoppingDistance)
      .Field("radius", &NavMeshAgent::Radius)
      .Field("baseOffset", &NavMeshAgent::BaseOffset)
      .With<std::int64_t>(
          "areaMask",
          [](NavMeshAgent& agent, std::int64_t mask) { agent.AreaMask = static_cast<int>(mask); })
      .OnCopy([](auto& copy, const auto& original, auto&) { copy.AreaMask = original.AreaMask; })
      .Field("updateRotation", &NavMeshAgent::UpdateRotation)
      .Field("avoidsObstacles", &NavMeshAgent::AvoidsObstacles);
  ComponentKinds::Add<NavMeshObstacle>("NavMeshObstacle")
      .Field("radius", &NavMeshObstacle::Radius)
      .Field("height", &NavMeshObstacle::Height);
}

}  // namespace Zorvan
