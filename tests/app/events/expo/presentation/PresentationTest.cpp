// The presentation with small scripts, in an empty place.
#include "app/audio/SoundManager.h"
#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/core/input/PlayerHold.h"
#include "app/events/expo/presentation/SitDownCpsNodeActionExecutor.h"
#include "app/events/expo/presentation/VirtualCpsCameraTarget.h"
#include "app/events/expo/presentation/VirtualCpsView.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioSource.h"
#include "engine/json/JsonValue.h"
#include "engine/platform/InProject.h"
#include "engine/scene/Thing.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/Cast.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// The tests lean on the differences between these rows. Ann has a targetTag, the one Begin gives
// to the stage, and Ben has none. Item 2 is of type Sub, item 1 is not, which puts them on
// different buttons. The result for Z leads to Two, so the line "two" tells that it was applied.
constexpr const char* Master = R"(
npc name=Ann avatarAssetId=npc/koyomi.png targetTag=stage
npc name=Ben avatarAssetId=npc/koyomi.png
listItem id=1 label=One jumpScriptId=VirtualCPS/One.asset
listItem id=2 label=Two jumpScriptId=VirtualCPS/Two.asset type=Sub
listItem id=3 label=Lost jumpScriptId=VirtualCPS/Lost.asset
carouselItem id=1 label=Left imageAssetId=npc/koyomi.png jumpScriptId=VirtualCPS/One.asset
carouselItem id=2 label=Right imageAssetId=npc/koyomi.png jumpScriptId=VirtualCPS/Two.asset
result future=Z jumpScriptId=VirtualCPS/Two.asset
future futureType=X title=Sea imageAssetId=npc/koyomi.png
)";

// Begin builds the stage and starts a script, Lines taps through what is said, and ExpectFree
// checks that the visitor has got everything back. Tests that need another place or more people
// call Arrive themselves and leave the members below unset.
class PresentationTest : public PlaceTest {
 protected:
  // The given text becomes CpsScript_1001, where the presentation starts; One and Two are there to
  // be jumped to. The files have to be added before the view opens, since the view runs the
  // script.
  void Begin(const std::string& script) {
    Mio = &Arrive();
    const auto add = [](const char* name, const std::string& text) {
      AssetLoader::Current().AddFile(std::string("VirtualCPS/") + name + ".data", text);
    };
    add("MasterCps", Master);
    add("CpsScript_1001", script);
    add("One", "node\n  Message Ann;one\n");
    add("Two", "node\n  Message Ann;two\n");
    SceneObject* stage = SceneObject::Create("stage");
    stage->Add<VirtualCpsCameraTarget>()->TargetTag = "stage";
    Mouth = stage->Add<FabricatedLipSync>();
    // Starts switched off, so that an enabled mouth later on is the doing of the presentation.
    Mouth->SetEnabled(false);
    Invitation =
        AssetLoader::Current().Load<Thing>("NPC/NPCHeadFukidashi.thing")->Instantiate(stage);
    // Has to be read before the view changes, or ExpectFree would compare with the presentation
    // itself.
    Before = MainSystem::Instance()->ViewManager->MainViewType();
    Mio->Await(
        [] { return MainSystem::Instance()->ViewManager->ChangeViewAsync<VirtualCpsView>(); });
  }
  // All lines, each tapped away, until the presentation stops for something else.
  std::vector<std::string> Lines() {
    // Returns the lines in the order they were shown. It ends when nextButton can't be pressed, as
    // at a choice or after the last line.
    std::vector<std::string> lines;
    while (Mio->CanPress("nextButton")) {
      const std::string line = Mio->TextOf("messageText");
      // The same text twice means that nothing new has come. Scripts for this helper therefore
      // need neighbouring lines that differ.
      if (line.empty() || (!lines.empty() && line == lines.back())) break;
      lines.push_back(line);
      // While a line is still being written, the first tap completes it and the second leaves it.
      // If the text has changed after one tap, the loop stops, so that the next line isn't tapped
      // away before it is recorded.
      for (int tap = 0; tap < 2 && Mio->CanPress("nextButton"); ++tap) {
        if (Mio->TextOf("messageText") != line) break;
        Mio->Press("nextButton");
        Mio->Step(.2);
      }
      // Gives the next line, a choice or the end time to appear before the loop looks again.
      Mio->Step(1);
    }
    return lines;
  }
  // Whatever a presentation takes has to be given back: the main view, the controls, the camera
  // and the hold on the player. The short walk at the end tries it out.
  void ExpectFree() {
    Mio->Step(3);
    MainSystem& system = *MainSystem::Instance();
    EXPECT_EQ(system.ViewManager->MainViewType(), Before);
    EXPECT_TRUE(GlobalUIManager::Current().GetControlCanvasVisible());
    EXPECT_EQ(system.CharacterCameraManager->Mode(), CharacterCameraMode::ThirdPerson);
    EXPECT_FALSE(PlayerHold::IsAny());
    const Vector3 place = Mio->Position();
    Mio->WalkTo(place + Vector3{2, 0, 0});
  }

