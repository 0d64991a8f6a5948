#pragma once

#include "studio/films/Film.h"

namespace Zorvan::Studio {

// Four seconds in which Professor Hoo, on his hill at night, says something.
Scene HooSays(std::vector<Vector3> eyes, Caption words);
// Music to puzzle over, four seconds for each of his lines; an empty one is a pause.
Track HooMusic(Dice& roll, const std::vector<const char*>& lines);

}  // namespace Zorvan::Studio
