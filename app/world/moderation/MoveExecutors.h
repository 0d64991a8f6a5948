#pragma once

namespace Zorvan {

// The commands with which a moderator moves somebody to another place.
void AddMoveExecutors();

}  // namespace Zorvan
