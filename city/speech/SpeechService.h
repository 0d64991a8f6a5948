#pragma once

// The city's ears and its voice. Both work on this machine alone, and they take a while: handlers
// say so (Effort::Speech) and use them aside, without the city's lock.
//
//   const List<Sentence> known = {{"Where is the station?"}, {"駅はどこ？", "えきわ どこ"}};
//   std::optional<std::string> heard, answer;
//   const SpeechGuest guest = SpeechGuestOf(call);
//   call.Aside([&] { heard = call.Town.Speech().ToText(request.Audio.Data, known, guest); });
//   if (!heard) …;            // the city is busy
//   if (heard->empty()) …;    // that was none of the sentences
//   call.Aside([&] { answer = call.Town.Speech().ToSpeech("みぎです", {"woman", 3}, guest); });

#include <condition_variable>
#include <list>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "city/speech/Pronunciation.h"
#include "city/speech/Sentence.h"
#include "city/speech/SpeakerVoice.h"
#include "city/speech/SpeechGuest.h"

namespace Zorvan {

class SentenceDecoder;

// More than half a minute takes.
inline constexpr std::size_t LargestSpeech = 4 << 20;

struct SpeechOptions {
  // So many work at a time, so many more may wait for them, and no longer than the deadline.
  int Workers = 2;
  int MostWaiting = 4;
  double DeadlineSeconds = 6;
};

// Any thread may call. Both answer none when the city is too busy. An account has one place at a
// time, working or waiting, and an address half of them; when all are taken, the address that has
// most gives one up to somebody who has fewer.
class SpeechService {
 public:
  explicit SpeechService(SpeechOptions options = {});
  ~SpeechService();
  SpeechService(const SpeechService&) = delete;

  // The text of the known sentence that was said in a WAV file, of which the first half minute
  // counts; empty for anything else. Sentences that can't be pronounced are left out.
  std::optional<std::string> ToText(std::string_view wav, const List<Sentence>& known,
                                    const SpeechGuest& guest = {});

  // As Ogg. The reading is in English, or in kana as spoken, English words too.
  std::optional<std::string> ToSpeech(const std::string& reading, const SpeakerVoice& voice,
                                      const SpeechGuest& guest = {});

 private:
  struct Place {
    SpeechGuest Guest;
    bool IsWorking = false;
    // Given to somebody else, though its guest has not noticed yet.
    bool IsLost = false;
  };
  class Turn;

  bool MakePlaceFor(const SpeechGuest& guest);
  std::int64_t PlacesOf(const std::string& address) const;
  bool IsNext(const Place& place) const;
  // None for a sentence that nobody can say.
  std::vector<WordSounds> SoundsOf(const Sentence& sentence);
  std::unique_ptr<SentenceDecoder> TakeDecoder();

  const SpeechOptions _options;
  std::mutex _mutex;
  std::condition_variable _hasChanged;
  // In the order in which they were taken.
  std::list<Place> _places;
  // Those that nobody uses. They are made when they are first needed, since they take memory.
  std::vector<std::unique_ptr<SentenceDecoder>> _decoders;
  std::set<std::string> _unheard;
};

}  // namespace Zorvan
