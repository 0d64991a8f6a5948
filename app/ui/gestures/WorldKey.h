#pragma once

#include "engine/input/Input.h"

namespace Zorvan {

class Selectable;

// Whether this key went down for the world: not in a text, and not under a dialog.
bool WorldKeyWentDown(Key key);
// The same for a key that does what a tap in the world does: the player and the taps are free.
bool WorldKeyTaps(Key key);
// After an answer by a key: whoever presses once too often begins nothing by it.
void RestWorldKeys();
// The same for a key that does what a finger could do with this control now.
bool WorldKeyPresses(Key key, const Selectable& control);

}  // namespace Zorvan
