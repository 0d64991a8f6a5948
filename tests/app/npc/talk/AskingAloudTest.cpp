/*
 * Plays spoken conversations with an NPC of a simulated city from one visitor's side, then reads
 * the chat rows, the buttons and the requests the city received. SetUp must have placed the
 * visitor before a helper runs, since they all go through Mio. A test opens the panel with Open,
 * or with BeginToOpen when it wants to act while the panel is still opening, and AskAloud carries
 * one question from the record button to the end of the recording.
 */
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterConversationNpcController.h"
#include "app/npc/talk/AIChatPanel.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/input/Input.h"
#include "tests/support/PlaceTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// The scripted getRemain answer further down names this id as a literal 1, so the two have to
// change together.
constexpr std::int32_t Gardener = 1;

// The user talks with somebody of the demo city.
class AskingAloudTest : public PlaceTest {
 protected:
  void SetUp() override { Mio = &Arrive(); }

  AIChatPanel& Open() {
    AIChatPanel& panel = BeginToOpen();
    AwaitRest(*Mio);
    return panel;
  }
  // Setup is awaited so that the panel has its NPC before it is shown. Showing is merely started,
  // which leaves the caller free to act during the opening.
  AIChatPanel& BeginToOpen() {
    AIChatPanel& panel = *GlobalUIManager::Current().GetPanel<AIChatPanel>();
    const auto* npc = MasterDataManager::Current().ConversationNpc->GetRecordById(Gardener);
    Mio->Await([&] { return panel.SetupAsync(*npc, {}); });
    panel.ShowAsync().Forget();
    return panel;
  }
  // The end button stands for a recording that has begun, so waiting for it keeps the words from
  // being spoken too early.
  void AskAloud(const std::string& reading) {
    Mio->Tap("recordButton");
    Mio->WaitFor("endRecordButton");
    Mio->Say(reading);
    Mio->Step(4);
    Mio->Tap("endRecordButton");
  }
  std::vector<std::string> Lines() {
    std::vector<std::string> lines;
    for (const AIChatScrollData& row :
         Mio->Find<LoopList<AIChatScrollItem>>("chatScroll")->Rows()) {
      lines.push_back(row.Chat.Message);
    }
    return lines;
  }

  Visitor* Mio;
};

TEST_F(AskingAloudTest, AQuestionIsHeardAnsweredAndCounted) {
  Open();
  EXPECT_EQ(Lines().size(), 1u) << "the greeting";
  AskAloud("びじゅつかんわ どこですか");
  Mio->WaitForText("美術館は水辺の通りの西側");
  // Greeting, question and answer make three rows. The question's row holds written text with
  // kanji although kana were spoken, so it comes from the recognition and not from the string
  // given to Say.
  EXPECT_EQ(Lines().size(), 3u);
  EXPECT_EQ(Lines()[1], "美術館はどこですか？");
  EXPECT_TRUE(Mio->IsTextShown("最後の会話"));
  EXPECT_FALSE(Mio->Find("recordButton")) << "while the answer is heard";
  Mio->WaitFor("recordButton");

  // Words that are not made out lead to a message instead of an ask request, which is why the
  // count below is still 1 after two recordings.
  AskAloud("seventeen elephants crossed the bridge");
  Mio->WaitForText("よく聞こえませんでした");
  Mio->PressBack();
  Mio->WaitUntilGone("chatScroll");
  EXPECT_EQ(Asked("/npc/conversation/ask"), 1u);
}

TEST_F(AskingAloudTest, TheKeyThatTalksAlsoAsks) {
  Open();
  const auto press = [&] {
    for (const bool isDown : {true, false}) {
      Mio->In([&] { Input::Current().FeedKey(Key::E, isDown); });
      Mio->Step(0.1);
    }
  };
  press();
  Mio->WaitFor("endRecordButton");
  // This stroke comes right after the recording began and must not end it, or the words that
  // follow would go unheard.
  press();  // once too often
  Mio->Say("びじゅつかんわ どこですか");
  Mio->Step(4);
  press();
  Mio->WaitForText("美術館は水辺の通りの西側");
}

TEST_F(AskingAloudTest, WhoSpeaksBeforeTheGreetingIsNotInterrupted) {
  AIChatPanel& panel = BeginToOpen();
  Mio->Tap("recordButton");
  Mio->WaitFor("endRecordButton");
  Mio->Step(1);
  EXPECT_EQ(Lines().size(), 1u) << "it can still be read";
  EXPECT_FALSE(panel.IsSpeaking());
}

TEST_F(AskingAloudTest, TheEnlargedTalkTurnsWithTheScreen) {
  Open();
  Mio->Tap("sizeToggle");
  for (int turn = 0; turn < 2; ++turn) {
    Mio->Await([] { return GlobalUIManager::Current().ScreenRotate(); });
    Mio->Step(0.5);
    EXPECT_TRUE(Mio->CanPress("sizeToggle") && Mio->CanPress("recordButton"));
  }
}

TEST_F(AskingAloudTest, NobodyIsRecordedOnceTheTalkIsClosed) {
  AIChatPanel& panel = Open();
  // The greeting is still to be heard, so the recording waits.
  Mio->Tap("recordButton");
  // The recording is still waiting when the panel goes. Step(30) gives it ample time to start
  // after all, so a count of zero shows that closing called it off.
  panel.HideAsync().Forget();
  Mio->Step(30);
  EXPECT_EQ(Asked("/npc/conversation/speechToText"), 0u);
  Open();
  EXPECT_TRUE(Mio->Find("recordButton"));
}

TEST_F(AskingAloudTest, AfterTheLastQuestionTheTalkClosesByItself) {
  // Both replies are scripted before the panel opens: it begins with one question remaining, and
  // the answer then reports none, which ends the talk without a tap.
  Town().Script().Once(
      "/npc/conversation/getRemain",
      CityScript::Status(
          200, R"({"responseCode":0,"result":[{"masterConversationNpcId":1,"remain":1}]})"));
  Town().Script().Once(
      "/npc/conversation/ask",
      CityScript::Status(
          200,
          R"({"responseCode":0,"answerText":"はい","answerAudioUrl":"http://city.test/none.ogg","remain":0})"));
  AIChatPanel& panel = Open();
  AskAloud("where is the art gallery");
  Mio->WaitForText("今日はここまで");
  Mio->Until([&] { return !panel.IsActive(); }, "the end of the talk");
  EXPECT_FALSE(panel.CanPlay());
}

}  // namespace

}  // namespace Zorvan
