#pragma once

#include <atomic>

#include "app/audio/filters/IAudioFilterRecordable.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// Listens to the source on its object, and changes nothing of what that plays.
class AudioFilterReader : public Component, public IAudioFilterRecordable {
 public:
  // The part that the sound thread works with.
  class Tap {
   public:
    void Read(std::span<const float> block, int channels);
    void Clear();
    // `use` gets the last block, its channels and its gain.
    template <class F>
    void WithCaptured(F use) {
      const std::lock_guard lock(_mutex);
      use(std::span<const float>(_captured), Channels.load(), Amplifier * Volume);
    }

    std::atomic<float> Volume = 1, Amplifier = 1;
    std::atomic<int> BufferSize = 0, Channels = 0;
    BlockStream Stream;

   private:
    std::mutex _mutex;
    std::vector<float> _captured;
    // It keeps its room, so that the sound thread allocates nothing once it runs.
    std::vector<float> _delayed;
  };

  float Volume() const { return _tap->Volume; }
  void SetVolume(float volume) { _tap->Volume = std::clamp(volume, 0.f, 1.f); }
  float Amplifier() const { return _tap->Amplifier; }
  void SetAmplifier(float factor) { _tap->Amplifier = std::max(factor, 0.f); }
  // By so many samples, in whole blocks, it hands on later what it hears.
  int BufferSize() const { return _tap->BufferSize; }
  void SetBufferSize(int samples) { _tap->BufferSize = std::max(samples, 0); }
  std::vector<float> CapturedData() const;
  void ClearBuffer() { _tap->Clear(); }

  std::shared_ptr<BlockStream> AudioBlockStream() const override { return {_tap, &_tap->Stream}; }
  std::string Id() const override { return Name(); }
  int Channels() const override { return _tap->Channels; }
  const std::shared_ptr<Tap>& GetTap() const { return _tap; }

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  const std::shared_ptr<Tap> _tap = std::make_shared<Tap>();
  int _filter = 0;
};

}  // namespace Zorvan
