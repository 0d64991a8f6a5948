/*
 * Plays emotes through the panel, or directly on the player, and checks what the same person and
 * others nearby see of them. A test lets visitors arrive, opens a tab or chooses an emote, moves
 * time on, and then compares what is playing, which effects or balloons exist and whether the
 * player can walk again. Each visitor has an app of their own, so work on one person's state runs
 * inside that visitor's In. The later tests change some master data rows first, for one-time
 * emotes, added tabs, area motions and a smaller balloon.
 */
#include <cstdint>
#include <vector>

#include "app/audio/SoundManager.h"
#include "app/avatar/emote/EffectController.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/group/NetworkGroupEmote.h"
#include "app/emote/panel/EmoteScrollItem.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/npc/screens/SerifConversationView.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/EmoteDataLoader.h"
#include "app/user/SignedIn.h"
#include "app/world/interactables/kinds/InteractableBookShelf.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/realtime/SessionShutdownReason.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/record/Decimal.h"
#include "engine/store/FileStore.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "tests/app/emote/EmoteTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

// These ids must match the emote rows of the master data. Popper begins a sequence whose next
// steps are 42 and 43, so the tests also count on from it.
constexpr int Wave = 1, Dance = 6, Cheer = 7, Heart = 12, Popper = 41;

// Gives the ids in the order of the rows, so a comparison checks the sorting as well as the
// content. The panel must be open, since the list is looked up inside emotePage.
std::vector<int> Listed(Visitor& person) {
  std::vector<int> ids;
  for (const auto& row : person.Find<LoopList<EmoteScrollItem>>("emotePage/scroll")->Rows())
    ids.push_back(row.Data.id);
  return ids;
}

TEST_F(EmoteTest, AnEmoteIsSeenByOthersAndLeadsTheRecentOnes) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Open(mio);
  // Nothing has been used yet, so the panel opens on an ordinary tab instead of the recent one.
  EXPECT_EQ(Listed(mio), (std::vector{1, 2, 3, 4, 13}));
  EXPECT_FALSE(mio.Find<Toggle>("oneTimeToggle")->IsInteractable());
  mio.Tap("emote1/button");
  // Emote 2 is pressed right after emote 1, with no time between. The first choice must hold, so
  // riku sees 1 and never gets to 2.
  mio.Find<Button>("emote2/button")->Click();
  mio.Step(0.5);
  EXPECT_EQ(Playing(riku, mio), Wave) << "the second tap came too soon";
  EXPECT_FALSE(mio.Find("emotePage"));

  Choose(mio, "danceCameraToggle", Dance);
  mio.Step(5);
  EXPECT_EQ(Playing(riku, mio), Dance) << "a dance has no end of its own";
  EXPECT_TRUE(Seen<EffectController>(riku));
  // Walking is what ends a dance, and both the motion and its effect must go on riku's side too.
  mio.WalkTo({2, 0, 0});
  EXPECT_SOON(mio, Playing(riku, mio) == 0 && !Seen<EffectController>(riku));
  Open(mio);
  // Now the recent emotes come up first, the newest at the head: Dance (6) was used after Wave
  // (1).
  EXPECT_EQ(Listed(mio), (std::vector{Dance, Wave}));
}

TEST_F(EmoteTest, SomeClothesBringAnEmoteAndEmptyTabsTellWhatBelongsThere) {
  constexpr int Headphones = 4024, SingAlong = 71;
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& mio =
      Arrive({.Outfit = {2011, 2021, 2031, 2041, 2051, 2061, 3031, 3041, 3061, Headphones}});
  // riku has used nothing and wears nothing that brings an emote, so both tabs must show their
  // explaining text instead of an empty list.
  Open(riku, "recentUsedEmoteToggle");
  riku.WaitForText("最近使ったエモート");
  riku.Tap("usableEquipToggle");
  riku.WaitForText("身につけると、ここに出ます");

  // The headphones, item 4024, are what puts emote 71 into this tab, and it is the only row there.
  Open(mio, "usableEquipToggle");
  EXPECT_EQ(Listed(mio), std::vector{SingAlong});
  mio.Tap("emote71/button");
  riku.Until([&] { return Playing(riku, mio) == SingAlong; }, "the song");
}

