#pragma once

#include <cstddef>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "engine/audio/IAudioStream.h"

namespace Zorvan {

class AudioClip;
class SongStretch;

// A song's accompaniment, whose key and tempo change independently while it plays. It is heard
// through AudioSource::SetStream, which also has its volume. Driven from the main thread.
class SongPlayer : public IAudioStream, public std::enable_shared_from_this<SongPlayer> {
 public:
  static constexpr int MostKey = 12, MostTempo = 5;
  static constexpr double TempoStep = 0.05;

  explicit SongPlayer(std::shared_ptr<const AudioClip> song);
  ~SongPlayer() override;

  // From where it stands. At its end the song stops and stays there.
  void Play();
  void Pause();
  bool IsPlaying() const;

  // In semitones.
  void SetKey(int key);
  int Key() const;
  // In steps.
  void SetTempo(int tempo);
  int Tempo() const;
  double Speed() const { return 1 + Tempo() * TempoStep; }

  // What is heard next, in seconds of the song at its own tempo, like the times of its sheet.
  double Time() const;
  void SetTime(double seconds);

  void AddTo(std::span<float> samples) override;

 private:
  // Frames of the song for one of the mixer.
  double Step() const;
  bool IsPlain() const;
  void StopAtEnd();
  // What comes next is another place, key or tempo.
  void StartOver();
  // What would have come next fades under what comes instead, so that nothing clicks.
  void FadeOld();
  void Blend(std::span<float> samples);
  // Gives the next samples as far as they are made, and says how many.
  std::size_t Take(std::span<float> samples);
  // Unless so many samples are ready.
  void MakeMore(std::size_t enough);
  void MakeAhead();
  void FillAhead();

  const std::shared_ptr<const AudioClip> _song;

  // Held while sound is made; taken before the other one.
  std::mutex _making;
  std::unique_ptr<SongStretch> _stretch;
  int _stretchTurn = -1;

  mutable std::mutex _mutex;
  bool _isPlaying = false;
  int _key = 0, _tempo = 0;
  // Of the song; the next one to be heard.
  double _frame = 0;
  // Counts the new beginnings: what was made for an earlier one is void.
  int _turn = 0;
  std::vector<float> _ahead, _fading;
  bool _isMakingAhead = false;
};

}  // namespace Zorvan
