/*
 * Encodes the stereo floats of an open file into an Ogg file, block by block, so that memory does
 * not grow with the length. The public method makes the folder and lets Convert run on a worker,
 * which starts wherever the input stands. The caller must therefore Seek first and leave the input
 * alone until the task is done.
 */
#include "app/audio/files/OggAudioEncoder.h"

#include <fstream>
#include <random>

#include "app/audio/files/FileUtil.h"
#include "app/audio/files/FloatFile.h"
#include "engine/audio/AudioCodec.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

constexpr int Channels = 2;
constexpr float Quality = 0.5f;
constexpr std::size_t BlockValues = 1'638'400 / sizeof(float);

void Convert(FloatFile& input, const std::string& path, int sampleRate) {
  std::ofstream output;
  // With this a failed write throws instead of leaving a cut file unnoticed.
  output.exceptions(std::ios::failbit | std::ios::badbit);
  output.open(path, std::ios::binary);
  OggWriter writer(Channels, sampleRate, Quality, {{"ARTIST", "Unknown"}},
                   [&](std::string_view bytes) { output << bytes; },
                   static_cast<int>(std::random_device()() & 0x7FFFFFFF));
  for (auto block = input.Take(BlockValues); block.size() >= Channels;
       block = input.Take(BlockValues)) {
    // An odd last value is half a frame and is dropped: 7 values are written as 6.
    writer.Write(std::span(block).first(block.size() / Channels * Channels));
  }
  writer.Finish();
  // Closed by hand because a failure of the last write would be lost in the destructor.
  output.close();
}

}  // namespace

std::string OggAudioEncoder::TEMPORARY_FOLDER_PATH() {
  return FileUtil::TemporaryFolder("kelmor_ogg_converter");
}

std::string OggAudioEncoder::OGG_FILE_PATH() {
  return FileUtil::FileIn(TEMPORARY_FOLDER_PATH(), "ogg_temp");
}

Task<std::string> OggAudioEncoder::ConvertFloatPCMToOggFileAsync(std::shared_ptr<FloatFile> inputFs,
                                                                 int sampleRate) {
  Platform::Current().Data().CreateFolder(TEMPORARY_FOLDER_PATH());
  const std::string path = OGG_FILE_PATH();
  // The copy of the shared pointer keeps the input open until the worker is done.
  co_await OnWorker([=] { Convert(*inputFs, path, sampleRate); });
  co_return path;
}

void OggAudioEncoder::CleanUpDirectoryAndFiles() {
  FileUtil::CleanUpDirectoryAndFiles(TEMPORARY_FOLDER_PATH());
}

}  // namespace Zorvan