TEST_F(EmoteTest, WhoWalksOnWhileTheDanceBeginsIsSeenWalking) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  // The key is pressed and not let go in this test, so mio is walking before, during and after the
  // start of the dance.
  mio.In([] { Input::Current().FeedKey(Key::W, true); });
  // Only the six frames around the start are slowed by 0.2. What mio sends afterwards has no such
  // delay, so news of the walk follows close on the dance.
  mio.In([] { MemoryNetwork::Current().Weather().Delay = 0.2; });
  mio.Player()->EmoteExecute(Dance);
  mio.Frames(6);
  mio.In([] { MemoryNetwork::Current().Weather().Delay = 0; });
  mio.Until([&] { return Playing(riku, mio) == Dance; }, "the other to see it", 2);
  mio.Step(2);
  // Seeing the dance for a moment is fine, but riku must not be left with a dancing copy of
  // someone who walks.
  EXPECT_SOON(mio, Playing(riku, mio) == 0);
}

TEST_F(EmoteTest, WhoTurnsToASelfieAsTheDanceBeginsIsNotSeenDancingOn) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  // Asks riku's copy of mio, not mio's own player. The lookup runs inside riku.In because
  // Instance() depends on whose app is current.
  const auto isSeenDancing = [&] {
    return riku.In([&] {
      const auto& members = LiveSessionManager::Instance()->MemberManager();
      return members.TryGetMember(mio.CharacterId)->Character()->EmoteController()->IsPlaying();
    });
  };
  mio.Tap("CameraButton/button");
  mio.WaitUntilReady("selfieButton/button");
  // The camera is open at this point, so the dance is started on the player directly and not
  // through the panel.
  mio.In([] { PlayerDataManager::Current().PlayerCharacter->EmoteExecute(Dance); });
  EXPECT_SOON(mio, isSeenDancing());
  mio.Press("selfieButton/button");
  EXPECT_SOON(mio, !isSeenDancing());
}

TEST_F(EmoteTest, TheListAlsoOpensWhenNothingCanBeRemembered) {
  Visitor& mio = Arrive();
  // A folder in the file's place refuses it, as a full disk does.
  mio.In([] {
    const FileStore& files = Platform::Current().Data();
    // The file has to go first, since a folder cannot take a name that is still in use. The inner
    // folder keeps the outer one from being empty, so a plain delete or rename does not clear it
    // away.
    files.Delete("Data/emoteLocalData.json");
    files.CreateFolder("Data/emoteLocalData.json/full");
  });
  Open(mio);
  EXPECT_EQ(Listed(mio), (std::vector{1, 2, 3, 4, 13}));
  // The exchange reads the failures and empties the list in one step, so the expected ones do not
  // stay on record for this visitor.
  EXPECT_FALSE(std::exchange(mio.Failures, {}).empty()) << "else this tries nothing";
}

TEST_F(EmoteTest, NeitherALateEffectNorARefusedEmoteIsLeftBehind) {
  Visitor& mio = Arrive();
  mio.Player()->EmoteExecute(Dance);
  // The dance is replaced at once, while its effect may still be loading. An effect that arrives
  // late must not show up beside the wave.
  mio.Player()->EmoteExecute(Wave);
  mio.Step(0.5);
  EXPECT_FALSE(Seen<EffectController>(mio));
  constexpr int SeatedWave = 101;
  // mio is standing, so this emote is refused. The refusal must not leave the walk locked.
  mio.Player()->EmoteExecute(SeatedWave);
  mio.Step(4);
  EXPECT_TRUE(CanWalk(mio));
}

TEST_F(EmoteTest, WhatIsUnseenIsMarkedUntilItsTabWasShown) {
  Visitor& mio = Arrive();
  std::vector<std::int64_t> seen = EmoteDataLoader::LoadLocalData();
  // Only 5014 is taken out and the rest stays seen, so exactly one thing is new: the item behind
  // emote 14.
  std::erase(seen, 5014);
  EmoteDataLoader::LocalDataSave(seen);
  // The saved list was changed without the panel, so the badge has to be worked out again before
  // it is looked at.
  GlobalUIManager::Current().UpdateEmoteButtonNotificationState();
  EXPECT_TRUE(mio.Find("EmoteButton/badge"));
  Open(mio);
  EXPECT_TRUE(mio.Find("negativeCameraToggle/notification"));
  EXPECT_FALSE(mio.Find("selfCameraToggle/notification"));

  mio.Tap("negativeCameraToggle");
  AwaitRest(mio);
  EXPECT_EQ(Listed(mio), (std::vector{14, 5, 11}));
  // Showing the tab clears the marks on the tab and on the emote button, but the row keeps its own
  // icon so the player can still tell which emote is new.
  EXPECT_TRUE(mio.Find("emote14/newIcon"));
  EXPECT_FALSE(mio.Find("negativeCameraToggle/notification"));
  EXPECT_FALSE(mio.Find("EmoteButton/badge"));
}

