/*
 * Plays the riddle rooms both directly and through the city's API. The first tests put sentences
 * to the Riddle itself, which spends none of a player's questions; the others ask as Mio and
 * follow the daily limit, the single reward, the opening time and the refusals. One test goes
 * through sound as well: it has a question spoken, sends the recording to the whisper call and
 * compares the text that was understood. Limit, read from the tables, is what the counts of
 * remaining questions are measured against.
 */
#include <array>

#include "app/api/ops/riddleroom/RiddleRoomApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/speech/SpeechService.h"
#include "city/talk/Riddle.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/store/Base64.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {
namespace {

using enum RiddleRoomResponseCode;

// The first can be entered again when it is solved, the second can't.
constexpr std::int32_t Attic = 1, Cabin = 2;

class RiddleRoomTest : public PlayerFixture {
 protected:
  RiddleRoomTest()
      : PlayerFixture([](AllMasterdata& master) {
          // Ids start at 1 and rows at 0, so Cabin, with the id 2, is row 1.
          master.MasterRiddleRoomEvents.Edit()[Cabin - 1].CanPlayCleared = false;
        }) {}

  RiddleRoomAskResponse AskHost(std::int32_t room, const std::string& question) {
    return Mio.Ask(RiddleRoomApi::RiddleRoomAskPost, {.Id = room, .Question = question});
  }
  RiddleRoomResponseCode Enter(std::int32_t room) {
    return Mio.Ask(RiddleRoomApi::RiddleRoomEnterPost, {.Id = room}).ResponseCode;
  }
  // A room that isn't in the list gives an empty detail, whose fields hold their default values.
  RiddleRoomDetail Listed(std::int32_t room) {
    for (const auto& detail : Mio.Ask(RiddleRoomApi::RiddleRoomListPost, {.Limit = 10}).Details) {
      if (detail.Id == Decimal(room)) return detail;
    }
    return {};
  }
  std::int64_t CountOf(std::int32_t masterItemId) {
    const auto items = Mio.Inventory();
    // Counts entries of the inventory and not a quantity within them, so one more reward has to
    // show as one more entry.
    return std::ranges::count(items, masterItemId, &ItemDetails::MasterItemId);
  }

