#pragma once

namespace Zorvan {

// What a moderator's commands do on the device of their target.
void AddModeratorExecutors();
// After a change of scene: who comes back is silenced on the way in, and the scene then begins with
// all its controls.
void KeepSilenced();
// A moderator may have forgiven the user while their line was cut.
void EndSilence();

}  // namespace Zorvan
