#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/audio/files/KaraokeArchivedAudioClipInfo.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class FloatFile;

// Mixes accompaniment and voice of a performance by way of files, which always hold two channels,
// so that its length costs no memory. The paths are fixed: one at a time. Paddings count values,
// two for a frame; half a frame counts as a whole one.
class AudioClipMixerUtility {
 public:
  using Clip = std::shared_ptr<AudioClip>;
  static constexpr int BYTES_CHUNK_SIZE = 409'600;
  static constexpr int FLOATS_PER_CHUNK = BYTES_CHUNK_SIZE / 4;

  static std::string TEMPORARY_FOLDER_PATH();
  static std::string BGM_FILE_PATH();
  static std::string VOICE_FILE_PATH();
  static std::string MIXED_FILE_PATH();

  // Gives the path of an Ogg file. The accompaniment is late by `bgmBufferSize`; a mix that would
  // clip is made softer as a whole. `finish` may still change it, on a worker. Move the clips in:
  // each is let go once it is in its file.
  static Task<std::string> MixAudioClipsToOggFileAsync(
      Clip bgmClip, Clip voiceClip, int bgmBufferSize, float voiceSensitivity, float bgmVolume,
      std::function<void(FloatFile& mix)> finish = nullptr);
  // The clips of the last mix; none for one whose file is gone.
  static Task<std::pair<Clip, Clip>> TryRetrievalAudioClipFromFilesAsync(
      KaraokeArchivedAudioClipInfo bgmClipInfo, KaraokeArchivedAudioClipInfo voiceClipInfo,
      int bgmBufferSize);

  static Task<> ConvertAudioClipToTemporaryFileAsync(std::string filePath, Clip audioClip,
                                                     int startPaddingLength, int endPaddingLength);
  static Task<Clip> RetrievalAudioClipFromFileAsync(std::string clipName, std::string filePath,
                                                    KaraokeArchivedAudioClipInfo info,
                                                    int startPaddingLength, int endPaddingLength);
  // Empty at the end of the file.
  static Task<std::vector<float>> ReadFloatChunksAsync(std::shared_ptr<FloatFile> fs);

  static void RemoveBGMAndVoiceFiles();
  static void CleanUpDirectoryAndFiles();
};

}  // namespace Zorvan
