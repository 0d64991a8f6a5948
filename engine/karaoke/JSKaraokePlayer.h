#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/karaoke/JSContentInfo.h"
#include "engine/karaoke/JSKaraokePlayerListener.h"
#include "engine/karaoke/NamedMembers.h"
#include "engine/karaoke/SingerPitch.h"
#include "engine/karaoke/SingingScore.h"

namespace Zorvan {

class AudioSource;
class JSRexText;
class SongPlayer;

enum class KARAOKE_PLAYER_STATUS { KPS_STOP = 0, KPS_PLAYING = 1 };

// The karaoke machine: plays a song's accompaniment and a soft guide voice, shows the words and
// marks the singer. The accompaniment sounds from an AudioEmitter on its object, where others may
// listen in; the guide is heard here only.
class JSKaraokePlayer : public Component {
 public:
  static void NameMembers(NamedMembers<JSKaraokePlayer>& members);

  // Loads the song; it waits for Play. Fails with what went wrong.
  Task<bool> StartPlayer(JSContentInfo contentInfo, bool enableScore, int initialKey,
                         int initialTempo, float initialGuideVolumeRate);
  void Play();
  void Pause();
  // The song is over, and its words go.
  void FinishPlayer();
  // What the singer's microphone hears: mono, at the rate of the sound output.
  void SetMicInputPCMData(std::span<const float> pcm);

  // In semitones, and in steps of 5 %.
  int Key() const { return _key; }
  void SetKey(int key);
  int Tempo() const { return _tempo; }
  void SetTempo(int tempo);
  // 1 is as recorded.
  float GuideVolumeRate() const { return _guideVolumeRate; }
  void SetGuideVolumeRate(float rate);
  float BansoVolumeRate() const { return _bansoVolumeRate; }
  void SetBansoVolumeRate(float rate);
  bool Mute() const { return _mute; }
  void SetMute(bool mute);

  // What shows the words; none when no song has been started.
  SceneObject* TelopObject() const { return _telopObject.Get(); }
  // Where the song is, in milliseconds.
  std::int64_t DrawTime() const;
  KARAOKE_PLAYER_STATUS Status() const { return _status; }
  // The notes of the melody as JSON.
  const std::string& ExampleData() const { return _exampleData; }

  JSKaraokePlayerListener* KaraokePlayerListener = nullptr;

 protected:
  void OnFirstFrame() override { ObjectStarted = true; }
  void OnEndOfUpdate() override;
  void OnDestroyed() override;

 private:
  struct Pitch {
    std::int64_t At;
    float Hertz;
  };

  // Both give the song's words as a text; the second one needs it.
  Task<std::string> InitTelop(CancelToken token);
  Task<> InitGrader(std::string telop, CancelToken token);
  Task<> LoadAccompaniment(CancelToken token);
  void ApplyVolumes();
  void HearSinger();
  void TellPitches();
  void EndSection();
  void EndSong();

  // Reached by name.
  JSContentInfo contentInfo;
  bool enableScore = false;
  bool ObjectStarted = false;
  Ref<JSRexText> RexText;
  std::shared_ptr<void> sharePlayData;

  int _key = 0, _tempo = 0;
  float _guideVolumeRate = 1, _bansoVolumeRate = 1;
  bool _mute = false, _isPaused = false;
  Ref<SceneObject> _telopObject;
  KARAOKE_PLAYER_STATUS _status = KARAOKE_PLAYER_STATUS::KPS_STOP;
  std::string _exampleData;
  std::unique_ptr<CancelSource> _songLife;

  SongSheet _sheet;
  std::shared_ptr<SongPlayer> _song;
  std::shared_ptr<AudioSource> _guide;

  std::optional<SingerPitch> _pitch;
  std::optional<SingingScore> _score;
  std::vector<float> _heard;
  std::int64_t _heardFrames = 0;
  std::deque<Pitch> _pitches;
  std::size_t _section = 0;
  std::vector<float> _sectionScores;
};

}  // namespace Zorvan
