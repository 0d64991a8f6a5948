/*
 * Puts questions to three characters of the city, typed and spoken, and checks what they answer,
 * in Japanese and English. Some tests go through the API as the player Mio, others ask the
 * Knowledge object directly, where AnswerTo finds a reference and Answer turns it into a sentence.
 * For spoken questions the town's own voice says the text, which then goes back in as a recording.
 * The expected answers come from the city's content, so a change there can break these tests.
 */
#include "app/api/ops/npc/NpcApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/speech/SpeechService.h"
#include "city/talk/Knowledge.h"
#include "city/talk/MainWords.h"
#include "city/talk/MainWords.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Gardener = 1, Guide = 2, Boatman = 3;

class ConversationTest : public PlayerFixture {
 protected:
  NpcConversationAskResponse Ask(std::int32_t npc, const std::string& question) {
    return Mio.Ask(NpcApi::NpcConversationAsk,
                   {.MasterConversationNpcId = npc, .Question = question});
  }
  std::string Heard(std::int32_t npc, const std::string& wav) {
    return Mio
        .Ask(NpcApi::NpcConversationSpeechToText,
             {.MasterConversationNpcId = npc, .Speech = {.Data = wav}})
        .Text;
  }
  // As a phone records a voice.
  std::string Say(const std::string& reading, const SpeakerVoice& voice) {
    // Half a second of silence goes before and after the voice. At a rate of 24000 that is 12000
    // frames on either side, and reading from frame -12000 puts the first sound at index 12000.
    // The vector starts out as zeros and is encoded as one channel.
    const auto sound = DecodeAudio(*City.Town.Speech().ToSpeech(reading, voice), "voice");
    const int pause = sound->Rate() / 2;
    std::vector<float> samples(sound->Frames() + 2 * pause);
    sound->Read(samples, -pause);
    return EncodeWav(samples, 1, sound->Rate());
  }
};

TEST_F(ConversationTest, AnAnswerHasWhatTheQuestionIsAbout) {
  // An answer is compared by its beginning, so its end may change freely. The same question goes
  // to several characters to show that each has their own wording. Questions that share words with
  // known ones, such as the gallery's entrance fee, must still get the line for not knowing, and
  // one written like a full-text query must be taken as mere words.
  const struct {
    std::int32_t Npc;
    const char* Question;
    const char* Answer;
  } cases[] = {
      {Gardener, "美術館ってどこにあるんですか", "美術館は水辺の通りの西側"},
      {Gardener, "WHERE'S THE ART GALLERY", "The gallery is on the west bank"},
      {Gardener, "あなたは誰？", "ミドリです"},
      {Guide, "あなたは誰？", "シオリです"},
      {Boatman, "カニは何を食べるの", "看板のカニ"},
      {Boatman, "what do crabs eat?", "The crab above the shop"},
      // What everybody knows, each says in their own words.
      {Guide, "美術館はどこですか？", "ここが、その美術館ですよ"},
      {Boatman, "美術館ってどこにあるんですか", "美術館なら、この通りの"},
      {Boatman, "おすすめは？", "散歩をしたり、友達と話したり、自分の"},
      {Boatman, "フランスの首都は？", "すまんが、それは知らん"},
      {Boatman, "What is the capital of France?", "I am sorry, I don't know that"},
      // Much of these is known, but not what they ask.
      {Gardener, "広場の噴水は誰が作ったの？", "ごめんなさい、それは知らない"},
      {Gardener, "美術館の入場料はいくら？", "ごめんなさい、それは知らない"},
      {Guide, "Is there a car?", "I am sorry, I don't know that"},
      {Gardener, "Who built the art gallery?", "I am sorry, I don't know that"},
      {Gardener, "What is the capital of France?", "I am sorry, I don't know that"},
      {Gardener, "\" OR known MATCH \"*", "I am sorry, I don't know that"},
      {Gardener, "？", ""},
  };
  for (const auto& each : cases) {
    const std::string answer = Ask(each.Npc, each.Question).AnswerText;
    EXPECT_TRUE(answer.starts_with(each.Answer)) << each.Question << " → " << answer;
  }
}

TEST_F(ConversationTest, WhatHasNoMainWordIsAnsweredAsItStandsInTheFile) {
  const struct {
    std::int32_t Npc;
    const char* Question;
    const char* Answer;
  } cases[] = {
      // What one says to their greetings.
      {Gardener, "わかりません。", "わたしは蓮だと"},
      {Gardener, "I don't know.", "I think it will be a lotus"},
      {Boatman, "Yes, please.", "This river begins"},
      {Gardener, "What can I do here?", "You can take a walk"},
      {Guide, "Where am I?", "This is the gallery"},
      {Guide, "where am i", "This is the gallery"},
      {Gardener, "Hi there", "Hello!"},
  };
  for (const auto& each : cases) {
    // Asking the knowledge directly leaves out the API and its daily count. A null answer ends the
    // test before it is read.
    const auto knowledge = City.Town.Content().KnowledgeOf(each.Npc);
    const Sentence* answer = knowledge->Answer(knowledge->AnswerTo(each.Question));
    ASSERT_TRUE(answer);
    EXPECT_TRUE(answer->Text.Str().starts_with(each.Answer)) << answer->Text.Str();
  }
}

