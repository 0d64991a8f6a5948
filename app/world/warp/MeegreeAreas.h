#pragma once

namespace Zorvan {

// The waiting rooms and the meeting rooms of meet-and-greets, which only invited guests may enter.
void AddMeegreeAreas();

}  // namespace Zorvan
