/*
 * Follows short phrases that users write or speak: they are entered through dialogs, listed,
 * sorted, corrected, deleted and shown in balloons over heads. The fixture's helpers tap and wait
 * for the screen to rest, and they build on one another, so a test can stop halfway and look at
 * the dialog that is open. Results are read from the list on the screen, from the balloons in the
 * scene or from the number of requests sent.
 */
#include <set>
#include <string>
#include <vector>

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/avatar/emote/TextEmoteEffect.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/text/TextEmoteListItem.h"
#include "app/emote/text/TextEmotePanel.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/lists/LoopList.h"
#include "app/user/SignedIn.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/core/SceneObject.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/WorldCanvas.h"
#include "engine/text/Plain.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "tests/app/emote/EmoteTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using Code = Text2EmoteResponseCode;
using Phrases = std::vector<std::string>;
constexpr const char* Transcribe = "/text2Emote/transcribe";

class TextEmoteTest : public EmoteTest {
 protected:
  TextEmoteTest()
      : EmoteTest([](AllMasterdata& master) {
          for (MasterBasic& row : master.MasterBasic.Edit()) {
            // With room for two phrases only, two calls of Add are enough to fill the list.
            if (row.Name == "TEXT_EMOTE_SAVED_NUMBER") row.Value = 2;
          }
        }) {}

  void OpenPhrases() {
    Mio.Tap("TextEmoteButton/button");
    AwaitRest(Mio);
  }
  void Answer(const char* button) {
    Mio.Tap(button);
    AwaitRest(Mio);
  }
  void Enter(const std::string& text) {
    // When a phrase is corrected, the field opens with its old text, which would otherwise mix
    // with the new one.
    Mio.Find<InputField>("inputField")->SetText("");
    Mio.Type("inputField", text);
    Answer("okButton");
  }
  // Stops at what follows the input, so that a test can look at it: a question while there is
  // room, the choice of a phrase to overwrite when the list is full.
  void Type(const std::string& text) {
    Answer("addPhrase");
    Answer("textButton");
    Enter(text);
  }
  void Add(const std::string& text) {
    Type(text);
    Answer("okButton");
  }
  // Returns once the recording has been started; whether it ends in a phrase depends on the
  // scripted reply or on what is said next.
  void Record() {
    Answer("addPhrase");
    Answer("voiceButton");
    Answer("startButton");
  }
  Phrases Listed() {
    Phrases phrases;
    for (const auto& row : Mio.Find<LoopList<TextEmoteListItem>>("mainContainer/scroll")->Rows()) {
      // Heads are rows of the same list but hold no phrase.
      if (!row.isHead) phrases.push_back(row.detail.Value);
    }
    return phrases;
  }

  // Base classes are constructed first, so the changed master data has been handed over before she
  // arrives.
  Visitor& Mio = Arrive();
};

TEST_F(TextEmoteTest, APhraseIsSaidOverTheHeadForAllToRead) {
  Visitor& riku = Arrive({.Name = "リク"});
  OpenPhrases();
  EXPECT_EQ(Mio.TextOf("countText"), "0/2");
  // The phrase looks like a markup tag and a format placeholder; the balloon has to hold what
  // Plain makes of it.
  Type("<b>{}");
  Answer("okButton");
  EXPECT_TRUE(Mio.Find("phrase1/newIconObj"));
  Mio.Tap("phrase1");
  EXPECT_FALSE(Mio.CanPress("addPhrase")) << "a second tap, while the panel slides away";
  AwaitRest(Mio);
  for (Visitor* person : {&Mio, &riku}) {
    const auto* balloon = Seen<TextEmoteEffect>(*person);
    ASSERT_TRUE(balloon);
    EXPECT_EQ(balloon->GetInChildren<Text>()->GetText(), Plain("<b>{}"));
    EXPECT_GT(balloon->Owner()->Position().Y, 1.5f);
  }
  EXPECT_TRUE(Mio.Player()->GetInChildren<FabricatedLipSync>()->IsEnabled());
  // Riku speaks in the middle of Mio's phrase; his words must not stop the movement of her lips.
  riku.In([] { PlayerDataManager::Current().PlayerCharacter->TextEmoteExecute("はい"); });
  Mio.Step(0.5);
  EXPECT_TRUE(Mio.Player()->GetInChildren<FabricatedLipSync>()->IsEnabled()) << "she goes on";
  // Long enough for both phrases to end, after which neither balloon nor moving lips may be left.
  Mio.Step(5);
  EXPECT_FALSE(Seen<TextEmoteEffect>(riku));
  EXPECT_FALSE(Mio.Player()->GetInChildren<FabricatedLipSync>()->IsEnabled());
  OpenPhrases();
  EXPECT_FALSE(Mio.Find("phrase1/newIconObj"));
  Mio.In([] { LiveSessionManager::Instance()->Chat().IsSilenced.Set(true); });
  Mio.Tap("phrase1");
  Mio.WaitForText("制限");
  EXPECT_FALSE(Seen<TextEmoteEffect>(Mio)) << "words that nobody else would read";
}

