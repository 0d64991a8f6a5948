/*
 * Plays one plan from meeting to checks, frame by frame on simulated time, and collects what went
 * wrong instead of stopping at it. Play runs its phases in a fixed order, because each relies on
 * the one before: deeds count from the end of the meeting, and the checks need good lines, nobody
 * muted and everybody there. While deeds or their aftermath are running, Live does what is due and
 * then lets Pass move the apps; the later phases pass frames through LetAll alone. What is due is
 * measured by Now, the time of the clock app.
 */
#include "tests/evening/random/RandomEvening.h"

#include <algorithm>
#include <iomanip>

#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "city/store/CityDay.h"
#include "engine/core/Tasks.h"
#include "engine/platform/InProject.h"
#include "tests/evening/random/Agreement.h"
#include "tests/evening/random/Freedom.h"
#include "tests/support/SameChances.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {

namespace {

// A plan with a place that isn't listed here makes the constructor throw. Areas are the number
// without its last two digits: 10101 lies in area 101. The room has only a marker, since its way
// is a link.
const std::map<std::string, std::int32_t> SpawnPoints{
    {"plaza", 10101}, {"song", 20201}, {"small", 20501}, {"forum", 14001},
    {"lane", 50101},  {"hall", 30101}, {"room", Rendezvous::OpenRoom}};
// The first is the longest that a phase may take, the second the least that Gather goes on.
constexpr double SecondsToComeBack = 200, SecondsOfGoodLines = 30;

bool IsPerformer(const std::string& place, int number) {
  return place == "plaza" && number == 0;
}

}  // namespace

RandomEvening::RandomEvening(const EveningPlan& plan)
    : _plan(plan),
      _start(CityDay::Moment(DateTime(2026, 4, 1, plan.Hour))),
      _town({.DatabasePath = _disk / "city.db",
             .Content = DemoContent(),
             .AssetBuilds = InBundles(),
             .PasswordRounds = 1,
             .Clock = [this] { return _start.AddSeconds(Now()); }}),
      _rendezvous{SpawnPoints.at(plan.Place)},
      _fates(plan.People) {
  DrawOthers(plan.Chances);
  // Has to come before Meet, because every phone copies this wall clock when it is turned on.
  _clock.GetApp().Time().SetWallClock(_start.ToLocal());
  for (int i = 0; i < plan.People; ++i) {
    _people.emplace_back(i, _disk / std::to_string(i), _town, _clock, _rendezvous);
  }
}

// The last to come goes first, while the town, the clock and the rendezvous they refer to still
// exist.
RandomEvening::~RandomEvening() {
  while (!_people.empty()) _people.pop_back();
}

std::vector<std::string> RandomEvening::Play() {
  try {
    Meet();
    PlayDeeds();
    GiveGoodLines();
    MakePeace();
    Gather();
    // Somebody who never arrived would fail the checks as well, so an earlier complaint stands
    // alone.
    if (_complaints.empty()) {
      CheckAgreement(*this, "after good lines");
      CheckFreedom(*this);
    }
  } catch (const std::exception& error) {
    Complain(std::string("the evening broke off: ") + error.what());
  }
  for (Reveller& who : _people) {
    for (const std::string& failure : who.IsOn() ? who.Phone().Failures : std::vector<std::string>())
      Complain("nobody awaited in the app of " + std::to_string(who.Number) + ": " + failure);
  }
  return _complaints;
}

// --- The evening.

void RandomEvening::Meet() {
  for (Reveller& who : _people) who.SignIn(IsPerformer(_plan.Place, who.Number));
  Gather();
  // The plan counts from the moment all have met: with the clock at 40, a deed at 5 falls due at
  // 45. The copies are shifted, the plan itself is not. Numbers beyond the last person wrap
  // around, so 7 among three people is person 1.
  for (Deed deed : _plan.Deeds) {
    if (deed.What == "use") _usedThings.insert(static_cast<int>(deed.A));
    deed.At += Now();
    _fates[deed.Who % _fates.size()].ToDo.push_back(deed);
  }
  for (Reveller& who : _people) {
    if (who.IsThere()) who.FirstPlace = who.Phone().Position();
  }
  Note("all have met");
}

