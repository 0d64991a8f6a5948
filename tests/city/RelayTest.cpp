/*
 * Drives the relay with single messages, mostly through connections that have no app behind them,
 * and reads back the packets it sends. Enter and EnterChat open a Socket, show a ticket and join;
 * a test then speaks through the socket and counts the answers by type. WithBody adds a body,
 * which a member needs in order to hear others. Tests let the relay's time pass with Advance, so
 * limits of rate and age can be met to the second. The tests of KaraokeRoomRules ask the rules
 * directly, without a relay. The last test turns the roles round and lets a false relay send
 * anything to an app.
 */
#include <gmock/gmock.h>

#include <list>

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/karaoke/rooms/SongSettings.h"
#include "app/realtime/avatars/AvatarKeys.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/chat/ChatPayload.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/room/visit/NetworkRoomModel.h"
#include "app/user/SystemAuthority.h"
#include "app/world/moderation/display/NetworkDisplayModel.h"
#include "city/relay/KaraokeRoomRules.h"
#include "engine/realtime/chat/ChatClient.h"
#include "engine/realtime/protocol/Knock.h"
#include "engine/realtime/protocol/Wire.h"
#include "engine/realtime/transport/MemoryHub.h"
#include "engine/store/Hash.h"
#include "engine/voice/VoiceRecorder.h"
#include "tests/engine/realtime/Puppet.h"
#include "tests/support/RelayFixture.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

namespace {

using Reason = SessionShutdownReason;

// A connection that says whatever the test likes.
struct Socket : RelayLink {
  // Keeps the packets in the order of sending, whatever delivery was asked for.
  void Send(std::string packet, Delivery) override { Packets.push_back(std::move(packet)); }
  void Close() override { IsClosed = true; }
  double RoundTrip() const override { return 0; }
  std::string Address() const override { return From; }

  void Say(const Messages::ToRelay& message) { SayBytes(Messages::Encode(message)); }
  void SayBytes(std::string_view packet) { Listener.lock()->OnPacket(packet); }
  // Looks at the last packet alone, so at least one must have come and nothing may have followed
  // the refusal. Any other packet counts as Ok.
  Reason Refusal() const {
    const auto last = Messages::DecodeAnswer(Packets.back());
    const auto* refused = std::get_if<Messages::Refused>(&last.value());
    return refused ? refused->Reason : Reason::Ok;
  }
  template <class T>
  int Count() const {
    // Takes it for granted that whatever the relay sends can be decoded.
    return std::ranges::count_if(Packets, [](const std::string& packet) {
      return std::holds_alternative<T>(*Messages::DecodeAnswer(packet));
    });
  }

  // The relay's end of this connection, which RelayTest keeps alive in its list. It is weak
  // because Accept was given this socket, and two ends that own each other would never be freed.
  std::weak_ptr<ILinkListener> Listener;
  std::vector<std::string> Packets;
  bool IsClosed = false;
  std::string From;
};

// Mostly a few bytes off, because pure noise never gets past the first field.
std::string Mutated(std::string packet, std::mt19937& random) {
  // Makes no to three changes, so about a quarter of the packets go out as they were. An emptied
  // packet ends the loop, for there is no position left to choose.
  for (int changes = random() % 4; changes > 0 && !packet.empty(); --changes) {
    // Half of the time it is one of the first twelve bytes, where a change matters most to
    // decoding. The position is smaller than the size, so the changes below stay within the
    // packet.
    const std::size_t at = random() % std::min<std::size_t>(packet.size(), random() % 2 ? 12 : 999);
    switch (random() % 6) {
      case 0:
        // Cuts the packet off here. At position 0 nothing remains.
        packet.resize(at);
        break;
      case 1:
        packet.insert(at, random() % 11, '\xFF');
        break;
      case 2:
        packet[at] = static_cast<char>(random());
        break;
      // Takes three of the six numbers, so half of the changes write a value from 0 to 7. That is
      // more likely than any byte to pass for a kind, a flag or a length.
      default:
        packet[at] = static_cast<char>(random() % 8);
        break;
    }
  }
  return packet;
}

// Gives the tests members who are no more than a Socket, and tickets for them made directly by the
// relay. Peers with real apps come from the base class.
class RelayTest : public RelayFixture {
 protected:
  // The honest apps spawn puppets, so the type has to be known to them.
  void Equip() override { Puppet::Register(); }
  // Where the peers of the fixture go.
  const std::string PlazaRealm = ToWire(std::vector<std::string>{"", "", "", "plaza", ""});

  // All helpers go through here, so after GoTo they speak to the other city. It is kept as a plain
  // pointer: a test that ends that city must name another before it uses a helper again.
  Relay& TheRelay() { return _otherCity ? _otherCity->Relay() : City.Town.Relay(); }
  void GoTo(Zorvan::City& city) { _otherCity = &city; }
  // The name decides what the user may do: "moderator" is a game master with the authority of an
  // area manager, and "muted" is muted. What precedes the first space is the crowd, so "greedy 1"
  // belongs to "greedy", while a name without a space is a crowd of its own.
  std::string Ticket(const std::string& user, RelayService service = RelayService::Session,
                     const std::string& realm = {}) {
    const auto marks = user == "moderator" ? SystemAuthority::AreaManager : SystemAuthority();
    return TheRelay().IssueTicket(
        {.Service = service,
         .Who = {user, "character of " + user, "name of " + user, static_cast<std::int32_t>(marks)},
         // "greedy 1" and "greedy 2" have come from one address.
         .Crowd = user.substr(0, user.find(' ')),
         .Realm = realm.empty() ? PlazaRealm : realm,
         .Place = "plaza",
         .IsMuted = user == "muted",
         .IsGameMaster = user == "moderator"});
  }
  Socket& Open(const std::string& from = {}) {
    const auto socket = std::make_shared<Socket>();
    socket->From = from;
    // Accept returns the relay's end, which the list must hold, or the weak Listener would be
    // empty at once.
    socket->Listener = _sockets.emplace_back(socket, TheRelay().Accept(socket)).second;
    return *socket;
  }
  // Returns the socket even if the relay has refused the ticket, so that tests can look at the
  // refusal.
  Socket& Enter(const std::string& user, const std::string& from = {}) {
    Socket& socket = Open(from);
    socket.Say(Messages::JoinSession{.Ticket = Ticket(user), .Name = "plaza"});
    socket.Say(Messages::JoinVoice{});
    return socket;
  }
  // Whoever hears the others has a body that they see.
  static Socket& WithBody(Socket& socket, const char* key = "Member") {
    // The answer is expected as the first packet after the request, and at() throws if none has
    // come. Its object must then be named as the player's own, for spawning alone does not make it
    // the body.
    const std::size_t before = socket.Packets.size();
    socket.Say(Messages::Spawn{.Description = {.Template = key}});
    const auto answer = Messages::DecodeAnswer(socket.Packets.at(before));
    socket.Say(Messages::PlayerObject{.Object = std::get<Messages::SpawnAnswer>(*answer).Object});
    return socket;
  }
  Socket& EnterChat(const std::string& user, const std::string& channel = "plaza",
                    const std::string& from = {}) {
    Socket& socket = Open(from);
    socket.Say(Messages::ConnectChat{Ticket(user, RelayService::Chat)});
    // The -1 asks for the earlier lines of the channel too. Tests of what a newcomer reads depend
    // on it.
    socket.Say(Messages::Subscribe{channel, -1});
    return socket;
  }