  Visitor* Mio = nullptr;
  // Over the head of whoever presents.
  Ref<SceneObject> Invitation;
  Ref<FabricatedLipSync> Mouth;
  ViewClass Before;
};

TEST_F(PresentationTest, AChoiceComesWhenTheRestIsDone) {
  // Of the four choices two remain, because 99 is in no row and x is no number. The second node is
  // the rest that has to be done before the choice counts.
  Begin(
      "node\n  Message Ann;a\n  SelectionList 99;1;x;2\nnode\n  Message Ben;b\n  Message "
      "Nobody;c\n");
  Mio->Step(1);
  EXPECT_EQ(Lines(), (std::vector<std::string>{"a"}));
  EXPECT_TRUE(Mio->IsTextShown("One"));
  EXPECT_FALSE(Mio->CanPress("nextButton")) << "the tab key would come to it";
  // Item 2 is the one of type Sub, so this chooses Two.
  Mio->Tap("subButton");
  Mio->Step(2);
  // The jump waits for the second node: first b, then the line of Two. The line c is missing
  // because no npc is called Nobody.
  EXPECT_EQ(Lines(), (std::vector<std::string>{"b", "two"}));
  ExpectFree();
}

TEST_F(PresentationTest, WhoSpeaksMovesTheMouth) {
  // The lines are long enough for the mouth to be caught moving.
  Begin("node\n  Message Ann;A_line_of_some_length\n  Message Ben;An_answer_of_some_length\n");
  EXPECT_SOON(*Mio, Mouth->IsEnabled());
  // The mouth stops by itself while the line still stands there, before anything is pressed.
  EXPECT_SOON(*Mio, !Mouth->IsEnabled());
  const std::string line = Mio->TextOf("messageText");
  Mio->Press("nextButton");
  EXPECT_SOON(*Mio, Mio->TextOf("messageText") != line);
  // Ben has no targetTag, so his words must not move the mouth on the stage.
  EXPECT_FALSE(Mouth->IsEnabled());
}

TEST_F(PresentationTest, OnASlowLineMouthAndTextComeWithTheVoice) {
  // Holds back all bundles of voices. It has to be set up before Begin, which starts the script
  // that needs them.
  for (const auto& file : std::filesystem::directory_iterator(InBundles("/Default/Android"))) {
    const std::string name = file.path().filename();
    if (name.starts_with("ExpoVoices"))
      Town().Script().Always("/assets/builds/Default/Android/" + name, CityScript::Late(3));
  }
  Begin("node\n  Message Ann;CPS_WELCOME;CPS_WELCOME\n");
  const auto isHeard = [] { return SoundManager::Current().IsVoiceHeard("CPS_WELCOME"); };
  Mio->WaitFor("messageText");
  // Stays below the delay of 3, so the voice can't have arrived yet, and neither mouth nor text
  // may run ahead of it.
  Mio->Step(2);
  EXPECT_FALSE(isHeard() || Mouth->IsEnabled());
  EXPECT_SOON(*Mio, isHeard());
  Mio->Step(0.2);
  EXPECT_TRUE(Mouth->IsEnabled());
  // This press completes the text and silences the voice. Had it left the line, the presentation
  // would be over, as there is no second one, and messageText would be gone.
  Mio->Press("nextButton");
  Mio->Step(0.5);
  EXPECT_TRUE(Mio->Find("messageText")) << "the text had still been coming";
  EXPECT_FALSE(isHeard() || Mouth->IsEnabled());
}

TEST_F(PresentationTest, TheCarouselTakesTheCardInTheMiddle) {
  Begin("node\n  SelectionCarousel Title;Text;1;2\n");
  Mio->WaitFor("selectButton");
  // The position of the view is measured next and would be wrong while it still moves.
  AwaitRest(*Mio);
  const Rect view = RectTransform::Of(Mio->Find("carouselView"))->WorldRect();
  // Close to the right edge lies the card beside the middle one. The tap brings it to the middle,
  // and selectButton then takes it, which leads to Two.
  Mio->TapAt({view.MaxX() - 20, view.Center().Y});
  Mio->Tap("selectButton");
  Mio->Step(2);
  EXPECT_EQ(Lines(), (std::vector<std::string>{"two"}));
}