TEST_F(EmoteTest, ASequenceWaitsForItsTapAndGivesTheStickBack) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  const auto sequences = GlobalUIManager::Current().SequentialEmoteController;
  Choose(mio, "actionCameraToggle", Popper);
  mio.Step(8);
  // Eight seconds on, the sequence still holds the player, because its first step has no end until
  // the button is tapped.
  EXPECT_FALSE(CanWalk(mio));
  mio.Tap("emoteButton");
  // One tap runs the remaining steps by themselves: 42, then 43, then 0, which means that nothing
  // plays any more.
  for (const int step : {42, 43, 0})
    mio.Until([&] { return Playing(mio, mio) == step; }, "the next step", 8);
  EXPECT_SOON(mio, !sequences->IsPlaySequentialEmote() && CanWalk(mio));

  Choose(mio, "actionCameraToggle", Popper);
  mio.WaitFor("emoteButton");
  // In the second round the sequence is left waiting and a plain emote is chosen instead. The
  // button must go, riku must see the wave, and the walk must be free without the tap ever coming.
  Choose(mio, "positiveCameraToggle", Wave);
  mio.WaitUntilGone("emoteButton");
  mio.Until([&] { return Playing(riku, mio) == Wave; }, "the other to see it", 1);
  EXPECT_SOON(mio, CanWalk(mio));
}

TEST_F(EmoteTest, WhoComesWhileAPopperWaitsSeesIt) {
  Visitor& mio = Arrive();
  Choose(mio, "actionCameraToggle", Popper);
  mio.WaitFor("emoteButton");
  // riku arrives after the popper was taken out, so it must be rebuilt from mio's current state
  // and not from a message sent at the start.
  Visitor& riku = Arrive({.Name = "リク"});
  // Looks for the popper below riku's copy of mio. Only the session is fetched inside riku.In; the
  // search then works on the objects it leads to.
  const auto holdsIt = [&] {
    const auto session = riku.In([] { return LiveSessionManager::Instance(); });
    const NetworkAvatarModel* member = session->MemberManager().TryGetMember(mio.CharacterId);
    return member->Owner()->FindDescendant("popper(Clone)") != nullptr;
  };
  EXPECT_SOON(mio, holdsIt());
  mio.Tap("emoteButton");
  EXPECT_SOON(mio, Playing(riku, mio) == Popper + 1);
  mio.Until([&] { return CanWalk(mio); }, "the end", 20);
  EXPECT_SOON(mio, !holdsIt());

  // Something worn has been given away.
  Choose(mio, "actionCameraToggle", Popper);
  mio.WaitFor("emoteButton");
  // Replacing the avatar gives the player a new body, even with the same clothes. The waiting
  // sequence must end with the old one, taking the popper from riku's view and giving mio the walk
  // back.
  mio.Await([&] { return mio.Player()->ReplaceAvatarAsync(SignedIn::Character().Avatar); });
  EXPECT_SOON(mio, !holdsIt() && CanWalk(mio));
}

TEST_F(EmoteTest, AnotherEmoteTakesThePlaceOfASequence) {
  Visitor& mio = Arrive();
  Choose(mio, "actionCameraToggle", Popper);
  mio.WaitFor("emoteButton");
  // As the button of an area does.
  mio.Player()->EmoteExecute(Dance);
  // This leaves time for the broken-off sequence to clean up after itself, which is when it could
  // wrongly stop the dance that followed it.
  mio.Step(2);
  EXPECT_EQ(Playing(mio, mio), Dance) << "the end of the sequence does not end the dance";
  EXPECT_FALSE(mio.Find("emoteButton"));
  EXPECT_TRUE(mio.Find("moveStick"));
  mio.WalkTo({2, 0, 0});
  mio.Step(1);
  EXPECT_TRUE(CanWalk(mio));
}

