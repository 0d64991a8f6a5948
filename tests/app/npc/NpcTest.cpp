/*
 * Fills the test square with NPCs whose short scripts are written as masterdata, then checks how
 * talks begin, go on and end, and how NPCs walk, speak, hide and invite. Each fixture describes
 * its people through Add and Row, and the tests find them again by number through Npc. Visitors
 * talk by Tap or by Hold with a key, and GoOn leads from one line to the next. Many tests look at
 * what is left after a talk, since a lock that stays behind would make every NPC deaf.
 */
#include <set>

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/audio/lipsync/MouthShapes.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/npc/screens/NPCGetItemDialog.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/npc/script/NPCJudge.h"
#include "app/npc/talk/AIChatPanel.h"
#include "app/npc/talk/TalkCameraController.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/NPCFlags.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "app/world/move/menu/MoveMenuView.h"
#include "city/content/CityContent.h"
#include "city/store/CityDay.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Outline.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldCanvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tests/support/TimeZone.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using enum NPCActionType;
// Near, and beside the player as the camera sees them.
constexpr Vector3 Before{1.1f, 0, 1.4f};

// People in the test square, each with a script of few rows. Rows count from 1, for jumps.
class NpcTest : public PlaceTest {
 protected:
  // What a test says of one NPC; Add turns it into masterdata. With a Flag the NPC stays hidden
  // until that flag is set, and without one it is there from the start.
  struct Resident {
    Vector3 At = Before;
    std::vector<MasterNpcAi> Script;
    std::string Flag = {};
    bool Walks = false;
    std::string Asset = "NPC/lantern.thing";
  };

  explicit NpcTest(const MasterEdit& edit = nullptr)
      : PlaceTest([&](AllMasterdata& master) {
          // The place's own NPCs and scripts are cleared before edit runs, so the first one added
          // has the id 1.
          master.MasterNpcs = List<MasterNpc>();
          master.MasterNpcAi = List<MasterNpcAi>();
          if (edit) edit(master);
        }) {}

  // Ids follow the order of adding, and the rows of NPC n count from n * 100 + 1. The second row
  // of the first NPC is thus 102, which a jump has to name. A script of more than 100 rows would
  // run into the next one's ids.
  static void Add(AllMasterdata& master, Resident resident) {
    const int id = static_cast<int>(master.MasterNpcs.size()) + 1;
    const std::string group = "script" + std::to_string(id);
    int row = id * 100;
    for (MasterNpcAi& line : resident.Script) {
      line.Id = ++row;
      line.NpcAiGroupId = group;
      master.MasterNpcAi.Add(line);
    }
    master.MasterNpcs.Add({.Id = id,
                           .AreaId = TestPlace,
                           .StartX = resident.At.X,
                           .StartY = resident.At.Y,
                           .StartZ = resident.At.Z,
                           .RotateY = 180,
                           .AssetId = resident.Asset,
                           .NpcAiGroupId = group,
                           .UseAvoidance = resident.Walks,
                           .Rate = 100,
                           .FlagName = resident.Flag});
  }
  // Parameters fill the places from the first on, and the rest stay empty. There are five places,
  // so no more than five parameters may be given.
  static MasterNpcAi Row(NPCActionType action, std::vector<double> parameters = {},
                         std::string animation = {}, std::string flag = {}) {
    MasterNpcAi row{.ActionId = action, .AnimationId = animation, .FlagName = flag};
    std::optional<double>* const places[] = {&row.Param1, &row.Param2, &row.Param3, &row.Param4,
                                             &row.Param5};
    for (std::size_t i = 0; i < parameters.size(); ++i) *places[i] = parameters[i];
    return row;
  }

  // Returns null when no such NPC is in the scene. Some tests look for just that, while the other
  // helpers need the NPC to be there.
  static NPCController* Npc(int id) {
    for (auto* npc : App::Current().Scenes().FindAll<NPCController>(true)) {
      if (npc->MasterNpcId() == id) return npc;
    }
    return nullptr;
  }
  static void Tap(Visitor& visitor, int id) {
    // Aims 0.8 above the position, at the body and not at the feet.
    visitor.TapInWorld(Npc(id)->Owner()->Position() + Vector3{0, .8f, 0});
  }
  // The 0.2 seconds after letting go keep two calls in a row apart as two presses.
  static void Hold(Visitor& visitor, Key key, double seconds) {
    visitor.In([key] { Input::Current().FeedKey(key, true); });
    visitor.Step(seconds);
    visitor.In([key] { Input::Current().FeedKey(key, false); });
    visitor.Step(0.2);
  }
  // One tap shows the rest of the line, the next goes on.
  static void GoOn(Visitor& visitor) {
    visitor.WaitFor("serifText");
    visitor.Until([&] { return !visitor.TextOf("serifText").empty(); }, "the line");
    const std::string line = visitor.TextOf("serifText");
    // Presses until the text changes or the button no longer answers, as at the end of a talk. Two
    // neighbouring lines with the same text would be passed as one.
    while (visitor.CanPress("nextButton") && visitor.TextOf("serifText") == line) {
      visitor.Press("nextButton");
      visitor.Step(0.3);
    }
  }
};

