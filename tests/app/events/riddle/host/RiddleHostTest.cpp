/*
 * Tests the main view of a riddle room by speaking questions to it and scripting what the city
 * replies. A question takes two requests, one that turns the recording into text and one that
 * answers it, and the tests vary these replies, the state of the chat or the moment of leaving.
 * Enter opens a fresh view with three questions left and hooks up a callback that counts solved
 * riddles. Checks then go by what the player sees, such as the count, the chat lines and the
 * buttons, and by how often the city was asked.
 */
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/core/MainSystem.h"
#include "app/events/EventsTexts.h"
#include "app/events/riddle/host/RiddleRoomMainView.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/views/ViewManager.h"
#include "city/speech/SpeechService.h"
#include "engine/assets/AssetLoader.h"
#include "engine/input/Input.h"
#include "engine/store/Base64.h"
#include "tests/support/PlaceTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr const char* Whisper = "/riddleRoom/whisper";
constexpr const char* Ask = "/riddleRoom/ask";
constexpr RiddleRoomResponseCode Success = RiddleRoomResponseCode::_0,
                                 Inappropriate = RiddleRoomResponseCode::_900202,
                                 Busy = RiddleRoomResponseCode::_900207;

// The screen of a riddle room, in a place without one. The city's words are the test's.
class RiddleHostTest : public PlaceTest {
 protected:
  void SetUp() override {
    Mio = &Arrive();
    Enter();
  }
  // Also used by tests that have left the view: it makes a new one and hangs the callback on it,
  // but leaves Solved as it is.
  void Enter() {
    // The standing answer for each recording; an answer given with Once goes first and is used up
    // by one request.
    Town().Script().Always(Whisper, Heard("Is it a clock?"));
    MasterRiddleRoomEvent event;
    event.Id = 1;
    event.Name = "時計師の屋根裏";
    event.FailMessage = "また明日、おいで。";
    View = Mio->Await([&] {
      return MainSystem::Instance()->ViewManager->ChangeViewAsync<RiddleRoomMainView>(
          {.RiddleRoomEvent = event, .Remaining = 3}, {.ClearHistory = true});
    });
    View->OnGameSuccess = [this] { ++Solved; };
  }

  CityScript::Answer Heard(const std::string& text, RiddleRoomResponseCode code = Success) {
    return CityScript::Json(RiddleRoomWhisperResponse{.ResponseCode = code, .Text = text});
  }
  // The voice is synthesised speech in Base64, so the view has a sound to play. Remaining replaces
  // the count of the view, which starts at 3.
  CityScript::Answer Answered(const std::string& answer, std::int32_t remaining,
                              bool isSolved = false) {
    const std::string voice = Town().Speech().ToSpeech("hello there", {"man"}).value();
    return CityScript::Json(RiddleRoomAskResponse{.ResponseCode = Success,
                                                  .Question = "Is it a clock?",
                                                  .Answer = answer,
                                                  .AudioUrl = EncodeBase64(voice),
                                                  .Remaining = remaining,
                                                  .Success = isSolved});
  }
  static CityScript::Answer Refused(RiddleRoomResponseCode code) {
    return CityScript::Json(RiddleRoomAskResponse{.ResponseCode = code});
  }

  // Returns as soon as the recording ends, so the caller has to wait for whatever follows. The
  // second in between gives the recording some length.
  void AskAloud() {
    Mio->Tap("recordButton");
    Mio->WaitFor("endRecordButton");
    Mio->Step(1);
    Mio->Tap("endRecordButton");
  }
  void OpenChat() {
    Mio->Tap("chatMenuButton/button");
    AwaitRest(*Mio);
  }
  // Needs the chat on screen, either through OpenChat or because the view has shown it itself.
  std::vector<std::string> Lines() {
    std::vector<std::string> lines;
    for (const auto& row : Mio->Find<ChatScroll>("chatScroll")->Rows()) {
      lines.push_back(row.Chat.Message);
    }
    return lines;
  }

  Visitor* Mio;
  Ref<RiddleRoomMainView> View;
  int Solved = 0;
};

TEST_F(RiddleHostTest, AQuestionIsHeardAnsweredAndCounted) {
  Town().Script().Once(Ask, Answered("Almost.", 2));
  AskAloud();
  Mio->Until([&] { return Asked(Ask) == 1; }, "the question");
  // Looked at while the answer is under way: no second question can start meanwhile.
  EXPECT_FALSE(Mio->Find("recordButton"));
  Mio->WaitFor("recordButton");
  // Taken from the answer's Remaining and shown with two digits.
  EXPECT_EQ(Mio->TextOf("questCountText"), "02");
  OpenChat();
  EXPECT_EQ(Lines(), (std::vector<std::string>{"Is it a clock?", "Almost."}));
  EXPECT_TRUE(Mio->IsTextShown("最後の会話"));
  Mio->PressBack();
  Mio->WaitUntilGone("chatScroll");
  EXPECT_EQ(Solved, 0);
}

