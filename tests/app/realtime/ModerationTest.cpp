/*
 * Plays moderation scenes between whole app instances: a game master orders, and the checks look
 * at what happens on the other visitor's side. SetUp brings both to a point where each sees the
 * other. Tests then give orders through the console's rows, through dialogs, or as chat commands
 * such as "KICK:" plus a user id. An order takes time to cross, so steps wait for a text, a scene
 * or a screen at rest before they go on. Console helpers need OpenTool first, since they search
 * the rows then on screen.
 */
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/forumevent/ForumEventRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/moderation/EventModeratorLists.h"
#include "app/world/moderation/KickUserListDialog.h"
#include "app/world/moderation/console/GMKickMoveButton.h"
#include "app/world/moderation/display/GMDisplayController.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class ModerationTest : public MeetingTest {
 protected:
  ModerationTest()
      : MeetingTest([](AllMasterdata& master) {
          // Key "a" stands in a row dated 2099 and in one dated 2020, "b" in a 2020 row alone. The
          // last check of the display list rests on this: "a" must not count as expired while row
          // 901 still uses it.
          const DateTime past(2020, 1, 1), future(2099, 1, 1);
          master.MasterEventRoomDisplaySettings = {{901, TestPlace, "夜景", 0, "a", future},
                                                   {902, 1, "朝", 1, "a", past},
                                                   {903, 1, "昼", 0, "b", past}};
        }) {}

  void SetUp() override {
    // Pointers to what Arrive returns are kept, so both visitors must stay where they are in
    // memory when a test lets a third one arrive.
    Gm = &Arrive({.Name = "運営", .IsGameMaster = true});
    Riku = &Arrive({.Name = "リク"});
    // Seeing is awaited in both directions, because one app may know of the other before the
    // reverse holds.
    WaitToSee(*Gm, *Riku);
    WaitToSee(*Riku, *Gm);
  }
  // Walks down the menus to the button named by row. Each tap waits for the screen to rest, or the
  // next control might not be there yet.
  void OpenTool(const std::string& row) {
    for (const char* control : {MenuButton, "SideMenuSettingButton/button", "environmentButton"}) {
      Gm->Tap(control);
      AwaitRest(*Gm);
    }
    Gm->WaitFor(row);
    AwaitRest(*Gm);
    Gm->Find<Button>(row)->Click();
    AwaitRest(*Gm);
  }
  // A control in the row that shows this name.
  template <class TItem>
  SceneObject* InRowOf(const std::string& name, const char* control) {
    // Searches the game master's screen, whoever the name belongs to, and takes the first match.
    // An absent row throws, which tells a list not yet filled from a missing control.
    for (TItem* item : Gm->GetApp().Scenes().FindAll<TItem>()) {
      if (item->Row()->UserName == name) return item->Owner()->FindDescendant(control);
    }
    throw DriveError("no row shows " + name);
  }
  // Presses a button in Riku's row and agrees to the question that follows. Waiting for name and
  // id together proves that the question is about the right user before it is confirmed.
  void Act(const char* button) {
    Gm->Press(InRowOf<GMUserScrollItem>("リク", button));
    Gm->WaitForText("リク(" + Riku->UserId + ")");
    Gm->Tap("okButton");
    AwaitRest(*Gm);
  }
  // Looked up anew at each call, so no reference is held across dialogs that may rebuild the rows.
  InputField& SpawnPoint() {
    return *InRowOf<GMUserScrollItem>("リク", "spawnPointInput")->Get<InputField>();
  }
  // Scene and area must match at the same moment; being at home counts as area 0.
  void WaitForRikuIn(const std::string& scene, int area) {
    Riku->Until([&] { return Riku->SceneName() == scene && AreaOf(*Riku) == area; }, scene, 30);
  }

  Visitor *Gm, *Riku;
};