class MeetingTest : public NpcTest {
 protected:
  // The first NPC sets the flag met after two lines, and the second one waits for that flag with a
  // gift.
  MeetingTest()
      : NpcTest([](AllMasterdata& master) {
          Add(master,
              {.Script = {Row(InteractableSerifConversation, {1}), Row(SerifConversation, {2}),
                          Row(UpdateFlag, {1}, "", "met"), Row(Restart)}});
          Add(master, {.At = {4.9f, 0, 1.4f},
                       .Script = {Row(InteractableItemDelivery, {2, 1}), Row(Restart)},
                       .Flag = "met"});
        }) {}
};

TEST_F(MeetingTest, WhoHasMetOneNpcMeetsTheNext) {
  Visitor& mio = Arrive();
  // Looks for a collider in a small sphere 1 above the ground. A hidden NPC must not leave an
  // unseen obstacle behind.
  const auto isInTheWay = [] {
    return !Physics::OverlapSphere(Npc(2)->Owner()->Position() + Vector3{0, 1, 0}, 0.1f,
                                   ZorvanLayers::BackGroundObjectMask)
                .empty();
  };
  EXPECT_TRUE(Npc(2)->IsHidden());
  EXPECT_FALSE(isInTheWay());
  Tap(mio, 1);
  GoOn(mio);
  mio.WaitForText("水辺の通り");
  GoOn(mio);
  // The view closes with the script's end.
  mio.WaitUntilGone("nextButton");
  EXPECT_SOON(mio, !Npc(2)->IsHidden());
  EXPECT_SOON(mio, isInTheWay());

  mio.WalkTo({4, 0, 0});
  // The gift is told of, whatever becomes of the list of one's things.
  Town().Script().Once("/item/inventory", CityScript::Status(200, R"({"responseCode":"13001"})"));
  Tap(mio, 2);
  mio.Tap("okButton");
  mio.Tap("closeButton");
  // The spoiled answer served for one request, so this one gets the true list.
  mio.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
  EXPECT_EQ(SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(7004).size(), 1u);
  Tap(mio, 2);
  mio.Step(0.5);
  EXPECT_EQ(mio.Find("closeButton"), nullptr) << "nothing is given twice, and nothing is announced";
}

TEST_F(MeetingTest, WithoutAMouseAKeyTalks) {
  Visitor& mio = Arrive();
  mio.Tap("EmoteButton/button");
  mio.WaitFor("emotePage");
  Hold(mio, Key::E, 0.1);
  mio.WaitFor("serifText");
  // The open emote page doesn't keep the key from the NPC and has to give way to the talk within a
  // second.
  mio.WaitUntilGone("emotePage", 1);
  const Vector3 place = mio.Position();
  Hold(mio, Key::S, 0.5);
  EXPECT_LT(Vector3::Distance(mio.Position(), place), 0.01f) << "nobody walks off in a talk";
  const auto brightness = [&] {
    return mio.Find("GlobalSideMenuControls")->GetInParents<CanvasGroup>()->Alpha;
  };
  EXPECT_LT(brightness(), 1) << "the menu can't be pressed";
  EXPECT_FALSE(mio.CanPress(MenuButton));
  // Ten presses at most, so that a talk without an end fails below and doesn't hang the test.
  for (int i = 0; i < 10 && mio.Find("nextButton"); ++i) Hold(mio, Key::E, 0.5);
  // Both lines were gone through.
  EXPECT_SOON(mio, !Npc(2)->IsHidden() && brightness() == 1);
  // The same key that did nothing during the talk moves the player again.
  Hold(mio, Key::S, 0.5);
  EXPECT_GT(Vector3::Distance(mio.Position(), place), 0.2f);
}

TEST_F(MeetingTest, AllThatIsGivenIsSeen) {
  Visitor& mio = Arrive();
  const ItemDetails candy{.MasterItemId = 7004};
  // Opened directly, without a script, as no script here gives three things at once.
  mio.In([&] { NPCGetItemDialog::Open({{candy, candy, candy}}); });
  AwaitRest(mio);
  ASSERT_TRUE(mio.Find("items"));
  EXPECT_FALSE(mio.Find<ScrollView>("items")->Vertical) << "the last one lies below the edge";
}

class ShortTalkTest : public NpcTest {
 protected:
  ShortTalkTest()
      : NpcTest([](AllMasterdata& master) {
          // A single line before the restart: the NPC can be asked again at once, so a press too
          // many could begin the talk anew.
          Add(master, {.Script = {Row(InteractableSerifConversation, {1}), Row(Restart)}});
        }) {}
};

TEST_F(ShortTalkTest, APressTooManyDoesNotBeginTheTalkAgain) {
  Visitor& mio = Arrive();
  Hold(mio, Key::E, 0.1);
  // It is there whole after a while, so that one press would do.
  mio.WaitFor("serifText");
  mio.Step(5);
  // This press closes the line, and the next is the one too many.
  Hold(mio, Key::E, 0.1);
  Hold(mio, Key::E, 0.1);
  mio.Step(1.5);
  EXPECT_FALSE(mio.Find("nextButton"));
  // The key is ignored only for a while; after the pause it begins a talk as before.
  Hold(mio, Key::E, 0.1);
  mio.WaitFor("nextButton");
}

