/*
 * Records several streams at once, each in a Track of its own, and rebuilds clips from these
 * later. StartRecording subscribes the tracks, whose Write then runs for each block; StopRecording
 * must come before either getter, since both give nothing during a recording. Rebuild runs on a
 * worker and reads the file first and Rest second, which is the order in which the blocks came.
 */
#include "app/audio/filters/AudioFilterSaver.h"

#include <bit>
#include <filesystem>

#include "app/audio/files/FileUtil.h"
#include "app/audio/files/FloatFile.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

// Its file is a record for each block: the gain, the count of samples, the samples. What a full
// disk no longer takes goes on in memory.
struct AudioFilterSaver::Track {
  void Create() {
    try {
      File.emplace(Path, FloatFile::Create);
      File->WriteThrough();
    } catch (const std::system_error&) {
      // Also closes a file that opened but could not be set to write through; Write then keeps
      // everything in Rest.
      File.reset();
    }
  }

  void Write(const AudioBlock& block) {
    // The count is stored as the bits of an integer, because a float is exact only up to 2^24. A
    // block of 4 samples makes a record of 6 values.
    Record.assign(
        {block.Gain, std::bit_cast<float>(static_cast<std::int32_t>(block.Samples.size()))});
    Record.insert(Record.end(), block.Samples.begin(), block.Samples.end());
    // Once Rest holds a record the file gets no more, or later blocks would come before earlier
    // ones.
    if (File && Rest.empty()) {
      try {
        File->Put(Record);
        // Counts whole records only. If Put throws halfway, this stays as it was and the whole
        // record goes to Rest.
        Written += Record.size();
        return;
      } catch (const std::system_error&) {
        // The sound thread can tell nobody, and nobody needs to know.
      }
    }
    Rest.insert(Rest.end(), Record.begin(), Record.end());
  }

  Clip Rebuild(ClipOptions options, int offsetMs) const {
    // For mono from stereo the step is 2, so samples 0, 2, 4 and so on are kept.
    const int step = options.ForceMono ? Channels : 1, channels = Channels / step;
    // At 48,000 Hz, 250 ms make 12,000 frames, or 24,000 values in stereo. A negative offset adds
    // nothing.
    const float silence = std::nearbyint(options.SampleRate * static_cast<float>(offsetMs) / 1000);
    std::vector<float> samples(static_cast<std::size_t>(std::max(silence, 0.f)) * channels);
    samples.reserve(samples.size() + (Written + Rest.size()) / step);
    const auto add = [&](std::span<const float> head, std::span<const float> block) {
      const float gain = (options.IsOriginalPCM ? 1 : head[0]) * options.PreAmplifier;
      for (std::size_t i = 0; i < block.size(); i += step) samples.push_back(block[i] * gain);
    };
    if (Written > 0) {
      FloatFile file(Path, FloatFile::Read);
      // A torn record starts at Written, so after its head the position is past that and the loop
      // ends.
      for (auto head = file.Take(2); head.size() == 2 && file.Position() < Written;
           head = file.Take(2)) {
        // The limit keeps a spoiled count from asking for more memory than the recording could
        // fill.
        add(head, file.Take(std::min<std::size_t>(std::bit_cast<std::uint32_t>(head[1]), Written)));
      }
    }
    // Rest holds nothing but whole records, so each head can be trusted to give the way to the
    // next.
    for (std::span<const float> rest = Rest; !rest.empty();) {
      const auto count = std::bit_cast<std::uint32_t>(rest[1]);
      add(rest, rest.subspan(2, count));
      rest = rest.subspan(2 + count);
    }
    // Cuts off a frame that lacks some of its channels.
    samples.resize(samples.size() / channels * channels);
    return std::make_shared<AudioClip>(Id, std::move(samples), channels, options.SampleRate);
  }

  std::string Id, Path;
  int Channels = 0;
  std::shared_ptr<IAudioFilterRecordable::BlockStream> Stream;
  int Tap = 0;
  std::optional<FloatFile> File;
  std::size_t Written = 0;
  std::vector<float> Record, Rest;
};