void RandomEvening::PlayDeeds() {
  // The latest deed need not stand last in the plan. Its time is still relative, and no frame has
  // passed since Meet shifted the copies, so adding Now() gives the same moment.
  const auto lastDeed = std::ranges::max_element(_plan.Deeds, {}, &Deed::At);
  if (lastDeed == _plan.Deeds.end()) return;
  for (const double end = Now() + lastDeed->At + 1; Now() < end;) Live();
}

void RandomEvening::GiveGoodLines() {
  Note("good lines");
  for (Reveller& who : _people) {
    Fate& fate = _fates[who.Number];
    fate.ToDo.clear();
    // Whoever is off until 300 is due at once, say at 250, while -1 stays -1. The past is kept
    // rather than erased, because LiveOn does the opening and the waking.
    fate.CutUntil = fate.OffUntil = std::min(fate.OffUntil, Now());
    if (fate.AsleepUntil > 0) fate.AsleepUntil = Now();
    who.Line() = {};
    who.ApplyLine();
  }
  if (_cityBackAt > 0) _cityBackAt = Now();
  const auto isBusy = [](Reveller& who) { return !who.IsOn() || who.IsBusy(); };
  const double patience = Now() + SecondsToComeBack;
  // At least one frame has to run even when nobody is busy, or a sleeping app would not be woken.
  do Live();
  while (Now() < patience && std::ranges::any_of(_people, isBusy));
  _isStrangerAbout = false;
  _stranger.reset();
}

// Whom one has muted one would neither see nor hear.
void RandomEvening::MakePeace() {
  if (std::ranges::count(_plan.Deeds, "mute", &Deed::What) == 0) return;
  // Everybody unmutes everybody, without searching the plan for who muted whom.
  LetAll([this](Reveller& who) -> Task<> {
    for (const Reveller& other : _people)
      co_await CarryOut({.What = "unmute", .A = 1.0 * other.Number}, who, _people, nullptr);
  }, SecondsToComeBack);
}

// Whoever was sent home or to the title finds their way by themselves.
void RandomEvening::Gather() {
  // Arriving is not enough: all go on clearing and coming for 30 seconds, so that whoever is sent
  // away meanwhile returns. If the last one arrives after 50 seconds, it ends then; after 200
  // LetAll gives up.
  const double settled = Now() + SecondsOfGoodLines;
  LetAll(
      [&](Reveller& who) -> Task<> {
        do {
          co_await who.ClearScreenAsync();
          co_await who.ComeAsync();
          co_await who.Wait(0.5);
        } while (Now() < settled || !std::ranges::all_of(_people, &Reveller::IsThere));
      },
      SecondsToComeBack);
  for (Reveller& who : _people) {
    if (!who.IsThere())
      Complain(std::to_string(who.Number) + " does not get there: " + who.Phone().SceneName() +
               ", " + who.Phone().ReadScreen());
  }
}

// --- A frame.

void RandomEvening::Live() {
  // The city comes first in a frame, so that an app opened in the same frame finds it running. A
  // negative time means that no return is pending.
  if (_cityBackAt > 0 && Now() >= _cityBackAt) {
    _cityBackAt = -1;
    _town.Start();
    Note("the city is back");
  }
  for (Reveller& who : _people) LiveOn(who, _fates[who.Number]);
  if (_isStrangerAbout && _town.IsUp()) LetStrangerAct();
  Pass(FrameTime);
}

void RandomEvening::LetStrangerAct() {
  // StopCity removes the stranger but not the wish for one, so a new host is sought once the city
  // is back.
  if (_stranger) return _stranger->Act(FrameTime);
  const auto host = std::ranges::find_if(_people, [&](Reveller& who) {
    return who.IsThere() && Stranger::PlaceOf(*_town, who.UserId);
  });
  if (host != _people.end()) _stranger.emplace(*_town, *host);
}

void RandomEvening::LiveOn(Reveller& who, Fate& fate) {
  if (!who.IsOn() && Now() >= fate.OffUntil) {
    Note(std::to_string(who.Number) + " opens the app again");
    who.OpenApp();
    who.Begin([&who] { return who.ComeAsync(); });
  }
  if (!who.IsOn()) return;
  if (fate.AsleepUntil > 0 && Now() >= fate.AsleepUntil) {
    fate.AsleepUntil = -1;
    who.Phone().GetApp().SetPaused(false);
  }
  if (who.Line().IsCut && Now() >= fate.CutUntil) {
    who.Line().IsCut = false;
    who.ApplyLine();
  }
  // Deeds stay in order: one that has to wait holds back those behind it, even if they are due. A
  // kill turns the phone off in the middle of this loop, which is why IsOn is asked each time.
  while (who.IsOn() && !fate.ToDo.empty() && fate.ToDo.front().At <= Now() &&
         Begin(fate.ToDo.front(), who, fate)) {
    fate.ToDo.pop_front();
  }
}