class WindingTalkTest : public NpcTest {
 protected:
  WindingTalkTest()
      : NpcTest([](AllMasterdata& master) {
          // One talk that leads from a line to a gift and on to a lottery, each with a window of
          // its own that the key has to work in.
          Add(master, {.Script = {Row(InteractableSerifConversation, {1}), Row(ItemDelivery, {2}),
                                  Row(RandomLottery, {1}), Row(Restart)}});
        }) {}
};

TEST_F(WindingTalkTest, TheKeyThatTalksGoesOnWhereverTheTalkLeads) {
  Visitor& mio = Arrive();
  Hold(mio, Key::E, 0.1);
  mio.WaitFor("serifText");
  mio.Step(5);
  Hold(mio, Key::E, 0.1);
  mio.WaitFor("NPCGetItemDialog(Clone)");
  // Pressed just as the gift appears, the key must not close it. After 0.7 seconds more, the same
  // press does.
  Hold(mio, Key::E, 0.1);
  EXPECT_TRUE(mio.CanPress("closeButton")) << "nobody has read yet what there is";
  mio.Step(0.7);
  Hold(mio, Key::E, 0.1);
  mio.WaitUntilGone("NPCGetItemDialog(Clone)", 1);
  mio.WaitFor("RandomLotteryGetInfoDialog(Clone)");
  AwaitRest(mio);
  Hold(mio, Key::Enter, 0.1);
  // How many presses lead to the fortune is left open. The bound of 99 ends the loop if it doesn't
  // come.
  for (int i = 0; i < 99 && !mio.Find("RandomLotteryDetailDialog(Clone)"); ++i) {
    Hold(mio, Key::E, 0.1);
  }
  EXPECT_FALSE(mio.Find("serifText")) << "the fortune is being told";
  AwaitRest(mio);
  Hold(mio, Key::E, 0.1);
  mio.WaitUntilGone("RandomLotteryDetailDialog(Clone)", 1);
}

class TypedRiddleTest : public NpcTest {
 protected:
  TypedRiddleTest()
      : NpcTest([](AllMasterdata& master) {
          Add(master, {.Script = {Row(InteractableSerifConversation, {1}),
                                  Row(SocialShare, {1, 60000}), Row(Restart)}});
        }) {}
};

TEST_F(TypedRiddleTest, TheHandsStayOnTheKeyboard) {
  Visitor& mio = Arrive();
  Hold(mio, Key::E, 0.1);
  mio.WaitFor("serifText");
  mio.Step(5);
  Hold(mio, Key::E, 0.1);
  mio.WaitFor("answerField");
  mio.In([] { Input::Current().FeedText("e"); });  // once too often
  // A letter fed just as the field appears counts as left over from the talk. The answer is typed
  // after this pause.
  mio.Step(0.7);
  AwaitRest(mio);
  mio.In([] { Input::Current().FeedText("moon"); });
  Hold(mio, Key::Enter, 0.1);
  mio.WaitFor("ConfirmAnswerDialog(Clone)");
  AwaitRest(mio);
  Hold(mio, Key::Escape, 0.1);  // That was not all.
  mio.WaitUntilGone("ConfirmAnswerDialog(Clone)");
  // Escape closed the confirmation and nothing else: moon is still in the field, and .sea is added
  // without a tap, which makes moon.sea.
  mio.In([] { Input::Current().FeedText(".sea"); });
  Hold(mio, Key::Enter, 0.1);
  mio.WaitFor("ConfirmAnswerDialog(Clone)");
  AwaitRest(mio);
  Hold(mio, Key::Enter, 0.1);
  mio.WaitForText("Tsukimi");
}

class SpeakerTest : public NpcTest {
 protected:
  SpeakerTest()
      : NpcTest([](AllMasterdata& master) {
          const auto add = [&](Vector3 at, NPCActionType talk) {
            Add(master,
                {.At = at, .Script = {Row(talk, {1}), Row(Restart)}, .Asset = "NPC/person.thing"});
            // Add leaves AvatarId empty, so it is set on the entry that was just added.
            master.MasterNpcs.Edit().back().AvatarId = master.MasterNpcAvatars[0].Id;
          };
          add(Before, InteractableSerifConversation);
          add({4.9f, 0, 1.4f}, AIConversation);
        }) {}

  // A mesh counts as a face if it has at least as many blend shapes as there are mouth shapes, and
  // the first of them are taken for the mouth. The count is checked first, so that no weight is
  // asked for beyond the end. One weight above 0 is an open mouth.
  static bool IsMouthOpen(int npc) {
    return std::ranges::any_of(MouthShapes::Of(*Npc(npc)->Owner()), [](const auto& face) {
      return face->BlendShapeCount() >= MouthShapes::Count &&
             std::ranges::any_of(std::views::iota(0, MouthShapes::Count),
                                 [&](int vowel) { return face->GetBlendShapeWeight(vowel) > 0; });
    });
  }
};

class BuildTest : public NpcTest {
 protected:
  BuildTest()
      : NpcTest([](AllMasterdata& master) {
          for (const char* build : {"child", "elder", "person", "tall"}) {
            // The size is read before the NPC is added, so the four stand in a row at X -1.5,
            // -0.5, 0.5 and 1.5.
            Add(master, {.At = {master.MasterNpcs.size() - 1.5f, 0, 2},
                         .Script = {Row(Stand, {0}), Row(Restart)},
                         .Asset = std::string("NPC/") + build + ".thing"});
            master.MasterNpcs.Edit().back().AvatarId = master.MasterNpcAvatars[0].Id;
          }
        }) {}

