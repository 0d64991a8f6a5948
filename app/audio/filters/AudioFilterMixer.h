#pragma once

#include "app/audio/filters/AudioFilterReader.h"
#include "engine/core/Task.h"

namespace Zorvan {

// For each block of the source on its object, makes the mean of what its readers hold.
class AudioFilterMixer : public Component, public IAudioFilterRecordable {
 public:
  // On the sound thread, with the channels of the app's output.
  std::shared_ptr<AudioTaps<const float>> OnMixedAudioData() const {
    return {_desk, &_desk->Mixed};
  }
  std::vector<float> MixedData() const;

  // Changes take effect with the next frame; a clear also drops those that wait for it.
  Task<> ClearAsync();
  Task<> AddAsync(Ref<AudioFilterReader> reader);
  Task<> RemoveAsync(Ref<AudioFilterReader> reader);

  std::shared_ptr<BlockStream> AudioBlockStream() const override { return {_desk, &_desk->Stream}; }
  std::string Id() const override { return Name(); }
  int Channels() const override { return _desk->Channels; }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  using Taps = std::vector<std::shared_ptr<AudioFilterReader::Tap>>;
  // The part that the sound thread works with.
  struct Desk {
    void Mix();

    std::mutex Mutex;
    Taps Readers;
    std::vector<float> Data;
    std::atomic<int> Channels = 0;
    AudioTaps<const float> Mixed;
    BlockStream Stream;
  };

  Task<> WaitForClearAsync();

  const std::shared_ptr<Desk> _desk = std::make_shared<Desk>();
  Taps _pendingAdds, _pendingRemoves;
  bool _isClearPending = false;
  int _filter = 0;
};

}  // namespace Zorvan
