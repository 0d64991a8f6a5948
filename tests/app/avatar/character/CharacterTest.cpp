/*
 * Puts characters on a floor and checks how they walk, change clothes, play emotes, hide and cross
 * zones. Arrive creates a character in the account's own avatar and lets two frames pass, so a
 * test starts with a dressed body. From there the tests feed keys or call the character, advance
 * frames or time, and read the scene tree, the recorded callbacks or the requests that reached the
 * city. A Ref to a body or character turns false once its object is destroyed, which is how
 * several tests see that something has gone.
 */
#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/character/CharacterRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/character/LiveCharacterCameraTrigger.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/avatar/character/RoomCharacter.h"
#include "app/avatar/character/RoomCharacterNameplateSource.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/BlobShadow.h"
#include "engine/render/LODGroup.h"
#include "engine/render/Outline.h"
#include "tests/app/avatar/AvatarTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

using namespace Wardrobe;

class CharacterTest : public AvatarTest {
 protected:
  CharacterTest() {
    App().GetApp().Scenes().Open("Yard", SceneMode::Single, [] {});
    SceneObject* floor = SceneObject::Create("floor");
    // The box is one unit high around Y -0.5, so its top lies at 0, the height at which Arrive
    // puts characters.
    floor->SetLocalPose({0, -0.5f, 0}, {}, {60, 1, 60});
    floor->Add<BoxCollider>();
  }

  template <class T>
  Ref<T> Arrive() {
    const Ref<T> character = Characters::Create<T>();
    // Members arrive nine units away, so that they do not stand inside a player who arrives at the
    // origin in the same test.
    character->Owner()->SetPosition({0, 0, std::is_same_v<T, LiveCharacter> ? 9.f : 0});
    Await(character->InitializeAsync(Own().Avatar));
    App().Frames(2);
    return character;
  }
  static Ref<CharacterBase> Player() { return PlayerDataManager::Current().PlayerCharacter; }
  // Gives two copies of one item and puts on the copy called "fan", while "spare" stays in the
  // inventory. The change goes through the city, and its answer becomes the account's avatar.
  void WearFanWithSpare() {
    Give(Fan, "fan");
    Give(Fan, "spare");
    // The request starts from the parts already worn, so the fan is added to them.
    auto parts = AvatarData::CreateUpdateRequestPartsFromAvatar(*Own().Avatar);
    parts.push_back(AvatarData::CreateAvatarFromParts("fan", Fan));
    Own().UpdateAvatarData(Await(NetworkClientCharacter::Current().RequestCharacterUpdateAvatar(
        Own().Avatar->AvatarId, parts)));
  }
  // The character id of somebody else in the city.
  std::string MeetFriend() {
    // Declared before the phone that keeps its data here, and so destroyed after it.
    const TemporaryFolder folder;
    Phone other(Town, folder.Path());
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
    other.ArriveAsGuest("Ren");
    // Own() answers for the guest as long as the second phone exists. The id is copied into the
    // result before that phone is destroyed.
    return Own().ID;
  }
};

TEST_F(CharacterTest, OnlyAKeyThatWentDownDuringAPauseAndIsStillHeldCountsAfterIt) {
  const auto player = Arrive<RoomCharacter>();
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(player);
  player->SetUserControlCharacter(true);
  // Holds the player, plays the given key states during the hold, releases it and tells whether
  // the player then moves. The key is left as the last state put it, so the order of the calls
  // below matters.
  const auto walksAfter = [&](std::vector<bool> keyDuringPause) {
    PlayerHold standing = PlayerHold::Take();
    App().Frames(2);
    for (const bool isDown : keyDuringPause) {
      Input::Current().FeedKey(Key::W, isDown);
      App().Frames(3);
    }
    // Assigning an empty hold gives up the one taken above. The frames after it pass before the
    // starting point is read, so only movement after the release is measured.
    standing = {};
    App().Frames(3);
    const Vector3 from = player->Owner()->Position();
    App().Step(0.5);
    return Vector3::Distance(player->Owner()->Position(), from) > 0.3f;
  };
  EXPECT_FALSE(walksAfter({true, false}));
  EXPECT_TRUE(walksAfter({true}));
  // W is still down from the call before, and nothing is fed during this pause. A key held since
  // before the hold does not count until it is pressed again.
  EXPECT_FALSE(walksAfter({})) << "the key that led into the pause";
}

