/*
 * Plays visits to the riddle room in the whole app with demo content, from the film on arrival
 * through the tips to asking, leaving and opening other screens over the room. Each test owns an
 * Outing, takes a visitor from it and acts through buttons, keys and positions. Ending the outing
 * yields the failures reported along the way, so tests compare that list with what they provoked:
 * nothing, or a known number. On a first visit the film has to be over or skipped and the tips
 * closed before the room's own controls are used.
 */
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/EventsTexts.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/media/gallery/CameraLookAtObject.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "city/City.h"
#include "city/store/CityDay.h"
#include "engine/audio/AudioSource.h"
#include "engine/camera/CameraBrain.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/store/Database.h"
#include "engine/window/Screen.h"
#include "tests/support/InWorld.h"
#include "tests/support/TestCityOptions.h"
#include "tour/AtHome.h"
#include "tour/MenuSteps.h"
#include "tour/Outing.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Attic = 60101, RiverBank = 10205;

// Triggers the thing's own enter event instead of walking there, then waits out the camera's move.
// A name that matches nothing only costs the 2.5 s.
void LookClosely(Visitor& visitor, std::string_view name) {
  for (auto* thing : visitor.GetApp().Scenes().FindAll<CameraLookAtObject>()) {
    if (thing->Name() == name) thing->OnColliderEnter.Invoke(thing->Owner());
  }
  visitor.Step(2.5);
}

TEST(RiddleRoomVisitTest, ARoomWhoseFilmIsMissingCanBePlayed) {
  Outing out{DemoContent()->With([](AllMasterdata& master) {
    master.MasterRiddleRoomEvents.Edit()[0].TutorialMovieAssetId = "films/lost.webm";
  })};
  Visitor& mio = out.Arrive(Attic, {.ReadsTips = true});
  // No skip button is tapped first: without a film the tips come straight away.
  mio.WaitFor("rightButton");
  for (const char* button : {"rightButton", "rightButton", "closeButton"}) {
    mio.Tap(button);
    AwaitRest(mio);
  }
  LookClosely(mio, "clocks");
  // The close view must still answer to a pinch, measured by how far the camera travels.
  const Vector3 before = Camera::Main()->Owner()->Position();
  mio.Pinch(3);
  EXPECT_GT(Vector3::Distance(Camera::Main()->Owner()->Position(), before), .1f);
  mio.Tap("exitPOVButton");
  mio.WaitFor("helpButton");
  EXPECT_EQ(out.End().size(), 1u) << "the film is missed";
}

TEST(RiddleRoomVisitTest, OnlyWhoComesToAThingIsShownItClosely) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic);
  mio.Tap("tutorialSkipButton");
  mio.WaitFor("rightButton");
  // Back turns a page just as the button does, and the third press closes the tips.
  for (int page = 0; page < 3; ++page) {
    mio.PressBack();
    AwaitRest(mio);
  }
  const SceneObject* clocks = InWorld(mio, "clocks");
  // The second collider is the zone that brings up the close view; at() throws if there are fewer
  // than two.
  const BoxCollider* zone = clocks->AllInChildren<BoxCollider>().at(1);
  // The centre is a local point, so it is turned into a place in the world and then put on the
  // floor.
  const Vector3 before = clocks->TransformPoint(zone->Center).WithY(0);
  mio.Tap("EmoteButton/button");
  mio.WaitFor("emote1/button");
  mio.StandAt(before);
  // It would lie over the thing.
  mio.WaitUntilGone("emote1/button", 3);
  // The player is still in the zone after this, and the end of an emote there must not count as
  // coming to the thing again.
  mio.Tap("exitPOVButton");
  mio.Tap("EmoteButton/button");
  mio.Tap("emote1/button");
  mio.Step(8);
  EXPECT_FALSE(mio.Find("exitPOVButton")) << "an emote has ended";

  // Leaves the zone, so that the next StandAt enters it anew, this time with the camera open.
  mio.StandAt({});
  mio.Tap("CameraButton/button");
  mio.WaitFor("captureButton");
  mio.StandAt(before);
  AwaitRest(mio);
  // Closing the camera inside the zone must not bring up the close view late.
  mio.PressBack();
  mio.Step(1);
  EXPECT_FALSE(mio.Find("exitPOVButton")) << "they took photos";
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

