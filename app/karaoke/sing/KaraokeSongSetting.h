#pragma once

#include "app/audio/settings/SoundSettings.h"
#include "app/karaoke/KaraokePrefs.h"

namespace Zorvan {

enum class KaraokeVolumeUse {
  // While the user sings, and when the recording is heard and mixed.
  Singing,
  OnlySinging,
  // What others sing.
  Listening,
};

#define KARAOKE_VOLUME(member, type, name, first, text, use)                                     \
  struct type : SoundSettings {                                                                  \
    type()                                                                                       \
        : SoundSettings({"karaoke_volume_flag_" name, true, Prefs::SavedLater},                  \
                        {"karaoke_volume_" name, (first) / 100.f, Prefs::SavedLater}) {}         \
  };
#include "app/karaoke/sing/KaraokeVolumes.inc"
#undef KARAOKE_VOLUME

// A number that the user has set, such as a timing.
template <class T>
class LocalNumberSetting {
 public:
  explicit LocalNumberSetting(Preference<T> stored) : _number(stored) {}

  void Init() {
    Load();
    Save();
  }
  void Load() { _number.Load(); }
  void Save() const { _number.Save(); }
  // Nobody hears of changes any more, nor are they stored.
  void Dispose() { _number.Complete(); }

  T Number() const { return _number.Value(); }
  void SetNumber(T number) { _number.Set(number); }
  Stream<T>& NumberObservable() { return _number; }

 private:
  StoredValue<T> _number;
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
    ForEachVolume(*this, [](SoundSettings& volume) { volume.Init(); });
    LyricSyncSetting.Init();
    MicTimingSetting.Init();
  }

  // In the order of the list.
  static void ForEachVolume(auto& settings, auto&& visit) {
#define KARAOKE_VOLUME(member, ...) visit(settings.member);
#include "app/karaoke/sing/KaraokeVolumes.inc"
#undef KARAOKE_VOLUME
  }

  int Key, Tempo;
#define KARAOKE_VOLUME(member, type, ...) Zorvan::type member;
#include "app/karaoke/sing/KaraokeVolumes.inc"
#undef KARAOKE_VOLUME
  Zorvan::LyricSyncSetting LyricSyncSetting;
  Zorvan::MicTimingSetting MicTimingSetting;
};

}  // namespace Zorvan
