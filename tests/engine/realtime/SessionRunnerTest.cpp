/*
 * Follows sessions through their life: joining by name or at random, being refused, losing the
 * line, leaving and being shut down. Peers join a simulated city and its relay, and what they are
 * told is collected as lines in Events and as session lists, which the tests compare with what
 * should have been said. The city decides who may enter which place and how many it takes, so
 * several tests change its data or clock between two joins. The last test runs over real sockets
 * instead.
 */
#include <gmock/gmock.h>

#include <thread>

#include "app/api/ops/myroom/MyroomApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/server/CityServer.h"
#include "engine/device/Device.h"
#include "tests/engine/realtime/Puppet.h"
#include "tests/support/RelayFixture.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

using Reason = SessionShutdownReason;
using testing::ElementsAre;

class SessionRunnerTest : public RelayFixture {
 protected:
  void Equip() override { Puppet::Register(); }
};

TEST_F(SessionRunnerTest, MembersHearWhoComesAndGoes) {
  Peer& first = AddMember(Mio);
  Peer& second = AddMember(Riku);
  EXPECT_EQ(second.Runner->GetPlayerUserId(1), Mio.UserId);
  EXPECT_FALSE(second.Runner->IsMasterClient());
  Step(0.1);
  first.Leave();
  Step(0.1);
  // The numbers are the player and the count of members at that moment. The one who leaves hears
  // of its own shutdown, not of a player leaving, and its runner is gone afterwards.
  EXPECT_THAT(first.Events, ElementsAre("joined 1 of 1", "joined 2 of 2", "shutdown Ok"));
  EXPECT_THAT(second.Events, ElementsAre("joined 2 of 2", "left 1, 1 stay"));
  EXPECT_FALSE(first.Runner);
  EXPECT_EQ(City.Town.Relay().ConnectionCount(), 1u);
}

TEST_F(SessionRunnerTest, ARandomJoinFillsMatchingSessionsAndTheLobbySeesThem) {
  const Player Hana(City, "はな"), Yuki(City, "ゆき");
  Peer& watcher = AddPeer(Sora);
  // Waits in the lobby without being in a session, so it gets the lists and does not count as a
  // player in them.
  watcher.NewRunner();
  EXPECT_EQ(watcher.Await([&] {
    return watcher.Runner->JoinSessionLobbyAsync("hall", watcher.Credentials("ROZIDA"));
  }),
            Reason::Ok);
  ASSERT_EQ(watcher.Lists.size(), 1u);
  EXPECT_TRUE(watcher.Lists[0].empty());

  // No session is named, so the relay looks for one with the same floor and a free place and opens
  // a new one if there is none. With two places, Mio and Riku fill the first, and Yuki has to get
  // another.
  const auto join = [&](Peer& peer, int floor) {
    EXPECT_EQ(
        peer.Join({.PlayerCount = 2, .Properties = {{"floor", floor}}, .CustomLobbyName = "hall"}),
        Reason::Ok);
    return peer.Runner->Session().Name;
  };
  const std::string first = join(AddPeer(Mio), 1);
  Peer& upstairs = AddPeer(Hana);
  EXPECT_NE(join(upstairs, 2), first);
  EXPECT_EQ(join(AddPeer(Riku), 1), first);
  const std::string overflow = join(AddPeer(Yuki), 1);
  EXPECT_NE(overflow, first);
  EXPECT_SOON(watcher, watcher.Lists.back().size() == 3u);
  upstairs.Leave();
  EXPECT_SOON(watcher, watcher.Lists.back().size() == 2u);
  for (const SessionInfo& listed : watcher.Lists.back()) {
    EXPECT_EQ(listed.PlayerCount, listed.Name == first ? 2 : 1);
    EXPECT_EQ(listed.Properties, (SessionPropertyMap{{"floor", 1}}));
  }
  // The watcher now joins as a player: the first session is full, so the one free place on floor 1
  // is in the overflow.
  EXPECT_EQ(join(watcher, 1), overflow);
}