TEST(RiddleRoomVisitTest, TheFilmFitsAWindowOfAnyShape) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic);
  mio.WaitFor("tutorialSkipButton");
  const auto width = [&] {
    AwaitRest(mio);
    const Camera& eye = *Camera::Main();
    // Half the width seen at distance 1, as the field of view is vertical. With 60 degrees at 16:9
    // that is 0.577 * 1.778 = 1.03; at 700 by 1920 the same width takes about 141 degrees.
    return std::tan(eye.FieldOfView / 2 * Math::ToRadians) * eye.Aspect();
  };
  const float before = width();
  mio.In([] { Screen::Current().Resize(700, 1920); });
  EXPECT_NEAR(width(), before, .01f);
}

TEST(RiddleRoomVisitTest, OneCanLeaveDuringTheFilm) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic);
  mio.WaitFor("tutorialSkipButton");
  const AudioSource& music = *SoundManager::Current().Bgm().Source();
  EXPECT_EQ(music.Time(), 0) << "the room's music waits for the end of the film";
  const Vector3 place = mio.Position();
  // The key stays down until hold(false), so the second in between is a real attempt to walk.
  const auto hold = [&](bool isDown) {
    mio.In([=] { Input::Current().FeedKey(Key::W, isDown); });
  };
  hold(true);
  mio.Step(1);
  EXPECT_LT(Vector3::Distance(mio.Position(), place), .1f) << "nobody sees where they walk";
  hold(false);
  mio.GoTo(10101);
  // Long enough for leftovers of the film to show themselves in the next place, such as the record
  // button or the hard cuts of the camera.
  mio.Step(15);
  EXPECT_TRUE(mio.CanPress(MenuButton));
  EXPECT_FALSE(mio.Find("recordButton"));
  EXPECT_EQ(Camera::Main()->Get<CameraBrain>()->BlendSeconds, .5f) << "the room cuts to its films";
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

TEST(RiddleRoomVisitTest, TheTipsWaitForWhoFollowsANotice) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic, {.ReadsTips = true});
  mio.WaitFor("tutorialSkipButton");
  // Comes during the film, so the screen of the notice opens first and the tips have to queue
  // behind it.
  mio.In([] { NotificationManager::HandleNotification(NotificationManager::USER_MYROOM_INVITE); });
  mio.Until([] { return GlobalUIManager::Current().GetControlCanvasVisible(); }, "the film's end",
            60);
  mio.Step(1);
  EXPECT_FALSE(mio.Find("rightButton"));
  // Closing that screen is what lets the tips through.
  mio.PressBack();
  mio.WaitFor("rightButton");
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

// Whoever comes from home has never seen the place outside.
TEST(RiddleRoomVisitTest, WhoDoesNotDownloadWhatLiesOutsideGoesHomeAndHearsOfTheRewardOnce) {
  Outing out{DemoContent()};
  Visitor& mio = out.SignIn();
  // Both replies are scripted before the recording starts and serve one request each, so a further
  // question needs a further call.
  const auto ask = [&](bool isSolved) {
    CityScript& script = out.Town().Script();
    script.Once("/riddleRoom/whisper",
                CityScript::Json(RiddleRoomWhisperResponse{RiddleRoomResponseCode::_0, "Hm?"}));
    script.Once("/riddleRoom/ask",
                CityScript::Json(RiddleRoomAskResponse{.ResponseCode = RiddleRoomResponseCode::_0,
                                                       .Question = "Hm?",
                                                       .Answer = "Hoo!",
                                                       .AudioUrl = "",
                                                       .Success = isSolved}));
    mio.Tap("recordButton");
    mio.WaitFor("endRecordButton");
    mio.Step(1);
    mio.Tap("endRecordButton");
  };
  // Ends a game by the given buttons. The way out then offers a download, and refusing it leads
  // home.
  const auto leave = [&](std::initializer_list<const char*> buttons) {
    for (const char* button : buttons) mio.Tap(button);
    mio.WaitForText("ダウンロード容量");
    mio.Tap("cancelButton");
    mio.WaitForArrival();
    EXPECT_EQ(mio.SceneName(), "MyRoom");
  };
  const auto enter = [&] {
    mio.GoTo(Attic);
    mio.Tap("tutorialSkipButton");
  };
  enter();
  // Only the first visit shows the tips, so the later ones go straight on after the film.
  CloseTips(mio);
  ask(true);
  // A solved riddle has a film to skip, a message to confirm and the reward to close; the two
  // later endings have no reward to close.
  leave({"tutorialSkipButton", "confirmBtn", "closeButton"});
  enter();
  ask(false);
  leave({"confirmBtn"});
  enter();
  leave({"giveUpButton/button", "okButton"});
  EXPECT_EQ(out.End().size(), 2u) << "the voices of the answers";
}

