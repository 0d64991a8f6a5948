/*
 * Lets the city speak a text and listen to its own voice, then checks how many such jobs it takes
 * on at once. Say turns a reading into a recording with silence around it, which goes either
 * through the transcribing call or straight to SpeechService::ToText with a list of known
 * sentences. The tests of the turns build small services of their own, crowd them with threads and
 * check who is turned away and who still gets a place.
 */
#include <algorithm>
#include <atomic>
#include <chrono>
#include <future>
#include <random>
#include <thread>

#include "app/api/ops/textemote/Text2EmoteApi.h"
#include "city/speech/SpeechService.h"
#include "city/talk/Riddle.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {
namespace {

using namespace std::string_literals;

// What a phone records of a voice: before and after it there is nothing.
std::string Recorded(const std::string& ogg) {
  const auto voice = DecodeAudio(ogg, "voice");
  const int pause = voice->Rate() / 2;
  std::vector<float> samples(voice->Frames() + 2 * pause);
  // Starts half a second before the voice. At a rate of 22050 the voice thus begins at sample
  // 11025, and as many samples follow its end.
  voice->Read(samples, -pause);
  return EncodeWav(samples, 1, voice->Rate());
}

class SpeechTest : public PlayerFixture {
 protected:
  std::string Say(const std::string& reading, const SpeakerVoice& voice) {
    const auto ogg = City.Town.Speech().ToSpeech(reading, voice);
    // A refused job gives an empty recording, so two refused ones would compare as equal.
    return ogg ? Recorded(*ogg) : "";
  }
  Text2EmoteTranscribeResponse Transcribe(const std::string& sound) {
    return Mio.Ask(Text2EmoteApi::Text2EmoteTranscribePost, {.Audio = {.Data = sound}});
  }
};

TEST_F(SpeechTest, ASpokenPhraseComesBackAsText) {
  // On the left is what the voice reads, with long vowels written as they sound; on the right is
  // the spelling that must come back.
  for (const auto& [reading, text] :
       std::map<std::string, std::string>{{"ありがとー", "ありがとう"},
                                          {"おめでとー", "おめでとう"},
                                          {"よろしくね", "よろしくね"},
                                          {"happy", "Happy"},
                                          {"later", "Later"},
                                          {"thank you", "Thank you!"}}) {
    EXPECT_EQ(Transcribe(Say(reading, {"woman", 2})).Text, text);
  }
  // Speech that matches no phrase and bytes that are no sound are not errors: the code is still _0
  // and only the text is empty.
  for (const std::string& sound : {Say("seventeen elephants crossed the bridge", {}),
                                   std::string("RIFF, but no sound"), ""s}) {
    const auto answer = Transcribe(sound);
    EXPECT_EQ(answer.ResponseCode, Text2EmoteResponseCode::_0);
    EXPECT_EQ(answer.Text, "");
  }
}

TEST_F(SpeechTest, QuestionsInBothLanguagesAreUnderstood) {
  // A Japanese sentence carries its reading as a second text, since its characters don't tell how
  // it sounds. The fourth sentence has a word that can't be pronounced; it must not keep the
  // others from being understood.
  const List<Sentence> known = {
      {"Where is the station?"},
      {"What time does the show begin?"},
      {"Do you like みなも Plaza?"},
      {"nobody can say xqzt"},
      {"駅はどこですか？", "えきわ どこですか"},
      {"ショーは何時に始まりますか？", "しょーわ なんじに はじまりますか"},
      {"友だちになってくれる？", "ともだちに なって くれる"},
  };
  SpeechService& speech = City.Town.Speech();
  const struct {
    const char *Said, *Heard;
  } cases[] = {
      {"where is the station", "Where is the station?"},
      {"what time does the show begin", "What time does the show begin?"},
      {"do you like meenahmo plaza", "Do you like みなも Plaza?"},
      {"えきわ どこですか", "駅はどこですか？"},
      {"しょーわ なんじに はじまりますか", "ショーは何時に始まりますか？"},
      {"ともだちに なって くれる", "友だちになってくれる？"},
      // People say more than they have to.
      {"um, where is the station please", "Where is the station?"},
      {"I would like to order a large pizza", ""},
      {"ぞーが はしを わたりました", ""},
  };
  auto quickest = std::chrono::steady_clock::duration::max();
  testing::internal::CaptureStderr();
  // The speaker is raised before it is used for the number as well, because a braced list is
  // evaluated from left to right: the first case is spoken by woman 1, the second by man 2, and so
  // on.
  for (std::int64_t speaker = 0; const auto& [said, heard] : cases) {
    const std::string sound = Say(said, {++speaker % 2 ? "woman" : "man", speaker});
    // The clock starts after Say, so only the listening is timed.
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(speech.ToText(sound, known), heard) << said;
    quickest = std::min(quickest, std::chrono::steady_clock::now() - start);
  }
  // The whole output is compared. The list went in nine times, yet the warning may appear only
  // once and nothing may stand beside it.
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "speech: nobody knows how to say \"xqzt\"\n");
  // The other tests run beside this one, so a single answer may take longer.
  EXPECT_LT(quickest, std::chrono::seconds(2));
}