TEST_F(RiddleHostTest, AChatThatClosesBehindAnotherScreenIsGoneAfterwards) {
  OpenChat();
  // The view is switched off with the chat open, and the chat must not come back with it.
  View->SetActive(false);
  View->SetActiveSkipButton(true);
  Mio->Step(0.5);
  View->SetActive(true);
  Mio->Step(1);
  EXPECT_FALSE(Mio->Find("chatScroll"));
}

TEST_F(RiddleHostTest, AnAnswerWithoutAVoiceCountsAllTheSame) {
  // The space makes this invalid Base64, so the voice fails while the answer itself still counts.
  RiddleRoomAskResponse mute{.ResponseCode = Success, .Answer = "Yes!", .AudioUrl = "no sound"};
  mute.Remaining = 2;
  Town().Script().Once(Ask, CityScript::Json(mute));
  AskAloud();
  Mio->WaitFor("recordButton");
  EXPECT_EQ(Mio->TextOf("questCountText"), "02");
  mute.Success = true;
  Town().Script().Once(Ask, CityScript::Json(mute));
  AskAloud();
  Mio->Until([&] { return Solved == 1; }, "the end");
  // Both answers had a broken voice, hence two. The exchange empties the list, so that expected
  // reports do not stay behind in it.
  EXPECT_EQ(std::exchange(Mio->Failures, {}).size(), 2u) << "the broken voices are reported";
}

TEST_F(RiddleHostTest, TheLastQuestionEndsTheGame) {
  // None left without success is the lost game: the event's message appears and Solved stays 0.
  Town().Script().Once(Ask, Answered("No.", 0));
  AskAloud();
  Mio->WaitForText("また明日、おいで。");
  const Vector3 place = Mio->Position();
  // The key is held for a second to show that the player cannot walk while the message is up.
  Mio->In([] { Input::Current().FeedKey(Key::W, true); });
  Mio->Step(1);
  EXPECT_LT(Vector3::Distance(Mio->Position(), place), .1f) << "behind the panel";
  EXPECT_FALSE(Mio->Find("recordButton"));
  EXPECT_EQ(Solved, 0);
}

TEST_F(RiddleHostTest, TheEndWaitsForWhoIsBusy) {
  // Each pair is the button that opens a screen and a part that proves it is open.
  const std::pair<const char*, const char*> screens[] = {{"CameraButton/button", "captureButton"},
                                                         {"giveUpButton/button", "cancelButton"}};
  for (const auto& [opener, part] : screens) {
    Solved = 0;
    Town().Script().Once(Ask, Answered("Yes!", 2, true));
    AskAloud();
    // Opened right after asking, so the solving answer comes in while the player is elsewhere. The
    // 15 s give it time to arrive and be spoken.
    Mio->Tap(opener);
    Mio->WaitFor(part);
    Mio->Step(15);
    EXPECT_EQ(Solved, 0) << opener;
    Mio->PressBack();
    Mio->Until([&] { return Solved == 1; }, "the end");
    Mio->GoTo(TestPlace);
    // The solved game is over, so the next screen needs a new view.
    Enter();
  }
}

// The city has counted the question by then.
TEST_F(RiddleHostTest, ALostAnswerIsFetchedOnceMore) {
  Town().Script().Once(Ask, CityScript::Lost());
  AskAloud();
  Mio->WaitFor("recordButton", 300);
  // Only the first request is scripted, so the repeat gets the city's own count, 11, in place of
  // the view's 3.
  EXPECT_EQ(Mio->TextOf("questCountText"), "11");
  OpenChat();
  // One question and one answer: the repeat must not write either of them twice.
  EXPECT_EQ(Lines().size(), 2u);
}

TEST_F(RiddleHostTest, WhatWasNotUnderstoodIsNoQuestion) {
  Town().Script().Once(Whisper, Heard(""));
  AskAloud();
  Mio->WaitForText(Texts::ICouldnotHearItPleaseSayItAgainText());
  EXPECT_EQ(Lines(), (std::vector<std::string>{Texts::ICouldnotHearItPleaseSayItAgainText()}));
  EXPECT_EQ(Asked(Ask), 0u);
}

