/*
 * Runs a city in memory together with the apps of its visitors, on one clock. The time is _start
 * plus the seconds that the first app has run, and the city asks for it through Now. SignIn adds
 * people, with the first remaining the current app; End closes them from the newest to the first.
 */
#include "tour/Outing.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "city/store/CityDay.h"
#include "engine/platform/InProject.h"
#include "tour/Wardrobe.h"

namespace Zorvan {

Outing::Outing(std::shared_ptr<const CityContent> content)
    : CityOperator(_town),
      _start(DateTime(2026, 4, 1, 12, 0, 0, 0, DateTime::Kind::Local).ToUtc()),
      _town({.Content = content ? std::move(content) : ContentWithWardrobe(),
             .AssetBuilds = InBundles(),
             .PasswordRounds = 1,
             .Clock = [this] { return Now(); }}) {}

Outing::~Outing() {
  End();
}

Visitor& Outing::SignIn(const VisitorProfile& profile) {
  Visitor& visitor = *_attendees.emplace_back(std::make_unique<Visitor>(_town)).Person;
  Visitor& first = *_attendees.front().Person;
  // Making a visitor makes its app current; this scope puts the first one back for as long as it
  // lives.
  _attendees.back().BackToFirst = std::make_unique<App::Scope>(first.GetApp());
  visitor.GetApp().Time().SetWallClock(Now().ToLocal());
  visitor.StepWith(first);
  visitor.SignIn(profile);
  return visitor;
}

Visitor& Outing::Arrive(std::int32_t spawnPointId, const VisitorProfile& profile) {
  Visitor& visitor = SignIn(profile);
  visitor.GoTo(spawnPointId);
  return visitor;
}

double Outing::SecondsPassed() const {
  return _attendees.empty() ? 0 : _attendees.front().Person->GetApp().Time().RealTime();
}

DateTime Outing::Now() const {
  return _start.AddSeconds(SecondsPassed());
}

void Outing::SetTime(DateTime time) {
  // Takes off what has already run: with 90 seconds passed, _start lies 90 seconds before the
  // given time and Now gives exactly that time.
  _start = time.ToUtc().AddSeconds(-SecondsPassed());
  for (const Attendee& one : _attendees) {
    one.Person->GetApp().Time().SetWallClock(time.ToLocal());
    // The heartbeat lets the app hear of the jump from the city.
    one.Person->Await([] { return NetworkClientAccount::Current().RequestHeartBeat(); });
    one.Person->Frames(1);
  }
}

void Outing::SetHour(int hour) {
  // Minutes are kept and time never goes back: at 21:10, hour 19 gives (19 - 21 + 24) % 24 = 22
  // hours, so 19:10 the next day. The present hour gives 0.
  SetTime(Now().AddHours((hour - Now().ToLocal().Hour() + 24) % 24));
}

void Outing::SetCityHour(int hour) {
  SetTime(Now().AddHours((hour - CityDay::Reading(Now()).Hour() + 24) % 24));
}

// The scope goes before its app is closed. A second call finds nobody and returns an empty list,
// so the destructor may follow an explicit End.
std::vector<std::string> Outing::End() {
  std::vector<std::string> failures;
  for (; !_attendees.empty(); _attendees.pop_back()) {
    _attendees.back().BackToFirst.reset();
    Visitor& visitor = *_attendees.back().Person;
    visitor.GetApp().Close();
    failures.insert(failures.end(), visitor.Failures.begin(), visitor.Failures.end());
  }
  return failures;
}

}  // namespace Zorvan