 private:
  Zorvan::City* _otherCity = nullptr;
  // Keeps both ends of each connection for the whole test, also after the relay has closed it. The
  // references that the helpers return stay valid because a list does not move its elements.
  std::list<std::pair<std::shared_ptr<Socket>, std::shared_ptr<ILinkListener>>> _sockets;
};

TEST_F(RelayTest, ATicketIsGoodOnceAndBriefly) {
  // Both tickets are issued at the same moment. One is shown at once, the other is kept until it
  // is too old.
  const std::string used = Ticket("a"), old = Ticket("a");
  const auto show = [&](const std::string& ticket) {
    Socket& socket = Open();
    socket.Say(Messages::JoinSession{.Ticket = ticket});
    // A refusal closes the connection, and nothing else does here.
    EXPECT_EQ(socket.IsClosed, socket.Refusal() != Reason::Ok);
    return socket.Refusal();
  };
  EXPECT_EQ(show(used), Reason::Ok);
  EXPECT_EQ(show(used), Reason::InvalidAuthentication);
  EXPECT_EQ(show(""), Reason::InvalidAuthentication);
  Socket& silent = Open();
  // One more than 30 seconds ends both the ticket that was kept and the connection that has shown
  // none. The one admission left is that of the member who came in time.
  TheRelay().Advance(31);
  EXPECT_EQ(TheRelay().Admissions().size(), 1u) << "an old ticket stands for nobody";
  EXPECT_EQ(show(old), Reason::AuthenticationTicketExpired);
  EXPECT_TRUE(silent.IsClosed);
}

TEST_F(RelayTest, WhoGoesBeyondABoundLosesTheConnectionAndNobodyElseDoes) {
  Socket& bystander = Enter("bystander");
  const std::string large(RelayLimits::ObjectBytes + 1, 'x');
  // The number says how often the message is sent. What is too large or out of place costs the
  // connection at once; what is allowed once costs it when it comes too often. For the last case
  // that is 200 times 8,000, or 1,600,000 bytes.
  const std::pair<Messages::ToRelay, int> cases[] = {
      {Messages::Spawn{.Description = {.Slots = {large}}}, 1},
      {Messages::Spawn{.Description = {.Slots = std::vector<std::string>(2000)}}, 1},
      {Messages::RemoteCall{.Arguments = large}, 1},
      {Messages::VoiceFrame{.Sound = std::string(500, 'x')}, 1},
      {Messages::Subscribe{"plaza"}, 1},
      {Messages::ListenToGroup{}, 3000},
      {Messages::RemoteCall{.Arguments = std::string(8000, 'x')}, 200}};
  for (const auto& [message, times] : cases) {
    Socket& socket = Enter("flooder " + std::to_string(message.index()) + std::to_string(times));
    for (int i = 0; i < times; ++i) socket.Say(message);
    EXPECT_TRUE(socket.IsClosed) << message.index();
  }
  EXPECT_FALSE(bystander.IsClosed);
  // All the flooders had joined, so the bystander sees one of them leave for each case.
  EXPECT_EQ(bystander.Count<Messages::PlayerLeft>(), std::ssize(cases));
}

// A few such accounts together must not keep the others waiting, whose lines may be slow.
TEST_F(RelayTest, NobodyFillsTheLinesOfOthers) {
  const std::string commands = std::string(CommandCodes::ChannelPrefix) + "1";
  Socket &listener = Enter("listener"), &reader = EnterChat("listener", commands);
  Socket &caller = Enter("caller"), &babbler = Enter("babbler"), &taker = Enter("taker");
  Socket &writer = EnterChat("writer", commands), &passer = EnterChat("passer", commands);
  reader.Say(Messages::Subscribe{"plaza"});
  // Objects are numbered from 1 as they come: the caller's is 1, the babbler's 2 and the ball 3.
  // The cases below rely on these numbers.
  for (Socket* one : {&caller, &babbler}) one->Say(Messages::Spawn{});
  taker.Say(Messages::Spawn{.Description = {.Template = "ball", .IsShared = true}});
  // Makes the ball large, since the last case hands it to and fro.
  for (std::uint16_t slot = 0; slot < 2; ++slot) {
    const std::string most(RelayLimits::ObjectBytes, 'x');
    taker.Say(Messages::State{.Time = 1, .Object = 3, .Values = {{slot, most}}});
  }
  listener.Say(Messages::RequestAuthority{3});

  const std::string longCall(RelayLimits::CallBytes, 'x'), longLine(RelayLimits::ChatBytes, 'x');
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"long calls", [&] { caller.Say(Messages::RemoteCall{.Object = 1, .Arguments = longCall}); }},
      {"many calls", [&] { babbler.Say(Messages::RemoteCall{.Object = 2}); }},
      {"commands",
       [&] {
         writer.Say(Messages::ChatLine{commands, "", longLine});
       }},
      {"coming and going",
       [&] {
         passer.Say(Messages::Subscribe{"plaza"});
         passer.Say(Messages::Unsubscribe{"plaza"});
       }},
      {"a large object, taken and returned", [&] {
         taker.Say(Messages::RequestAuthority{3});
         taker.Say(Messages::ReturnAuthority{3});
       }}};
  for (const auto& [what, disturb] : cases) {
    for (Socket* one : {&listener, &reader}) one->Packets.clear();
    // No time passes in between, so all 1,900 fall into one moment and no allowance grows again.
    for (int i = 0; i < 1900; ++i) disturb();
    std::size_t bytes = 0;
    for (const Socket* one : {&listener, &reader}) {
      // Adds 100 bytes for each packet, so that many small ones count as well. If 1,900 empty
      // packets were all passed on, they would make 190,000 and fail.
      for (const std::string& packet : one->Packets) bytes += packet.size() + 100;
    }
    // The lower bound shows that the disturbance reaches the others at all. Without it, a relay
    // that drops everything would pass.
    EXPECT_GT(bytes, 50'000) << what;
    EXPECT_LT(bytes, 100'000) << what;
  }
}

TEST_F(RelayTest, LampsAndDisplaysAreNoGuestsToWrite) {
  Socket &listener = Enter("listener"), &member = Enter("member");
  for (const char* key : {NetworkRoomModel::TemplateKey, NetworkDisplayModel::TemplateKey, "ball"})
    member.Say(Messages::Spawn{.Description = {.Template = key, .IsShared = true}});
  // Of the three templates only the ball is let through.
  EXPECT_EQ(listener.Count<Messages::Spawned>(), 1);

  // What a moderator leaves behind is no guest's either, not even the master's.
  Socket& moderator = Enter("moderator");
  moderator.Say(Messages::Spawn{.Description = {.Template = NetworkDisplayModel::TemplateKey,
                                                .IsShared = true,
                                                .Slots = {"7"}}});
  EXPECT_EQ(listener.Count<Messages::Spawned>(), 2);
  // Stands for a line that breaks. The display remains, because it is shared.
  moderator.Listener.lock()->OnClosed();
  // The listener came first and is therefore the master. Object 2 is the display, the ball being
  // 1, and the change must not reach the other member.
  listener.Say(Messages::State{.Time = 1, .Object = 2, .Values = {{0, "8"}}, .Grant = 1});
  EXPECT_EQ(member.Count<Messages::State>(), 0);
}

// By the relay, so it costs the others nothing.
class SwitchTest : public RelayTest {
 protected:
  using States = std::map<std::int32_t, std::int32_t>;

  // Bodies count from 1, as they came.
  static void Switch(Socket& who, ReplicatedObjectId body, int lamp, int state) {
    Call(who, "RPC_InteractableStateEvent", InteractableStateEventArgs{body, lamp, state});
  }
  // Up to the word with this number.
  static void Remember(Socket& who, ReplicatedObjectId body, std::uint32_t number,
                       const States& states) {
    Call(who, "RPC_InteractableStateResponseEvent",
         InteractableStateResponseEventArgs{body, states, number});
  }
  // Gives the lamps as the latest answer told them, for each answer replaces the one before. It is
  // empty if none has come.
  static States ToldTo(const Socket& newcomer) {
    States told;
    for (const std::string& packet : newcomer.Packets) {
      const auto message = Messages::DecodeAnswer(packet);
      const auto* call = std::get_if<Messages::RemoteCall>(&message.value());
      if (call && call->NameHash == Crc32("RPC_InteractableStateResponseEvent"))
        told = FromWire<InteractableStateResponseEventArgs>(call->Arguments)->States;
    }
    return told;
  }
  // The word's number, and the state in it.
  static States SwitchesSeenBy(const Socket& member) {
    States seen;
    for (const std::string& packet : member.Packets) {
      const auto message = Messages::DecodeAnswer(packet);
      const auto* call = std::get_if<Messages::RemoteCall>(&message.value());
      if (!call || call->NameHash != Crc32("RPC_InteractableStateEvent")) continue;
      const auto switched = FromWire<InteractableStateEventArgs>(call->Arguments);
      // If a number came twice, the later state would stand.
      seen[static_cast<std::int32_t>(switched->Number)] = switched->State;
    }
    return seen;
  }
  // A call travels with the CRC-32 of its name, so the name here must be exactly the one that the
  // relay listens for.
  template <class T>
  static void Call(Socket& who, const std::string& name, const T& arguments) {
    who.Say(Messages::RemoteCall{.NameHash = Crc32(name), .Arguments = ToWire(arguments)});
  }
};

TEST_F(SwitchTest, WhoComesLaterIsToldHowTheLampsStand) {
  Socket &host = WithBody(Enter("host")), &guest = WithBody(Enter("guest"));
  // Lamp 7 goes on and then off again, and lamp 8 goes on. A newcomer gets the last state of each,
  // whoever switched it, and not the steps before.
  Switch(host, 1, 7, 1);
  Switch(guest, 2, 8, 1);
  Switch(guest, 2, 7, 0);
  EXPECT_EQ(ToldTo(WithBody(Enter("newcomer"))), (States{{7, 0}, {8, 1}}));

  // What somebody else uses is not theirs to switch.
  const InteractablePermissionRequestEventArgs use{2, 8};
  Call(guest, "RPC_InteractablePermissionRequestEvent", use);
  // The host came first and grants as master. From then on lamp 8 is the guest's, so the host's
  // attempt to switch it off leaves it on.
  Call(host, "RPC_InteractablePermissionGrantEvent", use);
  Switch(host, 1, 8, 0);
  EXPECT_EQ(ToldTo(WithBody(Enter("last"))), (States{{7, 0}, {8, 1}}));
}

TEST_F(SwitchTest, NobodyMakesTheRelayForgetALampOrKeepALotForThem) {
  Socket &host = WithBody(Enter("host")), &liar = WithBody(Enter("liar"));
  Switch(host, 1, 7, 1);
  Switch(liar, 2, 7, 0);
  // Switches a thousand lamps that nobody has, over 500 seconds, slowly enough not to be thrown
  // out for haste. What the relay keeps must stay below 300 lamps.
  for (int lamp = 1000; lamp < 2000; ++lamp) {
    Switch(liar, 2, lamp, 1);
    TheRelay().Advance(0.5);
  }
  Switch(host, 1, 8, 1);
  const States told = ToldTo(WithBody(Enter("newcomer")));
  EXPECT_LT(told.size(), 300u);
  // Both lamps of the host are still known: 7 from before the thousand, and 8 from after them.
  EXPECT_TRUE(told.contains(7) && told.contains(8));
}

TEST_F(SwitchTest, WhoSwitchesSomethingHearsWhatBecameOfIt) {
  Socket &host = WithBody(Enter("host")), &guest = WithBody(Enter("guest"));
  Switch(host, 1, 7, 1);
  Switch(guest, 2, 7, 0);
  // Both get both words, also the one who said it: word 1 with state 1, and word 2 with state 0.
  // The numbers give all members the same order.
  for (const Socket* one : {&host, &guest}) EXPECT_EQ(SwitchesSeenBy(*one), (States{{1, 1}, {2, 0}}));

  const InteractablePermissionRequestEventArgs use{2, 7};
  Call(guest, "RPC_InteractablePermissionRequestEvent", use);
  Call(host, "RPC_InteractablePermissionGrantEvent", use);
  // The lamp is the guest's now. The host is told the state that stands, which is off, so that its
  // own picture can be put right. The guest needs no such word.
  Switch(host, 1, 7, 1);
  EXPECT_EQ(ToldTo(host), (States{{7, 0}}));
  EXPECT_EQ(ToldTo(guest), States());
}

// Somebody may be the first to be back whose line was dead when the others switched the lamp off.
TEST_F(SwitchTest, AfterARestartTheRelayBelievesWhoHasHeardMost) {
  Socket &first = WithBody(Enter("first")), &last = WithBody(Enter("last"));
  // Nothing is known yet, so a member who has heard up to word 3 is believed, and the other member
  // is told.
  Remember(first, 1, 3, {{7, 1}, {8, 1}});
  EXPECT_EQ(ToldTo(last), (States{{7, 1}, {8, 1}}));
  Switch(first, 1, 8, 0);
  // This one has heard up to word 5, which is more than 3. So lamp 7 goes off and lamp 9 is added,
  // but lamp 8 stays off, because it was switched after the first report.
  Remember(last, 2, 5, {{7, 0}, {8, 1}, {9, 1}});
  EXPECT_EQ(ToldTo(first), (States{{7, 0}, {8, 0}, {9, 1}})) << "one was switched since";
  // Word 4 is behind word 5, so this report changes nothing.
  Remember(first, 1, 4, {{7, 1}});
  EXPECT_EQ(ToldTo(WithBody(Enter("newcomer"))), (States{{7, 0}, {8, 0}, {9, 1}}));
}

TEST_F(RelayTest, TheBotsOfAFormerGameMasterGoWithThem) {
  Socket &watcher = Enter("watcher"), &moderator = Enter("moderator");
  moderator.Say(Messages::Spawn{.Description = {.Template = AvatarKeys::Bot, .Slots = {"here"}}});
  EXPECT_EQ(watcher.Count<Messages::Spawned>(), 1);
  // Takes the role away while the moderator is connected. Renew puts the changed admission into
  // force.
  for (Admission& member : TheRelay().Admissions()) {
    member.IsGameMaster = false;
    TheRelay().Renew(member);
  }
  // The bot is still there, but its words are no longer passed on.
  moderator.Say(Messages::State{.Time = 1, .Object = 1, .Values = {{0, "there"}}});
  EXPECT_EQ(watcher.Count<Messages::State>(), 0);
  moderator.Listener.lock()->OnClosed();
  EXPECT_EQ(watcher.Count<Messages::Despawn>(), 1);
}

TEST_F(RelayTest, ObjectsSpeechLinesAndConnectionsOfOneMemberAreBounded) {
  Socket &listener = WithBody(Enter("listener")), &member = Enter("member");
  Socket &reader = EnterChat("listener"), &writer = EnterChat("member");
  member.Say(Messages::VoiceBegan{});
  // All in one moment: 300 objects, 900 pieces of speech and 900 lines. The others get 4 objects,
  // 60 lines and less than a third of the speech.
  for (int i = 0; i < 900; ++i) {
    if (i % 3 == 0) member.Say(Messages::Spawn{});
    member.Say(Messages::VoiceFrame{.Sound = std::string(400, 'x')});
    writer.Say(Messages::ChatLine{.Channel = "plaza", .Text = "spam"});
  }
  EXPECT_EQ(listener.Count<Messages::Spawned>(), 4);
  EXPECT_LT(listener.Count<Messages::VoiceFrame>(), 300);
  EXPECT_EQ(reader.Count<Messages::ChatLine>(), 60);
  // After a second there is room for another line, so the bound holds back for a while and does
  // not silence for good.
  TheRelay().Advance(1);
  writer.Say(Messages::ChatLine{.Channel = "plaza", .Text = "again"});
  EXPECT_EQ(reader.Count<Messages::ChatLine>(), 61);
  // With the session and the first chat the member now holds eight connections. The ninth is
  // refused.
  for (int i = 0; i < 6; ++i) EnterChat("member");
  EXPECT_EQ(EnterChat("member").Refusal(), Reason::MaxCcuReached);
}

TEST_F(RelayTest, EachPhoneOfAnAccountRemainsTheOneItIs) {
  const Admission first{.Who = {.UserId = "member"}, .Phone = "first"};
  Admission second = first;
  second.Phone = "second";
  for (const Admission& one : {first, second}) TheRelay().IssueTicket(one);
  // Both admissions have the same user. Renewing with the first must leave the second its own
  // phone.
  TheRelay().Renew(first);
  EXPECT_EQ(TheRelay().Admissions().at(0).Phone, "first");
  EXPECT_EQ(TheRelay().Admissions().at(1).Phone, "second");
}

TEST_F(RelayTest, AnAccountIsInASessionOnceAndSharesItsAllowanceAmongAllItsConnections) {
  Socket &lost = Enter("member"), &bystander = Enter("bystander");
  // The connection that comes later wins, since the earlier one may be a dead line that nobody has
  // noticed yet. The bystander sees the old one leave once.
  Socket& back = Enter("member");
  EXPECT_EQ(lost.Refusal(), Reason::AlreadyRunning);
  EXPECT_TRUE(lost.IsClosed && !back.IsClosed);
  EXPECT_EQ(bystander.Count<Messages::PlayerLeft>(), 1);

  // Three connections with 60 lines each make 180. Only 60 arrive, so more connections give no
  // larger allowance.
  Socket* talkers[] = {&EnterChat("member"), &EnterChat("member"), &EnterChat("member")};
  for (Socket* talker : talkers) {
    for (int i = 0; i < 60; ++i) talker->Say(Messages::ChatLine{.Channel = "plaza", .Text = "."});
  }
  EXPECT_EQ(talkers[0]->Count<Messages::ChatLine>(), 60);
}

TEST_F(RelayTest, WhereAPlaceHasSeveralSessionsFriendsMeet) {
  // Each session takes three: Sora, Yuna and Haru fill the first, and Mio has to go to a second.
  const auto enter = [&](const Player& who) -> Peer& {
    Peer& peer = AddPeer(who);
    EXPECT_EQ(peer.Join({.PlayerCount = 3}), Reason::Ok);
    return peer;
  };
  const Player yuna{City, "ゆな"}, haru{City, "はる"};
  const Peer& first = enter(Sora);
  enter(yuna);
  Peer& leaving = enter(haru);
  const Peer& mio = enter(Mio);
  ASSERT_NE(mio.Runner->Session().Name, first.Runner->Session().Name) << "that one was full";
  // Frees a seat in the first session. Otherwise Riku could not get in there anyway, and the test
  // would show nothing about friends.
  leaving.Leave();
  Step(0.5);

  Operator.MakeFriends(Riku, Mio);
  EXPECT_EQ(enter(Riku).Runner->Session().Name, mio.Runner->Session().Name);
}

TEST_F(RelayTest, AMemberHasOneBodyAndNotTooMuchBesides) {
  Socket &member = Enter("member"), &watcher = Enter("watcher");
  const auto spawn = [&](const char* key, bool isShared = false) {
    member.Say(Messages::Spawn{.Description = {.Template = key, .IsShared = isShared}});
  };
  // Others would inherit a shared body, and a bot is on nobody's list.
  spawn("Member", true);
  // Neither this nor the shared body before it is shown to the others.
  spawn("BotMember");
  EXPECT_EQ(watcher.Count<Messages::Spawned>(), 0);
  // Only the first of the three appears. Another kind of body counts against the same bound.
  for (const char* key : {"Member", "StealthMember", "Member"}) spawn(key);
  EXPECT_EQ(watcher.Count<Messages::Spawned>(), 1);
  // Of forty shared objects sixteen are let through. The body is counted apart from them.
  for (int i = 0; i < 40; ++i) spawn("ball", true);
  EXPECT_EQ(watcher.Count<Messages::Spawned>(), 1 + 16);
  // The refused attempts took no number, so object 1 is the body. With it gone, another may come.
  member.Say(Messages::Despawn{1});
  spawn("StealthMember");
  EXPECT_EQ(watcher.Count<Messages::Spawned>(), 1 + 16 + 1);
  // The balls stay when their spawner goes, who gets no more by coming back.
  Enter("member").Say(Messages::Spawn{.Description = {.Template = "ball", .IsShared = true}});
  EXPECT_EQ(watcher.Count<Messages::Spawned>(), 1 + 16 + 1);
}

// A place with three seats.
class SeatTest : public RelayTest {
 protected:
  // Comes without a body, so the member holds a seat but is seen by nobody.
  Socket& Come(const std::string& user) {
    Socket& socket = Open();
    socket.Say(Messages::JoinSession{.Ticket = Ticket(user), .Name = "booth", .MaxPlayers = 3});
    return socket;
  }
  Socket& ComeWithBody(const std::string& user) { return WithBody(Come(user)); }
};

TEST_F(SeatTest, WhomNobodySeesForAMinuteMakesRoom) {
  // At 0 seconds all three seats are taken. At 40 Loading goes and Slow comes. At 55 nobody has
  // been unseen for a minute, so Early is refused. At 65 Unseen makes room for the newcomer, while
  // Slow has been there for 25 seconds and stays. Then the place is full again for Late.
  Socket &seen = ComeWithBody("seen"), &unseen = Come("unseen"), &loading = Come("loading");
  TheRelay().Advance(40);
  loading.Listener.lock()->OnClosed();
  Socket& slow = Come("slow");
  TheRelay().Advance(15);
  EXPECT_EQ(Come("early").Refusal(), Reason::GameIsFull);
  TheRelay().Advance(10);
  EXPECT_FALSE(ComeWithBody("newcomer").IsClosed);
  EXPECT_EQ(unseen.Refusal(), Reason::GameIsFull);
  EXPECT_EQ(Come("late").Refusal(), Reason::GameIsFull);
  EXPECT_FALSE(seen.IsClosed || slow.IsClosed);
}

TEST_F(SeatTest, NoTrickKeepsASeatForWhomNobodySees) {
  Socket* friends[2] = {};
  const auto gather = [&] {
    // Two friends with bodies hold two of the three seats, so the third is the one in question.
    for (int i = 0; i < 2; ++i) friends[i] = &ComeWithBody("friend " + std::to_string(i));
  };
  const auto leave = [](Socket* one) { one->Listener.lock()->OnClosed(); };
  // A trick gets the idle connection by reference, because it may put another in its place. "idle
  // 1" and "idle 2" belong to one crowd and count as the same guest to the seat.
  const std::pair<const char*, std::function<void(Socket*& idle)>> tricks[] = {
      {"coming again",
       [&](Socket*& idle) {
         idle = &Come("idle 1");
         idle = &Come("idle 1");
       }},
      {"taking turns",
       [&](Socket*& idle) {
         leave(idle);
         idle = &Come("idle 2");
       }},
      {"leaving an empty place for a moment",
       [&](Socket*& idle) {
         // Leaves nobody in the place for a moment. The time without a body must be remembered
         // even then.
         for (Socket* one : {friends[0], friends[1], idle}) leave(one);
         idle = &Come("idle 2");
         gather();
       }},
      {"pushing each other out",
       [&](Socket*& idle) {
         // With the 50 seconds before, the first one has been idle for 65 and may be pushed out.
         // Its companion must not start a new minute.
         TheRelay().Advance(15);
         idle = &Come("idle 2");
       }},
      {"a body for a moment", [&](Socket*& idle) {
         WithBody(*idle);
         // Naming the body brings its owner no packet, so the answer to the spawn is still the
         // last one.
         const auto answer = Messages::DecodeAnswer(idle->Packets.back());
         idle->Say(Messages::Despawn{std::get<Messages::SpawnAnswer>(*answer).Object});
       }}};
  for (const auto& [what, trick] : tricks) {
    gather();
    Socket* idle = &Come("idle 1");
    // Together with the 15 seconds after the trick this makes 65, just over the minute after which
    // an unseen member makes room.
    TheRelay().Advance(50);
    trick(idle);
    TheRelay().Advance(15);
    Socket& newcomer = Come("newcomer");
    EXPECT_FALSE(newcomer.IsClosed) << what;
    for (Socket* one : {friends[0], friends[1], &newcomer}) leave(one);
    // Lets more than a minute pass, so that nothing remembered from one trick decides the next.
    TheRelay().Advance(70);
  }
}

TEST_F(RelayTest, WhoLooksIntoManyPlacesIsSeenInAll) {
  for (int i = 0; i < 25; ++i) {
    const std::string place = "place " + std::to_string(i);
    for (const char* user : {"resident", "visitor"}) {
      Socket& socket = Open();
      // Each place is a realm of its own, so the sessions are different ones although all are
      // called "lobby".
      const std::string ticket = Ticket(user, RelayService::Session, place);
      socket.Say(Messages::JoinSession{.Ticket = ticket, .Name = "lobby"});
      socket.Say(Messages::Spawn{.Description = {.Template = AvatarKeys::Normal}});
      // The one before has already left, so this is the member's own arrival.
      EXPECT_EQ(socket.Count<Messages::PlayerJoined>(), 1);
      const auto answer = Messages::DecodeAnswer(socket.Packets.back());
      // Zero would mean that the body was refused. Having had a body in many places before must
      // not lead to that.
      EXPECT_NE(std::get<Messages::SpawnAnswer>(answer.value()).Object, 0u) << user << i;
      socket.Listener.lock()->OnClosed();
    }
    TheRelay().Advance(2);
  }
}

TEST_F(RelayTest, WhatManyGetIsAtTheCostOfWhoSaysIt) {
  const std::string home = "192.0.2.1", theirs = std::string(CommandCodes::ChannelPrefix) + "1";
  const auto heard = [](const Socket& socket) { return socket.Count<Messages::ChatLine>(); };
  Socket &reader = EnterChat("reader"), &writer = EnterChat("writer");
  std::vector<Socket*> crowd;
  // A hundred accounts of one crowd and one address read the same channel, so each line said there
  // has to be sent a hundred times.
  for (int i = 0; i < 100; ++i)
    crowd.push_back(&EnterChat("greedy " + std::to_string(i), theirs, home));
  TheRelay().Advance(1);
  const std::string longest(RelayLimits::ChatBytes, 'x');
  // Ten of them say four lines each. Forty of the longest lines to a hundred readers are 4,000
  // copies.
  for (int i = 0; i < 40; ++i) crowd[i % 10]->Say(Messages::ChatLine{theirs, "", longest});
  EXPECT_LT(heard(*crowd.back()), 5) << "the rest waits until these have been sent";
  writer.Say(Messages::ChatLine{.Channel = "plaza", .Text = "hello"});
  // A millisecond is enough for a short line elsewhere, though most of those copies still wait.
  // The others do not stand in the same queue.
  TheRelay().Advance(0.001);
  EXPECT_EQ(heard(reader), 1);
  // Forty milliseconds more are not enough for all, because the ten who spoke share what their
  // address may have sent.
  for (int i = 0; i < 40; ++i) TheRelay().Advance(0.001);
  EXPECT_LT(heard(*crowd.back()), 25) << "accounts of one address have no more than it";
  // Five seconds later all forty lines have arrived.
  for (int i = 0; i < 100; ++i) TheRelay().Advance(0.05);
  EXPECT_EQ(heard(*crowd.back()), 40) << "what waits is not lost";
}

// Four accounts can fill a place, each within what one may bring along.
TEST_F(RelayTest, InAFullPlaceWhoHasBroughtMostMakesRoom) {
  Socket& watcher = Enter("watcher");
  const auto spawn = [](Socket& socket, const char* key, bool isShared) {
    socket.Say(Messages::Spawn{.Description = {.Template = key, .IsShared = isShared}});
    return std::get<Messages::SpawnAnswer>(*Messages::DecodeAnswer(socket.Packets.back())).Object;
  };
  // With this ball and sixteen from each of four accounts, 65 are asked for. The watcher sees 64
  // and no object going, so the last was refused and drove nothing out.
  const ReplicatedObjectId modest = spawn(Enter("modest"), "ball", true);
  for (const char* user : {"greedy 1", "greedy 2", "greedy 3", "greedy 4"}) {
    Socket& greedy = Enter(user);
    for (int i = 0; i < 16; ++i) spawn(greedy, "ball", true);
  }
  EXPECT_EQ(watcher.Count<Messages::Spawned>(), 64);
  EXPECT_EQ(watcher.Count<Messages::Despawn>(), 0);

  Socket& newcomer = Enter("newcomer");
  EXPECT_NE(spawn(newcomer, AvatarKeys::Normal, false), 0u);
  EXPECT_EQ(watcher.Count<Messages::Despawn>(), 0) << "a body takes nobody's room";
  // Unlike the body, this counts against the full place. Something of those who brought more has
  // to go, and not the one ball of the modest member.
  EXPECT_NE(spawn(newcomer, "ball", true), 0u);
  // The old object goes before the new one is shown, so its end is the last packet but one.
  const auto gone = Messages::DecodeAnswer(watcher.Packets[watcher.Packets.size() - 2]);
  EXPECT_NE(std::get<Messages::Despawn>(gone.value()).Object, modest);
}

// Whoever comes has to fetch all that is there.
TEST_F(RelayTest, WhatGrowsMakesRoomToo) {
  // Each member has an address of its own, so no bound for one address explains the result. Every
  // fourth has a body and the others a ball.
  for (int i = 0; i < 40; ++i) {
    TheRelay().Advance(0.001);
    Socket& member = Enter("member " + std::to_string(i), "192.0.2." + std::to_string(i));
    member.Say(Messages::Spawn{.Description = {.Template = i % 4 ? "ball" : AvatarKeys::Normal}});
    const auto answer = Messages::DecodeAnswer(member.Packets.back());
    const ReplicatedObjectId own = std::get<Messages::SpawnAnswer>(answer.value()).Object;
    // Objects are small when they come and grow afterwards. Two slots of 30,000 bytes for each of
    // forty members would be 2,400,000 in all.
    for (std::uint16_t slot = 0; slot < 2; ++slot) {
      const std::string much(30'000, 'x');
      member.Say(Messages::State{.Time = 1, .Object = own, .Values = {{slot, much}}});
    }
  }
  TheRelay().Advance(1);
  // All that a newcomer is sent on entering. The lower bound shows that the place keeps most of
  // what it may hold, and does not simply throw everything out.
  std::size_t bytes = 0;
  for (const std::string& packet : Enter("newcomer").Packets) bytes += packet.size();
  EXPECT_GT(bytes, 900'000u);
  EXPECT_LT(bytes, 1'100'000u);
}

TEST_F(RelayTest, WhoHoldsMostConnectionsMakesRoomForNewcomers) {
  const std::string home = "192.0.2.1";
  std::vector<Socket*> party, idle;
  // Fifty guests who really join share one address, as at a party. The others only open
  // connections, spread over eight addresses, until the relay is full.
  for (int i = 0; i < 50; ++i) party.push_back(&Enter("guest " + std::to_string(i), home));
  while (party.size() + idle.size() < IRelayHost::MostConnections)
    idle.push_back(&Open("198.51.100." + std::to_string(idle.size() % 8)));
  // Each of the ten new guests costs one idle connection and no guest, although the party's
  // address holds many.
  for (int i = 50; i < 60; ++i) party.push_back(&Enter("guest " + std::to_string(i), home));
  EXPECT_EQ(std::ranges::count(party, true, &Socket::IsClosed), 0);
  EXPECT_EQ(std::ranges::count(idle, true, &Socket::IsClosed), 10);
  // Whoever shares an address with them is no worse off.
  EXPECT_FALSE(Enter("neighbour", idle[0]->From).IsClosed);
  // The neighbour has come in as well, so the relay is still exactly at its limit.
  EXPECT_EQ(TheRelay().ConnectionCount(), IRelayHost::MostConnections);
}

TEST_F(RelayTest, WhatNoAppKnowsGoesWithWhoHasBroughtIt) {
  // Comes first and is a real app, one that has no use for an object called "rubbish".
  Peer& honest = AddMember(Mio);
  Socket& member = Enter("member");
  for (int i = 0; i < 16; ++i)
    member.Say(Messages::Spawn{.Description = {.Template = "rubbish", .IsShared = true}});
  // The witness shows that the objects were there. Otherwise finding none at the end would prove
  // nothing.
  EXPECT_EQ(Enter("witness").Count<Messages::Spawned>(), 16);
  member.Listener.lock()->OnClosed();
  // Shared objects can outlast whoever brought them, so these are gone only after the app that
  // remains has had half a second.
  honest.Step(0.5);
  EXPECT_EQ(Enter("newcomer").Count<Messages::Spawned>(), 0);
}

TEST_F(RelayTest, WhoTakesOverAFilledObjectStays) {
  Socket &filler = Enter("filler"), &honest = Enter("honest");
  filler.Say(Messages::Spawn{.Description = {.Template = "ball", .IsShared = true}});
  // Fills two slots up to the bound for one object, so that whoever takes it over gets something
  // large.
  for (std::uint16_t slot = 0; slot < 2; ++slot) {
    const std::string most(RelayLimits::ObjectBytes, 'x');
    filler.Say(Messages::State{.Time = 1, .Object = 1, .Values = {{slot, most}}});
  }
  honest.Say(Messages::RequestAuthority{1});
  // Writes a third slot into what the filler has left. That word must pass, as the filler's one
  // State shows.
  honest.Say(Messages::State{.Time = 1, .Object = 1, .Values = {{2, "a word"}}, .Grant = 1});
  EXPECT_EQ(filler.Count<Messages::State>(), 1);
  // The object changes hands forty times. Its size must not be counted as something that the
  // honest member has sent.
  for (int i = 0; i < 20; ++i) {
    filler.Say(Messages::RequestAuthority{1});
    honest.Say(Messages::RequestAuthority{1});
  }
  EXPECT_FALSE(honest.IsClosed);
}

TEST_F(RelayTest, TheQueueOfASongRoomGoesRoundAmongThoseWhoAsk) {
  Socket &mio = Enter("mio"), &riku = Enter("riku"), &greedy = Enter("greedy");
  mio.Say(Messages::Spawn{
      .Description = {.Template = KaraokeKeys::Reservations, .IsShared = true}});
  // Reads the last packet that Mio got, so a change of holder must be the latest thing that
  // happened. Otherwise it returns NoPlayer.
  const auto holder = [&] {
    const auto last = Messages::DecodeAnswer(mio.Packets.back());
    const auto* change = std::get_if<Messages::AuthorityChanged>(&last.value());
    return change ? change->Authority : NoPlayer;
  };
  const Messages::RequestAuthority question{.Object = 1, .Question = 7, .IsForChange = true};
  // All three give a sign of life afterwards, so that the queue does not change hands because
  // somebody seems to be gone.
  const auto wait = [&](double seconds) {
    TheRelay().Advance(seconds);
    for (Socket* one : {&mio, &riku, &greedy}) one->Say(Messages::SignOfLife{});
  };
  // Players are numbered as they came: Mio 1, Riku 2, Greedy 3. Mio has spawned the queue and
  // holds it, and the others ask in the order Greedy, Riku, Mio.
  for (Socket* one : {&greedy, &riku, &mio}) one->Say(question);
  wait(1.5);
  EXPECT_EQ(holder(), 3);
  wait(1);
  EXPECT_EQ(holder(), 2) << "who changes nothing loses it";
  // Asking five times more gains nothing. When Riku has finished it is Mio's turn, who asked
  // before these, and Greedy follows only then.
  for (int i = 0; i < 5; ++i) greedy.Say(question);
  wait(1);
  EXPECT_EQ(holder(), 2);
  riku.Say(question);
  EXPECT_EQ(holder(), 1) << "who has changed something asks again";
  mio.Say(question);
  EXPECT_EQ(holder(), 3);
}

// Three members who say only what the test says. The first is the master.
class MasterTest : public RelayTest {
 protected:
  // The master spawns nothing, so the guest's avatar is the first object and the liar's the
  // second.
  static constexpr ReplicatedObjectId GuestsAvatar = 1, LiarsAvatar = 2;

  MasterTest() {
    for (Socket* one : {&Guest, &Liar})
      one->Say(Messages::Spawn{.Description = {.Template = "Member"}});
  }

  // A word about a seat.
  static void Say(Socket& who, const std::string& word, int seat,
                  ReplicatedObjectId asker = GuestsAvatar, RpcTarget target = RpcTarget::Others) {
    who.Say(Messages::RemoteCall{
        .NameHash = Crc32("RPC_InteractablePermission" + word + "Event"),
        .Target = target,
        .Arguments = ToWire(InteractablePermissionRequestEventArgs{asker, seat})});
  }
  // Tells how often the role has gone on by then.
  int Pass(int seconds) {
    // Goes in half seconds and lets all three show that they are alive, so a dead line is not the
    // reason when the role moves. The result counts from the beginning of the test and not from
    // this call.
    for (int i = 0; i < 2 * seconds; ++i) {
      for (Socket* one : {&Master, &Guest, &Liar}) one->Say(Messages::SignOfLife{});
      TheRelay().Advance(0.5);
    }
    return Guest.Count<Messages::MasterChanged>();
  }

  // The order matters, for whoever enters first is the master.
  Socket &Master = Enter("master"), &Guest = Enter("guest"), &Liar = Enter("liar");
};

TEST_F(MasterTest, WhoLeavesTheOthersWaitingIsMasterNoLonger) {
  // A question that is answered at once, even with no, has no consequence.
  Say(Guest, "Request", 7);
  Say(Master, "Reject", 7);
  EXPECT_EQ(Pass(10), 0);
  Say(Guest, "Request", 9);
  // Neither this nor the answer that follows settles the guest's question: this is a word from
  // somebody else, and that one goes to the wrong target. So the master has left it open, and
  // loses the role between 4 and 7 seconds later.
  Say(Liar, "Return", 9);
  // Apps would not hear it.
  Say(Master, "Grant", 9, GuestsAvatar, RpcTarget::Authority);
  EXPECT_EQ(Pass(4), 0);
  EXPECT_EQ(Pass(3), 1);
  // Ten more seconds pass and the role stays where it went. The old question is not held against
  // the next master.
  EXPECT_EQ(Pass(10), 1);
}

TEST_F(MasterTest, WhoSaysNothingButNoIsMasterNoLonger) {
  // Two refusals, then a yes, which lets the count begin again, then three more refusals that are
  // still borne. The one for seat 8 is the fourth in a row and costs the role.
  for (const char* answer : {"Reject", "Reject", "Grant", "Reject", "Reject", "Reject"}) {
    EXPECT_EQ(Pass(2), 0);
    Say(Guest, "Request", 7);
    Say(Master, answer, 7);
    // Gives the seat back, so that the master has no good reason for the next refusal.
    Say(Guest, "Return", 7);
  }
  EXPECT_EQ(Pass(2), 0);
  Say(Guest, "Request", 8);
  Say(Master, "Reject", 8);
  EXPECT_EQ(Pass(1), 1);
}

TEST_F(MasterTest, NobodyGetsTheRoleByMakingOthersLookIdle) {
  // Apps answer nobody who asks for somebody or something else.
  Liar.Say(Messages::Spawn{.Description = {.Template = "Thing"}});
  // Asks once for the guest's avatar and once for the thing, which is object 3. Neither is a
  // question that an app would answer, so the silence is not the master's fault.
  for (const ReplicatedObjectId asker : {GuestsAvatar, LiarsAvatar + 1}) Say(Liar, "Request", 7, asker);
  EXPECT_EQ(Pass(10), 0);
  // When all have been found wanting, it goes round.
  Say(Guest, "Request", 7);
  EXPECT_EQ(Pass(6), 1);
  // The next master does not answer either, nor does the one after. With all three found wanting
  // the role must still move on, and not stay with the last.
  Say(Liar, "Request", 7, LiarsAvatar);
  EXPECT_EQ(Pass(6), 2);
  Say(Guest, "Request", 7);
  EXPECT_EQ(Pass(6), 3);
}

TEST_F(MasterTest, WhatTheRelayKnowsToBeTakenMayBeRefused) {
  Say(Guest, "Request", 7);
  Say(Master, "Grant", 7);
  // The guest has seat 7, so refusing it to the liar is right. Five such refusals cost nothing,
  // though four without a reason end the role.
  for (int i = 0; i < 5; ++i) {
    Say(Liar, "Request", 7, LiarsAvatar);
    Say(Master, "Reject", 7, LiarsAvatar);
    EXPECT_EQ(Pass(3), 0);
  }
  // A word that nobody was given says nothing of the others.
  Liar.Say(Messages::State{.Time = 1, .Object = LiarsAvatar, .Values = {{0, ToWire(8)}}});
  // The liar's avatar now says 8, but no master has granted that. Giving the seat to the guest is
  // no mistake, and the role stays where it is.
  Say(Guest, "Request", 8);
  Say(Master, "Grant", 8);
  EXPECT_EQ(Pass(10), 0);
}

TEST_F(MasterTest, AWordThatAnswersNoQuestionReachesNobody) {
  // Counts how many calls this one word has brought the guest, so earlier ones don't matter.
  const auto heard = [&](const std::string& word, int seat) {
    const int before = Guest.Count<Messages::RemoteCall>();
    Say(Master, word, seat);
    return Guest.Count<Messages::RemoteCall>() - before;
  };
  EXPECT_EQ(heard("Grant", 7), 0);
  Say(Guest, "Request", 7);
  EXPECT_EQ(heard("Grant", 7), 1);
  // The yes has already answered the question, so a second answer finds none open.
  EXPECT_EQ(heard("Reject", 7), 0);
  // Each new master is asked again by whoever sits.
  Say(Guest, "Request", 7);
  EXPECT_EQ(heard("Reject", 7), 0) << "it is the guest's, and nobody else's";
  // The refusal before was dropped without using up the question, so the right answer still gets
  // through.
  EXPECT_EQ(heard("Grant", 7), 1);
}

// A master answers each question. Whoever could make it send without end would get it thrown out.
TEST_F(MasterTest, NobodyUsesUpWhatTheMasterMaySend) {
  const int before = Master.Count<Messages::RemoteCall>();
  for (int second = 0; second < 10; ++second) {
    // Two hundred questions a second for ten seconds are 2,000. Fewer than a hundred may reach the
    // master.
    for (int seat = 0; seat < 200; ++seat) Say(Liar, "Request", seat, LiarsAvatar);
    Pass(1);
  }
  EXPECT_LT(Master.Count<Messages::RemoteCall>() - before, 100);
}

TEST_F(RelayTest, ASongThatIsDueBeginsUnderAnotherMaster) {
  Socket &idle = Enter("idle"), &singer = Enter("singer");
  singer.Say(Messages::Spawn{.Description = {.Template = "Member"}});
  // A column for each property of the queue: settings, singers, reservers, songs, ids, recordings.
  std::vector<std::string> queue(120);
  // Each column has twenty places. So 20 and 40 are the singer and the reserver of the first song,
  // and 60 and 80 its song and its id.
  queue[20] = queue[40] = ToWire(std::string("character of singer"));
  queue[60] = queue[80] = ToWire(1);
  singer.Say(Messages::Spawn{
      .Description = {.Template = KaraokeKeys::Reservations, .IsShared = true, .Slots = queue}});
  ASSERT_EQ(idle.Count<Messages::Spawned>(), 2);
  // Lasts 70 seconds. The idle member came first and is the master, and gives signs of life but
  // does not begin the song. That is enough to lose the role.
  for (int i = 0; i < 140; ++i) {
    for (Socket* one : {&idle, &singer}) one->Say(Messages::SignOfLife{});
    TheRelay().Advance(0.5);
  }
  EXPECT_EQ(singer.Count<Messages::MasterChanged>(), 1);
}

TEST_F(RelayTest, NobodyReadsMoreThanAppsCanWrite) {
  Socket &reader = EnterChat("reader"), &writer = EnterChat("writer");
  Socket &listener = Enter("reader"), &speaker = Enter("writer");
  // Packs the line as an app does, so what is refused is refused for its content and not for its
  // form.
  const auto say = [&](const std::string& message, const std::string& icon = "") {
    writer.Say(Messages::ChatLine{
        .Channel = "plaza",
        .Text = ChatPayload::Serialize({.Message = message, .IconPath = icon})});
  };
  const std::string longest(140, 'x');
  // Of these the first passes with exactly 140 letters. The second has 141 and the third a line
  // break.
  for (const std::string& line : {longest, longest + "x", std::string("two\nlines")}) say(line);
  say("hello", std::string(2000, 'x'));
  EXPECT_EQ(reader.Count<Messages::ChatLine>(), 1);
  // Speech of 16 letters is passed on, and of 17 is not.
  for (const int length : {16, 17})
    speaker.Say(Messages::RemoteCall{.Speech = std::string(length, 'x')});
  EXPECT_EQ(listener.Count<Messages::RemoteCall>(), 1);
}

TEST(KaraokeRoomRulesTest, OnlyTheMasterEndsTheWaitForASinger) {
  const KaraokeRoomRules rules({}, [](std::string_view) { return true; });
  // The first slot says whether the room is waiting. MayWrite gets the slots as they are and then
  // as they would be, so this goes from waiting to over.
  const KaraokeRoomRules::Slots waiting{ToWire(true)}, over{ToWire(false)};
  for (const bool isMaster : {false, true}) {
    const KaraokeRoomRules::Member member{.IsMaster = isMaster};
    EXPECT_EQ(rules.MayWrite(member, KaraokeKeys::ReconnectTime, waiting, over), isMaster);
    EXPECT_TRUE(rules.MayWrite(member, KaraokeKeys::ReconnectTime, {}, over)) << "a new room";
  }
}

TEST(KaraokeRoomRulesTest, NobodyKeepsTheClockFromWhoeverSings) {
  KaraokeRoomRules::Slots queue(120);
  // The first place of the queue: a song that is playing, with "singer" as both singer and
  // reserver.
  queue[0] = ToWire(SongSettings{.PlayStatus = ReservationPlayStatus::Playing}.Serialize());
  queue[20] = queue[40] = ToWire(std::string("singer"));
  queue[60] = queue[80] = ToWire(1);
  // A clock that is running, as the true in its third slot says.
  const KaraokeRoomRules::Slots playing{ToWire(0.f), ToWire(1.f), ToWire(true)};
  for (const bool isSingerHere : {true, false}) {
    const KaraokeRoomRules rules(queue, [&](std::string_view) { return isSingerHere; });
    const auto mayHold = [&](const char* who, bool isMaster = false) {
      return rules.MayHold({.CharacterId = who, .IsMaster = isMaster}, KaraokeKeys::LyricTime,
                           playing);
    };
    EXPECT_TRUE(mayHold("singer"));
    EXPECT_FALSE(mayHold("guest"));
    // The master takes the clock only when the singer is gone, so that the song does not hang.
    // While the singer is here, not even the master gets it.
    EXPECT_EQ(mayHold("master", true), !isSingerHere);
  }
}

TEST(KaraokeRoomRulesTest, AClockThatStandsNamesNoSingerAndNoSong) {
  const KaraokeRoomRules rules({}, [](std::string_view) { return true; });
  const auto mayWrite = [&](const std::string& performer, const std::string& record) {
    // The false in the third slot makes it a clock that stands. The fourth slot names the
    // performer, with "-" for nobody, and the last one the recording.
    const KaraokeRoomRules::Slots clock{ToWire(0.f), ToWire(1.f), ToWire(false), ToWire(performer),
                                        ToWire(0),   ToWire(0),   ToWire(record)};
    return rules.MayWrite({.UserId = "guest"}, KaraokeKeys::LyricTime, {}, clock);
  };
  EXPECT_TRUE(mayWrite("-", ""));
  EXPECT_FALSE(mayWrite("guest", "")) << "everybody would hear them everywhere";
  EXPECT_FALSE(mayWrite("-", "a record")) << "the next song's listeners would take it";
}

TEST(KaraokeRoomRulesTest, AFullQueueFitsAndNothingBesidesIt) {
  const std::string id(64, 'x');
  const KaraokeRoomRules rules({}, [](std::string_view) { return true; });
  // A column for each property: settings, singers, reservers, songs, ids, recordings.
  KaraokeRoomRules::Slots queue(120, ToWire(id));
  // Fills all twenty places, with names of 64 letters. The ids go from 1 to 20, because two equal
  // ones would be refused for another reason.
  for (int place = 0; place < 20; ++place) {
    for (const int column : {60, 80}) queue[column + place] = ToWire(place + 1);
    queue[place] = ToWire(0);
  }
  const auto mayWrite = [&] {
    return rules.MayWrite({.CharacterId = id}, KaraokeKeys::Reservations, {}, queue);
  };
  EXPECT_TRUE(mayWrite());
  // Adds a slot beyond the 120 of the queue, filled up to the bound for an object.
  queue.emplace_back(RelayLimits::ObjectBytes, 'x');
  EXPECT_FALSE(mayWrite());
}

TEST(KaraokeRoomRulesTest, NoSongComesThatNobodyCouldBegin) {
  const std::string id = "singer";
  const KaraokeRoomRules rules({}, [](std::string_view) { return true; });
  // Gets the play status and the id of each song. Singer, reserver and song number are the same in
  // all places, so the outcome depends on these two.
  const auto mayAdd = [&](const std::vector<std::pair<ReservationPlayStatus, int>>& songs) {
    // A column for each property: settings, singers, reservers, songs, ids, recordings.
    KaraokeRoomRules::Slots queue(120);
    for (std::size_t place = 0; place < songs.size(); ++place) {
      const SongSettings settings{.PlayStatus = songs[place].first};
      queue[place] = ToWire(settings.Serialize());
      for (const int column : {20, 40}) queue[column + place] = ToWire(id);
      queue[60 + place] = ToWire(4);
      queue[80 + place] = ToWire(songs[place].second);
    }
    return rules.MayWrite({.CharacterId = id}, KaraokeKeys::Reservations, {}, queue);
  };
  using enum ReservationPlayStatus;
  EXPECT_TRUE(mayAdd({{Prepare, 1}, {Prepare, 2}}));
  EXPECT_FALSE(mayAdd({{End, 1}})) << "it would never begin, and only its guest may take it away";
  EXPECT_FALSE(mayAdd({{Prepare, 1}, {Prepare, 1}})) << "nobody could tell them apart";
}

TEST_F(RelayTest, LongLinesDontUseUpWhatANewcomerMaySend) {
  Socket& writer = EnterChat("writer");
  const std::string longest(RelayLimits::ChatBytes, 'x');
  // Leaves a long history, which the newcomer is sent on subscribing.
  for (int i = 0; i < 30; ++i) writer.Say(Messages::ChatLine{.Channel = "plaza", .Text = longest});
  writer.Say(Messages::ChatLine{.Channel = "plaza", .Text = "the latest"});
  Socket& newcomer = Open();
  newcomer.Say(Messages::ConnectChat{Ticket("newcomer", RelayService::Chat)});
  newcomer.Say(Messages::Subscribe{"plaza", -1});
  // History comes oldest first, so the last packet is the newest line.
  const auto last = Messages::DecodeAnswer(newcomer.Packets.back());
  EXPECT_EQ(std::get<Messages::ChatLine>(last.value()).Text, "the latest");
  // If the history counted against the newcomer's own allowance, these twenty lines would cost the
  // connection.
  for (int i = 0; i < 20; ++i) {
    newcomer.Say(Messages::ChatLine{.Channel = "plaza", .Text = longest});
  }
  EXPECT_FALSE(newcomer.IsClosed);
}

TEST_F(RelayTest, WhoTalksAloneInManyPlacesFillsNoMemory) {
  EnterChat("reader");
  EnterChat("writer").Say(Messages::ChatLine{.Channel = "plaza", .Text = "hello"});
  // JSON writes this control character as a sequence of six, so 250 of them become 1,500 bytes.
  const std::string line = ChatPayload::Serialize({.IconPath = std::string(250, '\x01')});
  // Sixty hermits with 45 lines each make 2,700 lines, or more than 4,000,000 bytes of icons
  // alone. What the relay remembers must stay below 3 << 20, which is 3,145,728.
  for (int i = 0; i < 60; ++i) {
    const std::string name = "hermit " + std::to_string(i);
    TheRelay().Advance(0.001);
    Socket& hermit = EnterChat(name, name);
    for (int times = 0; times < 45; ++times)
      hermit.Say(Messages::ChatLine{.Channel = name, .Text = line});
  }
  EXPECT_LT(ToWire(TheRelay().Memory()).size(), 3u << 20);
  // The plaza's line is the oldest of all, so simply forgetting the oldest first would have lost
  // it.
  EXPECT_EQ(EnterChat("newcomer").Count<Messages::ChatLine>(), 1) << "where people are, they stay";
}

TEST_F(RelayTest, NoPlaceHasALongName) {
  Peer& peer = AddPeer(Mio);
  // A place name of 600 letters. Which reason the refusal gives is left open.
  const auto credentials = peer.Credentials("ROZIDA", std::string(600, 'x'));
  EXPECT_NE(peer.Join({.AuthValues = credentials}), Reason::Ok);
}

// Whoever keeps a ticket in reserve must not slip back in with it.
TEST_F(RelayTest, ATicketIsWorthWhatTheCityThinksByNow) {
  // Uses accounts that the city knows, unlike Ticket with its invented names, because here the
  // city has to be asked about them.
  const auto ticketTo = [&](const std::string& place, const TestCity::Client& user,
                            const std::string& character) {
    return TheRelay().IssueTicket({.Who = {user.UserId, character},
                                   .Realm = place == "plaza" ? PlazaRealm : place,
                                   .Place = place,
                                   .Opening = place == "plaza" ? "" : "the last one"});
  };
  // Both tickets are issued before anything changes, and neither says that its owner is muted.
  const std::string muted = ticketTo("plaza", Mio, Mio.Id);
  const std::string closed = ticketTo("SESSION_PRIVATE_MYROOM_ID1", Riku, Riku.Id);
  Operator.SetMuted(Mio);
  Socket &listener = WithBody(Enter("listener")), &speaker = Open(), &guest = Open();
  speaker.Say(Messages::JoinSession{.Ticket = muted, .Name = "plaza"});
  speaker.Say(Messages::JoinVoice{});
  speaker.Say(Messages::VoiceBegan{});
  speaker.Say(Messages::VoiceFrame{.Sound = "sound"});
  // The beginning is passed on but no sound follows, so the mute holds although the ticket does
  // not mention it.
  EXPECT_EQ(listener.Count<Messages::VoiceBegan>(), 1);
  EXPECT_EQ(listener.Count<Messages::VoiceFrame>(), 0);
  guest.Say(Messages::JoinSession{.Ticket = closed});
  // The ticket names an opening of the room that is not the present one, so it no longer admits
  // anybody.
  EXPECT_EQ(guest.Refusal(), Reason::InvalidAuthentication);
}

TEST_F(RelayTest, WhoDeletesTheAccountIsNoLongerThere) {
  Socket& goer = Open();
  // Needs a real account. An invented one could not be deleted.
  goer.Say(Messages::JoinSession{.Ticket = TheRelay().IssueTicket({.Who = {Mio.UserId, Mio.Id},
                                                                   .Realm = PlazaRealm,
                                                                   .Place = "plaza"}),
                                 .Name = "plaza"});
  Mio.Ask(UserApi::UserDeletePost);
  TheRelay().Advance(1);
  EXPECT_TRUE(goer.IsClosed);
}

TEST_F(RelayTest, NobodyHearsOrReadsOneWhoIsMuted) {
  Socket &listener = WithBody(Enter("listener")), &reader = EnterChat("listener");
  // Both do exactly the same, so the one piece of sound and the one line that arrive are those of
  // "heard".
  for (const char* user : {"muted", "heard"}) {
    Socket& speaker = Enter(user);
    speaker.Say(Messages::VoiceBegan{});
    speaker.Say(Messages::VoiceFrame{.Sound = "sound"});
    EnterChat(user).Say(Messages::ChatLine{.Channel = "plaza", .Text = user});
  }
  EXPECT_EQ(listener.Count<Messages::VoiceFrame>(), 1);
  EXPECT_EQ(reader.Count<Messages::ChatLine>(), 1);
}

TEST_F(RelayTest, WhoComesLaterReadsNothingOfTheMuted) {
  const std::string commands = std::string(CommandCodes::ChannelPrefix) + "1";
  for (const char* user : {"loud", "rude", "calm"})
    EnterChat(user).Say(Messages::ChatLine{.Channel = "plaza", .Text = user});
  // Comes anew each time, since the question is what the channel's history holds for a newcomer.
  const auto lines = [this] { return EnterChat("newcomer").Count<Messages::ChatLine>(); };
  Socket& moderator = EnterChat("moderator", commands);
  moderator.Say(Messages::ChatLine{commands, "", "MUTE:loud:1"});
  EXPECT_EQ(lines(), 2);
  // As a performer's mute arrives.
  for (Admission admission : TheRelay().Admissions()) {
    // Sets the mark to false for everybody but "rude". The line of "loud" stays hidden all the
    // same, so a mute by command is not undone by renewing the admission.
    admission.IsMuted = admission.Who.UserId == "rude";
    TheRelay().Renew(admission);
  }
  EXPECT_EQ(lines(), 1);
  moderator.Say(Messages::ChatLine{commands, "", std::string("MUTE:") + CommandCodes::Everybody + ":1"});
  // Silencing everybody stops new lines, but the earlier one of "calm" stays. Only the mute of a
  // single person hides what was said before.
  EXPECT_EQ(lines(), 1) << "silence for a speech";
  EXPECT_EQ(TheRelay().LinesOf("rude", "calm"), std::vector<std::string>{"rude"}) << "for a report";
}

TEST_F(RelayTest, NobodyListensUnseenButGameMastersAndTheMuted) {
  Socket &speaker = Enter("speaker"), &bodiless = Enter("bodiless");
  speaker.Say(Messages::VoiceBegan{});
  // Sends one piece of sound and sees whether it has arrived, so the same listener could be asked
  // again.
  const auto hears = [&](Socket& listener) {
    const int before = listener.Count<Messages::VoiceFrame>();
    speaker.Say(Messages::VoiceFrame{.Sound = "sound"});
    return listener.Count<Messages::VoiceFrame>() > before;
  };
  EXPECT_FALSE(hears(bodiless));
  // Any object named as the body is not enough; it has to be one that others see as a person.
  EXPECT_FALSE(hears(WithBody(Enter("a ball"), "ball")));
  // The user, the body they ask for and the one that the others are shown. The spy has no right to
  // be unseen and appears as an ordinary member, while the other two keep their stealth.
  const std::tuple<const char*, const char*, const char*> cases[] = {
      {"member", "Member", "Member"},
      {"spy", "StealthMember", "Member"},
      {"muted", "StealthMember", "StealthMember"},
      {"moderator", "StealthMember", "StealthMember"}};
  for (const auto& [user, body, seen] : cases) {
    EXPECT_TRUE(hears(WithBody(Enter(user), body))) << user;
    // One more packet has followed the appearance, so it is the last but one.
    const auto shown = Messages::DecodeAnswer(bodiless.Packets.at(bodiless.Packets.size() - 2));
    EXPECT_EQ(std::get<Messages::Spawned>(*shown).Description.Template, seen) << user;
  }
}

TEST_F(RelayTest, AChannelTellsOfAGameMasterOnlyWhileTheOthersSeeThem) {
  Socket &reader = EnterChat("reader"), &moderator = Enter("moderator");
  EnterChat("moderator");
  const auto appear = [&](const char* key, ReplicatedObjectId former) {
    // The former body has to go first, as a member may have only one. The 0 of the first call
    // stands for none.
    moderator.Say(Messages::Despawn{former});
    WithBody(moderator, key);
    // The channel learns of the change when the relay's time goes on, not at the moment of the
    // spawn.
    TheRelay().Advance(0.1);
    return reader.Count<Messages::SubscriberChanged>();
  };
  EXPECT_EQ(appear("StealthMember", 0), 0);
  // Returns the subscribers as a newcomer to the channel is told them, or an empty list if no such
  // answer has come.
  const auto known = [&] {
    for (const std::string& packet : EnterChat("newcomer").Packets) {
      const auto message = Messages::DecodeAnswer(packet);
      if (const auto* answer = std::get_if<Messages::Subscribed>(&*message))
        return answer->Subscribers;
    }
    return std::vector<std::string>();
  };
  EXPECT_THAT(known(), testing::Not(testing::Contains("moderator")));
  // The count goes on from the start: the newcomer makes 1 and the moderator 2. The next newcomer
  // is the same user and adds nothing, so the moderator's vanishing makes 3.
  EXPECT_EQ(appear("Member", 1), 2) << "the newcomer, and the moderator";
  EXPECT_THAT(known(), testing::Contains("moderator"));
  EXPECT_EQ(appear("StealthMember", 2), 3);
}

// With any tool, while nobody calls the city.
TEST_F(RelayTest, WhomTheOperatorMutesIsSilentWithinSeconds) {
  const TemporaryFolder folder;
  CityOptions options = TestCityOptions();
  // The database is a file, so that a second connection can change it behind the city's back. The
  // folder is declared before the city and therefore outlives it.
  options.DatabasePath = folder / "city.db";
  Zorvan::City city(options);
  GoTo(city);
  TestCity::Client mio(city);
  mio.SignUp("mio");
  mio.Ask(CharacterApi::CharacterCreatePost, {.CharacterName = "みお", .AvatarParts = {{2011}, {3031}}});
  const std::string character =
      mio.Ask(CharacterApi::CharacterGetListPost).Characters[0].CharacterId.Str();
  Socket &listener = WithBody(Enter("listener")), &speaker = Open();
  speaker.Say(Messages::JoinSession{.Ticket = TheRelay().IssueTicket({.Who = {mio.UserId, character},
                                                                      .Realm = PlazaRealm,
                                                                      .Place = "plaza"}),
                                    .Name = "plaza"});
  speaker.Say(Messages::JoinVoice{});
  speaker.Say(Messages::VoiceBegan{});
  // The first sound is heard and makes 1. Then the account is muted, so the count must still be 1
  // after the second.
  for (const int heard : {1, 1}) {
    speaker.Say(Messages::VoiceFrame{.Sound = "sound"});
    EXPECT_EQ(listener.Count<Messages::VoiceFrame>(), heard);
    // Opens the file for itself, as a tool would. The city gets no word of it and finds the change
    // in KeepRelay.
    Database(options.DatabasePath).Script("UPDATE accounts SET is_muted = 1");
    city.KeepRelay();
  }
}

TEST_F(RelayTest, AMuteEndsAlsoWhileItsTargetsLineIsCut) {
  const std::string commands = std::string(CommandCodes::ChannelPrefix) + "1";
  Socket &moderator = EnterChat("moderator", commands), &calm = EnterChat("calm");
  // Lifts the mute once by name and once for everybody. Both ways must reach somebody who is not
  // connected.
  for (const char* target : {"loud", CommandCodes::Everybody}) {
    Socket& loud = EnterChat("loud");
    moderator.Say(Messages::ChatLine{commands, "", "MUTE:loud:1"});
    // The line is cut between the mute and its end, so there is no connection to which the end
    // could apply.
    loud.Listener.lock()->OnClosed();
    moderator.Say(Messages::ChatLine{commands, "", std::string("MUTE:") + target + ":0"});
    Socket& back = EnterChat("loud");
    const int before = calm.Count<Messages::ChatLine>();
    back.Say(Messages::ChatLine{.Channel = "plaza", .Text = "sorry"});
    EXPECT_EQ(calm.Count<Messages::ChatLine>(), before + 1) << target;
    back.Listener.lock()->OnClosed();
  }
}

TEST_F(RelayTest, AfterARestartThePlacesAreAsTheyWere) {
  const TemporaryFolder folder;
  CityOptions options = TestCityOptions();
  options.DatabasePath = folder / "city.db";
  const std::string commands = std::string(CommandCodes::ChannelPrefix) + "1";
  {
    // The end of this block destroys the city, which is the restart. The second city reads the
    // same database file.
    Zorvan::City city(options);
    GoTo(city);
    Socket& loud = EnterChat("loud");
    EnterChat("moderator", commands).Say(Messages::ChatLine{commands, "", "MUTE:loud:1"});
    loud.Say(Messages::ChatLine{.Channel = "plaza", .Text = "HEY"});
    EnterChat("calm").Say(Messages::ChatLine{.Channel = "plaza", .Text = "good evening"});
    EnterChat("calm", "attic").Say(Messages::ChatLine{.Channel = "attic", .Text = "anybody here?"});
    // Puts down what the relay remembers. It must come after the lines and the mute, or they would
    // be missing from it.
    city.KeepRelay();
  }
  Zorvan::City city(options);
  GoTo(city);
  Socket& back = EnterChat("calm");
  // Only "good evening" comes back. The other line was said by somebody muted.
  EXPECT_EQ(back.Count<Messages::ChatLine>(), 1);
  EnterChat("loud").Say(Messages::ChatLine{.Channel = "plaza", .Text = "HEY"});
  // The mute has outlasted the restart as well, so the new line does not arrive.
  EXPECT_EQ(back.Count<Messages::ChatLine>(), 1);
  // Nobody has come back there, so that evening is over.
  TheRelay().Advance(301);
  EXPECT_EQ(EnterChat("guest", "attic").Count<Messages::ChatLine>(), 0);
}

TEST_F(RelayTest, OnlyWhoHasATicketMayKnock) {
  const std::string ticket = Ticket("member");
  // The knock is a number made from the hash of the ticket, so the ticket itself need not be sent
  // to be recognised.
  const std::uint32_t knock = KnockOf(Sha256Hex(ticket));
  EXPECT_TRUE(TheRelay().WhoKnocks(knock));
  EXPECT_FALSE(TheRelay().WhoKnocks(knock + 1));
  Open().Say(Messages::JoinSession{.Ticket = ticket});
  // Showing the ticket uses it up, and with it the knock.
  EXPECT_FALSE(TheRelay().WhoKnocks(knock));
}

TEST_F(RelayTest, NoPacketHarmsTheRelayOrAnHonestApp) {
  Peer& honest = AddMember(Mio);
  const Ref<Puppet> own = honest.Spawn<Puppet>("puppet");
  honest.Spawn<Puppet>("ball");
  const std::vector<std::string> slots(4, ToWire(1));
  const std::vector<Messages::SlotValue> values{{0, ToWire(3)}, {3, ToWire(std::string("a"))}};
  // A fixed seed, so that a failure comes again in the next run.
  std::mt19937 random(1);
  // Ids are picked from what the honest app sees, so many messages are about real objects and get
  // past the first checks. The list must not be empty, for its size is a divisor.
  std::vector<Ref<ReplicatedObject>> objects = honest.Runner->Objects();
  Socket *member = &Enter("fuzzer"), *chatter = &EnterChat("fuzzer");
  for (int round = 0; round < 6'000; ++round) {
    // Each time somebody else, for the former one may send no more.
    if (member->IsClosed) member = &Enter("fuzzer " + std::to_string(round));
    if (chatter->IsClosed) chatter = &EnterChat("fuzzer");
    const auto time = static_cast<std::uint32_t>(random());
    const ReplicatedObjectId id = objects[random() % objects.size()]->Id();
    // The first three are for the chat and the rest for the session. The choice of the connection
    // below depends on that order.
    const Messages::ToRelay samples[] = {
        Messages::ChatLine{"plaza", "", R"({"Message":"hello"})", true},
        Messages::Subscribe{"CHAT_GM_ID1", -1, 2},
        Messages::Unsubscribe{"plaza"},
        Messages::Spawn{1, false, {.Template = "ball", .IsShared = true, .Slots = slots}},
        Messages::SignOfLife{},
        Messages::RequestAuthority{id},
        Messages::ReturnAuthority{id},
        Messages::State{0, time, id, values},
        Messages::Poses{{{0, time, id, {{305, ToWire(Vector3::One())}}}}},
        Messages::RemoteCall{0, id, 0, own->Wave.NameHash(), RpcTarget::Others, "\2\1a"},
        Messages::PlayerObject{0, id},
        Messages::Despawn{id},
        Messages::VoiceBegan{0, 0, true, id},
        Messages::VoiceFrame{0, 0, 0, static_cast<std::uint8_t>(round), std::string(60, 'x')},
        Messages::JoinSession{"ticket", "lobby", "name", 2, {{"a", 1}, {"b", "text"}}}};
    const std::size_t kind = random() % std::size(samples);
    (kind < 3 ? chatter : member)->SayBytes(Mutated(Messages::Encode(samples[kind]), random));
    // The honest app takes its turn in every eighth round and must still be connected then. Its
    // objects are read again, since some may have come or gone.
    if (round % 8 != 0) continue;
    honest.Step();
    ASSERT_TRUE(own && honest.Runner) << honest.Events.back();
    objects = honest.Runner->Objects();
  }
  // After all that the puppet is still there, still hers, and has the score it should have.
  EXPECT_TRUE(own && own->HasStateAuthority());
  EXPECT_EQ(own->Score, 7);
}

// Lets an app in, and then tells it anything.
struct FalseRelay : IRelayHost, ILinkListener, std::enable_shared_from_this<FalseRelay> {
  // Returns this same object for each connection, so it ignores whatever any app says. It has to
  // be made with make_shared, or shared_from_this would throw.
  std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink> link) override {
    Links.push_back(std::move(link));
    return shared_from_this();
  }
  void Advance(double) override {}
  void OnPacket(std::string_view) override {}
  void OnClosed() override {}

  std::vector<std::shared_ptr<RelayLink>> Links;
};

TEST_F(RelayTest, NoPacketOfARelayHarmsAnApp) {
  const auto relay = std::make_shared<FalseRelay>();
  PlatformOptions options;
  City.Town.Connect(options);
  // Must come after Connect, which fills in the options for the city. The app then talks to the
  // false relay while the city still gives it tickets.
  options.RelayHub = std::make_shared<MemoryHub>(relay);
  Peer& peer = AddPeer(Mio, options, "http://city.test");
  IChatListener listener;
  ChatClient chat(listener);
  // The state below writes slot 305, so the object needs 306 of them.
  const std::vector<std::string> slots(306, ToWire(1));
  const Messages::State state{2, 50, 1, {{0, ToWire(3)}, {305, ToWire(Vector3::One())}}};
  // Told in the order of a normal visit: the welcome first, then the objects and players that
  // later messages speak of. Each message can therefore reach the code that handles it.
  const Messages::FromRelay story[] = {
      Messages::Welcome{1, {"plaza"}, {{1, {"a"}}, {2, {"b"}}}, 1},
      Messages::Spawned{1, 2, {.Template = "puppet", .Slots = slots}},
      Messages::PlayerJoined{1, {"a"}},
      Messages::IdentityChanged{2, {"b", "c", "d"}},
      Messages::MasterChanged{2},
      Messages::VoiceJoined{},
      Messages::VoiceBegan{2, 0, false, 1},
      Messages::VoiceFrame{2, 0, 0, 0, std::string(60, 'x')},
      state,
      Messages::Poses{{state}},
      Messages::AuthorityChanged{1, 1, slots},
      Messages::SpawnAnswer{1, 1, true},
      Messages::RemoteCall{2, 1, 0, 5, RpcTarget::All, "\2"},
      Messages::SessionList{{{"a"}}},
      Messages::ChatConnected{},
      Messages::Subscribed{"a", true, true, {"b"}},
      Messages::SubscriberChanged{"a", "c", true},
      Messages::ChatLine{"a", "b", "text"},
      Messages::Unsubscribe{"a"},
      Messages::Despawn{1},
      Messages::PlayerLeft{2}};
  std::mt19937 random(2);
  for (int round = 0; round < 400; ++round) {
    peer.NewRunner()->StartGameAsync({.AuthValues = peer.Credentials("ROZIDA")}).Forget();
    chat.Connect(peer.Credentials("CHAT"));
    relay->Links.clear();
    // The comma lets the chat do its work at each look, as otherwise it would not connect. Two
    // links are the session and the chat.
    peer.Until([&] { return chat.Service(), relay->Links.size() == 2; }, "both connections");
    for (const Messages::FromRelay& usual : story) {
      // One time in eight another message of the story takes the place of the usual one, so things
      // also come too early, twice or not at all.
      const std::string packet =
          Messages::EncodeAnswer(random() % 8 ? usual : story[random() % std::size(story)]);
      for (const auto& link : relay->Links) {
        // Both connections get everything, also what is meant for the other. About one packet in
        // five is changed as well.
        link->Send(random() % 5 ? packet : Mutated(packet, random), Delivery::Reliable);
      }
      peer.Step();
      chat.Service();
    }
    // A malformed packet may already have ended the session, and then there is nothing to leave.
    if (peer.Runner) peer.Leave();
    chat.Disconnect();
    chat.Service();
  }
  // Shows that the changed packets were really noticed: more than 50 disconnections in the 400
  // rounds.
  EXPECT_GT(std::ranges::count(peer.Events, "disconnected"), 50) << "malformed packets end it";
}

}  // namespace

}  // namespace Zorvan
