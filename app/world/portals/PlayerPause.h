#pragma once

namespace Zorvan {

// Halts the player's character or lets it walk again; nothing where there is none. Every dialog
// that closes lets it walk.
void PausePlayer(bool isPaused);

}  // namespace Zorvan
