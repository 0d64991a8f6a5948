#pragma once

#include "tour/Visitor.h"

namespace Zorvan {

// What visitors do with the people of the city, by their ids in masterNpcs.

SceneObject* FindNpc(Visitor& visitor, int npc);
// In front of somebody, whom the camera sees beside the visitor.
void StandBefore(Visitor& visitor, int npc, float away = 1.6f);
void TapNpc(Visitor& visitor, int npc);
// Goes on by this button until the other one can be pressed, or the talk is over.
void HearOut(Visitor& visitor, std::string_view next, std::string_view last);

}  // namespace Zorvan