TEST_F(EmoteTest, ASequenceThatEndsDuringATalkGivesTheStickBackToo) {
  Visitor& mio = Arrive();
  Choose(mio, "actionCameraToggle", Popper);
  mio.WaitFor("emoteButton");
  mio.Tap("emoteButton");
  // The talk stays open until these lines are completed, so the test decides when it ends.
  const auto lines = std::make_shared<SerifConversationView::Lines>();
  mio.Await([&] {
    return MainSystem::Instance()->ViewManager->ChangeViewAsync<SerifConversationView>({lines});
  });
  const auto sequences = GlobalUIManager::Current().SequentialEmoteController;
  // The sequence must still be running once the talk is open, otherwise its end would not fall
  // into the talk and the rest would prove nothing.
  ASSERT_TRUE(sequences->IsPlaySequentialEmote());
  mio.Until([&] { return !sequences->IsPlaySequentialEmote(); }, "the last step", 20);
  // The stick is not on show during the talk, so the sequence cannot simply bring it up when it
  // ends. It has to be back once the talk closes.
  lines->Complete();
  mio.WaitFor("moveStick");
}

TEST_F(EmoteTest, ABookHoldsItsReaderUntilItIsPutBack) {
  Visitor& mio = Arrive();
  // A small shelf is built by hand: the book is a child of the shelf and carries the tag, and the
  // stand is a child of the book. The stand's place, Z 2, is where the reader is expected below.
  SceneObject* slot = SceneObject::Create("book1", SceneObject::Create("shelf"));
  slot->Tag = "InteractableBookshelf";
  SceneObject::Create("stand", slot)->SetPosition({1, 0, 2});
  const Ref<PlaybackEmote> reader = mio.Player()->EmoteController();
  reader->InteractWithObject(slot);
  // Even the question whether to read holds the player, so cancelling has to free her again.
  EXPECT_SOON(mio, !CanWalk(mio));
  mio.Tap("cancelButton");
  EXPECT_SOON(mio, CanWalk(mio));

  // The first okButton starts the reading and the second puts the book back. Between the two the
  // reader stands at the stand and cannot walk.
  reader->InteractWithObject(slot);
  mio.Tap("okButton");
  mio.WaitForText("本②");
  AwaitRest(mio);
  EXPECT_NEAR(mio.Position().Z, 2, 0.05);
  EXPECT_FALSE(CanWalk(mio));
  mio.Tap("okButton");
  mio.Until([&] { return CanWalk(mio); }, "the book to be put back", 5);

  // What she wears may run out while she reads.
  reader->InteractWithObject(slot);
  mio.Tap("okButton");
  mio.WaitForText("本②");
  // The body that took the book is gone after this. Putting the book back must work on the new
  // body, or the player would stay held.
  mio.Await([&] { return mio.Player()->ReplaceAvatarAsync(SignedIn::Character().Avatar); });
  mio.Tap("okButton");
  mio.Until([&] { return CanWalk(mio); }, "a new body to be free", 5);
}

TEST_F(EmoteTest, AnEmoteIsHeardUnlessTheWholeAppIsMuted) {
  Visitor& mio = Arrive();
  SoundManager& sound = SoundManager::Current();
  // Music and ambience are switched off so that what remains in the mix can only come from the
  // emote. The casts give both settings one pointer type, which the braced list needs.
  for (SoundSettings* other : {static_cast<SoundSettings*>(&sound.BgmSettings),
                               static_cast<SoundSettings*>(&sound.AmbientSettings)}) {
    other->IsOn.Set(false);
  }
  // This mute stays on in both rounds, and the emote must be heard all the same. Only the master
  // switch may silence it.
  sound.SetForceMuteSePlayer(true);
  for (const bool isOn : {true, false}) {
    sound.VolumeAdjustmentSetting.MasterAdjustmentSettings.IsOn.Set(isOn);
    Choose(mio, "danceCameraToggle", Cheer);
    mio.Step(0.65);
    std::vector<float> samples(9600);
    // Mixing by hand gives the sound that would be played at this moment of the emote. A peak
    // above 0.001 counts as heard, which must be so with the master on and not with it off.
    Platform::Current().Audio().Mix(samples);
    EXPECT_EQ(std::ranges::max(samples) > 0.001f, isOn);
    mio.Step(2);
  }
}

// Rows that the demo city does without.
class SpecialEmoteTest : public EmoteTest {
 protected:
  static constexpr int RiddleRoof = 901;

