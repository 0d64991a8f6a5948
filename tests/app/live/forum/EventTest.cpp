/*
 * Runs planned events in the forum and checks who sees the film, who may use the microphone and
 * the stage, and who is let in. Plan sets the start and the length in minutes from now, along with
 * the moderators; GoIn and Enter bring visitors there. What one app believes is often compared
 * with what another one sees. Out.SetTime moves the clock without running the apps, so a jump is
 * followed by steps or a wait before the result is read.
 */
#include <cmath>

#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/realtime/voice/NetworkAvatarVoiceModel.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/moderation/KickUserListDialog.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/relay/Relay.h"
#include "city/server/CityScript.h"
#include "engine/audio/MicrophoneDevice.h"
#include "tests/app/live/forum/ForumTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class EventTest : public ForumTest {
 protected:
  // By the steps at its side.
  static bool ReachesTheStage(Visitor& who) {
    // Starts from the same spot each time, so it does not matter where the visitor was. She is
    // moved by this, and may stand on the stage afterwards.
    who.StandAt({7.3f, 0, 10.2f}, -60);
    try {
      who.WalkTo({2, 0.6f, 12}, 1);
    } catch (const DriveError&) {
      // Something is in the way.
    }
    // The walk may fail, so the height decides: the stage lies at 0.6, the ground at 0.
    return who.Position().Y > 0.5f;
  }
  static bool HasMicrophone(Visitor& who) { return who.Find("LiveMicrophone") != nullptr; }
  // Reads the mark from the watcher's side. False also comes back when the watcher does not know
  // the other yet, so WaitToSee has to come first.
  static bool IsMarked(Visitor& watcher, const Visitor& who) {
    const NetworkAvatarModel* member = Known(watcher, who);
    return member && SystemAuthorityExtensions::Contains(member->Authorities(),
                                                         SystemAuthority::AreaModerator);
  }
};

TEST_F(EventTest, EverybodySeesTheSameSecondOfTheFilm) {
  Plan(0.5, 10);
  const DateTime start = Out.Now().AddMinutes(0.5);
  Visitor& mio = Enter();
  // -1 means that no film runs. It is due after 30 seconds, so the limit of 40 leaves ten to
  // spare.
  EXPECT_EQ(FilmTime(mio), -1);
  mio.Until([&] { return FilmTime(mio) >= 0; }, "the film", 40);
  EXPECT_LT(FilmTime(mio), 1);
  mio.Step(12);

  Visitor& riku = Enter({.Name = "リク"});
  riku.Until([&] { return FilmTime(riku) >= 0; }, "the film", 5);
  EXPECT_NEAR(FilmTime(riku), FilmTime(mio), 0.3);
  // Who was away comes back to where the others are.
  riku.In([] { App::Current().SetPaused(true); });
  mio.Step(6);
  riku.In([] { App::Current().SetPaused(false); });
  riku.Until([&] { return FilmTime(riku) >= 0; }, "the film", 5);
  EXPECT_NEAR(FilmTime(riku), FilmTime(mio), 0.3);

  // A laptop that is closed tells nobody.
  Out.SetTime(Out.Now().AddSeconds(6));
  // The clock has jumped without any step, so the film is measured against its planned start and
  // not against another app.
  EXPECT_SOON(mio, std::abs(FilmTime(mio) - (Out.Now() - start).TotalSeconds()) < 0.5);

  mio.Step(FilmSeconds);
  EXPECT_EQ(FilmTime(mio), -1) << "it is over, though the event goes on";
  EXPECT_EQ(FilmTime(Enter({.Name = "ハナ"})), -1);
}

TEST_F(EventTest, TheFilmComesWithTheNetworkThatWasAwayAsItBegan) {
  Plan(0.5, 10);
  Visitor& mio = Enter();
  Town().Script().Always("/films/evening.webm", CityScript::NoConnection());
  // 35 seconds pass the start at 30, so the film is missed at its beginning and must be tried for
  // again.
  mio.Step(35);
  EXPECT_EQ(FilmTime(mio), -1);
  Town().Script().Clear();
  mio.Until([&] { return FilmTime(mio) >= 0; }, "the film", 10);
}

