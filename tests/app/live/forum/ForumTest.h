#pragma once

#include "app/api/ops/forumevent/ForumEventApi.h"
#include "app/live/forum/ForumScene.h"
#include "app/live/forum/ForumVideoController.h"
#include "engine/core/SceneManager.h"
#include "engine/store/Database.h"
#include "engine/video/VideoPlayer.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/engine/video/TestFilm.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// The city's own forum, with a film of 40 seconds. Its programme begins anew every ten minutes,
// until ten minutes before an event that was planned.
class ForumTest : public MeetingTest {
 protected:
  static constexpr std::int32_t Forum = 140, Gate = 14001;
  static constexpr double FilmSeconds = 40;

  explicit ForumTest(const MasterEdit& edit = nullptr) : MeetingTest(edit) {
    static const std::string film = TestFilm::Make(static_cast<int>(FilmSeconds * TestFilm::Rate));
    Town().Host().Put("/films/evening.webm", film);
  }

  Visitor& Enter(const VisitorProfile& profile = {}) { return GoIn(Out.SignIn(profile)); }
  Visitor& GoIn(Visitor& who) {
    who.GoTo(Gate);
    AwaitRest(who);
    // Guests are told that they can only write.
    if (who.Find("OkCancelDialog(Clone)")) who.Tap("OkCancelDialog(Clone)/okButton");
    AwaitRest(who);
    return who;
  }

  // From now, in minutes. Gives the event's id.
  std::string Plan(double from, double to, const std::vector<Visitor*>& moderators = {}) {
    std::vector<Resident> residents;
    for (const Visitor* moderator : moderators) residents.push_back(*moderator);
    return Out.PlanEvent(Forum, Out.Now().AddMinutes(from), Out.Now().AddMinutes(to), residents);
  }

  static ForumScene& SceneOf(Visitor& who) {
    return *who.In([] { return App::Current().Scenes().FindFirst<ForumScene>(); });
  }
  // The second that the screen shows; -1 while it is dark.
  static double FilmTime(Visitor& who) {
    return who.In([] {
      const auto* screen = App::Current().Scenes().FindFirst<ForumVideoController>();
      if (!screen) throw DriveError("there is no screen");
      const bool isLit = screen->Owner()->FindDescendant("screen")->IsActive();
      return isLit ? screen->Get<VideoPlayer>()->Time() : -1;
    });
  }
  static std::string RoomOf(Visitor& who) { return Sessions(who).SessionName(); }
};

}  // namespace Zorvan