  // Hands the base fixture a function that changes the master data, so every test of this class
  // runs with all of these rows.
  SpecialEmoteTest()
      : EmoteTest([](AllMasterdata& master) {
          MasterEmote& heart = RowOf(master.MasterEmotes, Heart);
          heart.EmoteType = EnumEmoteType::ONCE_EMOTE;
          heart.Category = EnumEmoteCategory{99};
          // Two rows of the same item let a new player start with two uses of Heart, shown as × 2.
          for (const int id : {9001, 9002})
            master.MasterInitialItems.Add({.Id = id, .ItemId = 5012});
          master.MasterEmotesGroup.Add({.Id = 9001, .GroupId = 7005, .EmotesId = Heart});
          // No such picture exists, so the popper's sequence breaks off with a failure on its way.
          RowOf(master.MasterSequentialEmotes, 1).PlayTypeParam1 = "emote/missing.png";
          // The balloon is full with three people, so three visitors are enough to burst it.
          RowOf(master.MasterGroupEmotes, 1).TargetNum = 3;

          // 7 is added before 3 on purpose: tabs in the order of the rows would then differ from
          // tabs in the order of their ids.
          for (const int id : {7, 3}) {
            master.MasterEmoteAddCategory.Add({id, 1, "emote/bow.png", "emote/wave.png", 0,
                                               DateTime(2000, 1, 1), DateTime(2099, 1, 1)});
          }
          // The time of this tab ended in 2001, so it must not appear even though emote 4 is put
          // into it below.
          master.MasterEmoteAddCategory.Add({5, 1, "emote/bow.png", "emote/wave.png", 0,
                                             DateTime(2000, 1, 1), DateTime(2001, 1, 1)});
          RowOf(master.MasterEmotes, 2).AddCategory = Decimal(7);
          RowOf(master.MasterEmotes, 3).AddCategory = Decimal(3);
          RowOf(master.MasterEmotes, 4).AddCategory = Decimal(5);

          // The roof gets a motion group with a single motion, a wave that may be done once and
          // asks first.
          AddPlace(master, RiddleRoof, EnumAreaType::ROOF).AreaMotionGroupId = 9;
          master.MasterAreaMotions.Add({.Id = 90,
                                        .GroupId = 9,
                                        .MotionId = Wave,
                                        .AssetId = "emote/wave.png",
                                        .OnceOnly = true,
                                        .OnceOnlyMessage = "一度だけです"});
        }) {}
};

TEST_F(SpecialEmoteTest, AOneTimeEmoteSpendsAnItemEachTime) {
  Visitor& mio = Arrive();
  for (const char* left : {"× 2", "× 1"}) {
    Open(mio, "recentUsedEmoteToggle");
    // Each use adds one recent emote at most: the first round has 0 rows and 0 requests, the
    // second 1 row and 1 request.
    EXPECT_EQ(Listed(mio).size(), Asked("/item/useOnceEmote"));
    mio.Tap("oneTimeToggle");
    EXPECT_EQ(mio.TextOf("emote12/valueText"), left);
    mio.Tap("emote12/button");
    EXPECT_SOON(mio, Playing(mio, mio) == Heart);
    EXPECT_SOON(mio, Playing(mio, mio) == 0);
  }
  EXPECT_EQ(Asked("/item/useOnceEmote"), 2u);
  Open(mio);
  // Both items are spent, so the tab has nothing to offer and can no longer be chosen.
  EXPECT_FALSE(mio.Find<Toggle>("oneTimeToggle")->IsInteractable());
}

TEST_F(SpecialEmoteTest, AddedTabsStandByTheirIdsWhileTheyApply) {
  Visitor& mio = Arrive();
  Open(mio, "category1");
  EXPECT_EQ(Listed(mio), (std::vector{27, 23}));
  // The tabs for 1, 3 and 7 must stand at places 1, 2 and 3, so place 0 belongs to something else.
  int position = 1;
  for (const char* tab : {"category1", "category3", "category7"})
    EXPECT_EQ(mio.Find(tab)->SiblingIndex(), position++);
  EXPECT_FALSE(mio.Find("category5"));

  // Tabs depend on the place as well: on the roof category7 still holds emote 2, while category1
  // is gone.
  mio.GoTo(RiddleRoof);
  Open(mio, "category7");
  EXPECT_EQ(Listed(mio), std::vector{2});
  EXPECT_FALSE(mio.Find("category1"));
}