TEST_F(EventTest, AModeratorsTimeComesTenMinutesBefore) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  // The event begins in 11 minutes, so the moderator's time is one minute away; the 70 seconds
  // below go past it.
  Plan(11, 30, {&akane});
  GoIn(akane);
  Visitor& mio = Enter();
  WaitToSee(mio, akane);
  EXPECT_FALSE(HasMicrophone(akane) || IsMarked(mio, akane) || ReachesTheStage(akane));

  akane.Step(70);
  EXPECT_TRUE(HasMicrophone(akane));
  EXPECT_TRUE(IsMarked(mio, akane));
  EXPECT_TRUE(ReachesTheStage(akane));
  EXPECT_FALSE(HasMicrophone(mio));
  EXPECT_FALSE(ReachesTheStage(mio));

  // The city listens to nobody else, whatever an app believes.
  mio.In([] { SignedIn::Character().AssignAuthority(SystemAuthority::AreaModerator); });
  mio.In([&] { SendCommandProcessor::Send(CommandCodes::EventAreaKick, akane.UserId); });
  mio.Step(20);
  EXPECT_EQ(akane.SceneName(), "Forum");
}

TEST_F(EventTest, NoGuestIsHeardOrSeenOnTheStageWhateverTheirAppDoes) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Plan(0, 30, {&akane});
  GoIn(akane);
  Visitor& riku = Enter({.Name = "リク"});
  Visitor& mio = Enter({.Name = "ミオ"});
  // The height in Mio's app, not in the visitor's own, where StandAt puts anybody on the stage.
  const auto heightOf = [&](Visitor& who) {
    const NetworkAvatarModel& seen = WaitToSee(mio, who);
    who.StandAt({2, 0.6f, 12});
    mio.Step(1);
    return seen.Owner()->Position().Y;
  };
  EXPECT_GT(heightOf(akane), 0.5f);
  EXPECT_LT(heightOf(riku), 0.5f);
  // Gathers over a second, since speaking may come and go. The bag is declared after isSpeaking
  // and so goes first, which keeps a late call from writing to a dead variable.
  const auto seemsToSpeak = [&](Visitor& who) {
    bool isSpeaking = false;
    SubscriptionBag listening;
    WaitToSee(mio, who).Get<NetworkAvatarVoiceModel>()->VoiceStateObservable().Subscribe(
        listening, [&](VoiceState state) { isSpeaking |= state == VoiceState::Speaking; });
    mio.Step(1);
    return isSpeaking;
  };
  // Turns on sound and microphone inside the visitor's app without asking whether she may. Both
  // stay on afterwards, so seemsToSpeak alone can tell later whether the app has muted her.
  const auto isHeard = [&](Visitor& who) {
    who.In([] {
      Platform::Current().Microphone().SetSignal([](double seconds) {
        return 0.3f * static_cast<float>(std::sin(seconds * (1400 + 60 * std::sin(seconds * 9))));
      });
      LiveSessionManager::Instance()->Voice().SetMute(false);
    });
    return seemsToSpeak(who);
  };
  EXPECT_TRUE(isHeard(akane));
  EXPECT_FALSE(isHeard(riku));

  // Many an event takes longer.
  Out.SetTime(Out.Now().AddMinutes(31));
  mio.Step(40);
  EXPECT_GT(heightOf(akane), 0.5f);
  EXPECT_TRUE(isHeard(akane));
  EXPECT_FALSE(isHeard(riku));
  EXPECT_TRUE(HasMicrophone(akane));

  // Until the next one begins, and her app says so.
  Plan(0, 30, {&riku});
  mio.Step(40);
  EXPECT_FALSE(HasMicrophone(akane));
  EXPECT_TRUE(HasMicrophone(riku));
  EXPECT_FALSE(seemsToSpeak(akane));
  EXPECT_EQ(Sessions(akane).Voice().RecorderState(), RecorderState::Mute);
  // Unmuting by hand does not make her heard again either.
  EXPECT_FALSE(isHeard(akane));
  EXPECT_FALSE(ReachesTheStage(akane));
}