// What happens to the line, the app or the city needs no hands and takes effect at once.
// Everything else is a task of the person, and waits at the front of the list until the last one
// is done.
bool RandomEvening::Begin(const Deed& deed, Reveller& who, Fate& fate) {
  const std::string& what = deed.What;
  if (what == "line") {
    // A is in thousandths of a second and B in percent: 200 and 5 give a delay of 0.2, a jitter of
    // 0.04 and a loss of 0.05.
    who.Line() = {.Delay = deed.A / 1000, .Jitter = deed.A / 5000, .Loss = deed.B / 100};
    who.ApplyLine();
  } else if (what == "cut") {
    // Of two overlapping cuts the later end counts: a cut until 50 isn't shortened by one of 2
    // seconds at 45.
    fate.CutUntil = std::max(fate.CutUntil, Now() + deed.B);
    who.Line().IsCut = true;
    who.ApplyLine();
  } else if (what == "kill") {
    // The failures are kept in the phone and vanish with it, so they are read before the kill.
    for (const std::string& failure : who.Phone().Failures)
      Complain("nobody awaited in the app of " + std::to_string(who.Number) + ": " + failure);
    who.Kill();
    fate.OffUntil = Now() + deed.B;
  } else if (what == "pause") {
    fate.AsleepUntil = Now() + deed.B;
    who.Phone().GetApp().SetPaused(true);
  } else if (what == "stranger") {
    _isStrangerAbout = true;
  } else if (what == "city") {
    StopCity(deed.A > 0, deed.B);
  } else if (who.IsBusy()) {
    return false;
  } else {
    who.Begin([&] { return CarryOut(deed, who, _people, _town.IsUp() ? &*_town : nullptr); });
  }
  Note(std::to_string(who.Number) + " " + what + " " + std::to_string(deed.A) + " " +
       std::to_string(deed.B));
  return true;
}

// Stopping a city that is already down changes nothing, not even the time of its return. The
// stranger was made with the running town and has to go before it.
void RandomEvening::StopCity(bool isTidy, double seconds) {
  if (!_town.IsUp()) return;
  _stranger.reset();
  if (isTidy) _town->KeepRelay();
  _town.Kill();
  _cityBackAt = Now() + seconds;
}

// --- For the checks.

void RandomEvening::Pass(double seconds) {
  const auto showFrame = [](App& app, double length) {
    if (app.IsQuitting()) return;
    WaitForWorkers();
    app.Time().Advance(length);
    app.RunFrame();
  };
  // Cuts the time into frames: 0.05 seconds become one of 0.033 and one of 0.017. The tolerance
  // keeps a rounding rest from costing another frame. The clock app moves last, so Now() is the
  // same for all people within a frame.
  for (double left = seconds; left > 1e-9; left -= FrameTime) {
    const double length = std::min(left, FrameTime);
    for (Reveller& who : _people) {
      if (who.IsOn()) showFrame(who.Phone().GetApp(), length);
    }
    showFrame(_clock.GetApp(), length);
  }
}

// Ends as soon as nobody is busy. The captures of a coroutine lambda live in the lambda and not in
// its task, so the deed has to exist while the tasks run.
void RandomEvening::LetAll(const std::function<Task<>(Reveller&)>& deed, double longest) {
  for (Reveller& who : _people) who.Begin([&] { return deed(who); });
  for (const double end = Now() + longest;
       Now() < end && std::ranges::any_of(_people, &Reveller::IsBusy);)
    Pass(FrameTime);
  for (Reveller& who : _people) who.GiveUp();
}

void RandomEvening::Let(Reveller& who, const std::function<Task<>()>& deed, double longest) {
  who.Begin(deed);
  for (const double end = Now() + longest; Now() < end && who.IsBusy();) Pass(FrameTime);
  who.GiveUp();
}

void RandomEvening::Complain(const std::string& what) {
  _complaints.push_back(what);
  Note("WRONG: " + what);
}

void RandomEvening::Note(const std::string& what) {
  _diary << std::fixed << std::setprecision(2) << Now() << ' ' << what << '\n';
}

}  // namespace Zorvan
