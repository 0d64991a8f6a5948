#pragma once

#include <memory>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class FloatFile;

// Makes an Ogg Vorbis file of raw stereo samples; always the same file, so one at a time.
class OggAudioEncoder {
 public:
  static std::string TEMPORARY_FOLDER_PATH();
  static std::string OGG_FILE_PATH();

  // From the input's position to its end, on a worker. Gives the finished file's path.
  static Task<std::string> ConvertFloatPCMToOggFileAsync(std::shared_ptr<FloatFile> inputFs,
                                                         int sampleRate);
  static void CleanUpDirectoryAndFiles();
};

}  // namespace Zorvan