TEST_F(EventTest, TheStagePassesToWhomeverItIsGivenDuringTheEvent) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Plan(0, 30, {&akane});
  GoIn(akane);
  Visitor& riku = Enter({.Name = "リク"});
  EXPECT_TRUE(HasMicrophone(akane) && !HasMicrophone(riku));
  akane.Tap("cameraModeOnButton/button");
  AwaitRest(akane);
  EXPECT_FALSE(akane.CanPress("CameraButton/button"));
  akane.StandAt({0, 0.6f, 13});
  // The city's data change without a word to the apps, so the limit of 40 leaves them time to ask
  // again.
  Town().Edit([&](Database& db) {
    db.Run("UPDATE forum_moderators SET account_id = (SELECT id FROM accounts WHERE user_id = ?)",
           riku.UserId);
  });
  riku.Until([&] { return HasMicrophone(riku) && !HasMicrophone(akane); }, "the change", 40);
  akane.Tap("OkCancelDialog(Clone)/okButton");
  EXPECT_SOON(akane, akane.CanPress("CameraButton/button"));
  // She was on the stage when she lost it; WalkTo would fail if the barrier shut her in.
  akane.WalkTo({0, 0, 4}, 1);
  EXPECT_TRUE(ReachesTheStage(riku));
  EXPECT_FALSE(ReachesTheStage(akane));
}

TEST_F(EventTest, AMovedEventLeavesItsModeratorsChatOpen) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Plan(0, 30, {&akane});
  GoIn(akane);
  akane.Tap("LiveChatToggle/button");
  Town().Edit([&](Database& db) {
    db.Run("UPDATE forum_events SET end_at = ?", Out.Now().AddMinutes(20));
  });
  // The end moves from 30 to 20 minutes; a value under 21 shows that her app has read it.
  akane.Until(
      [&] { return SceneOf(akane).EventDetail()->EndAt.ToUtc() < Out.Now().AddMinutes(21); },
      "the new end", 40);
  akane.Step(1);
  EXPECT_TRUE(akane.Find("chatInput"));
  EXPECT_TRUE(HasMicrophone(akane));
}

TEST_F(EventTest, WhoeverWasSentAwayIsToldOnceThatTheyCannotComeBackYet) {
  Visitor& master = Enter({.Name = "運営", .IsGameMaster = true});
  Visitor& riku = Enter({.Name = "リク"});
  WaitToSee(master, riku);
  master.In([&] {
    Sessions(master).Chat().SendCommand(CommandCodes::Kick + (":" + riku.UserId), false);
  });
  riku.Until(
      [&] {
        // The check also confirms a notice on the way, so that the count of dialogs at the end
        // starts from none.
        if (riku.CanPress("okButton")) riku.Press("okButton");
        return riku.SceneName() == "MyRoom";
      },
      "home", 60);
  AwaitRest(riku);
  riku.In([] {
    WarpParamsBuilder::TryBuildWarpParam(Gate)->Go({.NeedConfirmAssetDownload = false});
  });
  riku.WaitForText("再入場できません");
  riku.Step(3);
  EXPECT_EQ(riku.In([] { return App::Current().Scenes().FindAll<OkCancelDialog>().size(); }), 1u);
}

TEST_F(EventTest, WhoeverIsSentAwayUnawareReadsWhyOnceAndHasAWayOn) {
  Visitor& master = Enter({.Name = "運営", .IsGameMaster = true});
  Visitor& cutOff = Enter({.Name = "リク"});
  Visitor& arriving = Out.SignIn({.Name = "ソラ"});
  // Two ways to miss the command: one has lost the line, the other is still on a slow way in.
  Weather(cutOff).IsCut = true;
  Weather(arriving).Delay = 0.15;
  arriving.In([] {
    WarpParamsBuilder::TryBuildWarpParam(Gate)->Go({.NeedConfirmAssetDownload = false});
  });
  const std::string area = std::to_string(Forum);
  // The city has her in the forum already, while her app may still be loading; that is the moment
  // in which the command is sent.
  arriving.Until(
      [&] { return Town().Relay().PlaceOf(arriving.CharacterId, 0).ends_with(area); }, "entry");
  for (Visitor* one : {&cutOff, &arriving}) {
    master.In([&] {
      Sessions(master).Chat().SendCommand(CommandCodes::Kick + (":" + one->UserId), false);
    });
  }
  master.Step(10);
  Weather(cutOff).IsCut = false;
  for (Visitor* one : {&cutOff, &arriving}) {
    one->WaitForText("再入場できません");
    one->Tap("okButton");
    one->Step(5);
    EXPECT_FALSE(one->Find("okButton"));
    EXPECT_NE(one->SceneName(), "Forum");
  }
}

