/*
 * Mixes a music clip and a voice clip into an Ogg file, and reads the two clips back later. Each
 * clip is first written to a temporary file of interleaved stereo floats, with silence added on
 * one side to shift the two against each other. Mixing, scaling and encoding then work on files,
 * the first two chunk by chunk. The clip files stay until they are removed, as reading back needs
 * them, while the mixed file goes when the mixing ends.
 */
#include "app/audio/files/AudioClipMixerUtility.h"

#include "app/audio/files/FileUtil.h"
#include "app/audio/files/FloatFile.h"
#include "app/audio/files/OggAudioEncoder.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

using Mixer = AudioClipMixerUtility;
// Counted in single values. A stereo frame has two of them, so loops over frames advance by half
// of this.
constexpr int Chunk = Mixer::FLOATS_PER_CHUNK;

// Half a frame would swap the channels.
std::size_t WholeFrames(int values) {
  // Rounds up to an even count: 5 becomes 6, 4 stays 4, and a negative number becomes 0.
  return (std::max(values, 0) + 1) / 2 * 2;
}

void WriteClip(const std::string& path, const AudioClip& clip, int before, int after) {
  // The buffer below has room for two values a frame, so more channels would not fit.
  if (clip.Channels() > 2) throw std::invalid_argument("a clip of more than two channels");
  FloatFile file(path, FloatFile::Create);
  file.Put(std::vector<float>(WholeFrames(before)));
  for (int frame = 0; frame < clip.Frames(); frame += Chunk / 2) {
    const int frames = std::min(Chunk / 2, clip.Frames() - frame);
    std::vector<float> values(2 * frames);
    clip.Read(std::span(values).first(frames * clip.Channels()), frame);
    if (clip.Channels() == 1) {
      // Doubles mono in place, from the back so that no value is overwritten before it is read: a
      // b _ _ becomes a a b b.
      for (int i = 2 * frames - 1; i >= 0; --i) values[i] = values[i / 2];
    }
    file.Put(values);
  }
  file.Put(std::vector<float>(WholeFrames(after)));
  file.Flush();
}

void ReadClip(const std::string& path, AudioClip& clip, int before, int after) {
  FloatFile file(path, FloatFile::Read);
  // Lengths are unsigned. The min stops a padding longer than the file from wrapping below 0; the
  // end is then 0 and nothing is read.
  const std::size_t end = file.Length() - std::min(file.Length(), WholeFrames(after));
  file.Seek(WholeFrames(before));
  for (int frame = 0; file.Position() < end; frame += Chunk / 2) {
    std::vector<float> values = file.Take(std::min<std::size_t>(Chunk, end - file.Position()));
    if (clip.Channels() == 1) {
      // Undoes the doubling by keeping the first value of each pair. Going forwards is right here,
      // as 2 * i is never behind i.
      for (std::size_t i = 0; i < values.size() / 2; ++i) values[i] = values[2 * i];
      values.resize(values.size() / 2);
    }
    clip.Write(values, frame);
  }
}

// Gives the peak.
float Add(FloatFile& mixed, FloatFile bgm, float bgmVolume, FloatFile voice, float voiceVolume) {
  float peak = 0;
  while (true) {
    std::vector<float> sum = bgm.Take(Chunk), sung = voice.Take(Chunk);
    // The shorter side is filled up with silence: chunks of 8 and 6 values give 8, the last two
    // from one side alone. The mix is thus as long as the longer file, and ends when both give
    // nothing.
    sum.resize(std::max(sum.size(), sung.size()));
    sung.resize(sum.size());
    if (sum.empty()) return peak;
    for (std::size_t i = 0; i < sum.size(); ++i) {
      sum[i] = sum[i] * bgmVolume + sung[i] * voiceVolume;
      peak = std::max(peak, std::abs(sum[i]));
    }
    mixed.Put(sum);
  }
}

void Scale(FloatFile& file, float factor) {
  for (std::size_t at = 0, length = file.Length(); at < length; at += Chunk) {
    file.Seek(at);
    std::vector<float> values = file.Take(Chunk);
    for (float& value : values) value *= factor;
    // Taking the values has moved the position on, so it goes back to write them over the same
    // place.
    file.Seek(at);
    file.Put(values);
  }
}

}  // namespace

std::string Mixer::TEMPORARY_FOLDER_PATH() {
  return FileUtil::TemporaryFolder("kelmor_mixer");
}
std::string Mixer::BGM_FILE_PATH() {
  return FileUtil::FileIn(TEMPORARY_FOLDER_PATH(), "bgm_clip");
}
std::string Mixer::VOICE_FILE_PATH() {
  return FileUtil::FileIn(TEMPORARY_FOLDER_PATH(), "voice_clip");
}
std::string Mixer::MIXED_FILE_PATH() {
  return FileUtil::FileIn(TEMPORARY_FOLDER_PATH(), "mixed_clip");
}

