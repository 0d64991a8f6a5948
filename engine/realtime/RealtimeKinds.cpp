/*
 * Registers the realtime component types with ComponentKinds, each under the name of its class.
 */
#include "engine/realtime/ReplicatedObject.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

void AddRealtimeKinds() {
  ComponentKinds::Add<ReplicatedObject>("ReplicatedObject");
  ComponentKinds::Add<VoiceSpeaker>("VoiceSpeaker");
}

}  // namespace Zorvan
