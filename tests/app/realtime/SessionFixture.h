/*
 * Runs several complete apps against one test city, so that tests can bring them into the same
 * realtime session and step them together. A phone starts its app, waits at the title screen and
 * then writes token, user and character straight into the app's state, without the login screens.
 * Tasks are started inside the app and awaited by stepping it until they settle. The fixture owns
 * the phones, and the first one added is the clock for the others, so a phone must exist before
 * Step is called.
 */
#pragma once

#include <deque>

#include "app/api/client/ApiManager.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "city/relay/Relay.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/CityAppTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// The whole app at its title screen, signed in by the back door.
class SessionPhone : public Phone {
 public:
  SessionPhone(const PlatformOptions& options, const TestCity::Client& user,
               const std::string& characterId)
      : Phone(options) {
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
    WaitFor("guestLoginButton");
    Until([] { return MasterDataManager::Current().IsInitialized(); }, "master data");
    AwaitRest(*this);
    // The sign-in is written only after the waits above: the title screen is up and at rest and
    // the master data is loaded.
    ApiManager::SetAccessToken(user.Token);
    User = PlayerDataManager::Current().User.Get();
    User->SetLogInState(user.UserId, false);
    User->CharacterData->ID = characterId;
    Manager = LiveSessionManager::Instance();
    // The callback captures this, so a phone has to stay at the address where it was built.
    // Reasons are kept in the order in which they arrive.
    Manager->SessionEvent().Shutdown().Subscribe(
        [this](SessionShutdownReason reason) { Shutdowns.push_back(reason); });
  }

  template <class F>
  auto Await(F start) -> std::decay_t<decltype(start().Result())> {
    // The result leaves by value, hence the decay. For a task without a result the type stays
    // void, and the same return still compiles.
    const auto task = In(start);
    Until([&] { return !task.IsPending(); }, "a task", 200);
    return task.Result();
  }
  // Does not wait for the dialog of a failure.
  SessionJoinResult Join(const SessionParam& param, CancelToken token = {}) {
    return Await([&] { return Manager->JoinSessionAsync(param, false, token); });
  }
  void Leave() {
    Await([&] { return Manager->DisconnectAsync(SessionShutdownReason::Ok); });
  }
  NetworkWeather& Weather() {
    return In([]() -> NetworkWeather& { return MemoryNetwork::Current().Weather(); });
  }
  // Reads a dialog and closes it.
  void Dismiss(const std::string& text) {
    WaitForText(text);
    Tap("okButton");
    Until([&] { return !IsTextShown(text); }, "the dialog to close");
  }

  UserData* User;
  Ref<LiveSessionManager> Manager;
  std::vector<SessionShutdownReason> Shutdowns;
};

// Phones that step together in one city.
class SessionFixture : public PlayerFixture {
 protected:
  static SessionParam Plaza() {
    return {.LobbyName = "test_lobby",
            .MaxPlayer = 10,
            .TextChatAllowed = true,
            .AuthParam = {"PLAZA", "", 0},
            .Properties = std::make_shared<SessionProperties>("101"),
            .MemberDataInjector = std::make_shared<DefaultMemberDataInjector>(),
            .GmAllowed = true};
  }

  SessionPhone& AddPhone(const Player& user, std::shared_ptr<MemoryHub> otherRelay = nullptr) {
    PlatformOptions options;
    City.Town.Connect(options);
    // Set after Connect, so that the given hub wins over whatever Connect has put into the
    // options.
    if (otherRelay) options.RelayHub = std::move(otherRelay);
    SessionPhone& phone = _phones.emplace_back(options, user, user.Id);
    // For the first phone the front is the phone itself.
    phone.StepWith(_phones.front());
    return phone;
  }
  SessionPhone& AddMember(const Player& user) {
    SessionPhone& phone = AddPhone(user);
    // EXPECT and not ASSERT, because ASSERT returns without a value and this method has to return
    // one. After a failed join the test therefore goes on with a phone that is in no session.
    EXPECT_EQ(phone.Join(Plaza()), SessionJoinResult::Succeed());
    return phone;
  }
  void Step(double seconds) { _phones.front().Step(seconds); }
  void TearDown() override {
    // From last to first, so that the phone the others step with is closed at the end.
    for (; !_phones.empty(); _phones.pop_back()) _phones.back().GetApp().Close();
  }

 private:
  // A deque, because growing at the end leaves references to its elements valid. Tests hold such
  // references, and so do the subscriptions of the phones.
  std::deque<SessionPhone> _phones;
};

}  // namespace Zorvan
