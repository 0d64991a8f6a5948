/*
 * Turns voices into samples, on whatever thread calls the mixer and under its mutex. For each
 * block a source works out its gains, renders its voices, stream and filters into a block of its
 * own, adds that to the mix while gliding from the last gains to the new ones, and then moves its
 * voices on. Rendering leaves positions alone; only Move changes them, so each block must be
 * rendered before it is moved past.
 */
#include "engine/audio/AudioVoice.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/IAudioStream.h"

namespace Zorvan {

namespace {

// A sound from the side is still heard by the far ear.
constexpr float WidestPan = 0.8f;

// A smooth curve through four neighbours, between the middle two. Exact on the samples themselves.
float Interpolate(float before, float from, float to, float after, float t) {
  // The slope at a sample is half the difference between its neighbours, so adjoining pieces meet
  // without a kink. For 0, 0, 1, 1 at t = 0.5 the terms are 0.5, 1.5 and -1, and the result is
  // 0.5.
  const float slope = 0.5f * (to - before);
  const float square = before - 2.5f * from + 2 * to - 0.5f * after;
  const float cube = 0.5f * (after - before) + 1.5f * (from - to);
  return ((cube * t + square) * t + slope) * t + from;
}

// Gliding from one volume to the other.
void AddBlock(std::span<float> samples, std::span<const float> block, const StereoGains& from,
              const StereoGains& to) {
  const std::size_t frames = samples.size() / AudioMixer::Channels;
  for (std::size_t i = 0; i < frames; ++i) {
    // Counted from 1, so that the last frame reaches the new gains exactly and the next block can
    // start from them.
    const float glide = static_cast<float>(i + 1) / static_cast<float>(frames);
    const float left = block[2 * i], right = block[2 * i + 1];
    // At a fold of 1 both sides become their mean: left 1 and right 0 give -0.5 here, so each ends
    // at 0.5, and only the gains tell direction.
    const float inward = (right - left) / 2 * to.Fold;
    samples[2 * i] += (left + inward) * (from.Left + (to.Left - from.Left) * glide);
    samples[2 * i + 1] += (right - inward) * (from.Right + (to.Right - from.Right) * glide);
  }
}

}  // namespace

double AudioVoice::Step() const {
  // Clip frames per mixed frame: 0.5 for a 24,000 Hz clip at normal speed.
  return static_cast<double>(Clip->Rate()) * Speed / AudioMixer::Rate;
}

void AudioVoice::AddTo(std::span<float> samples, std::vector<float>& scratch) const {
  const int frames = static_cast<int>(samples.size() / AudioMixer::Channels);
  const int channels = Clip->Channels();
  const double step = Step();
  // One neighbour before the first frame and two after the last.
  const int first = static_cast<int>(Position) - 1;
  // From position 10.5 with step 0.5, 256 frames end at 138. The curve there needs frames 137 to
  // 140, so 132 are fetched, from 9 on.
  const int needed = static_cast<int>(Position + (frames - 1) * step) + 3 - first;
  scratch.resize(static_cast<std::size_t>(needed) * channels);
  Fetch(scratch, first);

  // One channel goes to both sides; of more than two, the first two count.
  const int right = channels > 1 ? 1 : 0;
  for (int i = 0; i < frames; ++i) {
    const double position = Position + i * step;
    const int frame = static_cast<int>(position);
    const float t = static_cast<float>(position - frame);
    const float* near = &scratch[static_cast<std::size_t>(frame - 1 - first) * channels];
    const auto at = [&](int channel) {
      return Scale * Interpolate(near[channel], near[channels + channel],
                                 near[2 * channels + channel], near[3 * channels + channel], t);
    };
    samples[2 * i] += at(0);
    samples[2 * i + 1] += at(right);
  }
}

void AudioVoice::Fetch(std::span<float> samples, int frame) const {
  const int length = Clip->Frames();
  // The range may begin at -1 or run past the end, which is left to the clip. An empty clip must
  // not reach the remainder below, which would divide by zero.
  if (!IsLooping || length == 0) return Clip->Read(samples, frame);
  const int channels = Clip->Channels();
  while (!samples.empty()) {
    // Frame -1 of a clip of 100 becomes 99, so a loop joins smoothly: 132 frames from there are
    // read as 1, 100 and 31.
    frame = (frame % length + length) % length;
    const auto rest = static_cast<std::size_t>(length - frame) * channels;
    const auto part = samples.first(std::min(samples.size(), rest));
    Clip->Read(part, frame);
    samples = samples.subspan(part.size());
    frame = 0;
  }
}

void AudioVoice::Move(double frames) {
  if (!IsHeard()) return;
  const double length = Clip->Frames();
  Position += frames * Step();
  // Many small steps may add up to a hair less than the whole.
  if (Position < length - 1e-6) return;
  if (IsLooping && length > 0) {
    // A position a hair short of the end is raised to it and wraps to 0. After a long skip, 250.5
    // in a clip of 100 becomes 50.5.
    Position = std::fmod(std::max(Position, length), length);
  } else {
    Position = 0;
    IsPlaying = false;
  }
}

void CutVoice::Mix(std::span<float> samples) {
  std::vector<float> block(samples.size()), scratch;
  _voice.AddTo(block, scratch);
  const auto left = [this] { return std::max(0.f, _framesLeft / _frames); };
  const StereoGains from = _gains.Times(left());
  const std::size_t frames = samples.size() / AudioMixer::Channels;
  _framesLeft -= static_cast<float>(frames);
  AddBlock(samples, block, from, _gains.Times(left()));
  _voice.Move(static_cast<double>(frames));
}

void AudioSource::State::Mix(std::span<float> samples) {
  const bool isHeard = IsHeard();
  const bool wasHeard = std::exchange(_wasHeard, isHeard);
  if (!isHeard) return;
  const StereoGains to = CurrentGains();
  // A source that begins starts at its full gains at once; gliding is for one that was already
  // sounding.
  const StereoGains from = wasHeard ? _lastGains : to;
  _lastGains = to;
  // A source silent throughout the block isn't rendered but still moves on, so a muted clip keeps
  // its time. A live one is rendered regardless.
  if (IsLive() || !from.IsSilent() || !to.IsSilent()) {
    Render(samples.size());
    AddBlock(samples, _block, from, to);
  }
  Move(static_cast<double>(samples.size() / AudioMixer::Channels));
}

void AudioSource::State::FadeTo(float volume, double seconds) {
  _wantedVolume = volume;
  const auto frames = static_cast<float>(seconds * AudioMixer::Rate);
  // From 0.2 to 1 in 2 s is 0.8 over 96,000 frames. Without a positive time the volume jumps.
  _fadeStep = frames > 0 ? std::abs(volume - Volume) / frames : 0;
  if (_fadeStep == 0) Volume = volume;
}

void AudioSource::State::CutOff(const AudioVoice& voice) {
  // A voice still at 0 has not sounded yet and leaves nothing to fade.
  const bool isBegun = _wasHeard && voice.IsHeard() && voice.Position > 0;
  if (isBegun && !_lastGains.IsSilent()) Mixer->CutVoices.emplace_back(voice, _lastGains);
}

void AudioSource::State::CutOffClips() {
  CutOff(Main);
  for (const AudioVoice& shot : OneShots) CutOff(shot);
}

bool AudioSource::State::IsHeard() const {
  return Main.IsHeard() || Track.IsHeard() || !OneShots.empty() || IsLive();
}

StereoGains AudioSource::State::CurrentGains() const {
  const float volume = Level() * Trim;
  if (!Mixer->Ears) return {volume, volume};
  const Vector3 way = Place - Mixer->Ears->Place;
  // A fraction of the maximum: 5 of 20 is 0.25. This is what both curves are evaluated at.
  const float distance = MaxDistance > 0 ? way.Length() / MaxDistance : 1;
  const float blend = std::clamp(SpatialBlend.Evaluate(distance), 0.f, 1.f);
  if (blend == 0) return {volume, volume};
  const float heard = volume * std::lerp(1.f, Rolloff.Evaluate(distance), blend);
  const float pan = WidestPan * blend * Vector3::Dot(way.Normalized(), Mixer->Ears->Right);
  if (!std::isfinite(heard + pan)) return {};
  // Fully to the right, pan is 0.8 and the factors are about 0.45 and 1.34. Their squares add up
  // to 2, as in the middle, so turning doesn't change the power.
  return {heard * std::sqrt(1 - pan), heard * std::sqrt(1 + pan), blend};
}

void AudioSource::State::Render(std::size_t count) {
  _block.assign(count, 0);
  if (Main.IsHeard()) Main.AddTo(_block, _scratch);
  if (Track.IsHeard()) Track.AddTo(_block, _scratch);
  for (const auto& shot : OneShots) {
    if (shot.IsHeard()) shot.AddTo(_block, _scratch);
  }
  if (Stream) Stream->AddTo(_block);
  // Last, so that filters get the sum of everything; the gains are applied afterwards in AddBlock.
  Filters.Run(_block);
}

void AudioSource::State::Move(double frames) {
  // Asked before the voices move, so that the stretch in which a clip ends still counts towards
  // the fade.
  if (IsHeard()) {
    const float most = _fadeStep * static_cast<float>(frames);
    Volume += std::clamp(_wantedVolume - Volume, -most, most);
  }
  Main.Move(frames);
  Track.Move(frames);
  for (auto& shot : OneShots) shot.Move(frames);
  std::erase_if(OneShots, [](const AudioVoice& shot) { return !shot.IsPlaying; });
}

}  // namespace Zorvan
