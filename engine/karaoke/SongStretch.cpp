/*
 * Turns a song into left and right samples at the mixer's rate with Rubber Band in its real-time
 * mode. Start sets key, speed and place and throws away the stretcher's delay; after it, Make can
 * be called again and again for sound that joins up. Make takes what is ready with Fetch and calls
 * Feed when there is nothing. Both use _left and _right, one for output and the other for input,
 * which works because neither needs them after it returns.
 */
#include "engine/karaoke/SongStretch.h"

#include <rubberband/RubberBandStretcher.h>

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"

namespace Zorvan {

using RubberBand::RubberBandStretcher;

namespace {

constexpr std::size_t MostStretchedAtOnce = 1024;

// The finer engine keeps a whole band clean; its short window answers sooner and costs less.
constexpr int StretchOptions =
    RubberBandStretcher::OptionProcessRealTime | RubberBandStretcher::OptionEngineFiner |
    RubberBandStretcher::OptionWindowShort | RubberBandStretcher::OptionPitchHighConsistency |
    RubberBandStretcher::OptionChannelsTogether | RubberBandStretcher::OptionThreadingNever;

}  // namespace

void ReadSong(const AudioClip& song, int frame, std::span<float> samples) {
  const std::size_t channels = song.Channels();
  if (channels == 2) return song.Read(samples, frame);
  std::vector<float> read(samples.size() / 2 * channels);
  song.Read(read, frame);
  // One channel goes to both sides; of more than two, the first two are heard. With four channels,
  // sample 5 is the right side of frame 2, read[2 * 4 + 1].
  for (std::size_t i = 0; i < samples.size(); ++i) {
    samples[i] = read[i / 2 * channels + (channels > 1 ? i % 2 : 0)];
  }
}

// _song is declared first and thus set first, so its rate can be read here although the parameter
// has been moved from.
SongStretch::SongStretch(std::shared_ptr<const AudioClip> song)
    : _song(std::move(song)),
      _stretcher(std::make_unique<RubberBandStretcher>(_song->Rate(), AudioMixer::Channels,
                                                       StretchOptions)),
      _both(MostStretchedAtOnce * AudioMixer::Channels),
      _left(MostStretchedAtOnce),
      _right(MostStretchedAtOnce) {
  _stretcher->setMaxProcessSize(MostStretchedAtOnce);
}

// Here, where RubberBandStretcher is a complete type, as the unique_ptr needs to delete it.
SongStretch::~SongStretch() = default;

void SongStretch::Start(int frame, int key, double speed) {
  const double rates = static_cast<double>(AudioMixer::Rate) / _song->Rate();
  // At half the mixer's rate and speed 1.25, the ratio is 2 / 1.25 = 1.6 mixer frames for one of
  // the song. Heard at twice its rate the song would sound an octave higher, so the pitch is
  // divided by 2 as well.
  _stretcher->setTimeRatio(rates / speed);
  _stretcher->setPitchScale(std::exp2(key / 12.0) / rates);
  _stretcher->reset();
  // It begins with what came before, so that the first sample is as full as all others.
  _frame = frame - static_cast<int>(_stretcher->getPreferredStartPad());
  // Pad and delay are asked for after the ratios are set, as they depend on them. The delayed
  // output is made and dropped.
  std::vector<float> before(_stretcher->getStartDelay() * AudioMixer::Channels);
  Make(before);
}

// Takes an even number of samples: a single one left over is no whole frame, and the loop would
// not end.
void SongStretch::Make(std::span<float> samples) {
  while (!samples.empty()) {
    const std::size_t frames = Fetch(samples);
    if (frames == 0) Feed();
    samples = samples.subspan(frames * AudioMixer::Channels);
  }
}

void SongStretch::Feed() {
  // At least one frame, so that Make gets on even when none is asked for; at most what
  // setMaxProcessSize allows and the buffers hold.
  const std::size_t frames =
      std::clamp<std::size_t>(_stretcher->getSamplesRequired(), 1, MostStretchedAtOnce);
  ReadSong(*_song, _frame, std::span(_both).first(frames * AudioMixer::Channels));
  _frame += static_cast<int>(frames);
  for (std::size_t i = 0; i < frames; ++i) {
    _left[i] = _both[2 * i];
    _right[i] = _both[2 * i + 1];
  }
  const float* const sides[] = {_left.data(), _right.data()};
  _stretcher->process(sides, frames, false);
}

std::size_t SongStretch::Fetch(std::span<float> samples) {
  const std::size_t wanted = std::min(samples.size() / AudioMixer::Channels, MostStretchedAtOnce);
  // available() can be -1, which must not become a huge unsigned count.
  const std::size_t ready = std::max(_stretcher->available(), 0);
  float* const sides[] = {_left.data(), _right.data()};
  const std::size_t frames = _stretcher->retrieve(sides, std::min(wanted, ready));
  for (std::size_t i = 0; i < frames; ++i) {
    samples[2 * i] = _left[i];
    samples[2 * i + 1] = _right[i];
  }
  return frames;
}

}  // namespace Zorvan