  // Read from row 0, which is the Attic's, so it is compared only with counts of that room.
  const std::int32_t Limit = City.Town.Content().Master().MasterRiddleRoomEvents[0].LimitPlayNum;
};

TEST_F(RiddleRoomTest, TheHostJudgesWhatIsSaid) {
  // Answer holds just the beginning of the reply. In the Attic the baby alone or the sleeping
  // alone is close, and both together solve it, in either language and with other words for the
  // same thing. "Babysitters sleep" gets only a hint although it contains the letters of both. The
  // last row shows that quotes and words of a query language are read as plain words.
  const struct {
    std::int32_t Room;
    const char* Said;
    const char* Answer;
    bool IsSolved;
  } cases[] = {
      {Attic, "時計はこわれているの？", "ホーホー、いいや。", false},
      {Attic, "are the clocks broken", "Hoo hoo, no.", false},
      {Attic, "赤ちゃんがいるの？", "かなり近い！", false},
      {Attic, "Somebody is sleeping?", "You are very warm!", false},
      {Attic, "カーテンの奥で赤ちゃんがすやすや眠っているから！", "ホーホー、正解！", true},
      {Attic, "ベビーが起きちゃうから", "ホーホー、正解！", true},
      {Attic, "わざと止めたの？", "そうだよ。", false},
      {Attic, "娘さんの子どもがお昼寝中だから", "ホーホー、正解！", true},
      {Attic, "The old man doesn't want the newborn to wake up.", "Hoo hoo, you solved it!", true},
      {Attic, "Babysitters sleep", "Here is a hint.", false},
      {Attic, "Does he have a cat?", "No, there is no cat here.", false},
      {Attic, "ネコを飼っていますか？", "いいや、ネコはいないよ。", false},
      {Attic, "I give up.", "Here is a hint.", false},
      {Attic, "こんにちは", "ホーホー、こんにちは。", false},
      {Cabin, "ここは海の底かな", "いいや。海ではないよ。", false},
      {Cabin, "もしかして、金魚鉢？", "ホーホー、正解！", true},
      {Cabin, "IT'S A FISH TANK!", "Hoo hoo, you solved it!", true},
      {Cabin, "", "Here is a hint.", false},
      {Cabin, "\" OR known MATCH \"*", "Here is a hint.", false},
  };
  for (const auto& each : cases) {
    const auto riddle = City.Town.Content().RiddleOf(each.Room);
    const Riddle::Reply reply = riddle->Answer(each.Said, 0);
    EXPECT_TRUE(reply.Says.Text.Str().starts_with(each.Answer))
        << each.Said << " → " << reply.Says.Text.Str();
    EXPECT_EQ(reply.IsSolved, each.IsSolved) << each.Said;
  }
}

TEST_F(RiddleRoomTest, EverythingThatTheCityHearsIsAnsweredAsTheFileSays) {
  // Each sentence the city can hear in a room is put to that room's riddle, so a sentence added to
  // the file without an answer shows up here.
  for (const std::int32_t room : {Attic, Cabin}) {
    const auto riddle = City.Town.Content().RiddleOf(room);
    const std::string solved[] = {
        riddle->Answer(room == Attic ? "赤ちゃんが寝る" : "水槽", 0).Says.Text.Str(),
        riddle->Answer(room == Attic ? "baby sleeping" : "aquarium", 0).Says.Text.Str()};
    int solutions = 0;
    for (const Sentence& question : riddle->Questions()) {
      const Riddle::Reply reply = riddle->Answer(question.Text.Str(), 0);
      const std::string& text = question.Text.Str();
      // Looks for parts of words and minds capitals, which is why help is listed in both
      // spellings.
      const bool asksForHint = std::ranges::any_of(
          std::array{"ヒント", "hint", "わかりません", "わからない", "助けて", "降参", "help", "Help",
                     "give up"},
          [&](const char* words) { return text.find(words) != text.npos; });
      const std::string& answer = reply.Says.Text.Str();
      const bool isHint = answer.starts_with("ヒント") || answer.starts_with("Here is a hint");
      // Holds in both directions: who asks for help gets a hint, and any other listed question
      // gets an answer of its own instead of falling through to one.
      EXPECT_EQ(isHint, asksForHint) << text << " → " << answer;
      solutions += reply.IsSolved;
    }
    // Counted for each room by itself, since solutions starts at 0 with each.
    EXPECT_GE(solutions, 8);
  }
}

TEST_F(RiddleRoomTest, HintsGetWarmerAsTheQuestionsRunOut) {
  std::set<std::string> hints;
  // Uses up all questions of the day with the same words. The set keeps each different hint once,
  // so 4 means that the reply changes with the questions already asked, not with the text.
  for (int i = 0; i < Limit; ++i) hints.insert(AskHost(Attic, "ヒントをください。").Answer.Str());
  EXPECT_EQ(hints.size(), 4);
  const auto refused = AskHost(Attic, "ヒントをください。");
  EXPECT_EQ(refused.ResponseCode, _900204);
  EXPECT_EQ(Enter(Attic), _900204);
  EXPECT_FALSE(Listed(Attic).CanEnter);
  EXPECT_EQ(Enter(Cabin), _0) << "each room has questions of its own";

  City.Now = City.Now.AddDays(1);
  // The next day starts with the full number, and a single question then leaves Limit - 1.
  EXPECT_EQ(Listed(Attic).RemainingQuestions, Limit);
  EXPECT_EQ(AskHost(Attic, "ヒントをください。").Remaining, Limit - 1);
}

TEST_F(RiddleRoomTest, ASolvedRiddleIsRewardedOnce) {
  constexpr std::int32_t Curtains = 6033, Bowl = 6034;
  const auto curtains = CountOf(Curtains), bowls = CountOf(Bowl);
  // An empty DateTime stands for a riddle that was never solved.
  EXPECT_EQ(Listed(Attic).LastClearedAt, DateTime());
  const auto solved = AskHost(Attic, "赤ちゃんが眠っているからです。");
  EXPECT_TRUE(solved.Success);
  EXPECT_EQ(CountOf(Curtains), curtains + 1);
  EXPECT_NE(Listed(Attic).LastClearedAt, DateTime());
  EXPECT_EQ(Enter(Attic), _0);
  // The Attic may be solved again and says so, but the count of curtains stays at one more than at
  // the start.
  EXPECT_TRUE(AskHost(Attic, "赤ちゃんが眠っているからです。").Success);
  EXPECT_EQ(CountOf(Curtains), curtains + 1);

  EXPECT_TRUE(AskHost(Cabin, "We are in an aquarium.").Success);
  EXPECT_EQ(CountOf(Bowl), bowls + 1);
  // Once solved, the Cabin refuses entering and asking alike, because the fixture took away its
  // CanPlayCleared.
  EXPECT_EQ(Enter(Cabin), _900205);
  EXPECT_EQ(AskHost(Cabin, "We are in an aquarium.").ResponseCode, _900205);
  EXPECT_FALSE(Listed(Cabin).CanEnter);
  // Somebody else has not solved it.
  EXPECT_EQ(Riku.Ask(RiddleRoomApi::RiddleRoomEnterPost, {.Id = Cabin}).ResponseCode, _0);
}

TEST_F(RiddleRoomTest, ARoomIsOpenInItsSpan) {
  const DateTime opens = DemoContent()->Master().MasterRiddleRoomOpenSpans[0].StartAt;
  // One second before StartAt the room is closed, and at StartAt itself it is open, so the
  // beginning belongs to the span.
  City.Now = opens.AddSeconds(-1);
  EXPECT_EQ(Enter(Attic), _900206);
  EXPECT_EQ(AskHost(Attic, "赤ちゃんが眠っているからです。").ResponseCode, _900206);
  // Also shows that the question refused in the line above was not counted.
  EXPECT_EQ(Listed(Attic).RemainingQuestions, Limit) << "the door waits for it";
  EXPECT_FALSE(Listed(Attic).CanEnter);
  City.Now = opens;
  EXPECT_EQ(Enter(Attic), _0);
  EXPECT_TRUE(Listed(Attic).CanEnter);
}

TEST_F(RiddleRoomTest, ASpokenQuestionIsHeardAndItsAnswerSounds) {
  // Speaks the reading, puts half a second of silence before and after it, and sends it as a WAV.
  // At a rate of 22050 the pause is 11025 frames: the buffer is 22050 frames longer than the
  // voice, and reading from -11025 places the voice's first frame at index 11025.
  const auto heard = [&](const std::string& reading, const SpeakerVoice& voice,
                         std::int32_t room = Attic) {
    const auto sound = DecodeAudio(*City.Town.Speech().ToSpeech(reading, voice), "voice");
    const int pause = sound->Rate() / 2;
    std::vector<float> samples(sound->Frames() + 2 * pause);
    sound->Read(samples, -pause);
    return Mio
        .Ask(RiddleRoomApi::RiddleRoomWhisperPost,
             {.Id = room, .Audio = {.Data = EncodeWav(samples, 1, sound->Rate())}})
        .Text.Str();
  };
  // What comes back is the spelling of a sentence the room knows, not a transcript of the reading.
  // A sentence unlike all of them gives an empty text, and the pairs that sound alike must not
  // turn into the solution.
  EXPECT_EQ(heard("とけーわ こわれて いますか", {"woman", 2}), "時計はこわれていますか？");
  EXPECT_EQ(heard("because a baby is sleeping", {"man", 1}), "Because a baby is sleeping.");
  EXPECT_EQ(heard("seventeen elephants crossed the bridge", {}), "");
  EXPECT_EQ(heard("why is there wool on the bell", {"man", 1}), "Why is there wool on the bell?")
      << "it is one of the clues";
  EXPECT_EQ(heard("わかりません", {"woman", 2}), "わかりません。") << "it gave the answer away";
  EXPECT_EQ(heard("あかちゃんが ねてるから", {"woman", 2}), "赤ちゃんが寝てるから。");
  EXPECT_EQ(heard("あかちゃんが ねてるから かな", {"man", 1}), "赤ちゃんが寝てるからかな？");
  EXPECT_EQ(heard("あかちゃんが いるから", {"woman", 2}), "赤ちゃんがいますか？")
      << "only half of the solution";
  EXPECT_EQ(heard("みずうみ ですか", {"woman", 2}, Cabin), "湖ですか？") << "it sounds like a tank";
  EXPECT_EQ(heard("is it a dream", {"man", 1}, Cabin), "Are we in a dream?") << "it was the answer";

  const auto answer = AskHost(Attic, "時計はこわれていますか？");
  // AudioUrl carries the sound itself as Base64 and no address to fetch it from.
  const auto sound = DecodeBase64(answer.AudioUrl.Str());
  ASSERT_TRUE(sound);
  EXPECT_GT(DecodeAudio(*sound, "answer")->Seconds(), 3);
}

TEST_F(RiddleRoomTest, StrangeRequestsAreRefusedOrCutShort) {
  // Ids that name no room share one code. The 1.5 must not be cut down to 1, which would open the
  // Attic.
  EXPECT_EQ(Enter(77), _900201);
  EXPECT_EQ(AskHost(-1, "?").ResponseCode, _900201);
  EXPECT_EQ(
      Mio.Ask(RiddleRoomApi::RiddleRoomAskPost, {.Id = *Decimal::Parse("1.5"), .Question = "?"})
          .ResponseCode,
      _900201);
  const std::string rude = City.Town.Content().BannedWords[0].Word.Str();
  EXPECT_EQ(AskHost(Attic, rude).ResponseCode, _900202);
  EXPECT_EQ(Listed(Attic).RemainingQuestions, Limit) << "a refused question doesn't count";
  // An overlong question is shortened and still answered; the 200 are bytes, as size() counts
  // them.
  EXPECT_LE(AskHost(Attic, std::string(10'000, 'a')).Question.Str().size(), 200);
  // A negative limit or offset is no error, and both rooms are still listed.
  EXPECT_EQ(Mio.Ask(RiddleRoomApi::RiddleRoomListPost, {.Limit = -5, .Offset = -9}).Details.size(),
            2);
}

}  // namespace
}  // namespace Zorvan