TEST_F(TextEmoteTest, WhoSpeaksAtTheSameTimeCoversNobodysWords) {
  Visitor& riku = Arrive({.Name = "リク"});
  // Half a unit apart, the two balloons would cover each other if neither moved.
  riku.StandAt(Mio.Position() + Vector3{0.5f, 0, 0});
  for (Visitor* person : {&Mio, &riku}) {
    person->In([] {
      PlayerDataManager::Current().PlayerCharacter->TextEmoteExecute("こんにちは、みなさん");
    });
  }
  const auto balloons = [&] { return Mio.GetApp().Scenes().FindAll<TextEmoteEffect>(); };
  Mio.Until([&] { return balloons().size() == 2; }, "both to speak");
  Mio.Frames(2);
  // What the camera sees is as large as its words.
  Mio.In([] { Camera::Main()->Record(); });
  Mio.Step(1);
  const auto place = [&](int i) { return balloons().at(i)->Owner()->Position(); };
  // Either direction will do: a height that differs by more than 0.1, or a sideways gap of more
  // than 0.8.
  const Vector3 apart = place(1) - place(0);
  EXPECT_TRUE(std::abs(apart.Y) > 0.1f || std::abs(apart.X) > 0.8f)
      << "one gives way, up or aside: " << apart.X << " " << apart.Y;
}

TEST_F(TextEmoteTest, OfManyWhoWriteAtOnceTheNewestIsReadAndNobodysWordsAreCutOff) {
  const Vector3 eye = Mio.In([] { return Camera::Main()->Owner()->Position(); });
  std::vector<TextEmoteEffect*> balloons;
  // Holding the textures keeps them alive, so a repainted one cannot get the address of an old one
  // and go uncounted. One picture for each balloon is the most that may gather here.
  std::set<std::shared_ptr<Texture>> pictures;
  for (const float aside : {0.f, 0.5f, -0.5f, 0.2f, 1.2f, -0.2f, -1.2f, 0.1f}) {
    Mio.In([&] {
      SceneObject* speaker = SceneObject::Create("speaker");
      // All speakers stand five units in front of the camera and differ only sideways, by at most
      // 1.2, so their balloons compete for the same space.
      speaker->SetPosition(eye + Camera::Main()->Owner()->Forward() * 5 +
                           Camera::Main()->Owner()->Right() * aside);
      balloons.push_back(speaker->Add<TextEmoteEffect>());
      balloons.back()->SetPositionY(eye.Y, 0.1f);
      balloons.back()->SetupAndPlay("Shall we go to the song house together, or to the hall?");
    });
    // The next speaker begins 0.4 seconds later, while the earlier balloons are still making room.
    for (int i = 0; i < 4; ++i) {
      Mio.Step(0.1);
      // What the camera sees is as large as its words.
      Mio.In([&] {
        Camera::Main()->Record();
        for (const TextEmoteEffect* balloon : balloons) {
          const auto* words = balloon->GetInChildren<WorldCanvas>();
          if (auto picture = words->Properties().GetTexture("_MainTex")) pictures.insert(picture);
        }
      });
    }
  }
  EXPECT_EQ(pictures.size(), balloons.size()) << "making room paints nothing anew";
  Mio.In([&] {
    std::vector<Rect> seen;
    for (const TextEmoteEffect* balloon : balloons) {
      // A balloon that gave way completely is scaled to nothing and takes no part in the
      // comparison.
      if (balloon->Owner()->LocalScale().X == 0) continue;
      auto* words = balloon->GetInChildren<Text>();
      const SceneObject& canvas = *balloon->GetInChildren<WorldCanvas>()->Owner();
      const Rect rect = RectTransform::Of(words->Owner())->WorldRect();
      const auto corner = [&](Vector2 point) {
        // The rectangle has only X and Y, so the depth comes from the canvas before the corner is
        // projected.
        const Vector3 at =
            Camera::Main()->WorldToViewportPoint({point.X, point.Y, canvas.Position().Z});
        return Vector2{at.X, at.Y};
      };
      seen.push_back(Rect::FromMinMax(corner(rect.Min()), corner(rect.Max())));
    }
    // Without this, hiding all but the newest balloon would pass the checks for overlaps.
    EXPECT_GE(seen.size(), 3u);
    EXPECT_GT(balloons.back()->Owner()->LocalScale().X, 0) << "the newest";
    for (std::size_t i = 0; i < seen.size(); ++i) {
      // Viewport coordinates run from 0 to 1 on both axes, whatever the size of the window.
      const Rect window{0, 0, 1, 1};
      EXPECT_TRUE(window.Contains(seen[i].Min()) && window.Contains(seen[i].Max())) << i;
      for (std::size_t other = 0; other < i; ++other) {
        EXPECT_FALSE(seen[i].Overlaps(seen[other])) << i << " and " << other;
      }
    }
  });
}