TEST_F(ModerationTest, AGameMasterMutesAndKicks) {
  // The microphone is opened first, so that the Mute state found later can come from the order
  // alone.
  Riku->In([&] { Sessions(*Riku).Voice().SetMute(false); });
  Riku->Tap("VolumeAdjustmentDialog(Clone)/okButton");
  OpenTool("consoleButton");
  Gm->WaitForText("参加者 (2)");
  // The game master's own row is listed too, but cannot be used to kick oneself.
  EXPECT_FALSE(InRowOf<GMUserScrollItem>("運営", "kickButton")->Get<Button>()->IsInteractable());

  Act("muteOnButton");
  EXPECT_EQ(Sessions(*Riku).Voice().RecorderState(), RecorderState::Mute);
  EXPECT_FALSE(Riku->Find("LiveMicrophone"));
  Riku->Tap("OkCancelDialog(Clone)/okButton");
  AwaitRest(*Riku);
  Act("muteOffButton");
  EXPECT_TRUE(Riku->CanPress("LiveMicrophone/button"));

  Act("kickButton");
  WaitForRikuIn("MyRoom", 0);
  Gm->WaitForText("参加者 (1)");
}

TEST_F(ModerationTest, WhoeverIsKickedTwiceReadsItOnce) {
  // The second order arrives while the notice of the first is still open, and must not stack
  // another upon it.
  for (int orders = 0; orders < 2; ++orders) {
    Sessions(*Gm).Chat().SendCommand("KICK:" + Riku->UserId, false);
    Riku->Step(1);
  }
  EXPECT_EQ(Riku->GetApp().Scenes().FindAll<OkCancelDialog>().size(), 1u);
  Riku->Tap("OkCancelDialog(Clone)/okButton");
  WaitForRikuIn("MyRoom", 0);
}

TEST_F(ModerationTest, WhoeverIsSilencedHasNoMicrophoneWhenTheyComeBackEither) {
  OpenTool("consoleButton");
  Gm->WaitForText("参加者 (2)");
  Act("muteOnButton");
  Riku->Tap("OkCancelDialog(Clone)/okButton");
  GoHome(*Riku);
  // The silence belongs to the place: it is gone at home and in OtherPlace, but returns with its
  // notice on coming back to TestPlace.
  EXPECT_FALSE(Sessions(*Riku).Chat().IsSilenced.Value()) << "nobody is disturbed at home";
  Riku->GoTo(OtherPlace);
  EXPECT_TRUE(Riku->Find("LiveMicrophone"));
  Riku->GoTo(TestPlace);
  EXPECT_FALSE(Riku->Find("LiveMicrophone"));
  Riku->Tap("OkCancelDialog(Clone)/okButton");
  WaitToSee(*Gm, *Riku);
  Sessions(*Gm).Chat().SendCommand("MUTE:" + Riku->UserId + ":0", false);
  Riku->Step(1);
  EXPECT_TRUE(Riku->Find("LiveMicrophone"));
}

// As for those whom a moderator has silenced.
TEST_F(ModerationTest, WhoIsMutedByThePerformerOrTheOperatorIsToldSoAndWhenItIsOver) {
  Visitor& yuna = Arrive({.Name = "ユナ", .IsPerformer = true});
  Out.HoldRoom(yuna, TestPlace);
  // The performer's way is a request to the server whose success is awaited; the operator's,
  // below, sets the state from outside any app.
  const auto byPerformer = [&](bool isMuted) {
    EXPECT_TRUE(yuna.Await([&] {
      NetworkClientLiver& client = NetworkClientLiver::Current();
      return isMuted ? client.RequestMuteSetAsync(Riku->UserId)
                     : client.RequestMuteUnsetAsync(Riku->UserId);
    }));
  };
  const auto byOperator = [&](bool isMuted) { Out.SetMuted(*Riku, isMuted); };
  // Fails by timeout if no notice about the restriction comes, so each call also checks that one
  // was shown.
  const auto readAndClose = [&] {
    Riku->WaitForText("制限");
    Riku->Tap("OkCancelDialog(Clone)/okButton");
    AwaitRest(*Riku);
  };
  Riku->Tap("openChatButton");
  // Both ways run through the same steps. Each round ends with the microphone back, so the second
  // starts unmuted and tests its own mute.
  for (const std::function<void(bool)>& mute :
       std::initializer_list<std::function<void(bool)>>{byPerformer, byOperator}) {
    mute(true);
    readAndClose();
    EXPECT_FALSE(Riku->Find("LiveMicrophone"));
    Riku->Tap("chatInput");
    Riku->Type("chatInput", "やあ");
    // Trying to send a chat line while muted brings the notice again. Enter is held until that is
    // closed, then released so that the next round's press counts as a new one.
    Riku->In([] { Input::Current().FeedKey(Key::Enter, true); });
    readAndClose();
    Riku->In([] { Input::Current().FeedKey(Key::Enter, false); });
    // A moderator's word ends only a moderator's mute.
    Sessions(*Gm).Chat().SendCommand("MUTE:" + Riku->UserId + ":0", false);
    readAndClose();
    EXPECT_FALSE(Riku->Find("LiveMicrophone"));
    mute(false);
    EXPECT_SOON(*Riku, Riku->Find("LiveMicrophone"));
  }
}