TEST_F(CharacterTest, ThePlayerWalksUnlessPausedAndTellsTheServerEveryTenMinutes) {
  // Clears the log before the arrival, so that the first heartbeat below belongs to this player.
  Town.Script().ForgetRequests();
  const auto player = Arrive<RoomCharacter>();
  EXPECT_EQ(Player().Get(), player.Get());
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(player);
  player->SetUserControlCharacter(true);

  Input::Current().FeedKey(Key::W, true);
  App().Step(1);
  const PlayerHold standing = PlayerHold::Take();
  App().Frames(3);
  const Vector3 halt = player->Owner()->Position();
  // The player set out from the origin, so the length of the position is the distance walked in
  // one second, between 1.2 and 1.8.
  EXPECT_NEAR(halt.Length(), 1.5f, 0.3f);
  // A key pressed during the hold must not move the player either.
  Input::Current().FeedKey(Key::D, true);
  App().Step(1);
  EXPECT_LT(Vector3::Distance(player->Owner()->Position(), halt), 0.01f);

  EXPECT_EQ(Asked("/user/heartbeat"), 1u);
  // 600 seconds are the ten minutes after which the next heartbeat is due.
  App().GetApp().Time().Advance(600);
  App().Frames(5);
  EXPECT_EQ(Asked("/user/heartbeat"), 2u);

  // A member's departure must leave the registered player alone; only the player's own destruction
  // clears it and ends the heartbeats.
  Destroy(Arrive<LiveCharacter>()->Owner());
  App().Frames(2);
  EXPECT_TRUE(Player());
  Destroy(player->Owner());
  App().Frames(1);
  EXPECT_FALSE(Player());
  App().GetApp().Time().Advance(600);
  App().Frames(5);
  EXPECT_EQ(Asked("/user/heartbeat"), 2u);
}

TEST_F(CharacterTest, ANewModelTakesThePlaceOfTheOldOnlyWhenItIsWhole) {
  const auto member = Arrive<LiveCharacter>();
  const Ref<CharacterAvatar> old = member->CharacterAvatar;
  EXPECT_FALSE(member->Outline()->IsEnabled());
  // Initializing again hands back the avatar that is already there, whatever clothes are asked
  // for. Changing them takes ReplaceAvatarAsync.
  EXPECT_EQ(Await(member->InitializeAsync(Wearing({Cat}))), old);

  int setUps = 0;
  member->AvatarSetUpObservable().Subscribe(member, [&] { ++setUps; });
  const auto one = member->ReplaceAvatarAsync(Wearing({Bob, Hoodie}));
  // Started while the first replacement is still under way. Both finish and report a set-up, but
  // only one body and one shadow may remain.
  const auto other = member->ReplaceAvatarAsync(Wearing({Twintails, Overall}));
  EXPECT_TRUE(old && member->IsAvatarVisible());
  Await(one);
  Await(other);

  EXPECT_EQ(setUps, 2);
  EXPECT_FALSE(old);
  EXPECT_EQ(member->Owner()->AllInChildren<CharacterAvatar>().size(), 1u);
  EXPECT_EQ(member->Owner()->AllInChildren<BlobShadow>().size(), 1u);
  const LOD& level = member->Get<LODGroup>()->LODs().at(0);
  EXPECT_EQ(level.ScreenHeight, 0.06f);
  // The level of detail must list the renderers of the new body and none of the old: no empty
  // entries, and as many as are found under the owner.
  EXPECT_EQ(std::ranges::count(level.Renderers, nullptr), 0);
  EXPECT_EQ(level.Renderers.size(), member->Owner()->AllInChildren<Renderer>().size());
}

TEST_F(CharacterTest, ANewModelDancesOn) {
  constexpr int Dance = 6;
  const auto member = Arrive<LiveCharacter>();
  std::vector<int> told;
  member->ExecuteEmoteId.SubscribeChanges(member, [&](int id) { told.push_back(id); });
  const auto isDancing = [&] { return !member->MotionController()->IsDefaultState(); };
  member->EmoteExecute(Dance);
  EXPECT_SOON(App(), isDancing());
  Await(member->ReplaceAvatarAsync(Wearing({Bob, Hoodie})));
  App().Step(1);
  EXPECT_TRUE(isDancing());
  // The second entry comes from the change of clothes, which announces the emote again for the new
  // body.
  EXPECT_EQ(told, (std::vector{Dance, Dance}));

  // A phrase has ended it, although the emote is still known.
  member->TextEmoteExecute("Hello");
  App().Step(0.3);
  Await(member->ReplaceAvatarAsync(Wearing({Bob})));
  App().Step(1);
  EXPECT_FALSE(isDancing());
}

