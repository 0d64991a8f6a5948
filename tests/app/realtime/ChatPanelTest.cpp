/*
 * Drives chat between visitors of a simulated city, each with an app of their own, and checks what
 * the writer and the others get to see: rows, badges, mention notices and balloons over heads. A
 * test brings people in, sends lines by typing or straight through ChatLines::Send, lets time pass
 * and then reads the lists. Weather slows or cuts one person's connection, and Known tells when
 * one person's app has another in it again. Where several people are present, calls on shared
 * Current() objects go through In, so that they act for the right person. Two short tests at the
 * end cover a dialog and list rows without visitors.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/EffectController.h"
#include "app/avatar/emote/TextEmoteEffect.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/realtime/panels/TagListScrollItem.h"
#include "app/realtime/panels/area/CityChatPanel.h"
#include "app/realtime/panels/area/CityChatScrollItem.h"
#include "app/realtime/panels/live/LiveChatScrollItem.h"
#include "app/realtime/unused/ChatGroupDialogs.h"
#include "app/realtime/unused/ChatGroupRows.h"
#include "app/social/rows/UserScrollItemNewFollow.h"
#include "app/text/UserLanguage.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/lists/PlainList.h"
#include "app/user/UserSettings.h"
#include "city/relay/Relay.h"
#include "engine/core/Wait.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/render/Camera.h"
#include "engine/text/Plain.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Screen.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class ChatPanelTest : public MeetingTest {
 protected:
  // Key down and key up are fed two frames apart, so that the app runs with the key held in
  // between.
  static void PressEnter(Visitor& person) {
    person.In([] { Input::Current().FeedKey(Key::Enter, true); });
    person.Frames(2);
    person.In([] { Input::Current().FeedKey(Key::Enter, false); });
  }
  // Goes further than Comment by ending the editing and letting 0.6 pass, so that the next line
  // starts again from a tap on the field. WriteOnAsync keeps the same gap.
  static void Say(Visitor& person, const std::string& text) {
    Comment(person, text);
    person.In([&] { person.Find<InputField>("chatInput")->Deactivate(); });
    person.Step(0.6);
  }
  static void Comment(Visitor& person, const std::string& text) {
    person.Tap("chatInput");
    person.Type("chatInput", text);
    PressEnter(person);
  }
  // The row type also picks the list: the city chat by default, LiveChatScrollItem for the
  // comments indoors. Both are looked up as chatList and dereferenced at once, so the type has to
  // fit the place the person is in.
  template <class TItem = CityChatScrollItem>
  static auto& Lines(Visitor& person) {
    return *person.Find<LoopList<TItem>>("chatList");
  }
  // Joins the rows as name:message with a space after each, so that one comparison covers senders,
  // order and number. The name is read from an observable at the time of the call, so a sender who
  // was renamed appears under the new name in old rows too.
  static std::string Comments(Visitor& person) {
    std::string all;
    for (const auto& row : Lines<LiveChatScrollItem>(person).Rows()) {
      all += row.SenderNameObservable->Value() + ":" + row.Message + " ";
    }
    return all;
  }
  static std::string Messages(Visitor& person) {
    std::string all;
    for (const auto& row : Lines(person).Rows()) all += row.Message + " ";
    return all;
  }
  // Up while a field wants text, as on a phone.
  static void UseScreenKeyboard(Visitor& person) {
    // Has to be called once per person, before the keyboard is needed. From then on the input
    // phase sets the height anew: on a screen 1000 high it is 400 while a field wants text, and 0
    // otherwise.
    person.GetApp().OnPhase(FramePhase::Input, [] {
      ScreenKeyboard& keyboard = ScreenKeyboard::Current();
      keyboard.Height().Set(keyboard.IsWanted() ? Screen::Current().Height() * 0.4f : 0);
    });
  }
  // Started with Forget inside In, it goes on writing while the test does other things. The wait
  // follows each line, so the sixteenth of sixteen goes out after fifteen waits, about 9 after the
  // first.
  static Task<> WriteOnAsync(int lines) {
    for (int i = 0; i < lines; ++i) {
      ChatLines::Send("うん");
      co_await Delay(0.6);
    }
  }
  // Needs the city's content to hold at least one banned word, as the first is taken.
  std::string BannedWord() { return Town().Content().BannedWords[0].Word.Str(); }
};

TEST_F(ChatPanelTest, LinesComeInBalloonsAndAMentionLightsTheButton) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  riku.Tap("openChatButton");
  // The name stands at the end of this line and raises no notice; the same name at the start of a
  // later line does.
  Say(riku, "こんにちは @ミオ");
  EXPECT_EQ(riku.TextOf("countText"), "2");
  EXPECT_FALSE(mio.Find("mentionNotice"));
  Say(riku, BannedWord());
  riku.Tap("okButton");
  Say(riku, "@ミオ <size=99>やあ");
  EXPECT_TRUE(mio.Find("mentionNotice"));

  mio.Tap("openChatButton");
  mio.Step(0.5);
  // Three lines were entered and two arrive, as the one with the banned word is held back. In the
  // second, the mention carries colour and bold tags, while the tag that the sender typed is
  // expected in the form Plain gives it.
  ASSERT_EQ(Lines(mio).Rows().size(), 2u);
  EXPECT_EQ(
      Lines(mio).ItemOf(1)->Owner()->FindDescendant("otherMessageText")->Get<Text>()->GetText(),
      "<color=red><b>@ミオ</b></color> " + Plain("<size=99>やあ"));
  EXPECT_EQ(Lines(riku).Rows()[1].SenderType, CityChatScrollData::ESenderType::Self);
  mio.Tap("closeChatButton");
  mio.WaitFor("openChatButton");
  EXPECT_FALSE(mio.Find("mentionNotice"));
}

TEST_F(ChatPanelTest, WhoeverWritesABannedWordIsToldOnce) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  Comment(mio, BannedWord());
  mio.WaitForText("禁止ワード");
  mio.Tap("okButton");
  // Leaving and coming back gives the warning a second chance to appear, and the pause after it
  // leaves time for that.
  mio.GoTo(OtherPlace);
  mio.GoTo(TestPlace);
  mio.Step(3);
  EXPECT_FALSE(mio.Find("okButton"));
}

TEST_F(ChatPanelTest, EscapeShutsWhatHasComeOverTheChatAndOneTypesOn) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  Comment(mio, BannedWord());
  mio.WaitForText("禁止ワード");
  // Typing adds to what the field holds. This half is typed under the dialog and the other half
  // after it has gone, so the joined line shows that the back key took neither the draft nor the
  // focus.
  mio.Type("chatInput", "やあ");
  mio.PressBack();
  mio.WaitUntilGone("okButton");
  mio.Type("chatInput", "みんな");
  PressEnter(mio);
  mio.WaitForText("やあみんな");
}

TEST_F(ChatPanelTest, TheEnterKeyShutsWhatHasComeOverAnEmptyLineAndOneTypesOn) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  Comment(mio, BannedWord());
  mio.WaitForText("禁止ワード");
  mio.Step(0.6);
  // Enter on an empty line otherwise ends the editing, as later tests check. With a dialog over
  // the chat it has to shut that instead, so the field is still being edited afterwards.
  PressEnter(mio);
  mio.WaitUntilGone("okButton");
  EXPECT_TRUE(mio.Find<InputField>("chatInput")->IsEditing());
}

TEST_F(ChatPanelTest, WhoIsHereIsListedByName) {
  Visitor& mio = Arrive();
  for (const char* name : {"Tom", "さくら", "anna"}) Arrive({.Name = name});
  mio.Tap("openChatButton");
  mio.Tap("areaMemberButton");
  mio.WaitForText("参加者 (4)");
  std::string names;
  const auto* list = mio.GetApp().Scenes().FindFirst<LoopList<UserScrollItemNewFollow>>();
  for (const auto& row : list->Rows()) names += row.Data.UserName + " ";
  // Case does not count: compared by character code, the T of Tom (84) would come before the a of
  // anna (97). The visitor's own name gets no special place and follows in katakana after the
  // hiragana.
  EXPECT_EQ(names, "anna Tom さくら ミオ ");
}

TEST_F(ChatPanelTest, WhoeverIsSpokenToSeesItWithTheChatClosed) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  riku.Tap("openChatButton");
  Say(riku, "やあ");
  Say(riku, "元気？");
  EXPECT_EQ(mio.TextOf("opener/badgeText"), "2");
  const auto balloons = mio.GetApp().Scenes().FindAll<TextEmoteEffect>();
  ASSERT_FALSE(balloons.empty()) << "over the speaker's head";
  EXPECT_EQ(balloons.back()->GetInChildren<Text>()->GetText(), "元気？");
  EXPECT_FALSE(riku.Find("opener/badgeText"));
  mio.Tap("openChatButton");
  mio.Tap("closeChatButton");
  mio.WaitFor("openChatButton");
  EXPECT_FALSE(mio.Find("opener/badgeText"));
}

TEST_F(ChatPanelTest, AWholeSentenceIsReadOverItsSpeakersHead) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const std::string line = "Shall we go to the song house together?";
  riku.In([&] { ChatLines::Send(line); });
  const auto balloons = [&] { return mio.GetApp().Scenes().FindAll<TextEmoteEffect>(); };
  EXPECT_SOON(mio, balloons().size() == 1u);
  mio.Step(4.5);
  ASSERT_EQ(balloons().size(), 1u) << "it takes longer to read than a phrase";
  auto* words = balloons()[0]->GetInChildren<Text>();
  EXPECT_EQ(words->GetText(), line);
  // What the camera sees is as large as its words.
  mio.In([] { Camera::Main()->Record(); });
  EXPECT_EQ(words->Layout().Lines().size(), 2u);
}

TEST_F(ChatPanelTest, WhoWavesAsTheyWriteIsReadAndWhoDancesKeepsTheNotes) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  WaitToSee(mio, riku);
  mio.Step(2);
  const auto effects = [&] { return mio.GetApp().Scenes().FindAll<EffectController>().size(); };
  const auto balloons = [&] { return mio.GetApp().Scenes().FindAll<TextEmoteEffect>(); };
  constexpr std::int32_t Wave = 1, Dance = 6;
  riku.In([&] { riku.Player()->EmoteExecute(Dance); });
  EXPECT_SOON(mio, effects() == 1u);
  riku.In([] { ChatLines::Send("やっほー"); });
  EXPECT_SOON(mio, balloons().size() == 1u);
  // The balloon counts as an effect too, so 2 is the dance's notes plus the balloon. After the
  // wave a single effect is left, and it is the balloon, which the next checks still find.
  EXPECT_EQ(effects(), 2u);

  riku.In([&] { riku.Player()->EmoteExecute(Wave); });
  EXPECT_SOON(mio, effects() == 1u);
  mio.Step(2);
  ASSERT_EQ(balloons().size(), 1u);
  riku.In([] { ChatLines::Send("こっちだよ"); });
  EXPECT_SOON(mio, balloons().size() == 1u &&
                       balloons()[0]->GetInChildren<Text>()->GetText() == "こっちだよ");
}

TEST_F(ChatPanelTest, WhoWalksOnTakesTheirLineAlong) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  WaitToSee(mio, riku);
  const auto balloon = [&] { return mio.GetApp().Scenes().FindAll<TextEmoteEffect>(); };
  riku.In([] { ChatLines::Send("いってきます"); });
  EXPECT_SOON(mio, balloon().size() == 1u);
  riku.WalkTo(riku.Position() + Vector3(2, 0, 2));
  // Heights are set to 0 because the balloon floats above its speaker. The walk covers about 2.8
  // on the ground (2 along x and 2 along z), so a balloon left behind would miss the limit of 0.5.
  EXPECT_SOON(mio, Vector3::Distance(balloon().at(0)->Owner()->Position().WithY(0),
                                     riku.Position().WithY(0)) < 0.5f);
}

TEST_F(ChatPanelTest, WhatWasSaidBeforeSomebodyCameIsNoNews) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  mio.GoTo(OtherPlace);
  riku.In([] { ChatLines::Send("やあ"); });
  // The delay makes the earlier line reach the returning visitor late. Even then it has to be
  // taken for an old line and must not raise the badge.
  Weather(mio).Delay = 0.3;
  mio.GoTo(TestPlace);
  EXPECT_SOON(mio, Lines(mio).Rows().size() == 1u);
  EXPECT_FALSE(mio.Find("opener/badgeText"));
}

TEST_F(ChatPanelTest, WhatAnUnseenGameMasterWritesDoesNotShowWhereTheyStand) {
  Visitor& mio = Arrive();
  Visitor& master = Out.SignIn({.Name = "運営", .IsGameMaster = true});
  master.In([] { UserSettings::Current().IsStealthState.Set(true); });
  master.GoTo(TestPlace);
  // The master has to be known to the other app first; otherwise a missing balloon would prove
  // nothing. The badge then shows that the line did arrive and that the balloon alone is left out.
  WaitToSee(mio, master);
  mio.Step(2);
  master.In([] { ChatLines::Send("こんにちは"); });
  EXPECT_SOON(mio, mio.TextOf("opener/badgeText") == "1");
  EXPECT_TRUE(mio.GetApp().Scenes().FindAll<TextEmoteEffect>().empty());
}

TEST_F(ChatPanelTest, ATurnOfTheScreenLeavesAHalfTypedLineWhereItIs) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  mio.Tap("chatInput");
  mio.Type("chatInput", "やあ");
  for (int turn = 0; turn < 2; ++turn) {
    mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
    mio.WaitUntilReady("closeChatButton");
    EXPECT_EQ(mio.Find<InputField>("chatInput")->GetText(), "やあ");
  }
}

TEST_F(ChatPanelTest, TheButtonsAreBackAfterAScreenThatLayOverTheOpenChat) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  OpenMenu(mio, "SideMenuFriendButton");
  AwaitRest(mio);
  mio.PressBack();
  AwaitRest(mio);
  mio.PressBack();
  mio.WaitFor("openChatButton");
}

TEST_F(ChatPanelTest, TheDateAboveTheLinesChangesAtMidnight) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  for (int night = 0; night < 2; ++night) {
    const std::string day = mio.TextOf("dayText");
    // A whole day forward crosses exactly one midnight, whatever the time of day the test starts
    // at. The second round shows that the date goes on changing after the first night.
    mio.GetApp().Time().SetWallClock(mio.GetApp().Time().WallClock().AddDays(1));
    EXPECT_SOON(mio, mio.TextOf("dayText") != day);
  }
}

TEST_F(ChatPanelTest, TheHintInAnOpenChatFollowsTheLanguage) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  AwaitRest(mio);
  const auto hint = [&] { return mio.Find<InputField>("chatInput")->Placeholder()->GetText(); };
  const std::string japanese = hint();
  mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  // No time is stepped after the change of language, so the hint has to follow at once and not at
  // the next opening.
  EXPECT_NE(hint(), japanese);
  EXPECT_EQ(hint(), mio.In([] { return Texts::ChatInputText(); }));
}

TEST_F(ChatPanelTest, ALostConnectionBringsNoLineTwiceAndNoOldMention) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  riku.In([] { ChatLines::Send("@ミオ やあ"); });
  mio.Until([&] { return mio.Find("mentionNotice"); }, "the mention");
  mio.Tap("openChatButton");
  mio.Tap("closeChatButton");
  Weather(mio).IsCut = true;
  mio.Step(12);
  Weather(mio).IsCut = false;
  riku.In([] { ChatLines::Send("おかえり"); });
  // The second line is sent as soon as the cut ends, when the visitor may not be back yet. Two
  // rows mean that it was caught up on and the first was not added again. The old mention was read
  // when the chat was opened, so it must not light the button once more.
  mio.Until([&] { return Known(mio, riku); }, "the way back", 60);
  mio.Step(3);
  EXPECT_EQ(Lines(mio).Rows().size(), 2u);
  EXPECT_FALSE(mio.Find("mentionNotice"));
}

TEST_F(ChatPanelTest, ALineThatIsLostWithTheConnectionGoesOutAfterTheReturn) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  mio.Tap("openChatButton");
  Weather(mio) = {.Delay = 0.15, .Loss = 0.05};
  Say(mio, "ひとつ");
  mio.Step(1);
  // This one arrives, and the word that it did is lost.
  Comment(mio, "ふたつ");
  // With a delay of 0.15 the line is there after about 0.15, and word of it would be back after
  // about 0.3. Cutting at 0.2 falls between the two, so the app cannot know that the line arrived,
  // and sending it again must not double it.
  mio.Step(0.2);
  Weather(mio).IsCut = true;
  Say(mio, "みっつ");
  mio.Step(25);
  Weather(mio).IsCut = false;
  mio.Until([&] { return Known(mio, riku); }, "the way back", 60);
  mio.Step(3);
  for (Visitor* person : {&mio, &riku}) EXPECT_EQ(Messages(*person), "ひとつ ふたつ みっつ ");
}

TEST_F(ChatPanelTest, ALineThatIsWrittenInTheMomentOfTheReturnComesOnceAndLast) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  mio.Tap("openChatButton");
  Weather(mio) = {.Delay = 0.15, .IsCut = true};
  Say(mio, "ひとつ");
  mio.Step(25);
  Weather(mio).IsCut = false;
  // Waits just until there is a channel again, not until the other person is seen. The new line is
  // thus sent in the middle of the return, when the one written during the cut may still be on its
  // way, and must not overtake it.
  mio.Until([&] { return !Sessions(mio).Chat().CurrentChannelName().empty(); }, "the way back", 60);
  mio.In([] { ChatLines::Send("ふたつ"); });
  mio.Step(3);
  for (Visitor* person : {&mio, &riku}) EXPECT_EQ(Messages(*person), "ひとつ ふたつ ");
}

TEST_F(ChatPanelTest, WhoeverTypedOnOverALostConnectionCanTypeWhenBack) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  mio.Tap("openChatButton");
  mio.Tap("chatInput");
  Weather(mio).IsCut = true;
  // Once Connected has turned false the app knows of the loss, so the line is entered in that
  // state and not merely in a silent gap. It still has to reach the other person, once.
  mio.Until([&] { return !Sessions(mio).Chat().Connected(); }, "the loss", 20);
  mio.Type("chatInput", "やあ");
  PressEnter(mio);
  Weather(mio).IsCut = false;
  mio.Until([&] { return Known(mio, riku); }, "the way back", 60);
  EXPECT_SOON(mio, mio.CanPress("chatInput"));
  EXPECT_EQ(Lines(riku).Rows().size(), 1u);
}

TEST_F(ChatPanelTest, WhoeverWasSentAwayFindsTheLinesWhenBack) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  riku.In([] { ChatLines::Send("やあ"); });
  mio.Step(1);
  // The relay ends the visitor's session from its side, so the app has to cope with an end it did
  // not ask for. Admissions of other users are passed over.
  for (const Admission& admission : Town().Relay().Admissions()) {
    if (admission.Who.UserId != mio.UserId) continue;
    Town().Relay().SendAway(admission, SessionShutdownReason::DisconnectedByPluginLogic);
  }
  mio.Tap("okButton");
  mio.WaitForArrival();
  mio.GoTo(TestPlace);
  mio.Tap("openChatButton");
  mio.Step(1);
  EXPECT_EQ(Lines(mio).Rows().size(), 1u);
}

TEST_F(ChatPanelTest, OnlyEnterAndTheButtonSendAndEscapeKeepsTheDraft) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  AwaitRest(mio);
  // The reference is used again after the chat has been closed and reopened, so the test relies on
  // the field staying the same object.
  const auto& input = *mio.Find<InputField>("chatInput");
  EXPECT_TRUE(input.IsEditing()) << "else the first letters walk";
  mio.Type("chatInput", "half a li");
  // Taking the selection away ends the editing without Enter. The draft has to stay in the field
  // and must not go out as a line.
  mio.In([&] { EventSystem::Current().SetSelected(nullptr); });
  mio.Step(0.5);
  EXPECT_EQ(input.GetText(), "half a li");
  mio.Tap("chatInput");
  mio.PressBack();
  mio.WaitFor("openChatButton");
  mio.Tap("openChatButton");
  mio.Step(0.5);
  EXPECT_EQ(input.GetText(), "half a li");
  EXPECT_TRUE(Lines(mio).Rows().empty());
  mio.Tap("sendButton");
  mio.Step(0.5);
  EXPECT_EQ(Lines(mio).Rows().size(), 1u);
  EXPECT_TRUE(input.IsEditing()) << "one line follows another";
}

TEST_F(ChatPanelTest, TheBackKeyShutsTheChatAlsoWhileNobodyTypesAndWhatLiesOverItFirst) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  mio.Tap("EmoteButton/button");
  AwaitRest(mio);
  mio.PressBack();
  AwaitRest(mio);
  EXPECT_FALSE(mio.Find("EmotePanel(Clone)"));
  EXPECT_TRUE(mio.CanPress("closeChatButton"));
  mio.PressBack();
  mio.WaitFor("openChatButton");
}

TEST_F(ChatPanelTest, TheBackKeyFoldsTheCommentsAfterWhatLiesOverThem) {
  Visitor& mio = Arrive({}, Indoors);
  mio.Tap("LiveChatToggle/button");
  mio.Tap("EmoteButton/button");
  AwaitRest(mio);
  mio.PressBack();
  AwaitRest(mio);
  EXPECT_FALSE(mio.Find("EmotePanel(Clone)"));
  EXPECT_TRUE(mio.CanPress("chatInput"));
  OpenMenu(mio, "SideMenuFriendButton");
  AwaitRest(mio);
  // Back to the menu, and out of it.
  for (int i = 0; i < 2; ++i) {
    // Checked before each press, so the comments have to be out of reach under the friend screen
    // and under the menu alike.
    EXPECT_FALSE(mio.CanPress("chatInput"));
    mio.PressBack();
    AwaitRest(mio);
  }
  EXPECT_TRUE(mio.CanPress("chatInput"));
  mio.PressBack();
  mio.WaitUntilGone("chatInput");
}

TEST_F(ChatPanelTest, LinesAreTypedOneAfterAnotherUntilAnEmptyOne) {
  Visitor& mio = Arrive();
  // Feeds the text to the keyboard and not to a named field, so the letters go where the focus is.
  // The empty line ends the editing, hence "wasd" reaches no field and two rows remain from four
  // calls.
  const auto enter = [&](const std::string& line) {
    Input::Current().FeedText(line);
    for (const bool isDown : {true, false}) {
      mio.Frames(1);
      Input::Current().FeedKey(Key::Enter, isDown);
    }
    mio.Step(0.6);
  };
  mio.Tap("openChatButton");
  mio.Tap("chatInput");
  for (const char* line : {"one", "two", "", "wasd"}) enter(line);
  EXPECT_EQ(Lines(mio).Rows().size(), 2u);

  mio.Tap("chatInput");
  enter("three");
  mio.Tap("closeChatButton");
  mio.WaitFor("openChatButton");
}

TEST_F(ChatPanelTest, TheEnterKeyBeginsToTalkAndTheEmptyLineEndsIt) {
  Visitor& mio = Arrive();
  for (const std::int32_t place : {TestPlace, Indoors}) {
    if (place != TestPlace) mio.GoTo(place);
    AwaitRest(mio);
    // The three strokes do different things: the first brings up the field and starts the editing,
    // the second ends it because the line is empty, and the third takes it up again in the field
    // that is still there. Both kinds of chat have to behave alike.
    PressEnter(mio);
    mio.Step(1);
    const auto* input = mio.Find<InputField>("chatInput");
    ASSERT_TRUE(input);
    EXPECT_TRUE(input->IsEditing());
    PressEnter(mio);
    mio.Step(0.5);
    EXPECT_FALSE(input->IsEditing()) << "the keys walk again";
    PressEnter(mio);
    mio.Step(0.5);
    EXPECT_TRUE(input->IsEditing());
  }
}

TEST_F(ChatPanelTest, ASendersIconComesFromTheOwnCityWhateverTheLineSays) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  mio.Tap("openChatButton");
  for (const char* icon : {"http://192.168.0.1:81/pictures/a.png?reset=1", "@elsewhere.test/a"}) {
    riku.In([&] {
      // Sent past ChatLines so that the test can fill in the icon itself. Of the first icon only
      // the path is kept, on the city's own host and without port or query; the second yields no
      // icon path at all.
      LiveSessionManager::Instance()->Chat().Send({.Message = "やあ", .IconPath = icon}, true);
    });
  }
  EXPECT_SOON(mio, Lines(mio).Rows().size() == 2u);
  EXPECT_EQ(Lines(mio).Rows()[0].IconPath, "http://city.test/pictures/a.png");
  EXPECT_EQ(Lines(mio).Rows()[1].IconPath, "");
}

TEST_F(ChatPanelTest, HoldingALineMentionsItsSenderOnceAlsoWhileTheKeyboardGoesAndOthersWrite) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "Riku S"});
  UseScreenKeyboard(mio);
  mio.Tap("openChatButton");
  riku.In([] { WriteOnAsync(16).Forget(); });
  EXPECT_SOON(mio, Lines(mio).Rows().size() == 16u);
  mio.Type("chatInput", "やあ");
  const auto& input = *mio.Find<InputField>("chatInput");
  // The newest row's balloon is renamed for the drag, since other rows have a balloon of the same
  // name, and gets its name back because the next hold looks for it again. Meanwhile three more
  // lines come in, about 0, 0.6 and 1.2 into the hold, so the row moves under the finger.
  const auto hold = [&](double seconds) {
    mio.Tap("chatInput");
    AwaitRest(mio);
    riku.In([] { WriteOnAsync(3).Forget(); });
    SceneObject* line = Lines(mio).ItemOf(static_cast<int>(Lines(mio).Rows().size()) - 1)->Owner();
    line->FindDescendant("otherBalloon")->SetName("held");
    mio.Drag("held", {}, seconds);
    line->FindDescendant("held")->SetName("otherBalloon");
  };
  // Half a second is too short to count as holding and leaves the draft alone. The longer hold
  // puts the mention in front of the draft, a single time although it lasts 2.5.
  hold(0.5);
  EXPECT_EQ(input.GetText(), "やあ");
  hold(2.5);
  EXPECT_EQ(input.GetText(), "@Riku S やあ");
  EXPECT_TRUE(input.IsEditing()) << "else the next letters walk";
  EXPECT_FALSE(riku.Find("mentionNotice"));
  PressEnter(mio);
  EXPECT_SOON(riku, riku.Find("mentionNotice"));
}

TEST_F(ChatPanelTest, TheNewestOfManyLinesIsInView) {
  Visitor& mio = Arrive();
  mio.Tap("openChatButton");
  for (int i = 0; i < 24; ++i) {
    // Every third line is long, so the rows differ in height and the end of the list cannot be
    // worked out from their number alone. The last one, i = 23, is among the long ones (23 % 3 ==
    // 2).
    ChatLines::Send(i % 3 == 2 ? std::string(130, 'w') : "hi");
    mio.Step(0.5);
  }
  ASSERT_EQ(Lines(mio).Rows().size(), 24u);
  EXPECT_GT(Lines(mio).ScrolledPart(), 0.999f);
  ScreenKeyboard::Current().Height().Set(800);
  mio.Step(0.5);
  EXPECT_GT(Lines(mio).ScrolledPart(), 0.999f) << "also above the keyboard";
}

TEST_F(ChatPanelTest, WhoeverReadsBackStaysThereInATurnedWindow) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  mio.Tap("openChatButton");
  riku.In([] { WriteOnAsync(20).Forget(); });
  mio.Until([&] { return Lines(mio).Rows().size() == 20u; }, "the lines", 20);
  AwaitRest(mio);
  Lines(mio).ScrollTo(5);
  mio.Step(0.5);
  mio.In([] { Screen::Current().Resize(1280, 720); });
  AwaitRest(mio);
  // Turning the window keeps the reader's place, well away from the end. A new line, by contrast,
  // takes the view down to it even for somebody who was reading back.
  EXPECT_LT(Lines(mio).ScrolledPart(), 0.6f);
  riku.In([] { ChatLines::Send("うん"); });
  EXPECT_SOON(mio, Lines(mio).ScrolledPart() > 0.999f);
}

TEST_F(ChatPanelTest, TheNewestCommentsStandAboveTheKeyboard) {
  Visitor& mio = Arrive({}, Indoors);
  UseScreenKeyboard(mio);
  mio.Tap("LiveChatToggle/button");
  for (int i = 0; i < 12; ++i) {
    ChatLines::Send("hi");
    mio.Step(0.5);
  }
  for (int turn = 0; turn < 2; ++turn) {
    AwaitRest(mio);
    const auto place = [&](SceneObject* object) { return RectTransform::Of(object)->WorldRect(); };
    const auto* newest = Lines<LiveChatScrollItem>(mio).ItemOf(11);
    ASSERT_TRUE(newest);
    // Y is a rectangle's lower edge and MaxY its upper one. The newest of the twelve comments must
    // begin above the top of the input field and end below the top of the screen; the turn closing
    // each round lets the second check the rotated layout.
    EXPECT_GT(place(newest->Owner()).Y, place(mio.Find("chatInput")).MaxY());
    EXPECT_LT(place(newest->Owner()).MaxY(), Screen::Current().Height());
    mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  }
}

TEST_F(ChatPanelTest, CommentsStayOverALostConnectionAndGoWithThePlace) {
  Visitor& mio = Arrive({}, Indoors);
  Visitor& riku = Arrive({.Name = "リク"}, Indoors);
  mio.Tap("LiveChatToggle/button");
  Comment(mio, "いち");
  mio.Step(1);
  Weather(mio).IsCut = true;
  // Written while the connection is cut, this comment has to show up once after the return. The
  // draft typed next outlasts the reconnection but not the change of place further down.
  Comment(mio, "に");
  mio.Type("chatInput", "さ");
  mio.Step(12);
  Weather(mio).IsCut = false;
  mio.Until([&] { return Known(mio, riku); }, "the way back", 60);
  mio.Step(3);
  EXPECT_EQ(Comments(mio), "ミオ:いち ミオ:に ");
  EXPECT_EQ(mio.Find<InputField>("chatInput")->GetText(), "さ");
  mio.GoTo(OtherPlace);
  mio.GoTo(Indoors);
  mio.Tap("LiveChatToggle/button");
  mio.Step(1);
  EXPECT_EQ(Comments(mio), "ミオ:いち ミオ:に ") << "and once, as the channel tells them";
  EXPECT_EQ(mio.Find<InputField>("chatInput")->GetText(), "") << "meant for those who were here";
}

TEST_F(ChatPanelTest, WhoeverHasTheCommentsFoldedSeesThatOthersWrite) {
  constexpr const char* Badge = "LiveChatToggle/badgeText";
  Visitor& riku = Arrive({.Name = "リク"}, Indoors);
  riku.In([] { ChatLines::Send("まだ？"); });
  riku.Step(1);
  Visitor& mio = Arrive({}, Indoors);
  mio.Step(3);
  EXPECT_FALSE(mio.Find(Badge)) << "what was said before is no news";
  mio.In([] { ChatLines::Send("やあ"); });
  riku.In([] { ChatLines::Send("こんばんは"); });
  // Two lines were sent and the badge says 1, because one's own line is not counted.
  EXPECT_SOON(mio, mio.Find(Badge) && mio.TextOf(Badge) == "1");
  mio.Tap("LiveChatToggle/button");
  EXPECT_SOON(mio, !mio.Find(Badge));
  riku.In([] { ChatLines::Send("元気？"); });
  mio.WaitForText("元気？");
  EXPECT_FALSE(mio.Find(Badge)) << "it is read";
  // The same channel, of which all is known.
  mio.GoTo(TestPlace);
  mio.GoTo(Indoors);
  mio.Step(1);
  EXPECT_FALSE(mio.Find(Badge));
}

TEST_F(ChatPanelTest, CommentsWaitWhileFoldedAndFollowTheirSendersName) {
  Visitor& mio = Out.SignIn();
  Visitor& riku = Arrive({.Name = "リク"}, Indoors);
  riku.Tap("LiveChatToggle/button");
  Comment(riku, "いち");
  riku.WaitFor("messageText");
  mio.GoTo(Indoors);
  Town().Edit([&](Database& db) {
    // The name changes between the two comments, directly in the city's database. Both rows are
    // expected under the new name, since a row follows its sender and does not keep the name it
    // was written with.
    db.Run("UPDATE characters SET name = '陸' WHERE character_id = ?", riku.CharacterId);
  });
  Comment(riku, "に");
  riku.Step(1);
  mio.Tap("LiveChatToggle/button");
  mio.WaitForText("いち");
  mio.Until([&] { return Comments(mio).ends_with("に "); }, "the second comment");
  EXPECT_EQ(Comments(mio), "陸:いち 陸:に ");
  EXPECT_EQ(Known(mio, riku)->userNameValue(), "陸");

  // Nobody is left in the place after this, and its comments go with the last person. Where
  // somebody stays behind, as in the test of the lost connection, a returning visitor is told them
  // again.
  for (Visitor* person : {&mio, &riku}) person->GoTo(TestPlace);
  mio.GoTo(Indoors);
  mio.Tap("LiveChatToggle/button");
  mio.WaitFor("chatInput");
  EXPECT_EQ(Comments(mio), "");
}

TEST_F(ChatPanelTest, OneCommentFollowsAnotherThatIsStillBeingChecked) {
  Visitor& mio = Arrive({}, Indoors);
  mio.Tap("LiveChatToggle/button");
  mio.Tap("chatInput");
  // Only the first check is answered late, so the second and third comments could be through
  // before it. They have to wait their turn: nothing is shown at first, and then all three come in
  // the order typed.
  Town().Script().Once("/ngWord/check", CityScript::Late(1));
  for (const char* comment : {"ichi", "ni", "san"}) {
    mio.In([&] { Input::Current().FeedText(comment); });
    PressEnter(mio);
  }
  EXPECT_EQ(Comments(mio), "");
  mio.Step(3);
  EXPECT_EQ(Comments(mio), "ミオ:ichi ミオ:ni ミオ:san ");
}

TEST_F(ChatPanelTest, OnlyTheTextThatWasCheckedGoesOut) {
  Visitor& mio = Arrive({}, Indoors);
  mio.Tap("LiveChatToggle/button");
  AwaitRest(mio);
  Town().Script().Once("/ngWord/check", CityScript::Late(1));
  Comment(mio, "よい");
  // The field changes while the earlier text is still being checked. What goes out has to be the
  // text the check was asked about, not what the field holds when the answer comes.
  mio.Find<InputField>("chatInput")->SetText(BannedWord());
  mio.WaitFor("messageText");
  EXPECT_EQ(Comments(mio), "ミオ:よい ");

  PressEnter(mio);
  mio.WaitForText("禁止ワード");
  EXPECT_EQ(mio.Find<InputField>("chatInput")->GetText(), "");
  mio.Tap("okButton");

  // A check that fails differs from one that refuses: the banned word above was cleared from the
  // field, whereas here the text is there again after the dialog, ready for another try.
  Town().Script().Once("/ngWord/check", CityScript::Status(500));
  Comment(mio, "やあ");
  mio.Tap("okButton");
  EXPECT_EQ(mio.Find<InputField>("chatInput")->GetText(), "やあ");
}

class ChatScreensTest : public ScreenTest {};

TEST_F(ChatScreensTest, LeavingAGroupAsksFirst) {
  for (const bool isExit : {false, true}) {
    // The dialog's task is kept, not awaited, so that the test can tap a button and then watch for
    // the result: the exit button gives IsExit true, the close button false.
    const auto answer = ChatGroupExitConfirmDialog::OpenAsync();
    Tap(isExit ? "exitButton" : "closeButton");
    EXPECT_SOON(*this, answer.Result().IsExit == isExit);
  }
}

TEST_F(ChatScreensTest, RowsHandOnTheirDataAndALongTagIsCut) {
  SceneObject* canvas = Canvas::Create("Rows", 0)->Owner();
  int chosen = 0;
  Template::Instantiate<CityFriendScrollItem>(canvas)->UpdateItemData(
      {.Id = 4, .OnSelected = [&](const CityFriendScrollData& row) { chosen = row.Id; }});
  Tap("CityFriendScrollItem(Clone)/button");
  EXPECT_EQ(chosen, 4);

  auto* tag = Template::Instantiate<TagListScrollItem>(canvas);
  tag->UpdateItemData(std::string(200, 'w'));
  EXPECT_EQ(Find<LayoutElement>("tagText")->PreferredWidth, 700);
  // The same item is given a short tag, so the cap of 700 from the long one must not stay behind;
  // the preferred width goes back below zero.
  tag->UpdateItemData("#夜");
  EXPECT_LT(Find<LayoutElement>("tagText")->PreferredWidth, 0);
}

}  // namespace

}  // namespace Zorvan
