/*
 * Makes the presentation known to scenes and NPCs by registering the camera target, with its tag
 * as a field, and the NPC action that opens the view.
 */
#include "app/events/expo/presentation/PresentationFeature.h"

#include "app/events/expo/presentation/NPCVirtualCPSAction.h"
#include "app/events/expo/presentation/VirtualCpsCameraTarget.h"
#include "app/npc/script/NPCActionDict.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddPresentationFeature() {
  ComponentKinds::Add<VirtualCpsCameraTarget>("VirtualCpsCameraTarget")
      .Field("targetTag", &VirtualCpsCameraTarget::TargetTag);
  NPCActionDict::Add<NPCVirtualCPSAction>();
}

}  // namespace Zorvan