// Nobody speaks, and the room hums a little or more.
std::string Silence(int room) {
  constexpr int rate = 16000;
  // A fixed seed makes the noise the same in each run. Room 3, for example, is seeded with 4 and
  // hums for four seconds, which is 64000 samples, with a deviation of 0.006.
  std::minstd_rand random(room + 1);
  std::normal_distribution<float> noise(0, 0.002f * static_cast<float>(room));
  std::vector<float> samples(rate * (room % 2 ? 4 : 1));
  std::ranges::generate(samples, [&] { return noise(random); });
  return EncodeWav(samples, 1, rate);
}

TEST_F(SpeechTest, SilenceIsNoQuestionEitherWhenItIsHeardFirst) {
  const std::shared_ptr<const Riddle> riddle = City.Town.Content().RiddleOf(2);
  for (int room = 0; room < 4; ++room) {
    // A new service each time, so that silence is the first thing it ever hears.
    EXPECT_EQ(SpeechService().ToText(Silence(room), riddle->Questions()), "") << room;
  }
}

TEST_F(SpeechTest, SpeakersKeepTheirVoices) {
  const auto isSame = [&](const SpeakerVoice& one, const SpeakerVoice& other) {
    // Compares whole recordings, so the same speaker has to give the same bytes each time, while
    // another number or another name has to change them.
    return Say("good evening", one) == Say("good evening", other);
  };
  EXPECT_TRUE(isSame({"old man", 7}, {"old man", 7}));
  EXPECT_FALSE(isSame({"old man", 7}, {"old man", 8}));
  EXPECT_FALSE(isSame({"old man", 7}, {"girl", 7}));
  // Nothing in a text is an order to the program that reads it.
  EXPECT_GT(Say("--version; rm -r $HOME", {}).size(), 2 * 22050u);
}

TEST(SpeechTurnsTest, BeyondItsPlacesTheCityIsBusy) {
  // Two at work and one waiting make three places. Eight ask at once, so at least three are
  // served; a late one may still find a place that has become free, which is why the number isn't
  // exact.
  SpeechService speech({.Workers = 2, .MostWaiting = 1, .DeadlineSeconds = 20});
  const std::string story(1500, 'a');
  std::vector<std::future<bool>> answers;
  for (int i = 0; i < 8; ++i) {
    answers.push_back(
        std::async(std::launch::async, [&] { return speech.ToSpeech(story, {}).has_value(); }));
  }
  const auto answered = std::ranges::count_if(answers, [](auto& answer) { return answer.get(); });
  EXPECT_GE(answered, 3);
  EXPECT_LT(answered, 8);
  // All futures have been waited for, so the places must have been given back.
  EXPECT_TRUE(speech.ToSpeech("and then there is room again", {}));

  // With no time allowed even an idle service gives nothing.
  SpeechService hasty({.DeadlineSeconds = 0});
  EXPECT_FALSE(hasty.ToSpeech("too late", {}));
}

TEST(SpeechTurnsTest, OneWhoAsksWithoutEndLeavesThePlacesToOthers) {
  // One at work and three waiting make four places, so eight of the twelve below are turned away
  // while the others hold them.
  SpeechService speech({.Workers = 1, .MostWaiting = 3, .DeadlineSeconds = 20});
  const std::string story(1500, 'a');
  std::atomic<int> refused = 0;
  std::vector<std::future<void>> noise;
  for (int i = 0; i < 12; ++i) {
    noise.push_back(std::async(std::launch::async, [&, i] {
      // One account, and then one address with many.
      const SpeechGuest guest{i < 6 ? 1 : i, "10.0.0.1"};
      if (!speech.ToSpeech(story, {}, guest)) ++refused;
    }));
  }
  while (refused < 8) std::this_thread::yield();
  // The places are taken at this moment, so one of the crowd has to give way to the newcomer.
  EXPECT_TRUE(speech.ToSpeech("somebody else", {}, {99, "10.0.0.2"}));
}

TEST(SpeechTurnsTest, WhoAsksFromTwoAddressesGivesWayToo) {
  SpeechService speech({.Workers = 1, .MostWaiting = 3, .DeadlineSeconds = 20});
  const std::string story(1500, 'a');
  std::atomic<bool> isOver = false;
  std::atomic<int> refused = 0;
  std::vector<std::future<void>> noise;
  for (int i = 1; i <= 8; ++i) {
    noise.push_back(std::async(std::launch::async, [&, i] {
      // Odd accounts use one address and even ones the other, four each, so neither address alone
      // makes up the whole crowd.
      const SpeechGuest guest{i, i % 2 ? "10.0.0.1" : "10.0.0.2"};
      while (!isOver) refused += !speech.ToSpeech(story, {}, guest);
    }));
  }
  while (refused < 100) std::this_thread::yield();
  // The crowd has been refused a hundred times by now and goes on asking, and the newcomer must
  // still be served three times in a row.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(speech.ToSpeech("somebody else", {}, {99, "10.0.0.3"}));
  // The futures wait for their threads when they are destroyed, so without this the test would
  // never end. EXPECT above, unlike ASSERT, makes sure that it is reached.
  isOver = true;
}

}  // namespace
}  // namespace Zorvan