TEST_F(RiddleHostTest, ABusyCityIsAskedTheSameAgain) {
  // Three refusals in a row: the first ok sends the recording again and gets the standing text,
  // the second sends only the question again, and cancel gives up. That makes two requests of each
  // kind.
  Town().Script().Once(Whisper, Heard("", Busy));
  Town().Script().Once(Ask, Refused(Busy));
  Town().Script().Once(Ask, Refused(Busy));
  AskAloud();
  Mio->Tap("okButton");
  Mio->Until([&] { return Asked(Ask) == 1; }, "the question");
  Mio->Tap("okButton");
  Mio->Until([&] { return Asked(Ask) == 2; }, "the question");
  Mio->Tap("cancelButton");
  Mio->WaitFor("recordButton");
  EXPECT_EQ(Asked(Whisper), 2u);
  OpenChat();
  // A question that got no answer leaves no line.
  EXPECT_TRUE(Lines().empty());
}

TEST_F(RiddleHostTest, TheTalkFollowsTheHand) {
  OpenChat();
  const auto height = [&] { return RectTransform::Of(Mio->Find("slideAnimation"))->Height(); };
  const float usual = height();
  // Positive is upwards. From the usual height 150 falls back and 400 enlarges the chat; from
  // there -150 returns to the usual height, and -400 from that closes it.
  const auto pull = [&](float way) {
    Mio->Drag("dragHandle", {0, way}, .5);
    AwaitRest(*Mio);
  };
  pull(150);
  EXPECT_EQ(height(), usual);
  const Vector2 handle = RectTransform::Of(Mio->Find("dragHandle"))->WorldRect().Center();
  // Fed by hand, as the finger has to stay down in mid-drag for the reset to interrupt it.
  Input::Current().FeedTouch(0, TouchPhase::Began, handle);
  Mio->Step();
  Input::Current().FeedTouch(0, TouchPhase::Moved, handle + Vector2{0, 300});
  Mio->Step();
  EXPECT_GT(height(), usual + 100);
  Input::Current().Reset();
  Mio->Frames(2);
  EXPECT_EQ(height(), usual) << "the window was lost meanwhile";
  pull(400);
  EXPECT_GT(height(), usual + 200);
  pull(-150);
  EXPECT_EQ(height(), usual) << "it leaves the whole screen with the first step";
  pull(-400);
  EXPECT_FALSE(Mio->Find("chatScroll"));
  OpenChat();
  EXPECT_EQ(height(), usual);
  Mio->Tap("closeButton");
  Mio->WaitUntilGone("chatScroll");
}

// What the host says meanwhile has a sound that is still on its way when the city has spoken.
TEST_F(RiddleHostTest, ALateVoiceDisturbsNobody) {
  // SetUp has already opened a view, so the line and the language are put in place before a second
  // one is entered.
  AssetLoader::Current().AddFile("en/AIFlashAnswerCollection-en.data",
                                 "line message=Hmm. voiceAsset=voice/doctor/happy_ja.ogg");
  UserLanguage().Set(SystemLanguage::English);
  Mio->GoTo(TestPlace);
  Enter();
  // Placed after Enter, so that it slows what follows and not the opening of the view.
  Town().Script().Always("*", CityScript::Late(5));
  Town().Script().Once(Ask, Refused(Inappropriate));
  AskAloud();
  Mio->WaitForText(Texts::ContainsInappropriateLanguageICanotAskQuestionsText());
  Mio->Tap("okButton");
  Mio->WaitFor("recordButton");
  // Ten seconds, twice the delay, looked at each half second because a button that vanished only
  // briefly would pass a single check at the end.
  for (int i = 0; i < 20; ++i) {
    Mio->Step(.5);
    EXPECT_TRUE(Mio->Find("recordButton"));
  }
  OpenChat();
  EXPECT_TRUE(Lines().empty());
}

TEST_F(RiddleHostTest, WhoeverLeavesIsAskedNothingMore) {
  // The 20 s let whatever is still under way come to an end; a dialog from the old view would show
  // by then.
  const auto leave = [&] {
    Mio->GoTo(TestPlace);
    Mio->Step(20);
    EXPECT_FALSE(Mio->Find("okButton"));
    Enter();
  };
  // Four moments to leave: right after the tap, during the recording, with the retry dialog open,
  // and once the question has gone out.
  Mio->Tap("recordButton");
  leave();
  Mio->Tap("recordButton");
  Mio->WaitFor("endRecordButton");
  leave();
  Town().Script().Once(Ask, Refused(Busy));
  AskAloud();
  Mio->WaitForText(Texts::TimedOutText());
  leave();
  Town().Script().Once(Ask, Answered("No.", 0));
  AskAloud();
  // Two in all, one of them the refused question from before, so leaving did not send that one
  // again.
  Mio->Until([&] { return Asked(Ask) == 2; }, "the question");
  leave();
}

}  // namespace

}  // namespace Zorvan