  static float HeightOf(int npc, const char* bone) {
    return Npc(npc)->Owner()->FindDescendant(bone)->Position().Y;
  }
};

TEST_F(BuildTest, ChildrenAndTheOldAreSmallerAndAllStandOnTheGround) {
  Visitor& mio = Arrive();
  mio.Step(2);
  mio.In([] {
    // Starts at 2 because each is compared with the one before. This relies on the constructor
    // naming them from the smallest to the tallest.
    for (int npc = 2; npc <= 4; ++npc) {
      EXPECT_GT(HeightOf(npc, "head"), HeightOf(npc - 1, "head") + .04f);
      EXPECT_NEAR(HeightOf(npc, "foot_R"), HeightOf(npc - 1, "foot_R"), .03f);
    }
  });
}

TEST_F(BuildTest, WhoFacesThemTurnsRoundForASelfie) {
  Visitor& mio = Arrive();
  mio.StandAt({.5f, 0, .8f});
  mio.Step(2);
  mio.Tap("CameraButton/button");
  mio.WaitFor("captureButton");
  mio.Step(1);
  mio.Tap("selfieButton/button");
  AwaitRest(mio);
  // The four stand at Z 2 and the player at 0.8, so a player who faces them looks along positive
  // Z. For the selfie it must be clearly negative.
  EXPECT_LT(mio.Player()->Owner()->Forward().Z, -.5f) << "their faces show, not their backs";
}

TEST_F(SpeakerTest, WhoSpeaksMovesTheMouth) {
  Visitor& mio = Arrive();
  Tap(mio, 1);
  EXPECT_SOON(mio, IsMouthOpen(1));
  // All of the line is to be read by now.
  mio.Step(6);
  EXPECT_FALSE(IsMouthOpen(1));
  GoOn(mio);
  mio.WaitUntilGone("nextButton");

  mio.WalkTo({4, 0, 0});
  Tap(mio, 2);
  EXPECT_SOON(mio, IsMouthOpen(2));
  // Leaving in the middle of what is said must shut the mouth as well.
  mio.PressBack();
  EXPECT_SOON(mio, !IsMouthOpen(2));
}

TEST_F(SpeakerTest, TheMouthRestsOnceTheLineIsThereAndWhileTheSettingIsOff) {
  Visitor& mio = Arrive();
  Tap(mio, 1);
  EXPECT_SOON(mio, IsMouthOpen(1));
  // The first press shows the rest of the line at once, so there is nothing left to move the mouth
  // for.
  mio.Press("nextButton");
  mio.Step(0.1);
  EXPECT_FALSE(IsMouthOpen(1));
  GoOn(mio);
  mio.WaitUntilGone("nextButton");

  QualityManager::Current().LipSyncSetting.SetValue(0);
  Tap(mio, 1);
  mio.Until([&] { return mio.CanPress("nextButton"); }, "the line");
  // Ten looks over one second, since a single one might fall where a moving mouth happens to be
  // closed.
  for (int i = 0; i < 10; ++i) {
    mio.Step(0.1);
    EXPECT_FALSE(IsMouthOpen(1));
  }
}

TEST_F(MeetingTest, NoKeyGoesOnInATalkBelowAMessage) {
  Visitor& mio = Arrive();
  Tap(mio, 1);
  // The line is written out letter by letter.
  mio.Step(5);
  const std::string line = mio.TextOf("serifText");
  mio.In([] { MainSystem::Instance()->UIManager->Dialoger->OpenOkDialog("", "A message"); });
  AwaitRest(mio);
  Hold(mio, Key::E, 0.1);
  // The key must not reach the talk below the message. Once the message is answered, the same key
  // goes on to the next line.
  EXPECT_EQ(mio.TextOf("serifText"), line);
  mio.Tap("replyButton");
  AwaitRest(mio);
  Hold(mio, Key::E, 0.1);
  EXPECT_SOON(mio, mio.TextOf("serifText") != line);
}

TEST_F(MeetingTest, WhoLooksAtAnotherScreenDuringATalkComesBack) {
  Visitor& mio = Arrive();
  Tap(mio, 1);
  mio.WaitFor("serifText");
  // Opens the view from outside the talk and does not wait for it here; the next line does.
  mio.In([] { MainSystem::Instance()->ViewManager->ChangeViewAsync<MoveMenuView>().Forget(); });
  mio.WaitFor("MoveMenuView(Clone)");
  AwaitRest(mio);
  mio.PressBack();
  AwaitRest(mio);
  EXPECT_EQ(mio.Find("MoveMenuView(Clone)"), nullptr);
  // Going back leads to the city's main view, and the talk that was left must not lie over it.
  EXPECT_EQ(mio.Find("serifText"), nullptr);
  EXPECT_EQ(mio.In([] { return MainSystem::Instance()->ViewManager->MainViewType().Name(); }),
            "CityMainView");
  // Out of the menu too. They have not met yet, so it begins anew.
  mio.PressBack();
  AwaitRest(mio);
  Tap(mio, 1);
  GoOn(mio);
  mio.WaitForText("水辺の通り");
}

