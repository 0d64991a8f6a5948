#pragma once

namespace Zorvan {

// Starts the machine's sound system for one more user, who ends it with SDL_QuitSubSystem. False
// where there is none.
bool OpenSoundSystem();

}  // namespace Zorvan
