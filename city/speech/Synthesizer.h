#pragma once

#include <memory>
#include <string>

#include "city/speech/SpeakerVoice.h"

namespace Zorvan {

class AudioClip;

// Reads a text aloud, English or Japanese in kana. None when it takes longer than the seconds, or
// when there is nobody to read.
std::shared_ptr<AudioClip> ReadAloud(const std::string& reading, const SpeakerVoice& voice,
                                     double seconds);

}  // namespace Zorvan
