/*
 * Puts several engine-only apps on the relay of one city and steps them together. RelayFixture
 * builds each Peer, connects it to the city and ties its steps to those of the first peer. A Peer
 * wraps a SessionRunner, turns its asynchronous calls into waiting ones through Await, and notes
 * the callbacks in Events and Lists for the test to compare.
 */
#pragma once

#include <deque>

#include "city/relay/Relay.h"
#include "engine/drive/AppDriver.h"
#include "engine/realtime/RealtimeSettings.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

// An app with nothing but the engine, signed in at a city.
class Peer : public AppDriver, public ISessionCallbacks {
 public:
  Peer(const PlatformOptions& options, const std::string& cityUrl, const TestCity::Client& user)
      : AppDriver(options), UserId(user.UserId), _token(user.Token) {
    RealtimeSettings::Current().CityUrl = cityUrl;
  }
  ~Peer() override {
    // Closes the app while Events and Lists still exist, as a callback during the close would
    // write to them.
    GetApp().Close();
    EXPECT_EQ(Failures, std::vector<std::string>());
  }

  AuthenticationValues Credentials(const std::string& caller,
                                   const std::string& session = "plaza") {
    return {UserId, {{"accessToken", _token}, {"caller", caller}, {"sessionName", session}}};
  }
  SessionRunner* NewRunner() {
    Runner = In([] { return SessionRunner::Create(nullptr); });
    // Set before the runner starts anything, so that no event of a join is missed.
    Runner->SetCallbacks(this);
    return Runner;
  }
  SessionShutdownReason Join(StartGameArgs args = {.SessionName = "plaza"}) {
    if (!Runner) NewRunner();
    // Post data that the test supplies is kept, so it can join as another caller or with
    // credentials for another session.
    if (args.AuthValues.PostData.empty()) args.AuthValues = Credentials("ROZIDA");
    return Await([&] { return Runner->StartGameAsync(args); });
  }
  template <class F>
  auto Await(F start) -> std::decay_t<decltype(start().Result())> {
    const auto task = In(start);
    Until([&] { return !task.IsPending(); }, "a task");
    return task.Result();
  }
  template <class T>
  Ref<T> Spawn(const std::string& key, const SpawnOptions& options = {}) {
    return Await([&] { return Runner->SpawnAsync(key, options); })->template GetInChildren<T>(true);
  }
  // This peer's copy of what another has.
  template <class T>
  Ref<T> CopyOf(const Ref<T>& original) {
    // An object has the same id at each peer, but it reaches this one only after a while.
    Until([&] { return Runner->FindObject(original->Id()); }, "the object");
    return Runner->FindObject(original->Id())->template GetInChildren<T>(true);
  }
  void Leave() {
    In([&] { Runner->Shutdown(); });
  }
  NetworkWeather& Weather() {
    // Without the written return type the lambda would return a copy, and changes to the weather
    // would be lost.
    return In([]() -> NetworkWeather& { return MemoryNetwork::Current().Weather(); });
  }

  void OnPlayerJoined(SessionRunner& runner, PlayerRef player) override {
    Events.push_back("joined " + std::to_string(player) + " of " +
                     std::to_string(runner.ActivePlayers().size()));
  }
  void OnPlayerLeft(SessionRunner& runner, PlayerRef player) override {
    // The count is taken during the callback: with one active player at that moment, the departure
    // of player 2 reads "left 2, 1 stay".
    Events.push_back("left " + std::to_string(player) + ", " +
                     std::to_string(runner.ActivePlayers().size()) + " stay");
  }
  void OnSessionListUpdated(SessionRunner&, const std::vector<SessionInfo>& list) override {
    Lists.push_back(list);
  }
  void OnDisconnectedFromServer(SessionRunner&) override { Events.push_back("disconnected"); }
  void OnShutdown(SessionRunner& runner, SessionShutdownReason reason) override {
    EXPECT_TRUE(runner.IsShutdown());
    Events.push_back("shutdown " + NameOf(reason));
  }

  const std::string UserId;
  Ref<SessionRunner> Runner;
  std::vector<std::string> Events;
  std::vector<std::vector<SessionInfo>> Lists;

 private:
  std::string _token;
};

// Peers that step together, on the relay of one city.
class RelayFixture : public PlayerFixture {
 protected:
  // A train in a tunnel.
  static constexpr NetworkWeather BadWeather{.Delay = 0.1, .Jitter = 0.03, .Loss = 0.05};

  // Runs in each new peer.
  virtual void Equip() {}
  Peer& AddPeer(const TestCity::Client& user) {
    PlatformOptions options;
    City.Town.Connect(options);
    return AddPeer(user, options, "http://city.test");
  }
  Peer& AddPeer(const TestCity::Client& user, const PlatformOptions& options, std::string url) {
    Peer& peer = _peers.emplace_back(options, url, user);
    Equip();
    // The first peer is itself the front, so it is told to step with itself.
    peer.StepWith(_peers.front());
    return peer;
  }
  Peer& AddMember(const TestCity::Client& user) {
    Peer& peer = AddPeer(user);
    EXPECT_EQ(peer.Join(), SessionShutdownReason::Ok);
    return peer;
  }
  // Needs at least one peer.
  void Step(double seconds) { _peers.front().Step(seconds); }
  void TearDown() override {
    while (!_peers.empty()) _peers.pop_back();
  }

  Player Sora{City, "そら"};

 private:
  // A deque, because adding at its end leaves the references that AddPeer has handed out valid.
  std::deque<Peer> _peers;
};

}  // namespace Zorvan
