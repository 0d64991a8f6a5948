#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "desktop/notifications/PushReceiver.h"
#include "engine/core/Task.h"
#include "engine/drive/AppDriver.h"

namespace Zorvan {

class CharacterBase;
class City;

// Who somebody is. Without an outfit they wear what all guests wear.
struct VisitorProfile {
  std::string Name = "ミオ";
  std::vector<std::int32_t> Outfit;
  bool IsGameMaster = false;
  bool IsPerformer = false;
  // Tutorials, the tips of areas and the login bonus open as for a new user.
  bool ReadsTips = false;
};

// The whole app of one person, signed in without the screens of the way there; see Outing.
class Visitor : public AppDriver {
 public:
  explicit Visitor(City& city) : AppDriver(OptionsFor(city)), _city(city) {}
  // Over real sockets, to where this city is served.
  Visitor(City& city, std::string url) : _city(city), _url(std::move(url)) {}
  // With a phone and a network of one's own.
  Visitor(City& city, const PlatformOptions& options) : AppDriver(options), _city(city) {}

  // Starts the app as from its icon.
  void OpenApp();

  // With a new account. Leaves the app at its title.
  void SignIn(const VisitorProfile& profile);
  // The same in an app that runs already, after a logout.
  void LogInAsGuest(const VisitorProfile& profile);
  // As a portal leads there, without the question before a download. Ends when the place is seen.
  void GoTo(std::int32_t spawnPointId);
  // Until a change of scene that has begun, or is about to, is over.
  void WaitForArrival();

  // "City", "MyRoom" …
  std::string SceneName();
  Ref<CharacterBase> Player();
  Vector3 Position();
  using AppDriver::WalkTo;
  void WalkTo(Vector3 place, float within = 0.3f);
  // At once, facing so many degrees from north, with the camera behind.
  void StandAt(Vector3 place, float heading = 0);

  // Into the microphone, from now on: in English, or in kana as spoken.
  void Say(const std::string& reading);

  // Starts a task in this app and lets time pass until it has ended.
  template <class F>
  auto Await(F start) -> std::decay_t<decltype(start().Result())> {
    const auto task = In(start);
    Until([&] { return !task.IsPending(); }, "a task", 200);
    return task.Result();
  }

  std::string UserId;
  std::string CharacterId;

 private:
  static PlatformOptions OptionsFor(City& city);
  void Register(const VisitorProfile& profile);
  void SkipTips();

  City& _city;
  std::string _url = "http://city.test";
  std::optional<PushReceiver> _push;
  int _changesEnded = 0;
};

}  // namespace Zorvan
