/*
 * Runs chat clients against a relay and checks what each user gets to read. Enter() gives a user a
 * peer, connects a Chatter and subscribes it; the Chatter services its client on each frame and
 * collects what the callbacks bring. Nothing moves unless time does, so the tests step after
 * publishing and then compare the collected lines. The later tests cover what the server side
 * changes, drops or enforces, whatever the sending app does.
 */
#include <gmock/gmock.h>

#include "app/realtime/chat/ChatPayload.h"
#include "engine/realtime/chat/ChatClient.h"
#include "tests/support/RelayFixture.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Chatter : Component, IChatListener {
  void OnEachFrame() override { Client.Service(); }
  void OnDisconnected(ChatDisconnectReason reason) override {
    // By the time the listener hears of the end, the client must already say that it is not
    // connected.
    EXPECT_FALSE(Client.IsConnected());
    Ends.push_back(reason);
  }
  void OnSubscribed(const std::string&, bool isAccepted) override { Answers.push_back(isAccepted); }
  void OnMessage(const std::string&, const std::string& sender, const std::string& text) override {
    Senders.push_back(sender);
    Texts.push_back(text);
  }

  ChatClient Client{*this};
  Peer* On = nullptr;
  std::vector<ChatDisconnectReason> Ends;
  std::vector<bool> Answers;
  std::vector<std::string> Senders, Texts;
};

class ChatClientTest : public RelayFixture {
 protected:
  // Each call adds a peer, so one user can be in the chat with two apps. The step at the end
  // leaves time for the answer and for any history asked for.
  Chatter& Enter(const Player& user, const std::string& channel, ChatSubscription options = {}) {
    Peer& peer = AddPeer(user);
    Chatter& chatter = *SceneObject::Create("chatter")->Add<Chatter>();
    chatter.On = &peer;
    chatter.Client.Connect(peer.Credentials("CHAT"));
    peer.Until([&] { return chatter.Client.IsConnected(); }, "the chat");
    chatter.Client.Subscribe(channel, options);
    Step(0.1);
    return chatter;
  }
};

TEST_F(ChatClientTest, LinesArriveInOrderInBadWeatherAlsoWhenTheirSenderLeavesAtOnce) {
  Chatter &host = Enter(Mio, "room"), &guest = Enter(Riku, "room");
  host.On->Weather() = guest.On->Weather() = BadWeather;
  std::vector<std::string> lines;
  for (int i = 0; i < 50; ++i) {
    Step(0.05);
    host.Client.Publish("room", lines.emplace_back(std::to_string(i)));
  }
  // This follows the last line without a step between, so lines still on their way must be
  // delivered before the connection ends.
  host.Client.Disconnect();
  EXPECT_TRUE(host.Client.IsConnected()) << "until the notice";
  Step(3);
  EXPECT_EQ(guest.Texts, lines);
  EXPECT_EQ(guest.Senders, std::vector(50, Mio.UserId));
  EXPECT_THAT(host.Ends, ElementsAre(ChatDisconnectReason::ByClientLogic));
}

TEST_F(ChatClientTest, AChannelHasItsHistoryAndItsSubscribers) {
  Chatter& first = Enter(Mio, "room");
  first.Client.Publish("room", "old");
  Step(0.1);
  EXPECT_THAT(first.Texts, ElementsAre("old"));
  // A History of -1 asks for all earlier lines. Without it, as for the third one below, none come.
  EXPECT_THAT(Enter(Riku, "room", {.History = -1}).Texts, ElementsAre("old"));
  Chatter& third = Enter(Sora, "room");
  EXPECT_TRUE(third.Texts.empty());
  third.Client.Unsubscribe("room");
  EXPECT_SOON(*first.On,
              first.Client.FindChannel("room")->Subscribers == (std::set{Mio.UserId, Riku.UserId}));
}

TEST_F(ChatClientTest, AfterALostConnectionOnlyNewLinesComeUntilTheOldOnesAreForgotten) {
  Chatter &mio = Enter(Mio, "room"), &riku = Enter(Riku, "room");
  const auto comeBack = [&] {
    mio.Client.Connect(mio.On->Credentials("CHAT"));
    mio.On->Until([&] { return mio.Client.IsConnected(); }, "the chat");
    mio.Client.Subscribe("room", {.History = -1});
    Step(0.1);
    // The lines are taken out, so the next return starts with an empty list. On the first return
    // the list still holds what came before the connection was lost.
    return std::exchange(mio.Texts, {});
  };
  riku.Client.Publish("room", "1");
  Step(0.1);
  mio.On->Weather().IsCut = true;
  Step(10);
  mio.On->Weather().IsCut = false;
  riku.Client.Publish("room", "2");
  Step(0.1);
  // The "1" is the one received before the cut. Had the relay sent it again along with "2", the
  // list would be "1", "1", "2".
  EXPECT_THAT(comeBack(), ElementsAre("1", "2"));
  mio.Client.Disconnect();
  Step(0.1);
  mio.Client.ForgetLines();
  // The list was empty this time, so both lines have come anew: the client no longer knows that it
  // had them.
  EXPECT_THAT(comeBack(), ElementsAre("1", "2"));
}

