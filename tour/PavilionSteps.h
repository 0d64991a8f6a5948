#pragma once

#include <string>

#include "tour/Visitor.h"

namespace Zorvan {

// What visitors do in the railway pavilion. Its things bear the names of their markers.

// Of what the guide says.
inline constexpr const char* Next = "messageView/closeButton";

// Reads on until the guide has nothing more to say.
void HearTheGuide(Visitor& visitor);
// Beside a thing, with both in view.
void StandAtThing(Visitor& visitor, const std::string& name);
// Goes there and taps it.
void UseThing(Visitor& visitor, const std::string& name);
// Takes the toolbox to the worker.
void BringTheToolbox(Visitor& visitor);
// From 1 on; answers its question.
void Inspect(Visitor& visitor, int keyItem, bool isRight = true);
// At the turtle's lever, until the points let go of it.
void WorkTheLever(Visitor& visitor);

}  // namespace Zorvan
