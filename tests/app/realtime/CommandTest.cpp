/*
 * Two phones share one plaza session: a game master's sends chat commands, and a visitor's shows
 * what they do. SetUp brings both in through Enter, which ends with the join, and Order then sends
 * text to the visitor alone, while some tests call SendCommandProcessor directly inside the
 * master's phone. Results are read from scene names, shown texts and RoomVisits, one counter for
 * both phones. Calls to Current() or Instance() outside In concern the phone entered last,
 * normally the visitor's.
 */
#include <gmock/gmock.h>

#include "app/core/SceneMainBase.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/unused/GMChatButton.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/assets/Template.h"
#include "engine/text/Plain.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "tests/app/realtime/SessionFixture.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// A place with a microphone and nothing else.
struct Stage : SceneMainBase {
  // Commands that need a scene act on the attached one, so each Stage attaches itself, also when
  // it is built as "MyRoom".
  void OnCreate() override { CommandProcessor::AttachScene(this); }
  std::optional<GlobalUISetting> GetGlobalUISetting() override {
    // The mute test needs this button, since it checks that it disappears and returns.
    return GlobalUISetting{.Control = ControlType::Microphone};
  }
};

class CommandTest : public SessionFixture {
 protected:
  void SetUp() override {
    // Mio gets her role before she enters, but the authority on her character can be assigned only
    // once Enter has returned her phone.
    Operator.MakeGameMaster(Mio);
    Master = &Enter(Mio);
    Master->User->CharacterData->AssignAuthority(SystemAuthority::GM);
    Visitor = &Enter(Riku);
  }

  SessionPhone& Enter(const Player& user) {
    SessionPhone& phone = AddPhone(user);
    SceneManager& scenes = phone.GetApp().Scenes();
    scenes.Register("Stage", [] { SceneObject::Create("stage")->Add<Stage>(); });
    // Being sent home ends in this factory, so RoomVisits shows both that it happened and that it
    // happened once.
    scenes.Register("MyRoom", [this] {
      ++RoomVisits;
      SceneObject::Create("room")->Add<Stage>();
    });
    MainSystem::Instance()->SceneTransition->GoTo("Stage");
    phone.Until([&] { return phone.SceneName() == "Stage"; }, "the stage");
    phone.Step(2);
    EXPECT_TRUE(phone.Join(Plaza()).IsSuccess());
    return phone;
  }
  // The rows are const, so a copied list is edited and put in place of the old one. The matching
  // area gets a closing time one day before the city's present; an unknown id changes nothing.
  static void CloseArea(std::int32_t id) {
    auto& areas = *MasterDataManager::Current().Area;
    const auto rows = std::make_shared<List<MasterArea>>();
    for (const MasterArea* area : areas.Data()) {
      rows->Add(*area);
      if (area->Id == id) rows->Edit().back().CloseAt = TestCityTime.AddDays(-1);
    }
    areas.SetData(rows);
  }
  // To the visitor alone.
  void Order(const std::string& code, const std::string& args = {}) {
    // The arguments bring their own leading colon: "MOVE" with ":PLAZA:10201" becomes
    // "MOVE:<visitor id>:PLAZA:10201". Visitor is read at each call, so a test may point it at
    // another phone.
    Master->Manager->Chat().SendCommand(code + ":" + Visitor->User->ID() + args, false);
    Step(0.2);
  }

  const Player Sora{City, "そら"};
  SessionPhone *Master, *Visitor;
  int RoomVisits = 0;
};

// The message alone moves nobody. Left unanswered, it closes and she goes home within Step(15).
TEST_F(CommandTest, AKickedUserLeavesOnceWhetherOrNotSheAnswers) {
  Order("KICK");
  Visitor->WaitForText("強制的に退出");
  EXPECT_EQ(RoomVisits, 0);
  Step(15);
  EXPECT_EQ(RoomVisits, 1);
  EXPECT_FALSE(Visitor->IsTextShown("強制的に退出"));

  EXPECT_FALSE(Visitor->Manager->IsAlreadyJoinedSession()) << "had she stayed, the city ends it";

  // A fresh visitor is needed because the first has left the session. The counter goes on from 1,
  // so her early answer makes it 2, and the second Step(15) shows that the waiting time does not
  // send her home again.
  Visitor = &Enter(Sora);
  Order("KICK");
  Visitor->Tap("okButton");
  Step(3);
  EXPECT_EQ(RoomVisits, 2);
  Step(15);
  EXPECT_EQ(RoomVisits, 2);
  EXPECT_EQ(Master->SceneName(), "Stage");
}

TEST_F(CommandTest, AnOrderDuringAJourneyTakesItsPlace) {
  SceneManager& scenes = Visitor->GetApp().Scenes();
  scenes.Register("Elsewhere", [] { SceneObject::Create("stage")->Add<Stage>(); });
  // The journey is only begun here, not awaited, so the order arrives while it is under way.
  Visitor->In([&] { MainSystem::Instance()->SceneTransition->GoTo("Elsewhere"); });
  Master->In([&] { SendCommandProcessor::Send(CommandCodes::EventAreaKick, Riku.UserId); });
  Visitor->WaitForText("イベントから退場");
  EXPECT_EQ(Visitor->SceneName(), "MyRoom");
  // She is in MyRoom before she answers, so the button must not start a second journey; RoomVisits
  // stays at 1.
  Visitor->Tap("okButton");
  Step(5);
  EXPECT_EQ(Visitor->SceneName(), "MyRoom");
  EXPECT_EQ(RoomVisits, 1);
}