TEST_F(SessionRunnerTest, AStartThatFailsSaysWhyAndShutsDown) {
  AddPeer(Mio).Join({.SessionName = "booth", .PlayerCount = 1});
  Peer& peer = AddPeer(Riku);
  EXPECT_EQ(peer.Join({.SessionName = "booth"}), Reason::GameIsFull);
  EXPECT_THAT(peer.Events, ElementsAre("shutdown GameIsFull"));
  EXPECT_EQ(peer.Join({.SessionName = "none", .DisableClientSessionCreation = true}),
            Reason::GameNotFound);
  AuthenticationValues stolen = peer.Credentials("ROZIDA");
  // The failures differ by where they arise: a wrong token is refused by the city, credentials for
  // another purpose count as invalid, and a cut line ends in a timeout.
  stolen.PostData["accessToken"] = "guessed";
  EXPECT_EQ(peer.Join({.AuthValues = stolen}), Reason::CustomAuthenticationFailed);
  EXPECT_EQ(peer.Join({.AuthValues = peer.Credentials("CHAT")}), Reason::InvalidAuthentication);
  peer.Weather().IsCut = true;
  EXPECT_EQ(peer.Join(), Reason::ConnectionTimeout);
  peer.Weather().IsCut = false;

  // The first request for a ticket fails for want of a connection, and the join succeeds
  // nevertheless. It also shows that the id a player claims is not believed: the others would see
  // Riku's, not Mio's.
  City.Town.Script().Once("/relay/ticket", CityScript::NoConnection());
  AuthenticationValues boasting = peer.Credentials("ROZIDA");
  boasting.UserId = Mio.UserId;
  EXPECT_EQ(peer.Join({.AuthValues = boasting}), Reason::Ok);
  EXPECT_EQ(peer.Runner->GetPlayerUserId(1), Riku.UserId);
}

TEST_F(SessionRunnerTest, ARoomAdmitsItsOwnerItsGuestsAndWhoHasThePassword) {
  const std::string room =
      Mio.Ask(MyroomApi::MyroomGetNewCustomRoomIdPost, {1, "room", {}, MyroomStyle{12, 6101, 6201}})
          .CustomRoomId;
  const std::string name = "SESSION_PRIVATE_MYROOM_ID" + room;
  // Filled in further down, once the peers exist. The lambda reads it through its reference at
  // each call, and everybody except the host is forbidden to open the room.
  const Peer* Host = nullptr;
  const auto enter = [&](Peer& peer, const std::string& password = {}) {
    AuthenticationValues values = peer.Credentials("ROZIDA", name);
    values.PostData["password"] = password;
    return peer.Join(
        {.SessionName = name, .AuthValues = values, .DisableClientSessionCreation = &peer != Host});
  };
  Peer &host = AddPeer(Mio), &friendOfHost = AddPeer(Riku), &stranger = AddPeer(Sora);
  Host = &host;
  Mio.Ask(MyroomApi::MyroomSetVisibilityPost,
          {room, EnumMyroomVisibility::SECURED, "1234", "room", 5});
  Mio.Ask(MyroomApi::MyroomInviteGuestsPost, {room, {Riku.Id}});
  // Riku is invited, but nobody has opened the room yet, and a guest may not create it. The same
  // call succeeds once the host is in.
  EXPECT_EQ(enter(friendOfHost), Reason::GameNotFound);
  EXPECT_EQ(enter(host), Reason::Ok);
  EXPECT_EQ(enter(friendOfHost), Reason::Ok);

  // Asks the city's API rather than the relay: being let in with the password also gives Sora the
  // right to see the room's style, which she did not have before.
  const auto looksIn = [&] {
    return Sora.Ask(MyroomApi::MyroomGetStylePost, {room}).ResponseCode ==
           MyroomGetStyleResponseCode::_0;
  };
  EXPECT_EQ(enter(stranger), Reason::CustomAuthenticationFailed);
  EXPECT_EQ(enter(stranger, "4321"), Reason::CustomAuthenticationFailed);
  EXPECT_FALSE(looksIn());
  // With a ticket for the plaza the room's name leads somewhere else.
  EXPECT_EQ(stranger.Join({.SessionName = name}), Reason::Ok);
  EXPECT_EQ(stranger.Runner->ActivePlayers().size(), 1u);
  stranger.Leave();
  EXPECT_EQ(enter(stranger, "1234"), Reason::Ok);
  EXPECT_EQ(stranger.Runner->ActivePlayers().size(), 3u);
  EXPECT_TRUE(looksIn());

  // Whoever stays on the line hears nothing of the next visit, the host's other phone neither.
  Mio.Ask(MyroomApi::MyroomSetVisibilityPost,
          {room, EnumMyroomVisibility::SECURED, "5678", "room", 5});
  Step(0.2);
  // The new password closes the running session for everyone in it, the host included. Whoever
  // wants to return needs the current one, and 1234 is refused from now on.
  for (const Peer* member : {&stranger, &friendOfHost, &host}) {
    EXPECT_EQ(member->Events.back(), "shutdown GameClosed");
  }
  EXPECT_EQ(enter(host), Reason::Ok);
  EXPECT_EQ(enter(stranger, "1234"), Reason::CustomAuthenticationFailed);
}