TEST_F(ModerationTest, WhoIsForgivenWhileTheirLineIsCutHasTheirMicrophoneBack) {
  const auto mute = [&](const char* isOn) {
    Sessions(*Gm).Chat().SendCommand("MUTE:" + Riku->UserId + isOn, false);
    Gm->Step(1);
  };
  mute(":1");
  Riku->Tap("OkCancelDialog(Clone)/okButton");
  Riku->WaitUntilGone("LiveMicrophone");
  Weather(*Riku).IsCut = true;
  // The pardon must go out when the game master's app no longer knows Riku, so that he can learn
  // of it only after his return.
  Gm->Until([&] { return !Known(*Gm, *Riku); }, "Riku to be gone", 20);
  mute(":0");
  Weather(*Riku).IsCut = false;
  // Having a player again is not enough: an open dialog would still cover the microphone button.
  Riku->Until([&] { return Riku->Player() && !Riku->Find("okButton"); }, "the way back", 100);
  Riku->Step(1);
  EXPECT_TRUE(Riku->CanPress("LiveMicrophone/button"));
}

TEST_F(ModerationTest, AQuestionOutlivesATurnOfTheScreen) {
  OpenTool("consoleButton");
  Gm->WaitForText("参加者 (2)");
  Gm->Press(InRowOf<GMUserScrollItem>("リク", "kickButton"));
  Gm->WaitFor("OkCancelDialog(Clone)");
  // The screen turns between question and answer; the OK tapped afterwards must still carry the
  // kick.
  Gm->Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  Gm->Tap("OkCancelDialog(Clone)/okButton");
  WaitForRikuIn("MyRoom", 0);
}

TEST_F(ModerationTest, TheConsoleMovesOnlyToPlacesThatItKnows) {
  OpenTool("consoleButton");
  // "x" is no number, "99999999999" is beyond 32 bits, and "7" is well formed yet refused alike.
  // "902" gets a different notice.
  for (const auto& [typed, notice] : {std::pair("x", "誤入力"),
                                      {"99999999999", "誤入力"},
                                      {"7", "誤入力"},
                                      {"902", "対応していない"}}) {
    SpawnPoint().SetText(typed);
    Gm->Press(InRowOf<GMUserScrollItem>("リク", "moveButton"));
    Gm->WaitForText(notice);
    Gm->Tap("okButton");
    AwaitRest(*Gm);
  }
  SpawnPoint().SetText("90");
  auto* suggestions = InRowOf<GMUserScrollItem>("リク", "spawnPointSuggestion")->Get<Dropdown>();
  ASSERT_EQ(suggestions->Options().size(), 4u);
  // Typing "90" offers four entries; choosing entry 1 must write "901" back into the field, which
  // the move then uses.
  suggestions->SetValue(1);
  EXPECT_EQ(SpawnPoint().GetText(), "901");
  Act("moveButton");
  WaitForRikuIn("City", OtherPlace);
}

