#pragma once

#include "app/audio/settings/SoundSettings.h"

namespace Zorvan {

struct MelodySoundSetting : SoundSettings {
  MelodySoundSetting() : SoundSettings(Prefs::KaraokeMelodyOn, Prefs::KaraokeMelodyVolume) {}
};
struct MicSoundSetting : SoundSettings {
  MicSoundSetting() : SoundSettings(Prefs::KaraokeMicOn, Prefs::KaraokeMicVolume) {}
};
struct GuideSoundSetting : SoundSettings {
  GuideSoundSetting() : SoundSettings(Prefs::KaraokeGuideOn, Prefs::KaraokeGuideVolume) {}
};
struct ListeningSoundSetting : SoundSettings {
  ListeningSoundSetting()
      : SoundSettings(Prefs::KaraokeListeningOn, Prefs::KaraokeListeningVolume) {}
};

// A number that is stored whenever it changes.
template <class T>
class LocalNumberSetting {
 public:
  explicit LocalNumberSetting(Preference<T> stored) : _stored(stored) {}
  virtual ~LocalNumberSetting() = default;

  void Init() {
    Dispose();
    Load();
    _saving.Add(_number.Subscribe([this] { Save(); }));
  }
  // Changes are no longer stored.
  void Dispose() { _saving.Clear(); }

  T Number() const { return _number.Value(); }
  void SetNumber(T number) { _number.Set(number); }
  Stream<T>& NumberObservable() { return _number; }

 protected:
  virtual void Load() { _number.Set(_stored.Get()); }
  virtual void Save() { _stored.Set(_number.Value()); }

 private:
  Preference<T> _stored;
  ObservableValue<T> _number;
  SubscriptionBag _saving;
};

using LocalFloatNumberSetting = LocalNumberSetting<float>;
using LocalIntNumberSetting = LocalNumberSetting<std::int32_t>;

// Milliseconds by which the words come earlier or later.
struct LyricSyncSetting : LocalFloatNumberSetting {
  LyricSyncSetting() : LocalFloatNumberSetting(Prefs::LyricSyncValue) {}
};
// Milliseconds that the singer's voice takes to come through the microphone.
struct MicTimingSetting : LocalIntNumberSetting {
  MicTimingSetting() : LocalIntNumberSetting(Prefs::MicTimingValue) {}
};

// What all song models of a room share: key and tempo of the song, and the user's own volumes and
// timings, which are kept on the device.
struct KaraokeSongSetting {
  KaraokeSongSetting(int key, int tempo) : Key(key), Tempo(tempo) {}

  void Init() {
    MelodySoundSetting.Init();
    MicVolumeSetting.Init();
    GuideSoundSetting.Init();
    ListeningSoundSetting.Init();
    LyricSyncSetting.Init();
    MicTimingSetting.Init();
  }

  int Key, Tempo;
  Zorvan::MelodySoundSetting MelodySoundSetting;
  Zorvan::MicSoundSetting MicVolumeSetting;
  Zorvan::GuideSoundSetting GuideSoundSetting;
  Zorvan::ListeningSoundSetting ListeningSoundSetting;
  Zorvan::LyricSyncSetting LyricSyncSetting;
  Zorvan::MicTimingSetting MicTimingSetting;
};

}  // namespace Zorvan