TEST_F(PresentationTest, TheLastAnswerToAQuestionCounts) {
  // Question 1 is answered three times, once with a namespace before its name, and SomethingElse
  // is no question at all.
  Begin(
      "node\n  RecordAnswer EnumZivazExpoVirtualCpsQuestion1Choice;A\n"
      "  RecordAnswer Zorvan.Api.EnumZivazExpoVirtualCpsQuestion1Choice;C\n"
      "  RecordAnswer EnumZivazExpoVirtualCpsQuestion1Choice;D\n"
      "  RecordAnswer SomethingElse;A\n"
      "  RecordAnswer EnumZivazExpoVirtualCpsQuestion2Choice;3\n  ApplyResult\n");
  Mio->Step(2);
  const auto sent = Town().Script().Requests("/zivazExpo/virtualCps/result");
  // However many answers were recorded, ApplyResult sends one request.
  ASSERT_EQ(sent.size(), 1u);
  // The line of Two comes by way of the result row, as no action in the script jumps there.
  EXPECT_EQ(Lines(), (std::vector<std::string>{"two"}));
  ExpectFree();
}

TEST_F(PresentationTest, NobodyIsInvitedToWhatHasBegun) {
  Begin("node\n  Message Ann;a\n  CameraFocus stage;true\n  Message Ann;b\n");
  Mio->Step(1);
  EXPECT_FALSE(Invitation->IsActive()) << "also before the camera turns to the stage";
  EXPECT_EQ(Lines(), (std::vector<std::string>{"a", "b"}));
  ExpectFree();
  // The invitation is merely hidden while the presentation runs and has to come back after it.
  EXPECT_TRUE(Invitation->IsActive());
}

TEST_F(PresentationTest, ItGoesOnWhereItWasAfterANoticeHasLedAway) {
  Begin("node\n  Message Ann;a\nnode\n  Message Ann;b\n");
  Mio->WaitForText("a");
  AwaitRest(*Mio);
  // Leaves the first line behind, so that going on at b can be told from beginning again at a.
  Mio->Press("nextButton");
  Mio->WaitForText("b");
  // Another screen takes the place of the presentation, as a notice would do, and the back key
  // then returns to it.
  SharedScreen<ItemBoxParam>::Open();
  Mio->WaitFor("ItemBoxView(Clone)");
  AwaitRest(*Mio);
  Mio->PressBack();
  Mio->WaitUntilGone("ItemBoxView(Clone)");
  AwaitRest(*Mio);
  // Neither a, which would mean a new start, nor an empty list, which would mean that b was
  // skipped.
  EXPECT_EQ(Lines(), std::vector<std::string>{"b"});
  ExpectFree();
}

TEST_F(PresentationTest, WhoWatchTogetherSitSideBySideInEverybodysEyes) {
  constexpr std::int32_t WithBenches = 10101;
  Visitor* people[] = {&Arrive({}, WithBenches), &Arrive({.Name = "リク"}, WithBenches)};
  // Asks inside the watcher's own app, because LiveSessionManager::Instance() has to be the
  // watcher's. The answer is how the watcher sees the other, not how the other sees themselves.
  const auto isSeatedFor = [](Visitor& watcher, const Visitor& who) {
    return watcher.In([&] {
      const auto& members = LiveSessionManager::Instance()->MemberManager();
      return members.TryGetMember(who.CharacterId)->Character()->IsObjectInteracting();
    });
  };
  // The one who came last sits down first.
  for (Visitor* who : {people[1], people[0]}) {
    // Both set out from the same spot and so look for a seat among the same benches.
    who->StandAt({6.6f, 0, 17});
    SitDownCpsNodeActionExecutor sitDown;
    who->Await([&] { return sitDown.ExecuteAsync({}, {}); });
  }
  // Two watchers and two people make four views, each one's view of themselves included.
  for (Visitor* watcher : people)
    for (Visitor* who : people) EXPECT_SOON(*watcher, isSeatedFor(*watcher, *who));
}