AudioFilterSaver::AudioFilterSaver(std::string_view saverId)
    : FolderPath(FileUtil::FileIn(MAIN_FOLDER_PATH(), saverId)) {}

AudioFilterSaver::~AudioFilterSaver() {
  // Comes first because the callbacks hold plain pointers to the tracks.
  Unsubscribe();
  for (const auto& track : _tracks) std::remove(track->Path.c_str());
}

std::string AudioFilterSaver::MAIN_FOLDER_PATH() {
  return FileUtil::TemporaryFolder("kelmor_records");
}

void AudioFilterSaver::StartRecording(
    int offsetMs, const std::vector<const IAudioFilterRecordable*>& recordables) {
  // An earlier recording must be unsubscribed before its tracks are dropped, as its callbacks
  // point to them.
  Unsubscribe();
  _tracks.clear();
  FileUtil::CleanUpDirectoryAndFiles(FolderPath);
  _offsetMs = offsetMs;
  _isRecording = true;
  for (const IAudioFilterRecordable* recordable : recordables) {
    if (!recordable) continue;
    const auto track = std::make_shared<Track>();
    track->Id = recordable->Id();
    track->Path = FileUtil::FileIn(FolderPath, track->Id);
    // One that has heard nothing yet will hear the app's output.
    track->Channels = recordable->Channels() > 0 ? recordable->Channels() : AudioMixer::Channels;
    // The file has to be ready before the track subscribes, since blocks may come from then on.
    track->Create();
    track->Stream = recordable->AudioBlockStream();
    // A shared pointer would make a ring, as the track itself holds the stream.
    track->Tap =
        track->Stream->Add([written = track.get()](auto blocks) { written->Write(blocks[0]); });
    _tracks.push_back(track);
  }
}

void AudioFilterSaver::Unsubscribe() {
  for (const auto& track : _tracks) track->Stream->Remove(std::exchange(track->Tap, 0));
  _isRecording = false;
}

// Closes the files but keeps the tracks, with their paths and Rest, for the getters.
void AudioFilterSaver::StopRecording() {
  Unsubscribe();
  for (const auto& track : _tracks) track->File.reset();
}

Task<AudioFilterSaver::Clip> AudioFilterSaver::GetAudioClipAsync(std::string id,
                                                                 ClipOptions options,
                                                                 CancelToken token) {
  const auto found = std::ranges::find(_tracks, id, &Track::Id);
  if (_isRecording || found == _tracks.end()) co_return nullptr;
  const std::shared_ptr<const Track> track = *found;
  // A track that lies wholly in memory needs no file.
  if (track->Written > 0 && !std::filesystem::exists(track->Path)) co_return nullptr;
  const Clip clip =
      co_await OnWorker([track, options, ms = _offsetMs] { return track->Rebuild(options, ms); });
  // Canceling is looked at only after the rebuilding but before anything is deleted, so a canceled
  // call can be made again.
  token.ThrowIfCanceled();
  std::filesystem::remove(track->Path);
  // Searched for anew, because the list may have changed during the wait.
  std::erase(_tracks, track);
  co_return clip;
}

Task<std::optional<std::map<std::string, AudioFilterSaver::Clip>>>
AudioFilterSaver::GetAllAudioClipsAsync(ClipOptions options, CancelToken token) {
  if (_isRecording || Platform::Current().Data().List(FolderPath).empty()) co_return std::nullopt;
  // Every clip keeps all its channels here, whatever the caller asks for.
  options.ForceMono = false;
  const auto tracks = _tracks;
  const auto clips = co_await OnWorker([tracks, options, ms = _offsetMs] {
    std::map<std::string, Clip> byId;
    for (const auto& track : tracks) byId[track->Id] = track->Rebuild(options, ms);
    return byId;
  });
  token.ThrowIfCanceled();
  // The tracks stay in the list, but the emptied folder makes a second call give nothing.
  for (const auto& track : tracks) std::filesystem::remove(track->Path);
  co_return clips;
}

// The folders of all savers lie in this one, so their recordings go as well.
void AudioFilterSaver::CleanUpDirectoryAndFiles() {
  FileUtil::CleanUpDirectoryAndFiles(MAIN_FOLDER_PATH());
}

}  // namespace Zorvan