TEST_F(SpecialEmoteTest, ASequenceThatFailsLetsThePlayerGoInEverybodysEyes) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  // Reads the motion state of riku's copy of mio. Any state but the default one counts as posing,
  // whichever step is playing.
  const auto isPosing = [&] {
    return riku.In([&] {
      const auto* member =
          LiveSessionManager::Instance()->MemberManager().TryGetMember(mio.CharacterId);
      return !member->Character()->MotionController()->IsDefaultState();
    });
  };
  Choose(mio, "actionCameraToggle", Popper);
  mio.Until(isPosing, "the first step", 3);
  mio.Until([&] { return !mio.Failures.empty(); }, "the missing picture", 10);
  // This failure was expected. Clearing it leaves the list free for those that were not.
  mio.Failures.clear();
  EXPECT_FALSE(GlobalUIManager::Current().SequentialEmoteController->IsPlaySequentialEmote());
  EXPECT_TRUE(CanWalk(mio));
  // Freeing mio on her own device is not enough, since riku's copy would otherwise stand in the
  // pose for good.
  EXPECT_SOON(mio, !isPosing());
}

TEST_F(SpecialEmoteTest, AOnceOnlyMotionAsksAndIsThenSpent) {
  Visitor& mio = Arrive({}, RiddleRoof);
  // With one motion in the group only the left button is filled.
  EXPECT_FALSE(mio.Find("areaMotionRightButton"));
  mio.Tap("areaMotionLeftButton/button");
  mio.WaitForText("一度だけです");
  mio.Tap("cancelButton");
  // Cancelling must not use the motion up, so the same button can ask again, and nothing plays
  // before the answer.
  mio.Tap("areaMotionLeftButton/button");
  EXPECT_EQ(Playing(mio, mio), 0);
  mio.Tap("okButton");
  EXPECT_SOON(mio, Playing(mio, mio) == Wave);
  AwaitRest(mio);
  EXPECT_FALSE(mio.CanPress("areaMotionLeftButton/button"));
}

TEST_F(SpecialEmoteTest, TheBalloonCountsEachPersonOnceAndBurstsForAll) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Visitor& hana = Arrive({.Name = "ハナ"});
  riku.StandAt({2, 0, 2});
  Choose(riku, "danceCameraToggle", Cheer);
  mio.Step(2);
  // One person cheering alone brings up no balloon. It takes a second one nearby.
  EXPECT_FALSE(Seen<NetworkGroupEmote>(mio));
  Choose(mio, "danceCameraToggle", Cheer);
  EXPECT_SOON(mio, Seen<NetworkGroupEmote>(hana) && Seen<NetworkGroupEmote>(riku));
  // The balloon hangs where riku stands, X 2, who began to cheer first, and not at mio who joined.
  EXPECT_NEAR(Seen<NetworkGroupEmote>(hana)->Owner()->Position().X, 2, 0.1);

  // None of these three calls may raise the count from 2. The first names riku, who is counted
  // already, the second names hana though riku sends it, and the third comes from hana herself but
  // with 20 in place of 2.
  riku.In([&] {
    Seen<NetworkGroupEmote>(riku)->SetUserIdRpc(2, riku.UserId);
    Seen<NetworkGroupEmote>(riku)->SetUserIdRpc(2, hana.UserId);
  });
  hana.In([&] { Seen<NetworkGroupEmote>(hana)->SetUserIdRpc(20, hana.UserId); });
  mio.Step(1);
  EXPECT_EQ(Seen<NetworkGroupEmote>(hana)->PlayCount(), 2);

  Choose(hana, "danceCameraToggle", Cheer);
  EXPECT_SOON(mio, Seen<NetworkGroupEmote>(riku)->PlayCount() == 3);
  // The references are taken while the balloon still exists. Each turns false when its object is
  // destroyed, so the loop below shows that the burst reached all three.
  const Ref<NetworkGroupEmote> copies[] = {
      Seen<NetworkGroupEmote>(mio), Seen<NetworkGroupEmote>(riku), Seen<NetworkGroupEmote>(hana)};
  mio.Step(7);
  for (const Ref<NetworkGroupEmote>& copy : copies) EXPECT_FALSE(copy);
}

