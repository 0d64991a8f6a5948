#pragma once

namespace Zorvan {

// What it takes to make a clip again from its temporary file.
struct KaraokeArchivedAudioClipInfo {
  int channels = 0;
  int frequency = 0;
  // Frames.
  int samples = 0;
};

}  // namespace Zorvan