Task<std::string> Mixer::MixAudioClipsToOggFileAsync(Clip bgmClip, Clip voiceClip,
                                                     int bgmBufferSize, float voiceSensitivity,
                                                     float bgmVolume,
                                                     std::function<void(FloatFile& mix)> finish) {
  const int rate = bgmClip->Rate();
  // Values are added index by index, so with different rates music and voice would drift apart.
  if (voiceClip->Rate() != rate) throw std::invalid_argument("clips of two rates can't be mixed");
  const std::string bgm = BGM_FILE_PATH(), voice = VOICE_FILE_PATH(), path = MIXED_FILE_PATH();
  // The music gets its silence in front and the voice behind, so the music starts later against
  // the voice. A size of 3 is rounded up to 4 values, which is two stereo frames.
  co_await ConvertAudioClipToTemporaryFileAsync(bgm, std::move(bgmClip), bgmBufferSize, 0);
  co_await ConvertAudioClipToTemporaryFileAsync(voice, std::move(voiceClip), 0, bgmBufferSize);

  // Runs however the coroutine ends, also by an exception. Being declared before the file object,
  // it is destroyed after it.
  const AtEnd removed([path] { std::remove(path.c_str()); });
  const auto mixed = std::make_shared<FloatFile>(path, FloatFile::Create);
  co_await OnWorker([=] {
    const float peak =
        Add(*mixed, {bgm, FloatFile::Read}, bgmVolume, {voice, FloatFile::Read}, voiceSensitivity);
    // Only a mix that would clip is turned down, and then as a whole: a peak of 1.6 gives a factor
    // of 0.625. A quieter one is not raised.
    if (peak > 1) Scale(*mixed, 1 / peak);
    // Runs on the worker and after the scaling, so what it adds is not held to a peak of 1 here.
    if (finish) finish(*mixed);
    // Mixing, scaling and finish leave the position anywhere, and the encoder has to begin with
    // the first value.
    mixed->Seek(0);
  });
  co_return co_await OggAudioEncoder::ConvertFloatPCMToOggFileAsync(mixed, rate);
}

Task<std::pair<Mixer::Clip, Mixer::Clip>> Mixer::TryRetrievalAudioClipFromFilesAsync(
    KaraokeArchivedAudioClipInfo bgmClipInfo, KaraokeArchivedAudioClipInfo voiceClipInfo,
    int bgmBufferSize) {
  std::pair<Clip, Clip> clips;
  // Each file is looked up by itself; one that is missing leaves its clip null. The buffer size
  // must be the one used for mixing, or the wrong stretch is cut off.
  if (Platform::Current().Data().Exists(BGM_FILE_PATH())) {
    clips.first = co_await RetrievalAudioClipFromFileAsync("BGMClip", BGM_FILE_PATH(), bgmClipInfo,
                                                           bgmBufferSize, 0);
  }
  if (Platform::Current().Data().Exists(VOICE_FILE_PATH())) {
    clips.second = co_await RetrievalAudioClipFromFileAsync("VoiceClip", VOICE_FILE_PATH(),
                                                            voiceClipInfo, 0, bgmBufferSize);
  }
  co_return clips;
}

Task<> Mixer::ConvertAudioClipToTemporaryFileAsync(std::string filePath, Clip audioClip,
                                                   int startPaddingLength, int endPaddingLength) {
  // The lambda copies the path and the shared pointer, so the clip lives until the worker is done.
  return OnWorker([=] { WriteClip(filePath, *audioClip, startPaddingLength, endPaddingLength); });
}

Task<Mixer::Clip> Mixer::RetrievalAudioClipFromFileAsync(std::string clipName, std::string filePath,
                                                         KaraokeArchivedAudioClipInfo info,
                                                         int startPaddingLength,
                                                         int endPaddingLength) {
  return OnWorker([=] {
    // Length, channels and rate come from the caller, because WriteClip puts nothing but sample
    // values into the file.
    auto clip = std::make_shared<AudioClip>(clipName, info.samples, info.channels, info.frequency);
    ReadClip(filePath, *clip, startPaddingLength, endPaddingLength);
    return clip;
  });
}

Task<std::vector<float>> Mixer::ReadFloatChunksAsync(std::shared_ptr<FloatFile> fs) {
  // Goes on from the file's position, so repeated calls walk through it; an empty result means the
  // end.
  return OnWorker([fs] { return fs->Take(Chunk); });
}

void Mixer::RemoveBGMAndVoiceFiles() {
  // The mixed file needs no mention here, since mixing removes it itself.
  Platform::Current().Data().Delete(BGM_FILE_PATH());
  Platform::Current().Data().Delete(VOICE_FILE_PATH());
}

void Mixer::CleanUpDirectoryAndFiles() {
  FileUtil::CleanUpDirectoryAndFiles(TEMPORARY_FOLDER_PATH());
}

}  // namespace Zorvan