TEST_F(PresentationTest, WhoFindsSeatAfterSeatTakenSitsDownAllTheSame) {
  constexpr std::int32_t WithBenches = 10101;
  Visitor& mio = Arrive({}, WithBenches);
  mio.StandAt({6.6f, 0, 17});
  SitDownCpsNodeActionExecutor sitDown;
  // The task is kept and not awaited, so that seats can be taken while she is on her way.
  const Task<> sitting = mio.In([&] { return sitDown.ExecuteAsync({}, {}); });
  std::vector<InteractableSeat*> seats = mio.GetApp().Scenes().FindAll<InteractableSeat>();
  // Nearest first, measured from where she sets out, so that the loop below takes them in the
  // order she would try them.
  std::ranges::sort(seats, {}, [&](const InteractableSeat* seat) {
    return Vector3::Distance(seat->Owner()->Position(), mio.Position());
  });
  // Five are taken below, so a sixth has to be there for her.
  ASSERT_GT(seats.size(), 5u);
  // By others, just before she is there.
  for (int taken = 0; taken < 5; ++taken) {
    mio.Step(0.3);
    seats[taken]->ReadyState.Set(InteractableReadyState::RemoteInteracting);
  }
  mio.Until([&] { return !sitting.IsPending(); }, "a seat");
  const auto own = std::ranges::find(seats, InteractableReadyState::LocalInteracting,
                                     [](const auto* seat) { return seat->ReadyState.Value(); });
  EXPECT_TRUE(mio.Player()->IsObjectInteracting());
  // Her seat comes after the five taken ones, at index 5 or later. This needs the check before it:
  // if no seat were hers, find would return the end, which also lies beyond 5.
  EXPECT_GE(own - seats.begin(), 5);
}

TEST_F(PresentationTest, WhereEverySeatAroundIsTakenOneStandsAndWatches) {
  constexpr std::int32_t Expo = 13005;
  Out.SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  Visitor& mio = Arrive({}, Expo);
  constexpr Vector3 onStage{0, .5f, 33};
  mio.StandAt(onStage);
  for (InteractableSeat* seat : mio.GetApp().Scenes().FindAll<InteractableSeat>()) {
    // Seats farther away than 10 stay free on purpose. That she stays where she is then shows that
    // she isn't sent to those.
    if (Vector3::Distance(seat->Owner()->Position(), onStage) < 10)
      seat->ReadyState.Set(InteractableReadyState::RemoteInteracting);
  }
  SitDownCpsNodeActionExecutor sitDown;
  // Await returns here although no seat was found: the action ends and doesn't wait for one to
  // become free.
  mio.Await([&] { return sitDown.ExecuteAsync({}, {}); });
  EXPECT_LT(Vector3::Distance(mio.Position(), onStage), 1) << "and is not led to the next square";
}

TEST_F(PresentationTest, AFilmFillsAScreenThatTurns) {
  Begin("node\n  Video films/hundred_years.webm\n  Message Ann;a\n");
  Mio->WaitFor("maximizeFilmButton");
  // Two turns show the film in both directions of the screen.
  for (int turn = 0; turn < 2; ++turn) {
    Turn(*Mio);
    AwaitRest(*Mio);
    // The button lies directly in the film, and the film directly in the room it has to fill.
    const auto* film = RectTransform::Of(Mio->Find("maximizeFilmButton")->Parent());
    const Vector2 room = RectTransform::Of(film->Owner()->Parent())->Size();
    const bool isWide = Screen::Current().IsLandscape();
    // A wide screen is filled in height and a tall one in width, to within one hundredth. The
    // other side follows from the shape of the film and isn't checked.
    EXPECT_NEAR(isWide ? film->Height() / room.Y : film->Width() / room.X, 1, .01) << isWide;
  }
}

TEST_F(PresentationTest, TheMusicOfThePlaceWaitsForTheFilmsOwn) {
  Begin(
      "node\n  Message Ann;a\n  HideMessage\n  Video films/fortune_draw\n  WaitForVideoFinish\n"
      "  Message Ann;b\n");
  // The test place is given music of its own, so that there is something to interrupt.
  SoundManager::Current().PlayBgm("Plaza");
  const AudioSource& music = *SoundManager::Current().Bgm().Source();
  AwaitRest(*Mio);
  EXPECT_TRUE(music.IsPlaying());
  Mio->Press("nextButton");
  Mio->WaitFor("maximizeFilmButton");
  EXPECT_FALSE(music.IsPlaying());
  // The line b stands behind WaitForVideoFinish, so once it shows, the film is over and the music
  // must be back.
  Mio->WaitForText("b");
  EXPECT_TRUE(music.IsPlaying());
}