TEST_F(EmoteTest, ThoseWhoBeginAtOnceShareOneBalloon) {
  std::vector<Visitor*> people;
  for (const char* name : {"ミオ", "リク", "ハナ"}) people.push_back(&Arrive({.Name = name}));
  // The tabs are opened before the network gets worse, so that only the start of the cheer is
  // exposed to delay and loss.
  for (Visitor* person : people) Open(*person, "danceCameraToggle");
  for (Visitor* person : people)
    person->In([] { MemoryNetwork::Current().Weather() = {.Delay = 0.15, .Loss = 0.05}; });
  // No time passes between the presses, so each begins before hearing of the others. They still
  // have to agree on one balloon that counts all three.
  for (Visitor* person : people) person->Press("emote" + std::to_string(Cheer) + "/button");
  people[0]->Step(2.5);
  for (Visitor* person : people) {
    const auto balloons = person->GetApp().Scenes().FindAll<NetworkGroupEmote>();
    ASSERT_EQ(balloons.size(), 1u);
    EXPECT_EQ(balloons[0]->PlayCount(), 3);
  }
}

TEST_F(EmoteTest, NoOtherBalloonFollowsAFullOne) {
  std::vector<Visitor*> people;
  for (const char* name : {"ミオ", "リク", "ハナ", "ユナ"}) people.push_back(&Arrive({.Name = name}));
  for (Visitor* person : people) Open(*person, "danceCameraToggle");
  for (Visitor* person : people) {
    person->Press("emote" + std::to_string(Cheer) + "/button");
    // The short pause lets each cheer reach the others before the next begins, so the later ones
    // should join the balloon and not put up one of their own.
    person->Step(0.4);
  }
  people[0]->Step(1.5);
  const auto balloons = people[0]->GetApp().Scenes().FindAll<NetworkGroupEmote>();
  ASSERT_EQ(balloons.size(), 1u);
  EXPECT_EQ(balloons[0]->PlayCount(), 4);
}

TEST_F(EmoteTest, NobodyCheersWithOneWhoHasTurnedToSomethingElse) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Choose(mio, "danceCameraToggle", Cheer);
  EXPECT_SOON(mio, Playing(riku, mio) == Cheer);
  mio.Step(1);
  // The text takes the place of the cheer, so riku, who cheers afterwards, finds nobody to share a
  // balloon with.
  mio.In([&] { mio.Player()->TextEmoteExecute("やあ"); });
  mio.Step(1);
  Choose(riku, "danceCameraToggle", Cheer);
  mio.Step(2.5);
  EXPECT_FALSE(Seen<NetworkGroupEmote>(riku));
}

TEST_F(EmoteTest, ABalloonOutlivesItsStarterUntilItsTimeIsUp) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  Choose(mio, "danceCameraToggle", Cheer);
  EXPECT_SOON(mio, Playing(riku, mio) == Cheer);
  Choose(riku, "danceCameraToggle", Cheer);
  mio.WaitFor("timeText", 3);
  // riku's cheer brought the balloon up. When riku leaves, mio must keep it, see the countdown go
  // on to 3 and then see it burst.
  riku.Await(
      [] { return LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Ok); });
  mio.Until([&] { return mio.TextOf("timeText") == "3"; }, "the countdown", 15);
  mio.Until([&] { return !Seen<NetworkGroupEmote>(mio); }, "the burst", 10);
  EXPECT_FALSE(mio.Find("timeText"));
}

TEST_F(EmoteTest, NobodyPutsUpABalloonThatStays) {
  Visitor& mio = Arrive();
  Visitor& riku = Arrive({.Name = "リク"});
  constexpr float Weeks = -2'000'000;
  // The balloons are sent as bare spawn messages, without any cheer. The slots must stand in the
  // order in which NetworkGroupEmote reads them; the second carries a time far below zero.
  riku.In([&] {
    for (const int kind : {1, 99}) {
      LiveSessionManager::Instance()->Runner()->Send(Messages::Spawn{
          .Description = {.Template = NetworkGroupEmote::Key,
                          .IsShared = true,
                          .Slots = {ToWire(kind), ToWire(Weeks), ToWire(3)}}});
    }
  });
  mio.WaitFor("timeText", 3);
  // riku is still connected here, so the time text has to vanish by itself and not because its
  // sender left.
  mio.Step(20);
  EXPECT_FALSE(mio.Find("timeText"));
  riku.Await(
      [] { return LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Ok); });
  mio.Step(1);
  // Once riku has gone, nothing of either balloon may remain on mio's side.
  EXPECT_FALSE(Seen<NetworkGroupEmote>(mio));
}

}  // namespace

}  // namespace Zorvan
