/*
 * Drives live sessions from end to end with several phones in one process: joining, leaving, chat,
 * channels, refused and lost connections, and ownership of shared objects. A phone from AddMember
 * is already in the session, while one from AddPhone still has to join. Most tests first set the
 * weather of the line or the script of the city, then start a task, and move the clock with Step
 * or Await until its result can be read. The last two tests need no session: they check how a wait
 * with a time limit ends and how a chat line is written as JSON.
 */
#include <gmock/gmock.h>

#include "app/api/ops/realtimesession/RealtimeSessionApi.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/realtime/session/LiveTaskExtensions.h"
#include "app/realtime/session/NetworkArrayExtensions.h"
#include "app/realtime/session/SessionPropExtension.h"
#include "app/realtime/unused/SessionPingLogger.h"
#include "app/realtime/unused/SharedAuthorityExtensions.h"
#include "engine/core/Wait.h"
#include "engine/device/DeviceReports.h"
#include "engine/realtime/protocol/TicketRecords.h"
#include "engine/realtime/transport/MemoryHub.h"
#include "tests/app/realtime/SessionFixture.h"
#include "tests/engine/realtime/Puppet.h"

namespace Zorvan {

namespace {

using Reason = SessionShutdownReason;
using Status = TaskCompletionStatus;
using testing::ElementsAre;

const std::string PatternPath = RealtimeSessionApi::RealtimeSessionIdPatternPost.Path;
const std::string Unexpected = "予期せぬエラー";

// Adds two fields to those of the base, under the keys they have in a session's property map. The
// pointers lead into this very object, so the list from OwnFields holds only while the object
// lives.
struct HallProperties : SessionProperties {
  using SessionProperties::SessionProperties;
  std::vector<Field> OwnFields() override { return {{"isMain", &isMain}, {"seats", &seats}}; }

  // These defaults are also what remains when the map holds a value that can't be read: an isMain
  // of 2 and seats of "many" leave false and 0.
  bool isMain = false;
  std::int32_t seats = 0;
};

// The kind is a template argument, so that every kind is a type of its own and LiveServices can
// register and find it by type. LeaveAsync goes through Manager and may therefore be called only
// between Initialize and Dispose.
template <LiveServiceKind kind>
struct Service : ILiveService {
  std::string LobbyName() const override { return "test_lobby"; }
  LiveServiceKind Kind() const override { return kind; }
  void Initialize(ILiveSessionManager& manager) override { Manager = &manager; }
  Task<> LeaveAsync(CancelToken token) override { return Manager->DisconnectAsync(Reason::Ok); }
  void Dispose() override { Manager = nullptr; }

