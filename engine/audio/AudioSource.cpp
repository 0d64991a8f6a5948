/*
 * The main thread's side of a source. Methods that touch the voices, the volume or the place hold
 * the mixer's mutex, so a change falls between two blocks and never into one. The clip, the film
 * track and the one-shots are separate voices, which the sound thread moves on. Whatever ends a
 * voice early first calls CutOff, which needs the voice as it was last heard, and only then
 * changes it.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioVoice.h"

namespace Zorvan {

AudioSource::AudioSource(std::shared_ptr<State> state) : _state(std::move(state)) {}

// Cutting off hands the voices to the mixer, which fades them after the source has gone. Leaving
// the list under the same lock keeps the sound thread from meeting a dead state.
AudioSource::~AudioSource() {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->CutOffClips();
  _state->CutOff(_state->Track);
  std::erase(_state->Mixer->Sources, _state.get());
}

void AudioSource::SetClip(std::shared_ptr<AudioClip> clip) {
  std::lock_guard lock(_state->Mixer->Mutex);
  AudioVoice& main = _state->Main;
  // Setting the same clip again neither stops nor rewinds it.
  if (clip == main.Clip) return;
  _state->CutOff(main);
  // Everything but the loop flag returns to its default, the position included.
  main = {.Clip = std::move(clip), .IsLooping = main.IsLooping};
}

std::shared_ptr<AudioClip> AudioSource::Clip() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->Main.Clip;
}

void AudioSource::SetVolume(float volume, double seconds) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->FadeTo(std::max(volume, 0.0f), seconds);
}

float AudioSource::Volume() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->Volume;
}

void AudioSource::SetGroup(AudioGroup group) {
  std::lock_guard lock(_state->Mixer->Mutex);
  // The handle shares the group's volume, so later changes to the group are heard without another
  // call here.
  _state->Group = std::move(group);
}

float AudioSource::Level() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->Level();
}

void AudioSource::SetTrim(float trim) {
  std::lock_guard lock(_state->Mixer->Mutex);
  // CurrentGains multiplies this in on top of Level, so Level doesn't report it.
  _state->Trim = trim;
}

void AudioSource::SetMute(bool isMuted) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->IsMuted = isMuted;
}

bool AudioSource::IsMuted() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->IsMuted;
}

void AudioSource::SetLoop(bool isLooping) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->Main.IsLooping = isLooping;
}

bool AudioSource::IsLooping() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->Main.IsLooping;
}

void AudioSource::Play() {
  std::lock_guard lock(_state->Mixer->Mutex);
  AudioVoice& main = _state->Main;
  // Without a clip the call is forgotten: a clip set later doesn't start by itself.
  if (!main.Clip) return;
  // A paused or stopped clip isn't heard and so keeps its position; only one that is sounding goes
  // back to the start.
  if (main.IsHeard()) {
    _state->CutOff(main);
    main.Position = 0;
  }
  main.IsPlaying = true;
  main.IsPaused = false;
}

void AudioSource::Pause() {
  std::lock_guard lock(_state->Mixer->Mutex);
  // Before the flags change, as CutOff passes over voices that are no longer heard.
  _state->CutOffClips();
  // A clip that isn't playing isn't marked as paused either.
  _state->Main.IsPaused = _state->Main.IsPlaying;
  for (auto& shot : _state->OneShots) shot.IsPaused = true;
}

void AudioSource::Unpause() {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->Main.IsPaused = false;
  for (auto& shot : _state->OneShots) shot.IsPaused = false;
}

void AudioSource::Stop() {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->CutOffClips();
  AudioVoice& main = _state->Main;
  main.Position = 0;
  main.IsPlaying = false;
  main.IsPaused = false;
  _state->OneShots.clear();
}

void AudioSource::PlayOneShot(std::shared_ptr<AudioClip> clip, float scale) {
  if (!clip) return;
  std::lock_guard lock(_state->Mixer->Mutex);
  // Earlier shots go on beside it; each leaves the list in State::Move once it has ended.
  _state->OneShots.push_back({.Clip = std::move(clip), .Scale = scale, .IsPlaying = true});
}

bool AudioSource::IsPlaying() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  const auto& shots = _state->OneShots;
  // The film track and the stream don't count here.
  return _state->Main.IsHeard() ||
         std::any_of(shots.begin(), shots.end(), [](const auto& shot) { return shot.IsHeard(); });
}

double AudioSource::Time() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  const AudioVoice& main = _state->Main;
  return main.Clip ? main.Position / main.Clip->Rate() : 0;
}

void AudioSource::SetTime(double seconds) {
  const auto clip = Clip();
  if (!clip) return;
  // Rounded to the nearest frame: 1.5 s at 44,100 Hz is frame 66,150. A time beyond the clip
  // becomes its end. SetPosition takes the lock itself and clamps once more.
  SetPosition(
      static_cast<int>(std::lround(std::clamp(seconds, 0.0, clip->Seconds()) * clip->Rate())));
}

int AudioSource::Position() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return static_cast<int>(_state->Main.Position);
}

void AudioSource::SetPosition(int frame) {
  std::lock_guard lock(_state->Mixer->Mutex);
  AudioVoice& main = _state->Main;
  // The end itself is allowed; when the clip next moves, it ends or wraps around from there.
  if (main.Clip) main.Position = std::clamp(frame, 0, main.Clip->Frames());
}

void AudioSource::PlayTrack(std::shared_ptr<AudioClip> track, double seconds, float speed) {
  std::lock_guard lock(_state->Mixer->Mutex);
  AudioVoice& voice = _state->Track;
  _state->CutOff(voice);
  // A null track just ends the old one. A negative speed becomes 0, at which the track stands
  // still.
  voice = {.Clip = std::move(track), .Speed = std::max(speed, 0.0f)};
  if (!voice.Clip) return;
  voice.Position = std::max(seconds, 0.0) * voice.Clip->Rate();
  // A start at or after the end never plays, and TrackTime then gives none.
  voice.IsPlaying = voice.Position < voice.Clip->Frames();
}

std::optional<double> AudioSource::TrackTime() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  const AudioVoice& voice = _state->Track;
  if (!voice.IsHeard()) return std::nullopt;
  return voice.Position / voice.Clip->Rate();
}

void AudioSource::SetStream(std::shared_ptr<IAudioStream> stream) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->Stream = std::move(stream);
}

void AudioSource::SetPlace(Vector3 place) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->Place = place;
}

void AudioSource::SetMaxDistance(float distance) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->MaxDistance = distance;
}

float AudioSource::MaxDistance() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->MaxDistance;
}

void AudioSource::SetRolloffCurve(DistanceCurve curve) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->Rolloff = std::move(curve);
}

DistanceCurve AudioSource::RolloffCurve() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->Rolloff;
}

void AudioSource::SetSpatialBlendCurve(DistanceCurve curve) {
  std::lock_guard lock(_state->Mixer->Mutex);
  _state->SpatialBlend = std::move(curve);
}

DistanceCurve AudioSource::SpatialBlendCurve() const {
  std::lock_guard lock(_state->Mixer->Mutex);
  return _state->SpatialBlend;
}

int AudioSource::AddFilter(std::function<void(std::span<float>)> filter) {
  // Filters run inside AudioMixer::Mix, which holds the mixer's mutex at that time; a filter that
  // called a source would ask for the same mutex again. This list is reached without it.
  return _state->Filters.Add(std::move(filter));
}

void AudioSource::RemoveFilter(int id) {
  _state->Filters.Remove(id);
}

}  // namespace Zorvan