TEST_F(CharacterTest, WhoIsHiddenStaysSoInOtherClothes) {
  const auto member = Arrive<LiveCharacter>();
  // Hiding belongs to the character and not to the body, so a body that arrives later has to take
  // it over.
  member->SetHiddenByCamera(true);
  Await(member->ReplaceAvatarAsync(Wearing({Bob, Hoodie})));
  EXPECT_FALSE(member->IsAvatarVisible());
  member->SetHiddenByCamera(false);
  EXPECT_TRUE(member->IsAvatarVisible());
}

TEST_F(CharacterTest, TheNameplateFloatsJustAboveAHeadThatShows) {
  const auto player = Arrive<RoomCharacter>();
  RoomCharacterNameplateSource plate(*player);
  EXPECT_FALSE(plate.IsEnable());
  plate.SetEnable(true);
  EXPECT_TRUE(plate.IsEnable());
  EXPECT_GT(plate.Position().Y, 1.46f);
  EXPECT_LT(plate.Position().Y, 1.75f);

  player->SetHiddenCharacter(true);
  // Fails if either the plate or the shadow is left. The plate's own switch stays on, which is why
  // it returns below without another SetEnable.
  EXPECT_FALSE(plate.IsEnable() || player->GetInChildren<BlobShadow>());
  player->SetHiddenCharacter(false);
  EXPECT_TRUE(plate.IsEnable() && player->GetInChildren<BlobShadow>());
}

TEST_F(CharacterTest, WhatIsGivenAwayIsNoLongerWorn) {
  WearFanWithSpare();
  const auto player = Arrive<RoomCharacter>();
  // Control is switched on twice. The single profile request counted below shows that this does
  // not make the player react twice to one gift.
  for (const bool isUserControl : {true, false, true})
    player->SetUserControlCharacter(isUserControl);
  const std::string friendId = MeetFriend();

  // Turns false when this body is destroyed, and so tells whether the clothes were rebuilt.
  const Ref<CharacterAvatar> holding = player->CharacterAvatar;
  Town.Script().ForgetRequests();
  Await(NetworkClientPresent::Current().RequestPresentSend(
      friendId, *Own().ItemInventory.TryGetItemByItemId("spare")));
  App().Step(1);
  EXPECT_EQ(Asked("/character/getProfileDetail"), 1u);
  // The spare copy is gone but the worn one is still owned, so the avatar is asked for and the
  // body stays as it is.
  EXPECT_TRUE(holding && holding->Owner()->FindDescendant("fan(Clone)"));

  Await(NetworkClientPresent::Current().RequestPresentSend(
      friendId, *Own().ItemInventory.TryGetItemByItemId("fan")));
  EXPECT_SOON(App(), !(holding || player->Owner()->FindDescendant("fan(Clone)")));
  EXPECT_TRUE(player->IsAvatarVisible());
}

TEST_F(CharacterTest, WhoNeverHeardWhatIsLeftToWearLearnsItAtTheNextPlace) {
  WearFanWithSpare();
  const std::string friendId = MeetFriend();
  Ref<RoomCharacter> player = Arrive<RoomCharacter>();
  player->SetUserControlCharacter(true);
  // Profile requests now get status 200 with a response code and no avatar in the body, so the
  // player cannot learn what is left to wear.
  Town.Script().Always("/character/getProfileDetail",
                       CityScript::Status(200, R"({"responseCode":"2035"})"));
  for (const char* fan : {"spare", "fan"}) {
    Await(NetworkClientInventory::Current().SendPresentAsync(
        friendId, *Own().ItemInventory.TryGetItemByItemId(fan)));
    App().Step(1);
  }
  // Both copies have been given away, but without a usable answer the old body goes on holding the
  // fan.
  EXPECT_TRUE(player->Owner()->FindDescendant("fan(Clone)"));

  // The usual answers must be back before the next arrival, since that is when the player catches
  // up.
  Town.Script().Clear();
  Destroy(player->Owner());
  player = Arrive<RoomCharacter>();
  player->SetUserControlCharacter(true);
  EXPECT_SOON(App(), !player->Owner()->FindDescendant("fan(Clone)"));
}

