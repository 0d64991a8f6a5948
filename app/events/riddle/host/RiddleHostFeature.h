#pragma once

namespace Zorvan {

// Who asks the riddle, and answers.
void AddRiddleHostFeature();

}  // namespace Zorvan