class LostWordsTest : public NpcTest {
 protected:
  LostWordsTest()
      : NpcTest([](AllMasterdata& master) {
          Add(master, {.Script = {Row(InteractableSerifConversation, {1}),
                                  Row(SerifConversation, {999}), Row(SerifConversation, {2}),
                                  Row(Restart)}});
        }) {}
};

TEST_F(LostWordsTest, ARetiredLineIsLeftOutOfTheTalk) {
  Visitor& mio = Arrive();
  for (int talks = 1; talks <= 2; ++talks) {
    Tap(mio, 1);
    GoOn(mio);
    mio.WaitForText("水辺の通り");
    GoOn(mio);
    mio.WaitUntilGone("nextButton");
    // Each talk reports the missing line once. Taking the reports out lets the second talk count
    // from zero.
    EXPECT_EQ(std::exchange(mio.Failures, {}).size(), 1u);
  }
}

TEST_F(MeetingTest, OnlyWhoIsNearCanTap) {
  Visitor& mio = Arrive();
  // From here the NPC is about 3.6 away, whereas WhoHasMetOneNpcMeetsTheNext taps from about 1.7.
  mio.StandAt({0, 0, -2});
  Tap(mio, 1);
  mio.Step(0.5);
  EXPECT_EQ(mio.Find("nextButton"), nullptr);
}

TEST_F(MeetingTest, ALostLineLeavesTheOthersAwake) {
  // The city refuses to remember: the script starts over, and anybody can be tapped.
  Town().Script().Once("/npc/updateFlag",
                       CityScript::Json(NpcUpdateFlagResponse{NpcUpdateFlagResponseCode(1)}));
  Visitor& mio = Arrive();
  Tap(mio, 1);
  GoOn(mio);
  GoOn(mio);
  mio.Tap("okButton");
  AwaitRest(mio);
  // The lock is shared by all NPCs, so one left behind by the broken script would silence the
  // others too.
  EXPECT_FALSE(NPCBrainContext::IsInteractionLock());
  Tap(mio, 1);
  mio.WaitFor("nextButton");
}

// Each of these scripts ends in another way, and a tap must reach the next NPC all the same.
class EndOfScriptTest : public NpcTest {
 protected:
  // The tests speak of these NPCs by number, so their order matters: the fourth is the one whose
  // asset is missing.
  EndOfScriptTest()
      : NpcTest([](AllMasterdata& master) {
          master.MasterNpcJudges = {{1, EnumNpcJudgeJudgeType::AND, 99}};
          // Both jumps name row 102, the second of this script, so ExitPosition follows whichever
          // way the judgement falls.
          const MasterNpcAi judge = Row(InteractableJudge, {1, 102, 102});
          Add(master, {.Script = {judge, Row(ExitPosition)}});
          // This script simply runs out after its line, without a Restart.
          Add(master,
              {.At = {-1.1f, 0, 1.4f}, .Script = {Row(InteractableSerifConversation, {1})}});
          // Without a wait in it, a circle must leave the app its frames.
          Add(master, {.At = {9, 0, 9}, .Script = {Row(Warp, {0, 9, 0, 9}), Row(Restart)}});
          Add(master, {.At = {9, 0, 7}, .Asset = "NPC/missing.thing"});
          Add(master, {.At = {9, 0, 5}, .Script = {Row(SerifConversation, {999})}});
        }) {}
};

TEST_F(EndOfScriptTest, LeavesNobodyDeaf) {
  Visitor& mio = Arrive();
  EXPECT_EQ(Npc(4), nullptr);
  // Checked before the list is cleared, so that a report too many is noticed here.
  ASSERT_EQ(mio.Failures.size(), 2u) << "the missing NPC and the missing line are reported";
  mio.Failures.clear();
  Tap(mio, 1);
  mio.Step(0.5);
  // The judged script has ended in ExitPosition and must have given the lock back before the next
  // NPC is tapped.
  EXPECT_FALSE(NPCBrainContext::IsInteractionLock());
  Tap(mio, 2);
  GoOn(mio);
  mio.WaitUntilGone("nextButton");
}

class ShopkeeperTest : public NpcTest {
 protected:
  ShopkeeperTest()
      : NpcTest([](AllMasterdata& master) {
          Add(master, {.Script = {Row(InteractableSerifConversation, {1}), Row(OpenShop, {1}),
                                  Row(Restart)}});
        }) {}
};

TEST_F(ShopkeeperTest, OnASlowLineTheShopIsSeenToCome) {
  Visitor& mio = Arrive();
  // The shop's list is held back. Meanwhile a shield has to appear within a second and keep the
  // menu from being pressed.
  Town().Script().Once("/shop/getList", CityScript::Late(4));
  Tap(mio, 1);
  GoOn(mio);
  mio.WaitFor("shieldObject", 1);
  EXPECT_FALSE(mio.CanPress(MenuButton));
  mio.WaitFor("elShopButton");
  mio.WaitUntilGone("shieldObject");
}

TEST_F(ShopkeeperTest, APressTooManyBeginsNoTalkOverTheShop) {
  Visitor& mio = Arrive();
  Hold(mio, Key::E, 0.1);
  mio.WaitFor("serifText");
  mio.Step(5);
  Town().Script().Once("/shop/getPackages", CityScript::Late(1));
  // Each round takes 0.3 seconds, so the presses go on for 4.5 in all, across the time in which
  // the shop is loading. In none of them may the shop and a line be seen together.
  for (int i = 0; i < 15; ++i) {
    Hold(mio, Key::E, 0.1);
    EXPECT_FALSE(mio.Find("elShopButton") && mio.Find("serifText"));
  }
  mio.WaitFor("elShopButton");
}

