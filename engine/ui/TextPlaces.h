#pragma once

#include <vector>

#include "engine/graphics/Rect.h"

namespace Zorvan {

class Text;

// Where a part of a text's layout lies on the screen.
Rect PlaceOnScreen(Text& text, const Rect& part);
// One place on the screen for each of its links, in the order of the text.
std::vector<Rect> LinkPlaces(Text& text);

}  // namespace Zorvan
