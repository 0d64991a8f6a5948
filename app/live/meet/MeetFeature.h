#pragma once

namespace Zorvan {

// Where gifts are brought to the performer of a meet-and-greet; its other rooms are areas like any.
void AddMeetFeature();

}  // namespace Zorvan