class StrollTest : public NpcTest {
 protected:
  StrollTest()
      : NpcTest([](AllMasterdata& master) {
          // The last three numbers of a Move or a Warp are a place. From 6, 0, 2 the way to 0, 0,
          // 12 is about 11.7 long, but after the warp to 0, 0, 8 it is just 4.
          Add(master, {.Script = {Row(Move, {0.5, 6, 0, 2}, "walk"), Row(Rotate, {1, 0, 90, 0}),
                                  Row(Warp, {0, 0, 0, 8}), Row(Move, {0.5, 0, 0, 12}, "walk"),
                                  Row(Wait, {100})},
                       .Walks = true});
          // Only one place is named here, so RandomMove has nothing to choose from and the NPC
          // stays where it began.
          Add(master, {.Script = {Row(MovePosition, {0, 5, 0, -5}), Row(RandomMove, {1, 0, 1})}});
          Add(master, {.At = {0, 0, -9}, .Script = {Row(Move, {1, 0, 0, -6}), Row(Stop)}});
          // The two places to stroll between lie at Z 9 and -1, and the NPC appears midway at 4.
          Add(master, {.Script = {Row(MovePosition, {0, -4, 0, 9}),
                                  Row(MovePosition, {0, -4, 0, -1}),
                                  Row(AppearancePosition, {0, -4, 0, 4}),
                                  Row(RandomMove, {0.8, 0, 1})},
                       .Walks = true});
        }) {}
};

TEST_F(StrollTest, WalksTurnsAndWarps) {
  Visitor& mio = Arrive();
  const auto at = [](int id) { return Npc(id)->Owner()->Position(); };
  mio.Until([&] { return Vector3::Distance(at(1), {6, 0, 2}) < 0.1f; }, "the first place", 5);
  mio.Until([&] { return Vector3::Distance(at(1), {0, 0, 12}) < 0.1f; }, "a walk after a warp", 6);
  EXPECT_LT(Vector3::Distance(at(2), Before), 0.1f) << "with one place there is nowhere to go";
  EXPECT_EQ(Npc(3), nullptr) << "a stop takes the NPC away";
  // Both places are 5 away from Z 4, so 9 and -1 each give 0 here, while the start at 4 gives 5
  // and does not count.
  const auto isThere = [&] { return std::abs(std::abs(at(4).Z - 4) - 5) < 0.1f; };
  mio.Until(isThere, "somebody who strolls, at one of the places", 10);
}

class TalkersTest : public NpcTest {
 protected:
  TalkersTest()
      : NpcTest([](AllMasterdata& master) {
          Add(master, {.Script = {Row(AIConversation, {1}), Row(Restart)}});
          Add(master, {.At = {3, 0, 3}, .Script = {Row(AIConversation, {2}), Row(Restart)}});
          MasterNpc& first = master.MasterNpcs.Edit()[0];
          // The first NPC gets a balloon with words and an outline, which several tests watch; the
          // second goes without them.
          first.IsLabel = first.IsHighlight = 1;
          first.LabelWords = "ねえねえ";
        }) {}

  // Says how many questions each of the two will still answer, where nullopt means no limit. Call
  // it before Arrive: a later change shows only when the city is asked again, as after midnight.
  void LeaveQuestions(std::optional<int> first, std::optional<int> second) {
    Town().Script().Always(
        "/npc/conversation/getRemain",
        CityScript::Json(NpcConversationGetRemainResponse{.Result = {{1, first}, {2, second}}}));
  }
};

TEST_F(NpcTest, WhatOpensAtNightGoesByTheClocksOfTheCity) {
  // 20:00 at five hours behind UTC is 01:00 UTC, and that is 10:00 in Japan. So night holds while
  // city_night doesn't.
  const TimeZone newYork("EST5");
  Out.SetHour(20);
  Visitor& mio = Arrive();
  EXPECT_SOON(mio, NPCFlags::GetFlagValue("night") == 1);
  EXPECT_EQ(NPCFlags::GetFlagValue("city_night"), 0) << "morning in Japan";
}

TEST_F(TalkersTest, WhoHasAnsweredEnoughIsAwayUntilMidnight) {
  LeaveQuestions(0, std::nullopt);
  Visitor& mio = Arrive();
  // Without a limit nobody tires.
  EXPECT_SOON(mio, Npc(1)->IsHidden() && !Npc(2)->IsHidden());
  EXPECT_EQ(Asked("/npc/conversation/getRemain"), 1u);
  // The city would now allow ten questions, but the NPC stays away because nobody asks until the
  // day changes.
  LeaveQuestions(10, std::nullopt);
  // The city's, whatever the player's clock shows.
  const DateTime midnight = CityDay::BeginningOf(Out.Now()).AddDays(1);
  Out.SetTime(midnight.AddMinutes(-1));
  mio.Step(2);
  EXPECT_TRUE(Npc(1)->IsHidden());
  Out.SetTime(midnight.AddMinutes(1));
  EXPECT_SOON(mio, !Npc(1)->IsHidden());
  EXPECT_EQ(Asked("/npc/conversation/getRemain"), 2u);
}

