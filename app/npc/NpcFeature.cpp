#include "app/npc/NpcFeature.h"

namespace Zorvan {

void AddNpcFeature(MainSystem&) {}

}  // namespace Zorvan