TEST_F(PresentationTest, WhoIsSentElsewhereIsFreeThere) {
  // Takes the camera, hides the interface and then waits at a choice, so all of it is still taken
  // when she is sent away.
  Begin("node\n  CameraFocus stage;true\n  HideUI\n  SelectionList 1\n");
  Mio->Step(2);
  // The place changes under the open presentation; nobody closes its view first.
  Mio->GoTo(TestPlace);
  ExpectFree();
}

// What the script says before somebody leaves.
class LeavingTest : public PresentationTest, public testing::WithParamInterface<const char*> {};

TEST_P(LeavingTest, IsPossibleAtAnyMoment) {
  // The camera is turned away before each of the cases, so leaving always has to bring it back
  // too.
  Begin(std::string("node\n  CameraFocus stage;true\n  ") + GetParam());
  Mio->Step(3);
  Mio->PressBack();
  ExpectFree();
}

// The script stands still in a different way in each case: at a line, at a choice, at a choice
// without interface, at the carousel and at the result.
INSTANTIATE_TEST_SUITE_P(All, LeavingTest,
                         testing::Values("Message Ann;a", "SelectionList 1",
                                         "HideUI\n  SelectionList 1", "SelectionCarousel a;b;1;2",
                                         "ShowAggregateResult Both"));

// What goes wrong, and whether the script goes on after it.
struct Trouble {
  const char* Action;
  // True if the line after the action must still come, false if the presentation has to end there.
  bool GoesOn;
};
class TroubleTest : public PresentationTest, public testing::WithParamInterface<Trouble> {
 protected:
  // Out.End() returns what was reported. The result is dropped here because these cases are meant
  // to report something.
  void TearDown() override { Out.End(); }  // It is reported.
};

TEST_P(TroubleTest, StrandsNobody) {
  // Matters to the case with ApplyResult alone, but has to be in place before Begin starts the
  // script.
  Town().Script().Always("/zivazExpo/virtualCps/result",
                         CityScript::Json(ZivazExpoVirtualCpsResultResponse{
                             .ResponseCode = ZivazExpoVirtualCpsResultResponseCode{1}}));
  // Ben's line is the probe: Lines() finds it if the script went on and is empty if it ended.
  Begin(std::string("node\n  CameraFocus stage;true\n  ") + GetParam().Action +
        "\n  Message Ben;b\n");
  Mio->Step(4);
  // Some troubles may show a dialog, which would otherwise lie over the line.
  if (Mio->CanPress("okButton")) Mio->Press("okButton");
  Mio->Step(2);
  EXPECT_EQ(!Lines().empty(), GetParam().GoesOn);
  ExpectFree();
}

// A lost picture, film, seat or camera target is passed over. Without the next script or a result
// there is nowhere to go on to, so those two end the presentation.
INSTANTIATE_TEST_SUITE_P(
    All, TroubleTest,
    testing::Values(Trouble{"Image VirtualCPS/lost.png", true},
                    Trouble{"Video films/lost.webm\n  WaitForVideoFinish", true},
                    Trouble{"SitDown", true}, Trouble{"CameraFocus lost;true", true},
                    Trouble{"Feed VirtualCPS/Lost.asset", false}, Trouble{"ApplyResult", false}));

TEST_F(PresentationTest, TheLogKeepsWhatWasSaidBySpeaker) {
  Begin(
      "node\n  Message Ann;a1\n  Message Ann;a2\n  Message Ben;b\n  Message Ann;a3\n  "
      "SelectionList 1\n");
  Mio->Step(1);
  // Called to tap through to the choice; the lines themselves don't matter here.
  Lines();
  Mio->Tap("showLogButton");
  Mio->WaitUntilGone("cpsSelectionListController");
  auto* list = Mio->Find<LoopList<VirtualCpsMessageLogScrollItem>>("messageList");
  std::vector<std::size_t> lines;
  for (const VirtualCpsMessageLog& row : list->Rows()) lines.push_back(row.Messages.size());
  // Neighbouring lines of one speaker share a row: a1 and a2, then b, then a3. Ann gets a second
  // row because Ben spoke in between.
  EXPECT_EQ(lines, (std::vector<std::size_t>{2, 1, 1}));
  // Back closes the log and not the presentation, so the choice is there again.
  Mio->PressBack();
  Mio->WaitUntilReady("mainButton");
}

}  // namespace
}  // namespace Zorvan