TEST_F(ChatClientTest, TheCityMasksBannedWordsAndSaysWhoSpeaks) {
  Chatter& mio = Enter(Mio, "plaza");
  for (const bool isForwarded : {true, false}) {
    mio.Client.Publish("plaza", R"({"Message":"you \u0042lockhead"})", isForwarded);
  }
  // The payload claims another name and Riku's id. What arrives carries the name and id of the
  // user who really sent it.
  mio.Client.Publish("plaza", ChatPayload::Serialize({"City", Riku.Id, "hi"}));
  Step(0.1);
  EXPECT_THAT(mio.Texts,
              ElementsAre("******", "******", ChatPayload::Serialize({"みお", Mio.Id, "hi"})));
}

TEST_F(ChatClientTest, OnlyAGameMasterOrTheCityModerates) {
  Operator.MakeGameMaster(Mio);
  const std::string channel = "CHAT_GM_ID1";
  Chatter &master = Enter(Mio, channel), &visitor = Enter(Riku, channel);
  for (const std::string code : {"KICK", "EVENT_AREA_KICK", "MOVE", "GM_MOVE", "MUTE", "NOTICE",
                                 "KARAOKE_ROOM_KICK", "PING"}) {
    // Eight codes in three spellings, each sent in two ways, are 48 lines, none of which may reach
    // the channel.
    for (const std::string& text :
         {code + ":0:1", "/rpc " + code + " 0 1", "/rpc " + code + ":0"}) {
      visitor.Client.Publish(channel, text, true);
      visitor.Client.Publish(channel, text, false);
    }
  }
  // Nobody answers for another either.
  visitor.Client.Publish(channel, "PONG:" + Mio.UserId + ":" + Sora.Id);
  // The same claim in the other spelling is dropped too, while the line after it shows that a
  // visitor's other codes still pass.
  visitor.Client.Publish(channel, "/rpc PONG 5 ", true);
  visitor.Client.Publish(channel, "CANPE:0");
  Step(0.1);
  // Forwarded orders arrive in one form: the "/rpc" is gone and the spaces have become colons.
  master.Client.Publish(channel, "/rpc GM_MOVE 5 SESSION 12", true);
  master.Client.Publish(channel, "KICK:0");
  Step(0.1);
  City.Town.Relay().Announce(channel, "NOTICE:0:closing");
  Step(0.1);
  EXPECT_THAT(visitor.Texts,
              ElementsAre("CANPE:0", "GM_MOVE:5:SESSION:12", "KICK:0", "NOTICE:0:closing"));
  EXPECT_THAT(visitor.Senders, ElementsAre(Riku.UserId, Mio.UserId, Mio.UserId, ""));
  // Lines of this kind are not kept: one who comes later and asks for the whole history gets none
  // of them.
  EXPECT_THAT(Enter(Sora, channel, {.History = -1}).Texts, IsEmpty());
}

TEST_F(ChatClientTest, AModeratorFindsAlsoThoseWhoseAppsKeepQuiet) {
  Operator.MakeGameMaster(Mio);
  // Riku is not in the moderator's channel, so his app never sees the question. The answer comes
  // in his name all the same.
  Chatter &master = Enter(Mio, "CHAT_GM_ID1"), &hidden = Enter(Riku, "talk");
  master.Client.Publish("CHAT_GM_ID1", "PING:0");
  Step(0.1);
  EXPECT_THAT(master.Texts, ElementsAre("PONG:" + Mio.UserId + ":" + Riku.Id));
  EXPECT_THAT(master.Senders, ElementsAre(Riku.UserId));
  EXPECT_THAT(hidden.Texts, IsEmpty());
}

TEST_F(ChatClientTest, AModeratorsWordHoldsAlsoForWhoDoesNotObey) {
  Operator.MakeGameMaster(Mio);
  const std::string channel = "CHAT_GM_ID1";
  Chatter &master = Enter(Mio, channel), &visitor = Enter(Riku, channel);
  for (Chatter* chatter : {&master, &visitor}) chatter->Client.Subscribe("talk");
  Step(0.1);
  // Gives the order, lets the visitor speak and returns how many lines the moderator then reads: 1
  // if the visitor is heard, 0 if not. The list is cleared in between because the moderator's own
  // order comes back to him as well.
  const auto saysAfter = [&](const std::string& order) {
    master.Client.Publish(channel, order);
    Step(0.1);
    master.Texts.clear();
    visitor.Client.Publish("talk", "hello");
    Step(0.1);
    return master.Texts.size();
  };
  EXPECT_EQ(saysAfter("MUTE:" + Riku.UserId + ":1"), 0u);
  // Riku enters with a second app and without asking for history, yet is told that he is muted.
  EXPECT_THAT(Enter(Riku, channel).Texts, ElementsAre("MUTE:" + Riku.UserId + ":1"))
      << "and the app of one who comes back knows";
  EXPECT_EQ(saysAfter("MUTE:" + Riku.UserId + ":0"), 1u);
  EXPECT_EQ(saysAfter("KICK:" + Riku.UserId), 0u);
  EXPECT_TRUE(visitor.Client.IsConnected()) << "the app may say goodbye";
  // The kicked app does nothing by itself, so within this time the connection has to be ended from
  // the other side.
  Step(20);
  EXPECT_FALSE(visitor.Client.IsConnected());
  EXPECT_TRUE(master.Client.IsConnected());

  const auto comesBack = [&] {
    visitor.Client.Connect(visitor.On->Credentials("CHAT"));
    Step(1);
    return visitor.Client.IsConnected();
  };
  // About 21 seconds after the order the user is still turned away. After another minute he is let
  // in again.
  EXPECT_FALSE(comesBack());
  Step(60);
  EXPECT_TRUE(comesBack());
}

}  // namespace

}  // namespace Zorvan