TEST_F(TextEmoteTest, PhrasesAreSortedCorrectedAndDeleted) {
  OpenPhrases();
  Add("やあ");
  Add("おはよう");
  EXPECT_EQ(Listed(), (Phrases{"おはよう", "やあ"}));
  // Saying a phrase matters for the last check, which expects no recently used id once the phrase
  // is deleted. The panel leaves with the tap, so it is opened again.
  Answer("phrase1");
  OpenPhrases();
  Answer("sortButton");
  Mio.Drag("scrollSnap", {0, 160}, 0.5);
  Answer("decideButton");
  EXPECT_EQ(Listed(), (Phrases{"やあ", "おはよう"}));
  Answer("sortButton");
  Mio.PressBack();
  EXPECT_FALSE(Mio.Find("decideButton"));
  EXPECT_TRUE(Mio.CanPress("addPhrase")) << "back leads from the wheel to the list";

  Answer("editTextEmoteToggle");
  Answer("phrase1");
  // The forbidden word is refused only after the question is confirmed. Closing the notice leads
  // back to the input, where the old phrase stands again.
  Enter("アホンダラ");
  Answer("okButton");
  EXPECT_TRUE(Mio.IsTextShown("禁止ワード"));
  Answer("okButton");
  EXPECT_EQ(Mio.Find<InputField>("inputField")->GetText(), "やあ");
  Enter("どうも");
  Answer("okButton");
  EXPECT_EQ(Listed(), (Phrases{"どうも", "おはよう"}));

  Answer("deleteTextEmoteToggle");
  // Two dialogs follow the tap on the phrase, and both have to be answered before the list is
  // read.
  for (const char* button : {"phrase1", "okButton", "okButton"}) Answer(button);
  EXPECT_EQ(Listed(), Phrases{"おはよう"});
  EXPECT_TRUE(TextEmoteUtil::recentUsedTemoteIds().empty());
}

TEST_F(TextEmoteTest, NobodySeesThePhrasesOfTheLastUser) {
  OpenPhrases();
  Add("ひみつ");
  Answer("closeButton");
  // The user changes while the app goes on running, so the panel with its filled rows is still
  // there.
  SignedIn::User().KeepLogin("somebody else", "");
  // The new user's list arrives after five seconds but is checked after one, so a phrase seen then
  // could only be left over from the user before.
  Town().Script().Always("/text2Emote/list", CityScript::Late(5));
  // Not awaited, because the reply to the list takes longer than the test wants to wait.
  Mio.In([] { App::Current().Scenes().FindFirst<TextEmotePanel>(true)->ShowAsync().Forget(); });
  Mio.Step(1);
  EXPECT_EQ(Listed(), Phrases());
}

TEST_F(TextEmoteTest, InAFullListTheUserPicksWhatGivesWay) {
  OpenPhrases();
  Add("あ");
  Add("い");
  Type("う");
  EXPECT_FALSE(Mio.Find("addPhrase"));
  Answer("phrase1");
  // Cancelling leads back to the choice with nothing selected, and the new phrase う is still
  // waiting for a place.
  Answer("cancelButton");
  EXPECT_TRUE(Mio.Find("overwriteModeText"));
  EXPECT_FALSE(Mio.Find("selectedImage"));
  Answer("phrase2");
  Answer("okButton");
  // Only い gave way; あ, chosen first and then cancelled, is still there.
  EXPECT_EQ(Listed(), (Phrases{"あ", "う"}));
  EXPECT_TRUE(Mio.Find("addPhrase"));
}