TEST_F(SessionRunnerTest, TheCitySaysHowManyAPlaceTakesAndWhichPlacesThereAre) {
  const std::string plaza = "SESSION_PUBLIC_MASTER_AREA_" +
                            std::to_string(City.Town.Content().Master().MasterAreas[0].Id);
  Peer& peer = AddPeer(Mio);
  const auto join = [&](const std::string& place) {
    return peer.Join({.SessionName = "plaza",
                      .PlayerCount = 1,
                      .AuthValues = peer.Credentials("ROZIDA", place)});
  };
  EXPECT_EQ(join(plaza), Reason::Ok);
  // The peer asked for a single place, but the limit comes from the city's master data.
  EXPECT_EQ(peer.Runner->Session().MaxPlayers,
            City.Town.Content().Master().MasterAreas[0].ParticipaintLimit);
  peer.Leave();
  // The Expo is open at weekends, and this is a Wednesday.
  const char* expo = "SESSION_PUBLIC_MASTER_AREA_130";
  for (const char* closed :
       {"SESSION_PRIVATE_KARAOKE_ID5", "SESSION_PRIVATE_MEEGREE_WAITING_ID5", expo}) {
    EXPECT_EQ(join(closed), Reason::CustomAuthenticationFailed) << closed;
  }
  // Three days after a Wednesday is a Saturday, so the place refused a moment ago admits the same
  // player.
  City.Now = City.Now.AddDays(3);
  EXPECT_EQ(join(expo), Reason::Ok);
}

TEST_F(SessionRunnerTest, AnAppInTheBackgroundStaysAndOneThatVanishesIsGoneInTenSeconds) {
  Peer& stayer = AddMember(Mio);
  Peer& other = AddMember(Riku);
  const Ref<Puppet> own = stayer.Spawn<Puppet>("puppet");
  const Ref<Puppet> copy = other.CopyOf(own);
  Platform::Current().Device().Life.Leave();
  own->Velocity = {1, 0, 0};
  Step(60);
  // The puppet is stopped before the comparison, since a copy of a moving one would lag behind its
  // owner.
  own->Velocity = {};
  Step(1);
  Platform::Current().Device().Life.Return();
  Step(1);
  EXPECT_EQ(copy->Place.Value(), own->Place.Value());

  // Here the line is cut, whereas above the app was merely in the background for a whole minute
  // without losing its place. Both sides have to notice within the ten seconds: the one who stays
  // sees a player leave, the other gives up its session.
  other.Weather().IsCut = true;
  Step(10);
  EXPECT_EQ(stayer.Events.back(), "left 2, 1 stay");
  EXPECT_THAT(other.Events, ElementsAre("joined 2 of 2", "disconnected", "shutdown CloudTimeout"));
}