  // Borrowed from the phone. The tests read it to learn whether Initialize and Dispose have run.
  ILiveSessionManager* Manager = nullptr;
};

class LiveSessionManagerTest : public SessionFixture {};

TEST_F(LiveSessionManagerTest, TwoMeetAndChatAndTenTripsLeaveNothingBehind) {
  SessionPhone &mio = AddMember(Mio), &riku = AddMember(Riku);
  std::vector<ChatSessionManager::Line> lines;
  // Riku listens to what Mio sends, so each line has to cross the relay before it is counted.
  riku.Manager->Chat().OnChatUpdateStream().Subscribe(
      [&](const auto& line) { lines.push_back(line); });
  // The quote has to survive the escaping in JSON. The timestamp lies far above 2^53: doubles of
  // this size are 128 apart, so a detour through one would lose the final 1.
  const ChatPayload hello{"みお", Mio.Id, "こんにちは \"", "", 638'000'000'000'000'001};
  mio.Manager->Chat().Send(hello, true);
  mio.Manager->Chat().Send({.Message = "ばかやろう"}, true);
  Step(0.2);
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_EQ(lines[0].UserId, Mio.UserId);
  EXPECT_EQ(lines[0].Payload, hello);
  // A line with a forbidden word still arrives, but as an empty payload whose only content is the
  // InvalidChat mark.
  EXPECT_EQ(lines[1].Payload, ChatPayload{.InvalidChat = true});
  EXPECT_EQ(mio.Manager->PlayerCount(), 2);
  EXPECT_EQ(mio.Manager->SessionName(), "PLAZA");

  // Each join follows its leave in the same frame, and every second trip does not even leave.
  SessionParam quiet = Plaza();
  quiet.AuthParam.SessionName = "HILL";
  // With neither text chat nor the moderators' allowed there is no chat to connect to, which the
  // loop checks after each join.
  quiet.TextChatAllowed = quiet.GmAllowed = false;
  for (int trip = 0; trip < 10; ++trip) {
    riku.Leave();
    ASSERT_TRUE(riku.Join(quiet).IsSuccess());
    EXPECT_FALSE(riku.Manager->Chat().Connected() || riku.Manager->Chat().ChatAllowed.Value());
    // No Leave comes before this join, so the manager itself has to shut the quiet session down
    // first.
    ASSERT_TRUE(riku.Join(Plaza()).IsSuccess());
  }
  // Two lines came live, and each of the ten returns to the plaza brings the same two again as
  // history: 2 + 10 * 2 = 22. The quiet session adds none.
  EXPECT_EQ(lines.size(), 22u) << "the history comes with each join";
  riku.Leave();
  // Leaving twice must do no harm and must not be announced a second time.
  riku.Leave();
  Step(0.2);
  // Ten leaves in the loop, ten quiet sessions replaced by the next join, and the last leave make
  // 21. The parentheses matter, as they ask for 21 equal entries and not for a list of two.
  EXPECT_EQ(riku.Shutdowns, std::vector(21, Reason::Ok));
  EXPECT_EQ(riku.Manager->SessionName(), "");
  EXPECT_TRUE(riku.Manager->Owner()->Children().empty());
  EXPECT_EQ(mio.Manager->PlayerCount(), 1);
  EXPECT_EQ(City.Town.Relay().ConnectionCount(), 2u);
  // Without a session a spawn ends at once as cancelled, so whoever waits for it is not left
  // hanging.
  EXPECT_EQ(riku.Manager->SpawnAsync("puppet", {}).Status(), TaskStatus::Canceled);
}

TEST_F(LiveSessionManagerTest, ThePatternNamesASessionOrMatchesItAndTheLobbyShowsItsProperties) {
  // Scripted before anybody joins, because the pattern is needed for the very first session name:
  // "PLAZA" and "B" give "PLAZA_B".
  City.Town.Script().Always(PatternPath,
                            CityScript::Status(200, R"({"responseCode":"0","pattern":"B"})"));
  SessionPhone &mio = AddMember(Mio), &riku = AddMember(Riku);
  EXPECT_EQ(mio.Manager->SessionName(), "PLAZA_B");
  SessionParam random = Plaza();
  // A random join looks for a session with fitting properties. The pattern then travels as the
  // property "Pattern" instead of being part of a name the guest asks for.
  random.IsRandomJoin = true;
  const auto properties = std::make_shared<HallProperties>("7");
  properties->isMain = true;
  properties->seats = 3;
  random.Properties = properties;
  ASSERT_TRUE(mio.Join(random).IsSuccess());

  riku.Leave();
  // The wait for the list begins before the lobby is entered, so that a list sent during the entry
  // is not lost.
  const auto list = riku.Manager->SessionEvent().SessionListUpdated().First();
  EXPECT_TRUE(riku.Await([&] {
                    return riku.Manager->EnterLobbyAsync("test_lobby", random.AuthParam, false, {});
                  })
                  .IsSuccess());
  Step(0.2);
  SessionPropertyMap seen = list.Result().at(0).Properties;
  // The lobby shows the true of isMain as the number 1. "MasterId" is the "7" given to the
  // constructor, and "Pattern" comes from the scripted answer, as the test never sets it.
  EXPECT_EQ(seen,
            (SessionPropertyMap{{"MasterId", "7"}, {"Pattern", "B"}, {"isMain", 1}, {"seats", 3}}));
  EXPECT_TRUE(SessionPropExtension::FromDictionary<HallProperties>(seen).isMain);
  // Neither 2 for a bool nor a text for a number may be taken over. Each bad field falls back on
  // its own, and MasterId is still read.
  seen["isMain"] = 2;
  seen["seats"] = "many";
  const auto read = SessionPropExtension::FromDictionary<HallProperties>(seen);
  EXPECT_EQ(std::tuple(read.MasterId, read.isMain, read.seats), std::tuple("7", false, 0));
  ASSERT_TRUE(riku.Join(random).IsSuccess());
  // Equal names show that Riku was matched into Mio's session and did not open a second one.
  EXPECT_EQ(riku.Manager->SessionName(), mio.Manager->SessionName());
}

TEST_F(LiveSessionManagerTest, AFullSessionSaysSoInTheWordsOfItsService) {
  SessionParam param = Plaza();
  // One place only, and Mio takes it, so each of Riku's attempts below meets a full session.
  param.MaxPlayer = 1;
  AddPhone(Mio).Join(param);
  SessionPhone& riku = AddPhone(Riku);
  using Room = Service<LiveServiceKind::UserRoom>;
  LiveServices::Register<Room>();
  Service<LiveServiceKind::Karaoke> karaoke;
  // The reason is the same in all three cases and only the words differ: without a service, with
  // one that was never registered, and with the registered room.
  const std::pair<ILiveService*, const char*> cases[] = {
      {nullptr, "会場内混雑"},
      {&karaoke, "別ルーム"},
      {ILiveServiceSubscriber<Room>().LiveService(), "時間をおいて"}};
  for (const auto& [service, text] : cases) {
    param.LiveService = service;
    // With true the join stays pending until its dialog is closed. The random join in a later test
    // passes false and has its result while the dialog is still open.
    const auto join = riku.Manager->JoinSessionAsync(param, true, {});
    Step(2);
    EXPECT_TRUE(join.IsPending()) << "until the dialog is closed";
    riku.Dismiss(text);
    EXPECT_EQ(riku.Await([&] { return join; }),
              (SessionJoinResult{Status::Fault, Reason::GameIsFull}));
  }
  const Room* room = LiveServices::Get<Room>();
  // The failed join has still handed the manager to the room, and that lasts until the app quits.
  EXPECT_EQ(room->Manager, riku.Manager.Get());
  riku.GetApp().Quit();
  // Quitting has to call Dispose, which clears the pointer, and to take the room out of the
  // registry.
  EXPECT_EQ(room->Manager, nullptr);
  EXPECT_EQ(LiveServices::Get<Room>(), nullptr);
}

// Our own relay opens another session for a random join.
struct FullRelay : IRelayHost, ILinkListener, std::enable_shared_from_this<FullRelay> {
  // Refuses every link at once and then serves as its listener. It hands out a shared pointer to
  // itself, which only works while a shared_ptr owns it, hence the make_shared in the test.
  std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink> link) override {
    ++Attempts;
    link->Send(Messages::EncodeAnswer(Messages::Refused{Reason::GameIsFull}), Delivery::Reliable);
    return shared_from_this();
  }
  void Advance(double) override {}
  void OnPacket(std::string_view) override {}
  void OnClosed() override {}

  int Attempts = 0;
};

TEST_F(LiveSessionManagerTest, OnlyARandomJoinTriesAgainAndThatForAMinute) {
  const auto relay = std::make_shared<FullRelay>();
  SessionPhone& mio = AddPhone(Mio, std::make_shared<MemoryHub>(relay));
  // Two seconds each way make every attempt slow, so that a minute holds a handful of them and not
  // hundreds.
  mio.Weather().Delay = 2;
  SessionParam param = Plaza();
  mio.Join(param);
  // A join by name gives up after the first refusal.
  EXPECT_EQ(relay->Attempts, 1);
  mio.Dismiss("会場内混雑");
  param.IsRandomJoin = true;
  const double start = mio.GetApp().Time().RealTime();
  const auto join = mio.Manager->JoinSessionAsync(param, false, {});
  // Each attempt waits for a worker thread, so the clock must not race ahead of it.
  mio.Until([&] { return mio.GetApp().Time().Advance(0.05), !join.IsPending(); }, "the end", 0);
  EXPECT_EQ(join.Result().ShutdownReason, Reason::GameIsFull);
  // From 60 to 80 seconds are accepted: the full minute, and some room for an attempt still under
  // way when it ends.
  EXPECT_NEAR(mio.GetApp().Time().RealTime() - start, 70, 10);
  EXPECT_GT(relay->Attempts, 3);
  mio.Dismiss("会場内混雑");
}

TEST_F(LiveSessionManagerTest, EveryFailedJoinEndsInOneDialogAndTheNextSucceeds) {
  SessionPhone& mio = AddPhone(Mio);
  CityScript& script = City.Town.Script();
  // One round of a failure, whose cause has to be scripted before the call. It checks the result,
  // that no runner is left and that a single dialog was shown, and ends with a join that works, so
  // the next case starts from a phone outside any session.
  const auto expectFailure = [&](SessionParam param, SessionJoinResult result, std::string text,
                                 CancelToken token = {}) {
    SCOPED_TRACE(text);
    EXPECT_EQ(mio.Join(param, token), result);
    EXPECT_FALSE(mio.Manager->Runner());
    mio.Dismiss(text);
    mio.Step(1);
    EXPECT_FALSE(mio.Find("messageText"));
    // The cause has to go before the next join, since an answer set with Always would spoil that
    // one too.
    script.Clear();
    mio.Weather() = {};
    EXPECT_TRUE(mio.Join(Plaza()).IsSuccess());
    mio.Leave();
    mio.Step();
  };
  SessionParam forum = Plaza();
  forum.LobbyName = ForumLobbyName;
  // The same refusal is explained in other words to somebody who wanted into the forum's lobby.
  for (const auto& [param, text] :
       {std::pair{Plaza(), "認証に失敗"}, {forum, "再入場できません"}}) {
    script.Once(RelayTicketPath, CityScript::Status(403));
    expectFailure(param, {Status::Fault, Reason::CustomAuthenticationFailed}, text);
  }

  // Whoever keeps the city has updated it, or the guest the app. Old cities don't say theirs.
  const auto answerOf = [](std::int32_t protocol) {
    return CityScript::Status(409, ToJson(RelayTicketRefusal{protocol}));
  };
  // A city one version ahead means that the guest's app is too old. One version behind, or a
  // refusal without any version, means that the city is, and then the guest is sent to whoever
  // runs it.
  script.Once(RelayTicketPath, answerOf(RelayLimits::ProtocolVersion + 1));
  expectFailure(Plaza(), {Status::Fault, Reason::IncompatibleConfiguration}, "アプリを更新");
  for (const auto& answer : {CityScript::Status(409), answerOf(RelayLimits::ProtocolVersion - 1)}) {
    script.Once(RelayTicketPath, answer);
    expectFailure(Plaza(), {Status::Fault, Reason::OutdatedServer}, "街の管理者");
  }

  // Far longer than a join waits, so it ends by its own time limit and is told as a timeout, not
  // as a fault.
  mio.Weather().Delay = 100;
  expectFailure(Plaza(), {Status::Timeout, Reason::ConnectionTimeout}, "通信が不安定");
  EXPECT_EQ(script.Requests(RealtimeSessionApi::RealtimeSessionIdReportPost.Path).size(), 1u);

  // Five seconds keep the join under way when the patience ends after one, so it is the caller's
  // cancellation that stops it.
  mio.Weather().Delay = 5;
  CancelSource patience;
  Delay(1).OnEnd([&] { patience.Cancel(); });
  expectFailure(Plaza(), {Status::Cancelled, Reason::Ok}, Unexpected, patience.Token());
  // Even a join its caller gave up has to leave an analytics event, with the reason "Ok".
  EXPECT_TRUE(std::ranges::any_of(mio.Device().Analytics->Events, [](const AnalyticsEvent& event) {
    return std::ranges::count(
        event.Parameters, std::pair<std::string, AnalyticsEvent::Value>("shutdown_reason", "Ok"));
  }));

  // The session is let in, and its chat is not.
  script.Once(RelayTicketPath, CityScript::Late(0));
  // The answer for one request is used up first, so the first ticket is granted and the next one
  // refused. The join fails as a whole, although its session was already open.
  script.Always(RelayTicketPath, CityScript::Status(403));
  expectFailure(Plaza(), {Status::Fault, Reason::CustomAuthenticationFailed}, "認証に失敗");
}

TEST_F(LiveSessionManagerTest, ALostSessionIsToldOnceAndCanBeJoinedAgainFromTheNotice) {
  SessionPhone& mio = AddMember(Mio);
  Task<SessionJoinResult> rejoin;
  // The new join starts from inside the notice, so the manager must be done with the old session
  // before it tells anybody. Each loss overwrites the task, and the second Await waits for the
  // second one.
  mio.Manager->SessionEvent().Shutdown().Subscribe(
      [&] { rejoin = mio.Manager->JoinSessionAsync(Plaza(), false, {}); });
  City.Town.Relay().DropAll();
  Step(1);
  EXPECT_TRUE(mio.Await([&] { return rejoin; }).IsSuccess());
  // Here nobody closes the connection, it just falls silent. Ten seconds have to be enough to
  // notice, and the reason is the same as when the relay drops everybody.
  mio.Weather().IsCut = true;
  Step(10);
  mio.Weather().IsCut = false;
  EXPECT_TRUE(mio.Await([&] { return rejoin; }).IsSuccess() && mio.Manager->Chat().Connected());
  EXPECT_THAT(mio.Shutdowns, ElementsAre(Reason::CloudTimeout, Reason::CloudTimeout));

  mio.Weather().Delay = 0.05;
  SessionPingLogger logger(*mio.Manager);
  logger.Update(4);
  mio.Weather().Delay = 0.15;
  logger.Update(4);
  // A delay counts once each way: 0.05 s gives 100 ms and 0.15 s gives 300 ms, so the average is
  // 200.
  EXPECT_NEAR(logger.Current().AveragePing, 200, 0.1);
  logger.Update(4);
  EXPECT_EQ(logger.Current().Counter, 0);
}

TEST_F(LiveSessionManagerTest, ChannelsComeAndGoButTheModeratorsStays) {
  SessionPhone& mio = AddPhone(Mio);
  ChatSessionManager& chat = mio.Manager->Chat();
  const auto subscribe = [&](std::string name) {
    return mio.Await([&] { return chat.SubscribeChannelAsync(name, {}); });
  };
  const auto unsubscribe = [&](std::string name) {
    return mio.Await([&] { return chat.UnsubscribeChannelAsync(name, {}); });
  };
  SessionParam param = Plaza();
  param.TextChatAllowed = false;
  mio.Join(param);
  // The chat is connected for the moderators' channel even where guests may not write, but no
  // further channel can be had.
  EXPECT_TRUE(chat.Connected());
  EXPECT_EQ(subscribe("side"), Status::Cancelled);

  param.TextChatAllowed = param.TextChatShared = true;
  mio.Join(param);
  EXPECT_EQ(chat.CurrentChannelName(), "101");
  EXPECT_EQ(subscribe("side"), Status::Succeed);
  EXPECT_EQ(chat.CurrentChannelName(), "side");
  // The moderators' channel can't be given up, and the refusal is told as cancelled.
  EXPECT_EQ(unsubscribe("CHAT_GM_ID101"), Status::Cancelled);
  EXPECT_EQ(unsubscribe("side"), Status::Succeed);
  // Leaving a channel leads back to the one before it. Once "101" is gone too there is no current
  // channel, although the moderators' is still subscribed.
  EXPECT_EQ(chat.CurrentChannelName(), "101");
  EXPECT_EQ(unsubscribe("101"), Status::Succeed);
  EXPECT_EQ(chat.CurrentChannel(), nullptr);
}

TEST_F(LiveSessionManagerTest, TheSmallestPlayerClaimsWhatWasLeftBehind) {
  const Player Sora(City, "そら");
  SessionPhone* phones[] = {&AddPhone(Mio), &AddPhone(Riku), &AddPhone(Sora)};
  for (SessionPhone* phone : phones) {
    // Every phone has to know how to build a puppet before it joins, or it could not show one
    // spawned elsewhere.
    phone->In(Puppet::Register);
    phone->Join(Plaza());
  }
  const auto ballOf = [](SessionPhone* phone) {
    return phone->Await([&] { return phone->Manager->SpawnIfNotExistAsync<Puppet>("ball", {}); });
  };
  // These run from left to right, so Mio's phone creates the ball, and the other two get their own
  // view of the same one.
  const Ref<Puppet> first = ballOf(phones[0]), second = ballOf(phones[1]),
                    third = ballOf(phones[2]);
  // False means that the wait is over and somebody else holds the ball, which is no error.
  const auto ensure = [](SessionPhone* phone, Ref<Puppet> ball) {
    phone->Await([&] {
      return SharedAuthorityExtensions::EnsureAuthorityIsAttributedAsync(ball->NetworkObject(), {});
    });
    return ball->HasStateAuthority() && ball->HasInputAuthority();
  };
  EXPECT_FALSE(ensure(phones[1], second));
  // The others sleep, so nobody takes it over.
  const auto forOthers = [&](void (DeviceLife::*change)()) {
    // One after the other with a pause between, so on the way back phones[1] is awake before
    // phones[2].
    for (SessionPhone* phone : {phones[1], phones[2]}) {
      phone->In([&] { (phone->Device().Life.*change)(); });
      Step(0.2);
    }
  };
  forOthers(&DeviceLife::Leave);
  Step(3);
  // The owner leaves while the others sleep, so the ball stays behind with nobody to answer for
  // it.
  phones[0]->Leave();
  Step(0.2);
  forOthers(&DeviceLife::Return);
  // The first who is awake has it without a word.
  EXPECT_TRUE(second->HasStateAuthority());
  EXPECT_FALSE(ensure(phones[2], third));
  EXPECT_TRUE(phones[1]->Await([&] {
    return SharedAuthorityExtensions::RequestAllAuthorityAsync(second->NetworkObject(), 8, {});
  }));
  phones[2]->Weather().Delay = 3;
  EXPECT_FALSE(phones[2]->Await([&] {
    // Both have to fit into the eight seconds given here, and 2 * 6 = 12 do not.
    return SharedAuthorityExtensions::RequestAllAuthorityAsync(third->NetworkObject(), 8, {});
  })) << "two round trips of six seconds";

  for (int i = 0; i < 300; ++i) third->Queue.Set(i, std::to_string(i));
  // Index 300 lies just behind the last item and removes nothing. The next call takes out "1" and
  // "2", which moves "3" and "4" up. The last begins at index 3 and asks for more than there is,
  // so it clears all the rest.
  NetworkArrayExtensions::RemoveRange(third->Queue, 300, 1);
  NetworkArrayExtensions::RemoveRange(third->Queue, 1, 2);
  NetworkArrayExtensions::RemoveRange(third->Queue, 3, 1000);
  EXPECT_THAT(std::span(third->Queue.Items()).first(4), ElementsAre("0", "3", "4", ""));
}

TEST_F(AppTest, AWaitWithTimeoutTellsHowItEnded) {
  using Act = std::function<void(CompletionSource<bool>&, CancelSource&)>;
  // Every act happens one second into a wait of two. A source that cancels itself is told as
  // Unknown, apart from a caller who cancels, and the two further seconds of the last case run
  // past the limit.
  const std::pair<Act, Status> cases[] = {
      {[](auto& source, auto&) { source.TrySetResult(true); }, Status::Succeed},
      {[](auto&, auto& caller) { caller.Cancel(); }, Status::Cancelled},
      {[](auto& source, auto&) { source.TrySetCanceled(); }, Status::Unknown},
      {[this](auto&, auto&) { Step(2); }, Status::Timeout}};
  for (const auto& [act, status] : cases) {
    CompletionSource<bool> source;
    CancelSource caller;
    const auto wait =
        LiveTaskExtensions::SetCancellationTokenWithTimeout(source, 2, caller.Token());
    Step(1);
    act(source, caller);
    // The value is true only where the source gave its result, and false for every other ending.
    EXPECT_EQ(wait.Result(), std::pair(status, status == Status::Succeed));
  }
}

TEST(ChatPayloadTest, HasItsFiveKeysAndForgivesOnlyExtraAndMissingOnes) {
  EXPECT_EQ(ChatPayload::Serialize({.Sender = "a", .TimestampEpoch = 5}),
            R"({"Sender":"a","SenderId":"","Message":"","IconPath":"","TimestampEpoch":5})");
  // InvalidChat is a mark of the receiver's and no key of the format, so a sender can't set it.
  EXPECT_EQ(ChatPayload::Deserialize(R"({"Message":"m","InvalidChat":true})"),
            ChatPayload{.Message = "m"});
  // In turn: no JSON, nothing, a list instead of an object, an object cut short, and a key whose
  // value has the wrong type.
  for (const char* text : {"*****", "", "[]", "{", R"({"TimestampEpoch":"soon"})"}) {
    EXPECT_FALSE(ChatPayload::Deserialize(text)) << text;
  }
}

}  // namespace

}  // namespace Zorvan