// Each question that a journey closes would be followed by another one.
TEST_F(TextEmoteTest, NoQuestionFollowsToTheNextPlace) {
  // The journey begins once with the input open and once with the question that follows it.
  for (const bool isTyped : {false, true}) {
    OpenPhrases();
    Answer("addPhrase");
    Answer("textButton");
    if (isTyped) Enter("やあ");
    Mio.GoTo(TestPlace);
    EXPECT_TRUE(Mio.CanPress("TextEmoteButton/button"));
  }
}

TEST_F(TextEmoteTest, TipsThatAJourneyEndsOpenNothing) {
  Visitor& riku = Arrive({.Name = "リク", .ReadsTips = true});
  const auto endTips = [] { MainSystem::Instance()->UIManager->Dialoger->DeleteNowOpenTips(); };
  riku.Step(3);
  // Ends the tips shown after the arrival, so that the button can be tapped and brings up its own.
  riku.In(endTips);
  riku.Tap("TextEmoteButton/button");
  AwaitRest(riku);
  riku.GoTo(TestPlace);
  EXPECT_FALSE(Seen<TextEmotePanel>(riku));
}

TEST_F(TextEmoteTest, ASpokenPhraseIsCutBetweenCharactersAndSaved) {
  // Replies given with Once are used up in order: the first recording is refused, the second one
  // brings the text.
  Town().Script().Once(
      Transcribe, CityScript::Json(Text2EmoteTranscribeResponse{.ResponseCode = Code::_900302}));
  Town().Script().Once(
      Transcribe,
      CityScript::Json(Text2EmoteTranscribeResponse{.Text = "おはようございます、みなもの街😀です"}));
  OpenPhrases();
  Record();
  Mio.WaitForText("禁止ワード");
  Answer("okButton");
  Mio.WaitForText("で追加して");
  Answer("okButton");
  // The part that is kept has 15 characters. In UTF-16 the emoji behind it takes two units, so a
  // cut after 16 units would split it; it has to be left out as a whole.
  EXPECT_EQ(Listed(), Phrases{"おはようございます、みなもの街"});
  EXPECT_EQ(Asked(Transcribe), 2u);
}

TEST_F(TextEmoteTest, WhatIsSaidBecomesAPhrase) {
  OpenPhrases();
  Record();
  // Words count only while the recording listens, so the prompt has to appear first.
  Mio.WaitFor("pleaseSpeakObj");
  Mio.Say("ありがとー");
  Mio.WaitForText("「ありがとう」");
  Answer("okButton");
  // The list holds the transcribed spelling ありがとう, not the ありがとー that was spoken.
  EXPECT_EQ(Listed(), Phrases{"ありがとう"});
}

TEST_F(TextEmoteTest, ARecordingThatLeadsNowhereLeavesTheUserFree) {
  OpenPhrases();
  Record();
  Mio.WaitForText("聞き取れませんでした");
  Answer("cancelButton");
  EXPECT_TRUE(Mio.CanPress("addPhrase"));
  EXPECT_FALSE(Mio.Find("shieldObj"));

  // A microphone that gives nothing holds nobody either.
  Platform::Current().Microphone().SetPaused(true);
  Record();
  EXPECT_EQ(Mio.Find<Image>("recordingGauge")->FillAmount(), 0) << "The last try's time is over.";
  Mio.WaitForText("聞き取れませんでした");
  Answer("cancelButton");
  // The next recording must reach the prompt to speak, so the microphone has to run again.
  Platform::Current().Microphone().SetPaused(false);

  Record();
  Mio.WaitFor("pleaseSpeakObj");
  GlobalUIManager::Current().CloseAllSharePanels();
  // Time in which a request from the abandoned recording would show up. Three recordings were
  // started, but only two may have asked for a transcription.
  Mio.Step(5);
  EXPECT_EQ(Asked(Transcribe), 2u);
  OpenPhrases();
  EXPECT_TRUE(Mio.CanPress("addPhrase"));
}

}  // namespace

}  // namespace Zorvan