TEST_F(CharacterTest, AMemberTellsEachEmoteAndIsFeltWhereItSits) {
  const auto member = Arrive<LiveCharacter>();
  std::vector<int> told;
  member->ExecuteEmoteId.SubscribeChanges(member, [&](int id) { told.push_back(id); });
  member->EmoteExecute(3);
  member->EmoteExecute(3);
  // The same id twice is told twice; a notice sent only for a different value would lose the
  // second emote.
  EXPECT_EQ(told, (std::vector{3, 3}));

  member->CreateCameraTrigger();
  const auto* trigger = member->GetInChildren<LiveCharacterCameraTrigger>();
  EXPECT_EQ(trigger->LiveCharacter, member);
  EXPECT_EQ(trigger->Owner()->Layer, ZorvanLayers::Sensor);

  // The second capsule under the owner is the one that follows the body. It starts as a disabled
  // trigger.
  const auto* body = member->Owner()->AllInChildren<CapsuleCollider>().at(1);
  EXPECT_TRUE(body->IsTrigger && !body->IsEnabled());
  // Controller and animator are stopped so that neither overwrites the hips placed by hand below.
  member->SetAvatarControllerActive(false);
  member->CharacterAvatar->Animator->SetEnabled(false);
  member->Owner()->FindDescendant("hips")->SetLocalPosition({0.1f, 0.4f, -0.3f});
  App().Frames(1);
  EXPECT_TRUE(body->IsEnabled());
  // X and Z come from the hips, while Y stays at half the character's height and ignores the 0.4.
  EXPECT_EQ(body->Center, (Vector3{0.1f, Characters::Height / 2, -0.3f}));
  EXPECT_EQ(member->GetInChildren<BlobShadow>()->Owner()->LocalPosition().Z, -0.3f);

  const auto isFixed = [&] { return !member->Owner()->FindDescendant("head_GP"); };
  // The second call comes at 1.5 seconds, before the first one's two seconds are over. At 3.0 the
  // mouth is still fixed, so the first timer did not release it at 2.0; it is free at 3.6, after
  // the second ends at 3.5.
  for (int phrase = 0; phrase < 2; ++phrase) {
    member->FixMouth(2).Forget();
    App().Step(1.5);
    EXPECT_TRUE(isFixed());
  }
  App().Step(0.6);
  EXPECT_FALSE(isFixed());
}

TEST_F(CharacterTest, AnEmoteCanBeBrokenOffInAnyFrame) {
  constexpr int ShowsACushion = 12;
  const auto member = Arrive<LiveCharacter>();
  // The same member is interrupted after 0 to 39 frames, which covers the stages of starting the
  // emote one by one. No run may leave a failure behind.
  for (int frames = 0; frames < 40; ++frames) {
    member->EmoteExecute(ShowsACushion);
    App().Frames(frames);
    member->BreakOffEmote();
    App().Frames(1);
  }
  EXPECT_EQ(App().Failures, std::vector<std::string>());
}

TEST_F(CharacterTest, ThePlayerLeavesAZoneWithTheLastOfItsColliders) {
  SceneObject* gate = SceneObject::Create("gate");
  // Two units wide around X 5, the gate reaches from 4 to 6.
  gate->SetLocalPose({5, 1, 0}, {}, {2, 2, 2});
  gate->Add<BoxCollider>()->IsTrigger = true;
  auto* zone = gate->Add<PlayerZone>();
  int enters = 0, exits = 0;
  zone->OnEntered.Subscribe(zone, [&] { ++enters; });
  zone->OnExited.Subscribe(zone, [&] { ++exits; });
  const auto player = Arrive<RoomCharacter>();
  const auto stranger = Arrive<LiveCharacter>();
  const auto put = [&](CharacterBase& who, float x) {
    who.Owner()->SetPosition({x, 0, 0});
    App().Step(0.1);
  };

  put(*stranger, 5);
  EXPECT_EQ(enters, 0);
  put(*player, 5);
  // OnEntered is raised for both of the player's colliders, whereas OnExited below comes once,
  // when neither is inside any more.
  EXPECT_EQ(enters, 2);
  // The head's sphere is outside, the wider capsule is not.
  put(*player, 6.21f);
  EXPECT_TRUE(zone->IsPlayerInside() && exits == 0);
  put(*player, 8);
  EXPECT_EQ(exits, 1);

  put(*player, 5);
  // Colliders switched off inside the zone must not keep the player counted as inside: the exit is
  // still told, and once.
  player->AvatarController()->SetEnabled(false);
  player->Capsule()->SetEnabled(false);
  put(*player, 8);
  EXPECT_EQ(exits, 2);
  EXPECT_FALSE(zone->IsPlayerInside());
}

}  // namespace

}  // namespace Zorvan
