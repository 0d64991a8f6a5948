#pragma once

namespace Zorvan {

// What a moderator's commands do on the device of their target.
void AddModeratorExecutors();

}  // namespace Zorvan
