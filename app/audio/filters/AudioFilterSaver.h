#pragma once

#include <map>
#include <optional>

#include "app/audio/filters/IAudioFilterRecordable.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;

// Records several streams into a temporary file each, and makes clips of these afterwards.
class AudioFilterSaver {
 public:
  using Clip = std::shared_ptr<AudioClip>;
  struct ClipOptions {
    int SampleRate = 48'000;
    // Keeps the first channel.
    bool ForceMono = false;
    // Without the gains of the time of the recording.
    bool IsOriginalPCM = false;
    float PreAmplifier = 1;
  };

  explicit AudioFilterSaver(std::string_view saverId);
  // Deletes its files.
  ~AudioFilterSaver();

  static std::string MAIN_FOLDER_PATH();
  const std::string FolderPath;

  // The clips will begin with `offsetMs` of silence. None among the streams is passed over.
  void StartRecording(int offsetMs, const std::vector<const IAudioFilterRecordable*>& recordables);
  void StopRecording();

  // Each uses its files up. None while it records, and for what it has no file of.
  Task<Clip> GetAudioClipAsync(std::string id, ClipOptions options, CancelToken token);
  Task<std::optional<std::map<std::string, Clip>>> GetAllAudioClipsAsync(ClipOptions options,
                                                                         CancelToken token);
  static void CleanUpDirectoryAndFiles();

 private:
  struct Track;

  void Unsubscribe();

  std::vector<std::shared_ptr<Track>> _tracks;
  int _offsetMs = 0;
  bool _isRecording = false;
};

}  // namespace Zorvan