// It hangs over a head, where a city could put a whole book.
TEST_F(SessionRunnerTest, ANameHasAnEnd) {
  AddMember(Mio);
  const Peer& other = AddMember(Riku);
  // The admission is a copy, so the long name takes effect only through Renew, which brings it to
  // members who are already inside. They receive it cut to the limit.
  for (Admission admission : City.Town.Relay().Admissions()) {
    admission.Who.Name = std::string(100'000, 'n');
    City.Town.Relay().Renew(admission);
  }
  Step(0.5);
  for (const PlayerRef player : other.Runner->ActivePlayers()) {
    EXPECT_EQ(other.Runner->IdentityOf(player).Name, std::string(RelayLimits::NameBytes, 'n'));
  }
}

TEST_F(SessionRunnerTest, AFrameEndsHoweverMuchThereIsToCarryOut) {
  Peer& other = AddMember(Mio);
  Peer& late = AddMember(Riku);
  const Ref<Puppet> own = other.Spawn<Puppet>("puppet");
  const Ref<Puppet> copy = late.CopyOf(own);
  late.In([&] {
    // Each notice costs 0.02 s of the simulated clock, which stands for slow work in a handler.
    copy->Score.Changes().Subscribe(copy.Get(),
                                    [](int) { App::Current().Time().Advance(0.02); });
  });
  late.GetApp().SetPaused(true);
  std::vector<std::string> all;
  // The pause between writes lets each score go out by itself; written in one go they would reach
  // the peer as the last value alone.
  for (int score = 1; score <= 10; ++score) {
    own->Score = score;
    all.push_back("score " + std::to_string(score) + " ");
    Step(0.06);
  }
  late.GetApp().SetPaused(false);
  copy->Log->clear();
  other.Frames(1);
  // One frame carries out three notices, 0.06 s by the clock, and leaves the other seven for later
  // frames. In the end all ten have run in their order, none dropped or merged.
  EXPECT_EQ(copy->Log->size(), 3u);
  Step(1);
  EXPECT_EQ(*copy->Log, all);
}

TEST_F(SessionRunnerTest, OverRealSocketsAppsMeetAndMeetAgainAfterARestart) {
  std::optional<CityServer> server(City.Town);
  const int port = server->Port();
  Peer &first = AddPeer(Mio, {}, server->Url()), &second = AddPeer(Riku, {}, server->Url());
  // What the apps say in minutes of empty frames would be too much for the relay's real second.
  first.GetApp().OnPhase(FramePhase::Input,
                         [] { std::this_thread::sleep_for(std::chrono::milliseconds(1)); });
  for (int life = 0; life < 2; ++life) {
    ASSERT_EQ(first.Join(), Reason::Ok);
    ASSERT_EQ(second.Join(), Reason::Ok);
    const Ref<Puppet> own = first.Spawn<Puppet>("ball");
    const Ref<Puppet> copy = second.CopyOf(own);
    // More than a datagram, and in both lives together less than an app may say at once: the rest
    // would wait for its turn, and who leaves takes it along.
    for (int i = 0; i < 150; ++i) own->Queue.Set(i, std::string(64, 'x'));
    own->Place = {5, 0, 0};
    // Waits for the last item and for the position, as the two may arrive at different times.
    second.Until([&] { return !copy->Queue[149].empty() && copy->Place.Value().X > 4.9f; },
                 "state");
    // Called right before leaving: the call still has to go out, and second must have it by the
    // time it sees the player gone.
    own->Wave(1, "bye");
    first.Leave();
    second.Until([&] { return second.Runner->ActivePlayers().size() == 1; }, "the leave");
    EXPECT_THAT(*copy->Log, testing::Contains("bye 1 from 1"));

    // emplace destroys the old server before it builds the new one, so the port is free again. The
    // new one knows nothing of the old connections, and second's session ends before the next
    // round joins afresh.
    server.emplace(City.Town, CityServerOptions{.Http = {.Port = port}});
    second.Until([&] { return !second.Runner; }, "the end of the connection");
    EXPECT_EQ(second.Events.back(), "shutdown CloudTimeout");
  }
  // The server of the second round still holds the port, so another one cannot open it and says so
  // by throwing.
  EXPECT_THROW(RelayServer(City.Town.Relay(), "127.0.0.1", port), std::runtime_error);
}

}  // namespace

}  // namespace Zorvan