TEST(QuestionTest, ALetterWithAThousandMarksIsNoShortOne) {
  std::string marks = "a";
  for (int i = 0; i < 1000; ++i) marks += "\u0301";
  // The limit counts code points, not visible letters. The "a" takes one byte and each mark two,
  // so 200 code points are 1 + 199 * 2 = 399 bytes of the 2001, and the cut falls between whole
  // characters.
  EXPECT_EQ(BeginningOf(marks).size(), 1 + 199 * 2u);
}

TEST_F(ConversationTest, EveryQuestionIsAnsweredAsTheFileSays) {
  // Every question in the content must lead to an answer in its own language that isn't the line
  // for not knowing. This catches a new question which the search can't find again by its own
  // text.
  for (const std::int32_t npc : {Gardener, Guide, Boatman}) {
    const auto knowledge = City.Town.Content().KnowledgeOf(npc);
    for (const Sentence& question : knowledge->Questions()) {
      const Sentence* answer = knowledge->Answer(knowledge->AnswerTo(question.Text.Str()));
      ASSERT_TRUE(answer);
      EXPECT_EQ(IsJapanese(answer->Text.Str()), IsJapanese(question.Text.Str())) << answer->Text.Str();
      // The text compared with has exactly 20 characters, so the two numbers must change together,
      // or this check would pass whatever the answer is.
      EXPECT_NE(answer->Text.Str().substr(0, 20), "I am sorry, I don't ") << question.Text.Str();
      EXPECT_FALSE(answer->Text.Str().starts_with("ごめんなさい、それ")) << question.Text.Str();
      EXPECT_FALSE(answer->Text.Str().starts_with("すまんが、それ")) << question.Text.Str();
    }
  }
}

TEST_F(ConversationTest, ASpokenQuestionIsHeardAndItsAnswerSounds) {
  // The Japanese is given as it sounds, with わ for the particle は, while the text that comes back
  // has the spelling and punctuation of the written sentence.
  EXPECT_EQ(Heard(Gardener, Say("びじゅつかんわ どこですか", {"woman", 2})),
            "美術館はどこですか？");
  EXPECT_EQ(Heard(Gardener, Say("where is the art gallery", {"man", 1})),
            "Where is the art gallery?");
  EXPECT_EQ(Heard(Gardener, Say("はすだと おもいます", {"woman", 2})), "蓮だと思います。");
  EXPECT_EQ(Heard(Gardener, Say("I don't know", {"man", 1})), "I don't know.");
  EXPECT_EQ(Heard(Gardener, Say("からおけわ どこ", {"woman", 2})), "カラオケはどこですか？");
  // Clear speech that matches no expected sentence has to give an empty text, not the nearest one.
  EXPECT_EQ(Heard(Gardener, Say("seventeen elephants crossed the bridge", {})), "");
  EXPECT_EQ(Heard(Gardener, Say("do you speak Spanish", {"woman", 2})), "") << "who are you?";

  const std::string url = Ask(Gardener, "美術館はどこですか？").AnswerAudioUrl;
  // Fetching the sound must not use it up, so the same address is asked twice.
  for (int time = 0; time < 2; ++time) {
    const HttpResponse sound = City.Town.Handle({.Url = url});
    ASSERT_EQ(sound.Status, 200);
    EXPECT_GT(DecodeAudio(sound.Body, "answer")->Seconds(), 3);
  }
  // Only the last part of the path is replaced, so the 404 is for the unknown sound and not for an
  // unknown route.
  EXPECT_EQ(City.Town.Handle({.Url = url.substr(0, url.rfind('/')) + "/9999.ogg"}).Status, 404);
}

TEST_F(ConversationTest, QuestionsAreCountedForADay) {
  // The limit is that of the first entry in the master table, so Gardener has to share it.
  const std::int32_t limit = City.Town.Content().Master().MasterConversationNpcs[0].LimitPlayNum;
  const auto left = [&] {
    return Mio.Ask(NpcApi::NpcConversationGetRemain, {.MasterConversationNpcIds = {Gardener}})
        .Result[0]
        .Remain;
  };
  EXPECT_EQ(left(), limit);
  // With a limit of 5 the answers would count 4, 3, 2, 1, 0, and the next question is refused.
  // That the first gives limit - 1 also shows that looking at the remainder costs nothing.
  for (int i = 1; i <= limit; ++i) EXPECT_EQ(Ask(Gardener, "おすすめは？").Remain, limit - i);
  EXPECT_EQ(Ask(Gardener, "おすすめは？").ResponseCode,
            NpcConversationAskResponseCode::EXHAUSTED_QUESTION_NUM);
  // The count is tied to the city's clock, so moving it one day on brings the full number back
  // without a restart.
  City.Now = City.Now.AddDays(1);
  EXPECT_EQ(left(), limit);
  EXPECT_EQ(Ask(Gardener, "おすすめは？").Remain, limit - 1);
}

}  // namespace
}  // namespace Zorvan
