#include "app/npc/talk/TalkFeature.h"

namespace Zorvan {

void AddTalkFeature(MainSystem&) {}

}  // namespace Zorvan
