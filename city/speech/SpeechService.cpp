/*
 * Finds which of some expected sentences a recording contains, and reads text aloud as Ogg audio,
 * for a limited number of guests at once. Both paths first take a Turn, which waits in a shared
 * list of places and gives up at the deadline or when the place is lost to another guest. One
 * mutex guards the places, the idle decoders and the texts already reported; it is not held while
 * sound is recognised or made.
 */
#include "city/speech/SpeechService.h"

#include <chrono>
#include <cmath>
#include <random>
#include <stdexcept>

#include "city/speech/SentenceDecoder.h"
#include "city/speech/Synthesizer.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/Resampler.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

constexpr double LongestSpeech = 30;
// Some microphones cut pauses out to plain silence, by which the recogniser misjudges the rest. It
// gets the hiss of a quiet room.
constexpr float Hiss = 0.005f;

// Mono, at the recogniser's rate; nothing for what is no sound. Only plain samples: other files
// could unpack to any size.
std::vector<std::int16_t> ForDecoder(std::string_view wav) {
  std::vector<std::int16_t> sound;
  if (!wav.starts_with("RIFF") || wav.size() > LargestSpeech) return sound;
  std::shared_ptr<AudioClip> clip;
  try {
    clip = DecodeAudio(wav, "speech");
  } catch (const std::runtime_error&) {
    return sound;
  }
  const int channels = clip->Channels();
  // Nothing after the first 30 seconds is heard: at 48000 frames a second, 1,440,000 are left.
  const int frames = std::min<int>(clip->Frames(), static_cast<int>(LongestSpeech * clip->Rate()));
  std::vector<float> samples(static_cast<std::size_t>(frames) * channels);
  clip->Read(samples);
  std::vector<float> mono(frames);
  // The samples of a frame stand side by side, so i / channels is the frame; 0.5 and 0.1 in stereo
  // give 0.3.
  for (std::size_t i = 0; i < samples.size(); ++i) mono[i / channels] += samples[i] / channels;

  Resampler resampler(clip->Rate(), SentenceDecoder::Rate, 1);
  // It starts from the same seed each time, so the same recording gets the same hiss.
  std::minstd_rand random;
  std::uniform_real_distribution<float> hiss(-Hiss, Hiss);
  for (const float sample : resampler.Convert(mono)) {
    // Whoever calls may send "not a number", which would be undefined as an integer.
    const float heard = std::isnan(sample) ? 0 : std::clamp(sample + hiss(random), -1.0f, 1.0f);
    sound.push_back(static_cast<std::int16_t>(heard * 32767));
  }
  return sound;
}

}  // namespace

// Holds one of the few places at which the city listens or speaks.
class SpeechService::Turn {
 public:
  Turn(SpeechService& speech, const SpeechGuest& guest) : _speech(speech) {
    std::unique_lock lock(speech._mutex);
    if (!speech.MakePlaceFor(guest)) return;
    _place = speech._places.insert(speech._places.end(), {guest});
    speech._hasChanged.wait_for(
        lock, std::chrono::duration<double>(speech._options.DeadlineSeconds),
        [&] { return _place->IsLost || speech.IsNext(*_place); });
    // The wait may also have ended at the deadline or because the place was lost; IsNext is false
    // for a lost one.
    _isMine = speech.IsNext(*_place);
    _place->IsWorking = _isMine;
    if (!_isMine) Leave();
  }
  ~Turn() {
    if (!_isMine) return;
    const std::lock_guard lock(_speech._mutex);
    Leave();
  }
  Turn(const Turn&) = delete;

  explicit operator bool() const { return _isMine; }

 private:
  void Leave() {
    _speech._places.erase(_place);
    // All are woken, since each waits for its own place and a single wake-up could reach one whose
    // turn it isn't.
    _speech._hasChanged.notify_all();
  }

  SpeechService& _speech;
  std::list<Place>::iterator _place;
  bool _isMine = false;
};

SpeechService::SpeechService(SpeechOptions options) : _options(options) {}
SpeechService::~SpeechService() = default;

