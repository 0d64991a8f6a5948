#pragma once

namespace Zorvan {

class SceneObject;
struct PointerEvent;

// Gives the wheel to a page around the object that it can move. False if there is none.
bool WheelAround(const SceneObject& object, PointerEvent& event);

}  // namespace Zorvan
