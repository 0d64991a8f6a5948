#pragma once

#include "engine/karaoke/SongFiles.h"

namespace Zorvan {

// What belongs to a recording alone. The city gives it another address for each viewing.
struct RecordingFiles {
  template <class TAnswer>
  RecordingFiles(const std::string& recordingId, const TAnswer& answer)
      : Mix{answer.MixDataUrl, recordingId + " mix"},
        Pitch{answer.PitchDataUrl, recordingId + " pitch"} {}

  SongFiles::File Mix, Pitch;
};

}  // namespace Zorvan