// A place outside may not load, and the journey ends where the player can be.
TEST(RiddleRoomVisitTest, NoWayLeadsBackToARiddleThatIsOver) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(RiverBank);
  for (const int asked : {1, 12}) {
    mio.GoTo(Attic);
    // Written while the visitor is already inside, so that entering succeeds first and the riddle
    // is over only afterwards.
    out.Town().Edit([&](Database& db) {
      // Asked 1 stands for a riddle solved with the first question, asked 12 for one that ended
      // with solved_at left NULL. Both have to count as over.
      db.Run(
          "REPLACE INTO riddle_rooms (character_id, event_id, day, asked, solved_at) "
          "VALUES (?1, 1, ?2, ?3, iif(?3 = 1, ?4, NULL))",
          mio.CharacterId, CityDay::NumberOf(out.Now()), asked, out.Now());
    });
    // The journey fails, and the place it falls back to must not be the room it started from.
    mio.In([] { MainSystem::Instance()->SceneTransition->GoTo("Nowhere", nullptr); });
    mio.WaitForArrival();
    EXPECT_EQ(mio.SceneName(), "City") << asked;
    EXPECT_FALSE(mio.Find("okButton")) << "nobody wanted to go in again";
  }
  EXPECT_EQ(out.End().size(), 2u) << "the ways to nowhere";
}

TEST(RiddleRoomVisitTest, WhatLiesOverTheRoomHasTheUserForItself) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic);
  // Also serves for the help button, which shows the same three pages again.
  const auto readTips = [&] {
    mio.WaitFor("rightButton");
    for (int page = 0; page < 3; ++page) {
      mio.PressBack();
      AwaitRest(mio);
    }
  };
  mio.Tap("tutorialSkipButton");
  readTips();
  for (const char* cover : {"CameraButton/button", "helpButton/button"}) {
    mio.Tap("recordButton");
    mio.WaitFor("endRecordButton");
    mio.Tap(cover);
    // After 25 s under a cover the recording must have been dropped, not sent.
    mio.Step(25);
    EXPECT_EQ(out.Town().Script().Requests("/riddleRoom/whisper").size(), 0u) << cover;
    // Only the camera is closed here; the help pages stay open for the readTips after the loop.
    if (mio.Find("captureButton")) mio.PressBack();
  }
  readTips();

  // In landscape the chat and the emotes are open together, and each press of back closes only the
  // one opened last.
  mio.In([] { Screen::Current().Resize(1920, 1080); });
  mio.Tap("chatMenuButton/button");
  AwaitRest(mio);
  mio.Tap("EmoteButton/button");
  mio.WaitFor("emote1/button");
  AwaitRest(mio);
  mio.PressBack();
  mio.WaitUntilGone("emote1/button");
  EXPECT_TRUE(mio.Find("chatScroll"));
  mio.PressBack();
  mio.WaitUntilGone("chatScroll");

  LookClosely(mio, "clocks");
  // The key that talks also asks.
  for (const char* next : {"recordButton", "endRecordButton"}) {
    mio.WaitUntilReady(next);
    mio.Step(1);
    mio.In([] { Input::Current().FeedKey(Key::E, true); });
    // One frame between down and up is enough for the press to be seen.
    mio.Step();
    mio.In([] { Input::Current().FeedKey(Key::E, false); });
  }
  // No reply is scripted here, so the city itself finds no words in the recording. The chat is
  // then on screen without having been opened by hand, which the drag below needs.
  mio.WaitForText(Texts::ICouldnotHearItPleaseSayItAgainText());
  AwaitRest(mio);
  const Vector3 before = Camera::Main()->Owner()->Position();
  // The drag belongs to the chat and must not move the camera, which is close to the clocks at
  // this point.
  mio.Drag("chatScroll", {0, 200}, .5);
  EXPECT_LT(Vector3::Distance(Camera::Main()->Owner()->Position(), before), .01f);
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

}  // namespace

}  // namespace Zorvan