std::optional<std::string> SpeechService::ToText(std::string_view wav,
                                                 const List<Sentence>& known,
                                                 const SpeechGuest& guest) {
  const Turn turn(*this, guest);
  if (!turn) return std::nullopt;
  const std::vector<std::int16_t> sound = ForDecoder(wav);
  std::vector<std::vector<WordSounds>> sentences;
  // A sentence that can't be said still adds an empty entry, so that the index from Find fits
  // known.
  for (const Sentence& sentence : known) sentences.push_back(SoundsOf(sentence));
  std::unique_ptr<SentenceDecoder> decoder = TakeDecoder();
  const int said = decoder->Find(sound, sentences);
  // Declared after turn, so it is released first: the destructor of turn locks the same mutex.
  const std::lock_guard lock(_mutex);
  _decoders.push_back(std::move(decoder));
  // Empty means that none of the sentences was heard, nullopt that there was no turn.
  return said < 0 ? "" : known[said].Text.Str();
}

// Needs the mutex held. With 2 workers and 6 waiting there are 8 places, of which a named address
// may have 4 and an account 1. When all are taken, somebody who waits, from the address with the
// most places, may have to go.
bool SpeechService::MakePlaceFor(const SpeechGuest& guest) {
  const int most = _options.Workers + _options.MostWaiting;
  const std::int64_t own = PlacesOf(guest.Address);
  const bool hasOne = guest.Account != 0 && std::ranges::any_of(_places, [&](const Place& place) {
                        return place.Guest.Account == guest.Account;
                      });
  if (hasOne || (!guest.Address.empty() && own >= std::max(most / 2, 1))) return false;
  if (std::ranges::count(_places, false, &Place::IsLost) < most) return true;
  Place* greediest = nullptr;
  for (Place& place : _places) {
    if (place.IsWorking || place.IsLost) continue;
    if (!greediest || PlacesOf(place.Guest.Address) >= PlacesOf(greediest->Guest.Address))
      greediest = &place;
  }
  // The newcomer's address would have own + 1 places, so the other must have more than that: 3
  // against 1 becomes 2 against 2, but 2 against 1 stays.
  if (!greediest || PlacesOf(greediest->Guest.Address) <= own + 1) return false;
  // The place stays in the list until its own thread wakes and removes it; PlacesOf and IsNext
  // pass over it meanwhile.
  greediest->IsLost = true;
  _hasChanged.notify_all();
  return true;
}

std::int64_t SpeechService::PlacesOf(const std::string& address) const {
  return std::ranges::count_if(_places, [&](const Place& place) {
    return !place.IsLost && place.Guest.Address == address;
  });
}

// Of those who wait, the first.
bool SpeechService::IsNext(const Place& place) const {
  const auto first = std::ranges::find_if(
      _places, [](const Place& each) { return !each.IsWorking && !each.IsLost; });
  return first != _places.end() && &*first == &place &&
         std::ranges::count(_places, true, &Place::IsWorking) < _options.Workers;
}

std::vector<WordSounds> SpeechService::SoundsOf(const Sentence& sentence) {
  try {
    return Pronunciation::Of((sentence.Reading.empty() ? sentence.Text : sentence.Reading).Str());
  } catch (const std::invalid_argument& error) {
    const std::lock_guard lock(_mutex);
    // Whoever runs the city reads it once.
    if (_unheard.insert(sentence.Text).second) Terminal::Tell(std::string("speech: ") + error.what());
    return {};
  }
}

// A new decoder has to load the speech model, so it is made without the mutex, and used ones are
// kept for the next guest.
std::unique_ptr<SentenceDecoder> SpeechService::TakeDecoder() {
  {
    const std::lock_guard lock(_mutex);
    if (!_decoders.empty()) {
      std::unique_ptr<SentenceDecoder> decoder = std::move(_decoders.back());
      _decoders.pop_back();
      return decoder;
    }
  }
  return std::make_unique<SentenceDecoder>();
}

std::optional<std::string> SpeechService::ToSpeech(const std::string& reading,
                                                   const SpeakerVoice& voice,
                                                   const SpeechGuest& guest) {
  const Turn turn(*this, guest);
  if (!turn) return std::nullopt;
  const std::shared_ptr<AudioClip> clip = ReadAloud(reading, voice, _options.DeadlineSeconds);
  if (!clip) return std::nullopt;
  return EncodeOgg(*clip);
}

}  // namespace Zorvan
