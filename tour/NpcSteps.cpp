#include "tour/NpcSteps.h"

#include <cmath>

#include "app/npc/people/NPCController.h"
#include "engine/core/SceneManager.h"
#include "engine/math/Math.h"

namespace Zorvan {

SceneObject* FindNpc(Visitor& visitor, int npc) {
  for (auto* one : visitor.GetApp().Scenes().FindAll<NPCController>()) {
    if (one->MasterNpcId() == npc) return one->Owner();
  }
  throw DriveError("there is no NPC " + std::to_string(npc));
}

void StandBefore(Visitor& visitor, int npc, float away) {
  const SceneObject* other = FindNpc(visitor, npc);
  const Vector3 place = other->Position() + other->Forward() * away;
  const Vector3 way = other->Position() - place;
  visitor.StandAt(place, std::atan2(way.X, way.Z) * Math::ToDegrees - 22);
  visitor.Step(1);
}

void TapNpc(Visitor& visitor, int npc) {
  StandBefore(visitor, npc);
  visitor.TapInWorld(FindNpc(visitor, npc)->Position() + Vector3{0, 0.9f, 0});
}

}  // namespace Zorvan