TEST_F(TalkersTest, NobodyInvitesToATalkThatHasBegun) {
  LeaveQuestions(10, std::nullopt);
  Visitor& mio = Arrive();
  const auto* outline = Npc(1)->Owner()->GetInChildren<Outline>(true);
  EXPECT_SOON(mio, outline->IsEnabled());
  Tap(mio, 1);
  mio.WaitFor("recordButton");
  AwaitRest(mio);
  // Both signs that invite to a talk, the balloon and the outline, must go while it lasts and come
  // back after it.
  const auto* invitation = Npc(1)->HeadFukidashi->GetInChildren<CanvasGroup>(true);
  ASSERT_TRUE(invitation);
  EXPECT_EQ(invitation->Alpha, 0);
  EXPECT_FALSE(outline->IsEnabled());
  mio.PressBack();
  EXPECT_SOON(mio, invitation->Alpha == 1 && outline->IsEnabled());
}

TEST_F(TalkersTest, WhoIsHiddenByOthersIsAskedByTheBalloon) {
  LeaveQuestions(10, std::nullopt);
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  // Riku stands half a unit before the NPC, right between it and mio, so a tap on the body would
  // meet riku first.
  riku.StandAt(Npc(1)->Owner()->Position() - Vector3{0, 0, .5f});
  mio.StandAt({1.1f, 0, -.3f});
  AwaitRest(mio);
  mio.TapInWorld(Npc(1)->HeadFukidashi->Owner()->FindDescendant("balloon")->Position());
  mio.WaitFor("recordButton");
}

TEST_F(TalkersTest, TheBalloonLiesOverNobodysName) {
  LeaveQuestions(10, std::nullopt);
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const Vector3 speaker = Npc(1)->Owner()->Position();
  const SceneObject* balloon = Npc(1)->HeadFukidashi->Owner()->FindDescendant("balloon");
  // Sizes and places are divided by the depth, so that things at different distances compare as
  // they appear: 0.5 wide at a depth of 2 counts as 0.25. What is measured must lie in front of
  // the camera.
  const auto seen = [](Vector3 middle, Vector2 size) {
    const Vector3 at = Camera::Main()->Owner()->InverseTransformPoint(middle);
    return Rect{(at.X - size.X / 2) / at.Z, (at.Y - size.Y / 2) / at.Z, size.X / at.Z,
                size.Y / at.Z};
  };
  mio.StandAt(speaker + Vector3{-.8f, 0, -2});
  // Riku stands nearer to the camera than the speaker, then a little behind, then further behind,
  // so the name appears on different sides of the balloon.
  for (const Vector3 beside : {Vector3{0, 0, -.6f}, {.4f, 0, .3f}, {-.3f, 0, .8f}}) {
    riku.StandAt(speaker + beside);
    AwaitRest(mio);
    mio.In([&] {
      const Vector2 area = balloon->Get<RectTransform>()->Size() * balloon->WorldScale().X;
      const Rect words = seen(balloon->Position(), area);
      // An empty rectangle would overlap nothing, and the check below would pass without a
      // balloon.
      EXPECT_GT(words.Width, 0) << "there is room for it";
      const auto& panel = *GlobalUIManager::Current().NameplatePanel();
      for (const SpriteRenderer* plate : panel.Owner()->AllInChildren<SpriteRenderer>()) {
        if (!plate->IsEnabled()) continue;
        const SceneObject& picture = *plate->Owner();
        const Vector2 size = plate->GetSprite()->NativeSize() * picture.LocalScale().X;
        EXPECT_FALSE(
            words.Overlaps(seen(picture.Position() + Vector3::Up() * (size.Y / 2), size)));
      }
    });
  }
}

TEST_F(TalkersTest, ABalloonIsNotPaintedAnewWhenItsTailFollowsTheHead) {
  LeaveQuestions(10, std::nullopt);
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const Vector3 speaker = Npc(1)->Owner()->Position();
  mio.StandAt(speaker + Vector3{-.8f, 0, -3});
  riku.StandAt(speaker + Vector3{-2, 0, .5f});
  mio.In([] { Npc(1)->HeadFukidashi->SetText("ちょっと聞いてください"); });
  AwaitRest(mio);
  const SceneObject* balloon = Npc(1)->HeadFukidashi->Owner()->FindDescendant("balloon");
  const SceneObject* tail = Npc(1)->HeadFukidashi->Owner()->FindDescendant("tail");
  float farthest = 0;
  std::set<std::shared_ptr<Texture>> pictures;
  // Riku slides past the speaker in steps of 0.06, from 2 on the left to 1.54 on the right, so the
  // balloon has to move aside on the way.
  for (int step = 0; step < 60; ++step) {
    riku.StandAt(speaker + Vector3{-2 + step * .06f, 0, .5f});
    mio.Frames(3);
    mio.In([&] {
      const Camera& camera = *Camera::Main();
      camera.Record();
      // The set tells textures apart by their pointers. A single entry at the end means that the
      // same one served all 60 steps.
      pictures.insert(balloon->GetInParents<WorldCanvas>()->Properties().GetTexture("_MainTex"));
      const Vector3 right = camera.Owner()->Right();
      // The product with the camera's right is the sideways distance as seen on the screen. The
      // tail must stay over the speaker while the balloon may wander.
      EXPECT_NEAR(Vector3::Dot(tail->Position() - speaker, right), 0, 0.006f);
      farthest = std::max(farthest, std::abs(Vector3::Dot(balloon->Position() - speaker, right)));
    });
  }
  // Without such a move, the single texture would prove nothing.
  EXPECT_GT(farthest, 0.1f) << "it makes room for the name";
  EXPECT_EQ(pictures.size(), 1u);
}

