#pragma once

#include "engine/http/Url.h"
#include "engine/karaoke/SongFiles.h"

namespace Zorvan {

// What belongs to a recording alone. The city gives it another address for each guest, whose query
// says which take it is.
struct RecordingFiles {
  template <class TAnswer>
  RecordingFiles(const std::string& recordingId, const TAnswer& answer)
      : Mix(Named(answer.MixDataUrl, recordingId + " mix ")),
        Pitch(Named(answer.PitchDataUrl, recordingId + " pitch ")) {}

  SongFiles::File Mix, Pitch;

 private:
  static SongFiles::File Named(const std::string& address, const std::string& name) {
    return {address, name + Url::Parse(address).Query};
  }
};

}  // namespace Zorvan
