#pragma once

namespace Zorvan {

// The performer has seen all that she was given: the badges count only what comes from now on.
void MarkReceivedGiftsSeen();

}  // namespace Zorvan
