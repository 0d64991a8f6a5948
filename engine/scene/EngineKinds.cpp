/*
 * Calls each engine folder's function in turn, so that one call registers all their kinds.
 */
#include "engine/scene/EngineKinds.h"

namespace Zorvan {

void AddEngineKinds() {
  AddAnimationKinds();
  AddAudioKinds();
  AddCameraKinds();
  AddNavigationKinds();
  AddPhysicsKinds();
  AddRealtimeKinds();
  AddRenderKinds();
  AddVideoKinds();
  AddTimelineKinds();
}

}  // namespace Zorvan
