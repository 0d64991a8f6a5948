/*
 * Streams a song to the mixer, straight from the clip while key, tempo and rate need no change,
 * else through a SongStretch that works ahead. The controls and Take share their state under
 * _mutex; the stretcher runs under _making alone, so that its slow work does not hold up the
 * controls. A change first saves the coming sound with FadeOld, then alters the state, then calls
 * StartOver, which voids what was made. Private methods without a lock of their own expect _mutex
 * to be held.
 */
#include "engine/karaoke/SongPlayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Tasks.h"
#include "engine/karaoke/SongStretch.h"

namespace Zorvan {

namespace {

// In samples of both sides. A twelfth of a second ahead is enough for a busy machine; the last of
// it stays for the next change, to fade.
constexpr std::size_t SongSamplesAhead = 8192, SongSamplesAtOnce = 1024, SongSamplesFading = 960;

}  // namespace

SongPlayer::SongPlayer(std::shared_ptr<const AudioClip> song) : _song(std::move(song)) {}

SongPlayer::~SongPlayer() = default;

void SongPlayer::Play() {
  const std::lock_guard lock(_mutex);
  if (_isPlaying) return;
  _isPlaying = true;
  // Begun in the middle, the song fades in from silence: the zeros stand for the old sound. A fade
  // that is still running is kept.
  if (_frame > 0 && _fading.empty()) _fading.assign(SongSamplesFading, 0);
  StopAtEnd();
  MakeAhead();
}

void SongPlayer::Pause() {
  const std::lock_guard lock(_mutex);
  // Before _isPlaying falls, since FadeOld does nothing for a song that stands. _frame and _ahead
  // stay, so Play goes on from here.
  FadeOld();
  _isPlaying = false;
}

bool SongPlayer::IsPlaying() const {
  const std::lock_guard lock(_mutex);
  return _isPlaying;
}

void SongPlayer::SetKey(int key) {
  const std::lock_guard lock(_mutex);
  key = std::clamp(key, -MostKey, MostKey);
  if (key == _key) return;
  FadeOld();
  _key = key;
  StartOver();
}

int SongPlayer::Key() const {
  const std::lock_guard lock(_mutex);
  return _key;
}

void SongPlayer::SetTempo(int tempo) {
  const std::lock_guard lock(_mutex);
  tempo = std::clamp(tempo, -MostTempo, MostTempo);
  if (tempo == _tempo) return;
  FadeOld();
  _tempo = tempo;
  StartOver();
}

int SongPlayer::Tempo() const {
  const std::lock_guard lock(_mutex);
  return _tempo;
}

double SongPlayer::Time() const {
  const std::lock_guard lock(_mutex);
  return _frame / _song->Rate();
}

void SongPlayer::SetTime(double seconds) {
  const std::lock_guard lock(_mutex);
  FadeOld();
  _frame = std::round(std::clamp(seconds, 0.0, _song->Seconds()) * _song->Rate());
  StopAtEnd();
  StartOver();
}

void SongPlayer::AddTo(std::span<float> samples) {
  std::vector<float> heard(samples.size());
  for (std::size_t done = 0; done < heard.size();) {
    const std::size_t taken = Take(std::span(heard).subspan(done));
    // Nothing was ready. From an empty _ahead, one batch of 1024 gives 64 samples above the 960
    // held back. No lock is held here, because MakeMore takes _making before _mutex.
    if (taken == 0) MakeMore(SongSamplesFading + 1);
    done += taken;
  }
  for (std::size_t i = 0; i < samples.size(); ++i) samples[i] += heard[i];
}

// At tempo 5, a song of half the mixer's rate moves 1.25 * 0.5 = 0.625 frames for each one heard.
double SongPlayer::Step() const {
  return (1 + _tempo * TempoStep) * _song->Rate() / AudioMixer::Rate;
}

bool SongPlayer::IsPlain() const {
  return _key == 0 && _tempo == 0 && _song->Rate() == AudioMixer::Rate;
}

void SongPlayer::StopAtEnd() {
  if (_frame < _song->Frames()) return;
  _frame = _song->Frames();
  _isPlaying = false;
}

void SongPlayer::StartOver() {
  // The stretcher starts on a whole frame, so the position drops its fraction to agree with it.
  _frame = std::floor(_frame);
  _ahead.clear();
  ++_turn;
  MakeAhead();
}

void SongPlayer::FadeOld() {
  if (!_isPlaying) return;
  std::vector<float> next(SongSamplesFading);
  if (IsPlain()) {
    ReadSong(*_song, static_cast<int>(_frame), next);
  } else {
    std::copy_n(_ahead.begin(), std::min(_ahead.size(), next.size()), next.begin());
  }
  // An unfinished fade goes into the new one, so that quick changes in a row do not click either.
  Blend(next);
  _fading = std::move(next);
}

void SongPlayer::Blend(std::span<float> samples) {
  const std::size_t count = std::min(samples.size(), _fading.size());
  for (std::size_t i = 0; i < count; ++i) {
    // Weighed by what is left, so that a fade goes on across calls: 960 left gives 1, all old
    // sound, and 480 gives 0.5.
    const float old = static_cast<float>(_fading.size() - i) / SongSamplesFading;
    samples[i] = std::lerp(samples[i], _fading[i], old);
  }
  _fading.erase(_fading.begin(), _fading.begin() + static_cast<std::ptrdiff_t>(count));
}

std::size_t SongPlayer::Take(std::span<float> samples) {
  const std::lock_guard lock(_mutex);
  if (_isPlaying) {
    // Rounded up, so that the last bit is heard: 101 frames at a step of 1.25 give 81.
    const auto rest = static_cast<std::size_t>(std::ceil((_song->Frames() - _frame) / Step()));
    samples = samples.first(std::min(samples.size(), rest * AudioMixer::Channels));
    if (IsPlain()) {
      ReadSong(*_song, static_cast<int>(_frame), samples);
    } else {
      // The max keeps the unsigned difference from wrapping when fewer than 960 samples are there.
      const std::size_t ready = std::max(_ahead.size(), SongSamplesFading) - SongSamplesFading;
      samples = samples.first(std::min(samples.size(), ready));
      const auto end = _ahead.begin() + static_cast<std::ptrdiff_t>(samples.size());
      std::copy(_ahead.begin(), end, samples.begin());
      _ahead.erase(_ahead.begin(), end);
      MakeAhead();
    }
    _frame += static_cast<double>(samples.size() / AudioMixer::Channels) * Step();
    StopAtEnd();
  }
  Blend(samples);
  return samples.size();
}

// On the worker, or on the sound thread when that one is late.
void SongPlayer::MakeMore(std::size_t enough) {
  const std::lock_guard making(_making);
  std::unique_lock lock(_mutex);
  if (IsPlain() || _ahead.size() >= enough) return;
  const int turn = _turn, key = _key, frame = static_cast<int>(_frame);
  const double speed = 1 + _tempo * TempoStep;
  lock.unlock();

  if (!_stretch) _stretch = std::make_unique<SongStretch>(_song);
  // The same turn goes on where the last batch ended. For a new one, _frame still stands at its
  // beginning, as nothing could be taken yet.
  if (std::exchange(_stretchTurn, turn) != turn) _stretch->Start(frame, key, speed);
  std::vector<float> made(SongSamplesAtOnce);
  _stretch->Make(made);

  lock.lock();
  if (turn == _turn) _ahead.insert(_ahead.end(), made.begin(), made.end());
}

void SongPlayer::MakeAhead() {
  // One task at a time, and none before half of the store is used up. It holds the player weakly,
  // so a waiting task does not keep it alive.
  if (_isMakingAhead || IsPlain() || _ahead.size() > SongSamplesAhead / 2) return;
  _isMakingAhead = true;
  PostToWorker([self = weak_from_this()] {
    if (const auto player = self.lock()) player->FillAhead();
  });
}

void SongPlayer::FillAhead() {
  while (true) {
    {
      const std::lock_guard lock(_mutex);
      // Checked and cleared under one lock: MakeAhead either sees a task that will look again, or
      // posts a new one.
      _isMakingAhead = !IsPlain() && _ahead.size() < SongSamplesAhead;
      if (!_isMakingAhead) return;
    }
    MakeMore(SongSamplesAhead);
  }
}

}  // namespace Zorvan