TEST_F(ModerationTest, ATransferTakesTheTickedUsersToTheChosenArea) {
  OpenTool("transferButton");
  Gm->WaitForText(Riku->UserId);
  EXPECT_FALSE(Gm->CanPress("confirmButton"));
  Gm->Press(InRowOf<UserInfoScrollItemObject>("リク", "toggle"));
  Gm->Type("textField", "nobody");
  // The search matches nobody, yet one row stays: a ticked user is kept in the list.
  EXPECT_EQ(Gm->Find<UserInfoLoopList>("userInfoLoopList")->Rows().size(), 1u);

  Gm->Tap("confirmButton");
  // Closing the area choice and opening it again must not lose the tick.
  Gm->Tap("TransferAreaSelectDialog(Clone)/closeButton");
  Gm->Tap("confirmButton");
  Gm->WaitFor("areaInfoLoopList");
  Gm->Type("TransferAreaSelectDialog(Clone)/textField", "となり");
  Gm->Tap("thisButton");
  Gm->Tap("TransferSelectConfirmDialog(Clone)/confirmButton");
  WaitForRikuIn("City", OtherPlace);
  EXPECT_EQ(AreaOf(*Gm), TestPlace);
  EXPECT_FALSE(Gm->Find("userInfoLoopList"));
}

TEST_F(ModerationTest, AnEventsKickFindsWhoAnswersAndBansFirst) {
  KickUserListDialog::Open({.ForumEventId = "talk"});
  Gm->WaitForText(Riku->UserId);
  Gm->Step(0.5);
  EXPECT_EQ(Gm->Find<UserInfoLoopList>("userInfoLoopList")->Rows().size(), 1u);
  Gm->Press(InRowOf<UserInfoScrollItemObject>("リク", "toggle"));
  // The HTTP status is 200, but the code in the body reports failure, so nobody may be kicked.
  Town().Script().Once("/forumEvent/ban", CityScript::Status(200, R"({"responseCode":999})"));
  Gm->Tap("confirmButton");
  Gm->Tap("okButton");
  // Time for a kick sent too early to take effect, without which the next check would prove
  // nothing.
  Gm->Step(2);
  EXPECT_EQ(AreaOf(*Riku), TestPlace);

  Town().Script().Once("/forumEvent/ban", CityScript::Json(ForumEventBanResponse()));
  // Confirmed again without a new tick, so the selection has to survive the failed try.
  Gm->Tap("confirmButton");
  Gm->WaitForText("退場処理完了");
  WaitForRikuIn("MyRoom", 0);
}

TEST_F(ModerationTest, NobodyElseCanWhateverTheySend) {
  Riku->In([&] {
    Sessions(*Riku).Owner()->Add<GMKickMoveButton>()->OnOpenChatPanel();
    Sessions(*Riku).Chat().SendCommand("KICK:0", false);
    Sessions(*Riku).Chat().SendCommand("/rpc GM_MOVE 0 x 901", true);
  });
  // As if a relay had let it through.
  CommandProcessor::Execute(Riku->UserId, GmCommandPayload::Create("KICK:0"));
  // Nothing is expected to happen, so there is no event to wait for, just time to let pass.
  Gm->Step(7);
  EXPECT_EQ(AreaOf(*Gm), TestPlace);
  EXPECT_FALSE(Riku->IsTextShown("参加者"));
}

TEST_F(ModerationTest, TheDisplayListHoldsTheAreasItems) {
  auto* display = Canvas::Create("Tools", 5)->Owner()->Add<GMDisplayController>();
  display->OnClickOpenDisplay(true);
  Gm->Tap("DisplayScrollItem(Clone)");
  Gm->WaitForText("夜景を表示しますか？");
  // Row 902 belongs to area 1, not to TestPlace, and must stay out of the list.
  EXPECT_FALSE(Gm->IsTextShown("朝"));
  EXPECT_EQ(MasterDataManager::Current().EventRoomDisplaySetting->GetExpiredAssetKeys().ToList(),
            std::vector<String>{"b"});
}

TEST_F(ModerationTest, AReusedRowOfTheModeratorListsTellsWhomItShowsNow) {
  auto* list = CreateWidget<ModeratorSearchScroll>("found", Canvas::Create("Editor", 5)->Owner());
  std::string chosen;
  list->EditDataSubject().Subscribe(list, [&](const auto& row) { chosen += row.userId; });
  for (const char* id : {"a", "b"}) {
    list->Refill({{id, "名前"}});
    Gm->Tap("found/button");
  }
  // A row that kept its first user would give "aa", and one whose click handler was added twice a
  // longer string.
  EXPECT_EQ(chosen, "ab");
}

}  // namespace

}  // namespace Zorvan