TEST_F(CommandTest, WithoutASceneOnlyCommandsThatNeedNoneAreCarriedOut) {
  // This detaches the visitor's scene. KICK and NOTICE then leave no message, while EventAreaKick
  // still takes her to MyRoom, whose Stage attaches itself again.
  CommandProcessor::DetachScene();
  Order("KICK");
  Order("NOTICE", ":hello");
  Step(8);
  EXPECT_FALSE(Visitor->Find("messageText"));
  Master->In([&] { SendCommandProcessor::Send(CommandCodes::EventAreaKick, Riku.UserId); });
  Visitor->WaitForText("イベントから退場");
  EXPECT_EQ(RoomVisits, 1);
}

TEST_F(CommandTest, MuteTakesTheMicrophonesButtonTellsSoAndGivesItBack) {
  const auto hasButton = [] {
    return Contain(GlobalUIManager::Current().CurrentControlType(), ControlType::Microphone);
  };
  // A missing argument mutes just as ":1" does. For ":0" isShown is true, so the button is back
  // and IsSilenced must be false.
  for (const auto& [args, isShown] : {std::pair{":1", false}, {":0", true}, {"", false}}) {
    Order("MUTE", args);
    EXPECT_EQ(hasButton(), isShown) << args;
    EXPECT_EQ(LiveSessionManager::Instance()->Chat().IsSilenced.Value(), !isShown) << args;
    if (!isShown) Visitor->Dismiss("制限");
  }
  // The same lambda run inside the master's phone shows that muting one user leaves the other's
  // button alone.
  EXPECT_TRUE(Master->In(hasButton));
}

TEST_F(CommandTest, APingIsAnsweredByEverybodyElse) {
  std::vector<std::string> answers;
  Master->In([&] {
    // Subscribing comes before sending, so no answer can be missed. ElementsAre demands exactly
    // one entry, which also proves that the sender does not answer her own ping.
    CommandProcessor::PongReceivedSubject().Subscribe(
        [&](const auto& pong) { answers.push_back(pong.UserId + " " + pong.CharacterId); });
    SendCommandProcessor::Send(CommandCodes::Ping, CommandCodes::Everybody);
  });
  Step(0.3);
  EXPECT_THAT(answers, testing::ElementsAre(Riku.UserId + " " + Riku.Id));
}

TEST_F(CommandTest, AMovedUserArrivesAndIsToldWhy) {
  Visitor->GetApp().Scenes().Register("City", [] { SceneObject::Create("city")->Add<Stage>(); });
  // The replacement loads nothing and checks that a user moved by an order is not asked to confirm
  // the download.
  MainSystem::Instance()->SceneTransition->DownloadAreaAssets = [](const MasterArea&, std::string,
                                                                   bool needConfirm) -> Task<> {
    EXPECT_FALSE(needConfirm);
    co_return;
  };
  Order("MOVE", ":PLAZA:10201");
  Visitor->WaitForText("運営によりエリア移動");
  EXPECT_EQ(Visitor->SceneName(), "City");
}

TEST_F(CommandTest, AMoveIntoAClosedAreaIsExplainedAlsoWithoutAConnection) {
  // A target that is not a number, the id 999999 and no target at all are dropped without a
  // message.
  for (const char* args : {":session:x", ":session:999999", ""}) Order("MOVE", args);
  EXPECT_FALSE(Visitor->Find("messageText"));
  // Each phone holds its own master data, and both users are targets below, so the area is closed
  // on both.
  for (SessionPhone* phone : {Master, Visitor}) phone->In([] { CloseArea(301); });
  const auto move = [&](const std::string& target) {
    Master->In([&] {
      SendCommandProcessor::Send(CommandCodes::GmMove, target, {"HALL", "30101"});
    });
  };
  move(Riku.UserId);
  Visitor->Dismiss("公開期限は終了");
  // Once the master has left, an order to Riku reaches nobody, but one addressed to herself is
  // still carried out on her own phone.
  Master->Leave();
  Step(0.1);
  move(Riku.UserId);
  Step(1);
  EXPECT_FALSE(Visitor->Find("messageText") || Master->Find("messageText"));
  move(Mio.UserId);
  Master->Dismiss("公開期限は終了");
}

TEST_F(CommandTest, TheConsoleServesAGameMasterAndNobodyElse) {
  const auto typeInConsole = [](SessionPhone* phone, const std::string& command) {
    phone->In([] {
      Template::Instantiate<GMChatButton>(Canvas::Create("console")->Owner())->SetActive(true);
    });
    phone->Tap("consoleButton");
    phone->Type("commandInput", command);
    phone->Tap("sendButton");
    AwaitRest(*phone);
  };
  // The visitor tries both ways, the console and the chat directly, and neither may show a message
  // to the master.
  typeInConsole(Visitor, "NOTICE:0:forged");
  Visitor->Manager->Chat().SendCommand("NOTICE:0:forged", false);
  Step(1);
  EXPECT_FALSE(Master->Find("messageText"));

  typeInConsole(Master, "NOTICE:" + Riku.UserId + ":<b>closing</b> at 18:00");
  EXPECT_TRUE(Visitor->IsTextShown(Plain("<b>closing</b> at 18")));
  // Colons separate the fields, so the notice ends at "18" and the "00" is lost.
  EXPECT_FALSE(Visitor->IsTextShown("18:00"));
  EXPECT_EQ(Master->Find<InputField>("commandInput")->GetText(), "");
}

}  // namespace

}  // namespace Zorvan
