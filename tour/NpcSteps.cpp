/*
 * Finds people of the city by id, puts the visitor in front of them, and starts or finishes a
 * talk. TapNpc builds on the other two placing functions, and HearOut takes over once a talk is
 * open.
 */
#include "tour/NpcSteps.h"

#include <cmath>

#include "app/npc/people/NPCController.h"
#include "engine/core/SceneManager.h"
#include "engine/math/Math.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

SceneObject* FindNpc(Visitor& visitor, int npc) {
  for (auto* one : visitor.GetApp().Scenes().FindAll<NPCController>()) {
    if (one->MasterNpcId() == npc) return one->Owner();
  }
  throw DriveError("there is no NPC " + std::to_string(npc));
}

void StandBefore(Visitor& visitor, int npc, float away) {
  const SceneObject* other = FindNpc(visitor, npc);
  // A negative distance stands behind. For somebody at the origin facing +Z, 1.6 gives the place
  // (0, 0, 1.6) and an angle of 180 - 22 = 158 degrees; the 22 turn the visitor slightly aside.
  const Vector3 place = other->Position() + other->Forward() * away;
  const Vector3 way = other->Position() - place;
  visitor.StandAt(place, std::atan2(way.X, way.Z) * Math::ToDegrees - 22);
}

void TapNpc(Visitor& visitor, int npc) {
  StandBefore(visitor, npc);
  // What was open before closes.
  AwaitRest(visitor);
  const auto* other = FindNpc(visitor, npc)->Get<NPCController>();
  visitor.Until([&] { return other->IsInReach(); }, "somebody to be in reach", 5);
  // The position is asked for again at the last moment, because people may walk.
  visitor.TapInWorld(FindNpc(visitor, npc)->Position() + Vector3{0, 0.9f, 0});
}

void HearOut(Visitor& visitor, std::string_view next, std::string_view last) {
  visitor.Until(
      [&] {
        // The last button is tested first, so the talk is not pushed on once it can be pressed.
        if (visitor.CanPress(last)) return true;
        if (visitor.CanPress(next)) visitor.Press(next);
        return false;
      },
      "the last words");
}

}  // namespace Zorvan
