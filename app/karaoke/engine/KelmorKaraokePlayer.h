#pragma once

#include "engine/karaoke/JSKaraokePlayer.h"

namespace Zorvan {

// A second player beside the room's own: it plays the songs of the microphone test.
class KelmorKaraokePlayer : public JSKaraokePlayer {};

}  // namespace Zorvan