TEST_F(EventTest, ABanHolds) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Plan(0, 10, {&akane});
  GoIn(akane);
  Visitor& riku = Enter({.Name = "リク"});
  WaitToSee(akane, riku);
  akane.In([&] { KickUserListDialog::Open({SceneOf(akane).EventDetail()->ForumEventId.Str()}); });
  akane.WaitForText(riku.UserId);
  akane.Press(
      akane.GetApp().Scenes().FindFirst<UserInfoScrollItemObject>()->Owner()->FindDescendant(
          "toggle"));
  akane.Tap("confirmButton");
  riku.WaitForText("退場となりました");
  EXPECT_EQ(riku.SceneName(), "MyRoom");
  // Those who gave her the power are beyond it.
  Visitor& master = Enter({.Name = "運営", .IsGameMaster = true});
  // Sent here, checked by the last line, after more than a minute.
  akane.In([&] { SendCommandProcessor::Send(CommandCodes::EventAreaKick, master.UserId); });

  // Asks whether Riku would be let in, without going there, so it can be asked twice.
  const auto mayEnter = [&] {
    return riku.Await([&] {
      return Sessions(riku).CheckAdmissionAsync({ForumService::GetAuthSessionName(Forum), "", 0},
                                                {});
    });
  };
  akane.Step(65);
  EXPECT_FALSE(mayEnter());
  Out.SetTime(Out.Now().AddMinutes(10));
  EXPECT_TRUE(mayEnter()) << "the event is over";
  EXPECT_EQ(master.SceneName(), "Forum");
}

TEST_F(EventTest, WhoLosesTheConnectionComesBackToTheEvent) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Plan(0, 10, {&akane});
  GoIn(akane);
  Visitor& mio = Enter();
  WaitToSee(mio, akane);
  Weather(akane).IsCut = true;
  // Waits until Mio has lost her; a cut that nobody noticed would test nothing.
  mio.Until([&] { return !Known(mio, akane); }, "her to be gone", 30);
  Weather(akane).IsCut = false;
  WaitToSee(mio, akane);
  // The same room matters: she must not end up in another one of the same place.
  EXPECT_SOON(akane, RoomOf(akane) == RoomOf(mio) && HasMicrophone(akane) && IsMarked(mio, akane));
  EXPECT_TRUE(ReachesTheStage(akane));
  EXPECT_NEAR(FilmTime(akane), FilmTime(mio), 0.3);
}

TEST_F(EventTest, AModeratorWhoseTimeEndsOnALostLineComesBackAsAGuestAndReadsIt) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Plan(0, 10, {&akane});
  GoIn(akane);
  akane.StandAt({0, 0.6f, 13});
  Weather(akane).IsCut = true;
  // The event of 10 minutes ends while she cannot be told.
  Out.SetTime(Out.Now().AddMinutes(11));
  akane.Until([&] { return Sessions(akane).MemberManager().LocalMembers().empty(); },
              "the lost line", 30);
  Weather(akane).IsCut = false;
  akane.WaitForText("テキストチャットでの会話のみ");
  akane.Tap("OkCancelDialog(Clone)/okButton");
  EXPECT_FALSE(HasMicrophone(akane));
  akane.WalkTo({0, 0, 4}, 1);
  EXPECT_FALSE(ReachesTheStage(akane));
}

TEST_F(EventTest, ANewFilmIsAnnouncedOnce) {
  Plan(0.4, 10);
  Visitor& mio = Enter();
  ForumEventDetail changed = *SceneOf(mio).EventDetail();
  changed.VideoResourceUrl = "http://city.test/films/another.webm";
  Town().Host().Put("/films/another.webm", TestFilm::Make(1500));
  // A copy of the running event with another film, given as the answer to each later request, so
  // the app reads the same change again and again.
  Town().Script().Always("/forumEvent/getSchedule",
                         CityScript::Json(ForumEventGetScheduleResponse{.Result = {{changed}}}));
  mio.WaitForText("映像の更新");
  const double before = FilmTime(mio);
  mio.Step(3);
  EXPECT_GT(FilmTime(mio), before) << "the old one goes on until then";
  // Over a minute of further answers, which must not open the announcement a second time.
  mio.Step(65);
  mio.Tap("okButton");
  mio.Step(1);
  EXPECT_FALSE(mio.IsTextShown("映像の更新"));
  mio.Until([&] { return FilmTime(mio) >= 0; }, "the new film", 5);
}

}  // namespace
}  // namespace Zorvan