TEST_F(TalkersTest, TheBalloonOfWhoStandsAtTheWindowsEdgeIsWhole) {
  LeaveQuestions(10, std::nullopt);
  Visitor& mio = Arrive();
  const Vector3 speaker = Npc(1)->Owner()->Position();
  mio.StandAt(speaker + Vector3{1.44f, 0, -1});
  AwaitRest(mio);
  SceneObject* balloon = Npc(1)->HeadFukidashi->Owner()->FindDescendant("balloon");
  // Where the balloon's left edge would lie in the window if its middle were at the given X. 0 is
  // the window's left border.
  const auto leftEdge = [&](float middle) {
    const float half = RectTransform::Of(balloon)->Size().X * balloon->WorldScale().X / 2;
    const Vector3 edge{middle - half, balloon->Position().Y, balloon->Position().Z};
    return mio.In([&] { return Camera::Main()->WorldToViewportPoint(edge).X; });
  };
  // Right above the speaker the balloon would be cut off, which makes sure that the case arises at
  // all. Its real place must then be inside.
  EXPECT_LT(leftEdge(speaker.X), 0) << "there is room enough";
  EXPECT_GT(leftEdge(balloon->Position().X), 0);
}

TEST_F(TalkersTest, ATalkDoesNotLieOverAScreenThatWasOpenedMeanwhile) {
  LeaveQuestions(10, std::nullopt);
  Visitor& mio = Arrive();
  Tap(mio, 1);
  // Pressed straight after the tap, before the talk has opened. The three seconds below leave a
  // late talk time to appear wrongly.
  mio.Press("CameraButton/button");
  mio.WaitFor("captureButton");
  mio.Step(3);
  EXPECT_FALSE(mio.Find("recordButton"));
  mio.PressBack();
  mio.WaitUntilReady("CameraButton/button");
  // The talk that was given up must not keep the NPC from answering later.
  Tap(mio, 1);
  mio.WaitFor("recordButton");
}

TEST_F(TalkersTest, TheFaceOfWhoIsAskedStaysBesideThePanelWhenTheScreenTurns) {
  LeaveQuestions(10, std::nullopt);
  Visitor& mio = Arrive();
  // The face is taken at 80 percent of the collider's height. It has to lie before the camera and
  // inside the screen, and the chat panel must not be what is found at that point.
  const auto seesFace = [&] {
    return mio.In([] {
      const NPCController& npc = *Npc(1);
      const Vector3 face = npc.Owner()->Position() + Vector3{0, npc.Collider->Height * 0.8f, 0};
      const Vector3 at = Camera::Main()->WorldToScreenPoint(face);
      const Screen& screen = Screen::Current();
      const SceneObject* over = EventSystem::Current().ObjectAt({at.X, at.Y});
      return at.Z > 0 && Rect(0, 0, screen.Width(), screen.Height()).Contains({at.X, at.Y}) &&
             !(over && over->GetInParents<AIChatPanel>());
    });
  };
  Tap(mio, 1);
  mio.WaitFor("recordButton");
  for (const char* form : {"upright", "lying", "upright again"}) {
    AwaitRest(mio);
    EXPECT_TRUE(seesFace()) << form;
    // The screen turns after each look, so the third look sees it upright again and the talk is
    // left with the screen lying.
    mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  }
  mio.PressBack();
  // The player's own view is back.
  EXPECT_SOON(mio, App::Current().Scenes().FindAll<TalkCameraController>().empty());
}

TEST_F(NpcTest, JudgesByFlagsAndItems) {
  Visitor& mio = Arrive();
  using enum EnumNpcJudgeConditionParamType;
  NPCFlags::Update(List<NpcFlag>{{"a", 2}});
  struct Case {
    std::optional<EnumNpcJudgeConditionParamType> Type;
    const char* Param;
    int Value;
    std::optional<bool> Verdict;
  };
  // A flag nobody has set and an item nobody owns both count as 0. Without a type there is no
  // verdict at all, which is not the same as false.
  const Case cases[] = {{GET_FLAG, "a", 2, true},       {GET_FLAG, "a", 1, false},
                        {GET_FLAG, "unheard", 0, true}, {GET_ITEM, "4099", 0, true},
                        {GET_ITEM, "4099", 1, false},   {std::nullopt, "a", 2, std::nullopt}};
  for (const Case& one : cases) {
    EXPECT_EQ(NPCJudge::Judge({.ParamType = one.Type, .Param1 = one.Param, .Param2 = one.Value}),
              one.Verdict)
        << one.Param << one.Value;
  }
  // An id without a judgement gives no verdict either.
  EXPECT_EQ(NPCJudge::Judge(999), std::nullopt);
  mio.Step();
}

}  // namespace

}  // namespace Zorvan
