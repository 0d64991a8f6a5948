/*
 * Supplies one performer's sound sample by sample, mixing each song from a band recording and an
 * optional sung voice. At drives it: once the current song and its rest are over, it has Perform
 * load and mix the next whole song within that same call. Later calls read from the stored result
 * by the time passed since the song began.
 */
#include "tour/stage/Repertoire.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <sstream>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/json/Json.h"
#include "engine/platform/InProject.h"
#include "engine/singing/Singer.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

constexpr float Loudness = 0.12f, VoiceAboveBand = 1.4f;

// Any other name gives null, which Perform takes as band alone.
const SingingVoice* VoiceNamed(std::string_view name) {
  if (name == "high") return &SingingVoice::High;
  if (name == "soft") return &SingingVoice::Soft;
  if (name == "bright") return &SingingVoice::Bright;
  return nullptr;
}

void SetLoudness(std::vector<float>& sound, float loudness) {
  double power = 0;
  for (const float sample : sound) power += static_cast<double>(sample) * sample;
  // Silence, or no samples, would lead to a division by zero below.
  if (power == 0) return;
  const auto scale =
      static_cast<float>(loudness / std::sqrt(power / static_cast<double>(sound.size())));
  for (float& sample : sound) sample *= scale;
}

// Mono, at the singer's rate.
std::vector<float> Played(const AudioClip& clip) {
  std::vector<float> all(static_cast<std::size_t>(clip.Frames()) * clip.Channels());
  clip.Read(all);
  std::vector<float> mono(static_cast<std::size_t>(clip.Seconds() * SingerRate));
  for (std::size_t i = 0; i < mono.size(); ++i)
    mono[i] = all[i * clip.Rate() / SingerRate * clip.Channels()];
  return mono;
}

}  // namespace

Repertoire::Repertoire(std::string_view voice, std::string_view songs) : _voice(VoiceNamed(voice)) {
  std::istringstream numbers{std::string(songs)};
  for (std::string number; std::getline(numbers, number, ',');) _songs.push_back(number);
  // Who looks in again hears something else.
  if (!_songs.empty()) _next = std::random_device{}() % _songs.size();
}

float Repertoire::At(double second) {
  const double passed = second - _begin;
  const auto frame = static_cast<std::size_t>(passed * SingerRate);
  _isPlaying = frame < _sound.size();
  if (_isPlaying) return _sound[frame];
  if (_isLast) return 0;
  // As _begin starts at -15, a first call at second 0 begins a song at once. A 200 second song
  // begun at 10 is followed at 225. An empty result also resets _begin, so another rest passes
  // before the next try.
  if (!_songs.empty() && passed >= static_cast<double>(_sound.size()) / SingerRate + Rest) {
    _sound = Perform(_songs[_next++ % _songs.size()]);
    _begin = second;
  }
  return 0;
}

// Only At refreshes _isPlaying, so keep calling At between these checks.
bool Repertoire::ComeToEnd() {
  _isLast = true;
  return !_isPlaying;
}

std::vector<float> Repertoire::Perform(const std::string& song) const {
  const std::string path = InBundles("/Default/Android/Songs/") + song;
  const auto band = ReadFile(path + ".ogg"), words = ReadFile(path + ".telop.json");
  // Both files are needed, even when no voice will sing.
  if (!band || !words) return {};
  std::vector<float> sound = Played(*DecodeAudio(*band, song));
  SetLoudness(sound, Loudness);
  if (!_voice) return sound;
  std::vector<float> voice = Sing(NotesOf(FromJson<SongSheet>(*words)), *_voice);
  SetLoudness(voice, Loudness * VoiceAboveBand);
  // The band sets the length; a longer voice is cut off.
  for (std::size_t i = 0; i < std::min(sound.size(), voice.size()); ++i) sound[i] += voice[i];
  return sound;
}

}  // namespace Zorvan
