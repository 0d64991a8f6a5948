#include "app/realtime/RealtimeFeature.h"

#include "app/core/MainSystem.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/session/LiveSessionManager.h"

namespace Zorvan {

void AddRealtimeFeature(MainSystem& mainSystem) {
  SceneObject::Create("LiveSessionManager", mainSystem.Owner())->Add<LiveSessionManager>();
  CommandProcessor::Init();
  SendCommandProcessor::Init();
}

}  // namespace Zorvan
