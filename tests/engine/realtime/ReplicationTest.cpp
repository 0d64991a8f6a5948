/*
 * Plays whole sessions between two or three peers on a simulated relay and checks that replicated
 * state, remote calls and authority over objects end up the same for everybody. A test usually
 * spawns a puppet on A, fetches B's copy of it, acts on one side, lets time pass with Step or an
 * awaited condition, and compares values and logs. Time moves on only in such steps, so what is
 * checked before the first one shows what happens inside the call itself. Delay, loss and cut
 * lines are set for one peer at a time.
 */
#include <gmock/gmock.h>

#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "tests/engine/realtime/Puppet.h"
#include "tests/support/RelayFixture.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;

class ReplicationTest : public RelayFixture {
 protected:
  void Equip() override { Puppet::Register(); }
  // The order of joining matters: A becomes player 1 and master, B player 2, and the tests rely on
  // these numbers in their logs.
  void SetUp() override {
    A = &AddMember(Mio);
    B = &AddMember(Riku);
  }

  Peer *A, *B;
};

TEST_F(ReplicationTest, StateReachesEverybodyAndALateJoinerHasItWhenTheJoinEnds) {
  const Ref<Puppet> own = A->Spawn<Puppet>("puppet", {.Position = Vector3{1, 2, 3}});
  const Ref<Puppet> copy = B->CopyOf(own);
  EXPECT_EQ(copy->Owner()->Position(), (Vector3{1, 2, 3}));
  EXPECT_EQ(copy->NetworkObject()->AuthorityUserId(), Mio.UserId);
  own->Score = 8;
  own->Label = "みお";
  EXPECT_THAT(*own->Log, ElementsAre("spawned 7", "score 7 ")) << "never inside the write";
  Step(0.2);
  // The label is declared behind the score, and is in place when the score's notice runs.
  EXPECT_THAT(*own->Log, ElementsAre("spawned 7", "score 7 ", "score 8 みお"));
  EXPECT_EQ(*copy->Log, *own->Log);

  A->Runner->SetPlayerObject(own->NetworkObject());
  Step(0.1);
  Peer& late = AddPeer(Sora);
  std::vector<std::string> logAtJoin;
  // The log is copied at the moment the join ends, before any further step could bring late state.
  // The joiner spawns its copy with the current 8, not with the default 7, and still gets a notice
  // for the score.
  late.NewRunner()
      ->StartGameAsync({.SessionName = "plaza", .AuthValues = late.Credentials("ROZIDA")})
      .OnEnd([&] { logAtJoin = *late.Runner->GetPlayerObject(1)->Get<Puppet>()->Log; });
  Step(0.5);
  EXPECT_THAT(logAtJoin, ElementsAre("spawned 8", "score 8 みお"));
}

TEST_F(ReplicationTest, ValuesReadTheSameOnTheWriterAsOnItsPeers) {
  const Ref<Puppet> own =
      A->Spawn<Puppet>("puppet", {.BeforeSpawn = [](ReplicatedObject& object) {
                         // Before the spawn a value can be neither read nor assigned, and the
                         // error names the property; SetInitial is the way to give it a first
                         // value, which the peers then spawn with.
                         Puppet& puppet = *object.Get<Puppet>();
                         EXPECT_THAT([&] { puppet.Score.Value(); },
                                     ThrowsMessage<std::logic_error>(HasSubstr("Score")));
                         EXPECT_THROW(puppet.Score = 1, std::logic_error);
                         puppet.Score.SetInitial(42);
                       }});
  const Ref<Puppet> copy = B->CopyOf(own);
  EXPECT_EQ(copy->Score, 42);
  EXPECT_EQ(copy->Turn.Value(), (Quaternion{0, 0, 0, 0}));
  // Floats travel in thousandths, with halves rounded away from zero: 0.0625 is exactly 62.5
  // thousandths and becomes 0.063. The writer reads the rounded value too, so both sides compute
  // with the same number.
  for (const auto [written, read] :
       {std::pair{0.0004f, 0.f}, {0.0625f, 0.063f}, {-0.0625f, -0.063f}}) {
    own->Seconds = written;
    Step(0.2);
    EXPECT_EQ(own->Seconds.Value(), read);
    EXPECT_EQ(copy->Seconds.Value(), own->Seconds.Value());
  }
  // Nine bytes do not fit into a string of eight, and index 300 is one past the end of the array.
  // Both throw, while a full map refuses a third key by returning false.
  EXPECT_THROW(own->Label = "123456789", std::length_error);
  EXPECT_THROW(own->Queue.Set(300, "x"), std::out_of_range);
  EXPECT_TRUE(own->States.SetEntry(1, 10) && own->States.SetEntry(-2, 20));
  EXPECT_FALSE(own->States.SetEntry(3, 30));
  EXPECT_SOON(*B, copy->States.Value() == (std::map<int, int>{{-2, 20}, {1, 10}}));
}

TEST_F(ReplicationTest, ALargeArrayChangesAsOneAndAlsoOnAHiddenObject) {
  const Ref<Puppet> own = A->Spawn<Puppet>("puppet");
  const Ref<Puppet> copy = B->CopyOf(own);
  B->In([&] { copy->SetActive(false); });
  int notices = 0;
  copy->Queue.Changes().Subscribe(copy, [&] { ++notices; });
  // About 18,800 bytes, far more than one datagram takes, yet the copy must report them as a
  // single change.
  for (int i = 0; i < 300; ++i) own->Queue.Set(i, std::string(60, 'a') + std::to_string(i));
  Step(0.2);
  // Writing back what is already there is no change: the count of notices below stays at one.
  own->Queue.Set(0, own->Queue[0]);
  Step(0.2);
  EXPECT_EQ(notices, 1);
  EXPECT_EQ(copy->Queue.Items(), own->Queue.Items());
}

TEST_F(ReplicationTest, ACallRunsOnItsDeclaredTargetsAndNamesItsSender) {
  const Ref<Puppet> own = A->Spawn<Puppet>("ball");
  const Ref<Puppet> copy = B->CopyOf(own);
  own->Log->clear();
  copy->Log->clear();
  own->Wave(2, "hello");
  own->Cheer();
  own->Ask(1);
  // A is among the targets of Cheer and holds the authority that Ask goes to, so both run before
  // the call returns. Wave is for others and leaves no line here.
  EXPECT_THAT(*own->Log, ElementsAre("cheer from 1", "asked 1 by 1")) << "inside the calls";
  own->Score = 9;
  // 2 to the power of 40 does not fit into 32 bits; it shows that the argument keeps its full
  // width.
  copy->Ask(1LL << 40);
  Step(0.2);
  // The score was written after the calls and is noticed after them; Ask is missing because B is
  // not the authority.
  EXPECT_THAT(*copy->Log, ElementsAre("hello 2 from 1", "cheer from 1", "score 9 "));
  EXPECT_THAT(*own->Log, testing::Contains("asked 1099511627776 by 2"));

  // Without a session there are no others to reach, so Wave goes nowhere, while Cheer still runs
  // locally with -1 for a sender.
  Puppet* alone = SceneObject::Create("alone")->Add<Puppet>();
  alone->Wave(1, "nobody");
  alone->Cheer();
  EXPECT_THAT(*alone->Log, ElementsAre("cheer from -1"));
}

// Others may make it say that much.
TEST_F(ReplicationTest, WhoHasTooMuchToSaySaysTheRestLaterAndStays) {
  const Ref<Puppet> own = A->Spawn<Puppet>("puppet");
  const Ref<Puppet> copy = B->CopyOf(own);
  copy->Log->clear();
  const std::string word(200, 'x');
  // 400 calls of 200 bytes are 80,000 bytes of text at one moment, more than the line takes in the
  // following second.
  for (int i = 0; i < 400; ++i) own->Wave(i, word);
  own->Velocity = {1, 0, 0};
  for (int i = 0; i < 10; ++i) {
    own->Score = 100 + i;
    Step(0.1);
  }
  EXPECT_LT(copy->Log->size(), 200u);
  EXPECT_GT(copy->Place.Value().X, 0.5f) << "what is seen goes on";
  Step(40);
  // 400 waves and one score. Calls are queued and each arrives, but a value is sent as it stands
  // when its turn comes, so 100 to 108 are skipped. The assertion guards the two accesses by index
  // below.
  ASSERT_EQ(copy->Log->size(), 401u);
  EXPECT_EQ(copy->Log->at(399), word + " 399 from 1");
  EXPECT_EQ(copy->Log->at(400), "score 109 ") << "once, as it is by then";
}

struct Bell : SessionBehaviour {
  RPC(Others, Ring, Vector3 place);
  std::vector<std::pair<PlayerRef, Vector3>> Heard;
};

void Bell::OnRing(PlayerRef sender, Vector3 place) {
  Heard.emplace_back(sender, place);
}

TEST_F(ReplicationTest, ASessionWideCallNeedsNoObject) {
  // The component is added within its peer's app and then made known to the runner. Both sides
  // need a bell, since no spawned object carries it over.
  const auto addBell = [](Peer* peer) {
    Bell* bell = peer->In([&] { return peer->Runner->Owner()->Add<Bell>(); });
    peer->Runner->AddBehaviour(bell);
    return bell;
  };
  Bell *own = addBell(A), *other = addBell(B);
  own->Ring({0.12345f, 0, 0});
  Step(0.1);
  EXPECT_THAT(own->Heard, IsEmpty());
  EXPECT_THAT(other->Heard, ElementsAre(std::pair(1, Vector3{0.123f, 0, 0})));
}

TEST_F(ReplicationTest, APersonalObjectGoesWithItsOwnerAndASharedOneToTheMaster) {
  const Ref<Puppet> puppet = B->CopyOf(A->Spawn<Puppet>("puppet"));
  const Ref<Puppet> ownBall = A->Spawn<Puppet>("ball");
  const Ref<Puppet> ball = B->CopyOf(ownBall);
  // Taken now because the puppet itself will be gone on B when its last line is read.
  const auto log = puppet->Log;
  ownBall->Score = 99;
  A->Leave();
  EXPECT_EQ(A->In([] { return App::Current().Scenes().FindFirst<Puppet>(true); }), nullptr);
  EXPECT_SOON(*B, !puppet);
  EXPECT_EQ(log->back(), "despawned 7");
  EXPECT_EQ(ball->Score, 99) << "the last write before leaving";
  EXPECT_TRUE(ball->IsMasterClient() && ball->HasStateAuthority());

  B->Await([&] { return ball->NetworkObject()->TakeStateAuthorityAsync(); });
  B->Await([&] { return ball->NetworkObject()->TakeStateAuthorityAsync(); });
  // One line for inheriting the ball from A and one for each of the two requests: taking what one
  // already holds completes and is announced again.
  EXPECT_EQ(std::ranges::count(*ball->Log, "authority 2"), 3);
  // A request that is still open when its peer leaves has to end as canceled, or whoever awaits it
  // would wait forever.
  const Task<> cutShort = ball->NetworkObject()->TakeStateAuthorityAsync();
  B->Leave();
  EXPECT_EQ(cutShort.Status(), TaskStatus::Canceled);
}

TEST_F(ReplicationTest, WhoSleepsHandsOverAndGetsBackWhatNobodyHasAskedFor) {
  const Ref<Puppet> first = A->Spawn<Puppet>("ball");
  const Ref<Puppet> second = B->CopyOf(first);
  // Three seconds away are enough for the relay to pass on the master role and the shared ball.
  const auto sleep = [&] {
    A->In([] { Platform::Current().Device().Life.Leave(); });
    Step(3);
  };
  const auto wake = [&] {
    A->In([] { Platform::Current().Device().Life.Return(); });
    Step(1);
  };
  EXPECT_TRUE(A->Runner->IsMasterClient());
  sleep();
  EXPECT_TRUE(B->Runner->IsMasterClient() && second->HasStateAuthority());
  second->Score = 5;
  wake();
  EXPECT_TRUE(first->HasStateAuthority());
  EXPECT_EQ(first->Score, 5);
  EXPECT_FALSE(A->Runner->IsMasterClient()) << "the role stays where it went";

  // This time B asks for the ball while A sleeps. That makes it B's own, and waking up no longer
  // brings it back to A.
  sleep();
  B->Await([&] { return second->NetworkObject()->TakeStateAuthorityAsync(); });
  wake();
  EXPECT_TRUE(second->HasStateAuthority() && !first->HasStateAuthority());
}

TEST_F(ReplicationTest, AnAuthorityThatComesTooLateGoesBack) {
  const Ref<Puppet> first = A->Spawn<Puppet>("ball");
  const Ref<Puppet> second = B->CopyOf(first);
  // The answer needs longer than the 0.1 s after which B loses patience, so the authority is
  // already on its way when the request is canceled.
  B->Weather().Delay = 0.3;
  CancelSource patience;
  const Task<> wait =
      B->In([&] { return second->NetworkObject()->TakeStateAuthorityAsync(patience.Token()); });
  Step(0.1);
  patience.Cancel();
  // The loss has to be seen first; otherwise the next line would already hold at the start and
  // prove nothing.
  EXPECT_SOON(*A, !first->HasStateAuthority());
  EXPECT_SOON(*A, first->HasStateAuthority() && !second->HasStateAuthority());
  EXPECT_EQ(wait.Status(), TaskStatus::Canceled);
}

TEST_F(ReplicationTest, WhatPeopleWillReadPassesTheCity) {
  const Ref<Puppet> own = A->Spawn<Puppet>("puppet");
  const Ref<Puppet> copy = B->CopyOf(own);
  copy->Log->clear();
  own->Say(1, "hello");
  // Text declared as SpokenText is checked on its way: this line does not arrive, nor does
  // anything a muted player says. Wave carries a plain string and passes in spite of the muting.
  own->Say(2, "you blockhead");
  Step(0.2);
  Operator.SetMuted(Mio);
  own->Say(3, "hello?");
  own->Wave(1, "wave");
  Step(0.2);
  EXPECT_THAT(*copy->Log, ElementsAre("says hello at 1", "wave 1 from 1"));
}

TEST_F(ReplicationTest, WhatAFormerHolderDidTooLateIsUndone) {
  const Ref<Puppet> first = A->Spawn<Puppet>("ball");
  const Ref<Puppet> second = B->CopyOf(first);
  const ReplicatedObjectId id = first->Id();
  // A hears of the change of authority late, so for a while it still takes itself for the holder.
  // Its write is visible to itself at first and falls back to 7 once the news is in.
  A->Weather().Delay = 0.3;
  B->Await([&] { return second->NetworkObject()->TakeStateAuthorityAsync(); });
  first->Score = 1;
  EXPECT_EQ(first->Score, 1);
  EXPECT_SOON(*A, first->Score == 7);
  EXPECT_EQ(second->Score, 7);

  A->Await([&] { return first->NetworkObject()->TakeStateAuthorityAsync(); });
  B->Await([&] { return second->NetworkObject()->TakeStateAuthorityAsync(); });
  // The same for a despawn: A's object disappears at once, but as B is the holder by now, it
  // returns under the same id. The old reference stays empty, hence the search by id. When the
  // real holder despawns it, it goes for both.
  A->In([&] { A->Runner->Despawn(first->NetworkObject(), true); });
  EXPECT_FALSE(first);
  EXPECT_SOON(*A, second && A->Runner->FindObject(id));
  B->In([&] { B->Runner->Despawn(second->NetworkObject()); });
  EXPECT_SOON(*A, !(second || A->Runner->FindObject(id)));
}

TEST_F(ReplicationTest, NoChangeOfASharedObjectIsLostOnAnyLine) {
  const std::vector<Peer*> peers{A, B, &AddMember(Sora)};
  std::vector<Ref<Puppet>> balls{A->Spawn<Puppet>("ball")};
  for (const std::size_t i : {1, 2}) balls.push_back(peers[i]->CopyOf(balls[0]));
  std::vector<std::string> made;
  for (const double delay : {0.02, 0.15, 0.3}) {
    std::vector<Task<bool>> changes;
    for (int i = 0; i < 12; ++i) {
      Peer& peer = *peers[i % 3];
      peer.Weather() = {.Delay = delay, .Jitter = delay / 5, .Loss = 0.05};
      made.push_back(std::to_string(made.size()));
      // Ball and word are captured by value, in both lambdas, because the change may run long
      // after this round of the loop has ended.
      changes.push_back(peer.In([ball = balls[i % 3], word = made.back()] {
        return ball->NetworkObject()->ChangeAsync([ball, word] {
          // Each change looks for the first empty place and fills it. Two changes that worked on
          // the same older queue would pick the same place and one word would be lost, which the
          // comparison with made reveals.
          const auto& queue = ball->Queue.Items();
          ball->Queue.Set(static_cast<int>(std::ranges::find(queue, "") - queue.begin()), word);
        });
      }));
    }
    A->Until([&] { return std::ranges::none_of(changes, &Task<bool>::IsPending); }, "the changes");
    for (const Task<bool>& change : changes) EXPECT_TRUE(change.Result());
    // The tasks are done, but the other peers may still be waiting for state that was lost and is
    // sent again.
    Step(3);
    for (const Ref<Puppet>& ball : balls) {
      std::vector<std::string> queue = ball->Queue.Items();
      std::erase(queue, "");
      EXPECT_THAT(queue, testing::UnorderedElementsAreArray(made)) << delay;
    }
  }
}

TEST_F(ReplicationTest, WhatMovedBeforeAChangeDoesNotComeBackAfterIt) {
  const Ref<Puppet> ball = A->Spawn<Puppet>("ball"), copy = B->CopyOf(ball);
  for (int i = 0; i < 12; ++i) {
    ball->Velocity = {1, 0, 0};
    // At each moment between two ticks.
    A->Frames(30 + i);
    // Stops the ball and puts it back to the origin in one change. Positions sent while it was
    // moving may still be under way, and none of them may overwrite the new one on the copy.
    const auto change = A->In([&] {
      return ball->NetworkObject()->ChangeAsync([&] {
        ball->Velocity = {};
        ball->Place = Vector3();
        ball->Score = i;
      });
    });
    A->Step(1);
    EXPECT_EQ(copy->Score, i);
    EXPECT_EQ(copy->Place.Value(), Vector3()) << i;
  }
}

// Takes its reference by value, since the coroutine outlives the call that starts it. The change
// may capture by reference: the coroutine waits for it, so count, i and writer stay in place
// meanwhile.
Task<> WriteRowAsync(Ref<Puppet> ball, char writer, int count) {
  for (int i = 0; i < count; ++i) {
    co_await ball->NetworkObject()->ChangeAsync([&] {
      const auto& queue = ball->Queue.Items();
      ball->Queue.Set(static_cast<int>(std::ranges::find(queue, "") - queue.begin()),
                      writer + std::to_string(i));
    });
  }
}

TEST_F(ReplicationTest, WhoChangesAnObjectAgainAtOnceUndoesNothingOfOthers) {
  const Ref<Puppet> ball = A->Spawn<Puppet>("ball"), copy = B->CopyOf(ball);
  // The far writer has a slow, lossy line and the near one has not, so A starts its next change
  // while B's are still under way. The 80 words fit into the 300 places.
  B->Weather() = {.Delay = 0.15, .Loss = 0.05};
  const Task<> near = A->In([&] { return WriteRowAsync(ball, 'a', 40); });
  const Task<> far = B->In([&] { return WriteRowAsync(copy, 'b', 40); });
  A->Until([&] { return !near.IsPending() && !far.IsPending(); }, "the changes", 120);
  Step(1);
  std::vector<std::string> made;
  for (int i = 0; i < 40; ++i) {
    made.push_back('a' + std::to_string(i));
    made.push_back('b' + std::to_string(i));
  }
  for (const Ref<Puppet>& one : {ball, copy}) {
    std::vector<std::string> queue = one->Queue.Items();
    std::erase(queue, "");
    EXPECT_THAT(queue, testing::UnorderedElementsAreArray(made));
  }
}

TEST_F(ReplicationTest, AChangeThatIsGivenUpHoldsNobodyUp) {
  const Ref<Puppet> ball = A->Spawn<Puppet>("ball"), copy = B->CopyOf(ball);
  // The change is abandoned from within its own body. Its turn must be released all the same, or
  // A's change after it would stay pending.
  const auto givenUp =
      B->In([&] { return copy->NetworkObject()->ChangeAsync([] { throw Canceled(); }); });
  B->Until([&] { return !givenUp.IsPending(); }, "the end");
  const Task<bool> change =
      A->In([&] { return ball->NetworkObject()->ChangeAsync([&] { ball->Score = 8; }); });
  EXPECT_SOON(*B, copy->Score == 8);
  EXPECT_FALSE(change.IsPending());
}

TEST_F(ReplicationTest, TwoWhoSpawnTheSameAtOnceGetOne) {
  const auto spawn = [](Peer* peer) {
    return peer->In([&] { return peer->Runner->SpawnAsync("ball", {.UnlessExists = true}); });
  };
  // Neither has heard of the other's ball when it asks, so the decision cannot be made locally;
  // both get the same object as their result.
  const auto first = spawn(A), second = spawn(B);
  EXPECT_SOON(*A, first.Result()->Id() == second.Result()->Id());
  EXPECT_EQ(App::Current().Scenes().FindAll<Puppet>(true).size(), 1u);
}

TEST_F(ReplicationTest, ASpawnMayBeCutShortFromWithin) {
  // The callback shuts down the very runner that is in the middle of the spawn; the task has to
  // end as canceled rather than hand out an object.
  const auto spawned = A->Runner->SpawnAsync(
      "puppet", {.BeforeSpawn = [this](ReplicatedObject&) { A->Runner->Shutdown(); }});
  EXPECT_EQ(spawned.Status(), TaskStatus::Canceled);
}

TEST_F(ReplicationTest, NothingIsLeftOfASpawnWhoseAskerHasGone) {
  const Ref<SceneObject> asker = A->In([] { return SceneObject::Create("asker"); });
  const auto spawned =
      A->In([&] { return A->Runner->SpawnAsync("puppet", {}, asker->LifeToken()); });
  // In the frame that brings the answer.
  A->In([&] { Destroy(asker); });
  Step(0.5);
  EXPECT_EQ(spawned.Status(), TaskStatus::Canceled);
  EXPECT_THAT(B->Runner->Objects(), IsEmpty());
}

TEST_F(ReplicationTest, NobodyActsForAnother) {
  const Ref<Puppet> victim = A->Spawn<Puppet>("puppet");
  const Ref<Puppet> seen = AddMember(Sora).CopyOf(victim);
  const ReplicatedObjectId id = victim->Id();
  const Ref<Puppet> copy = B->CopyOf(victim);
  victim->Log->clear();
  seen->Log->clear();
  // A write without authority is dropped at once: the copy goes on reading 7. The wave below does
  // not reach the others either.
  copy->Score = 1;
  EXPECT_EQ(copy->Score, 7);
  copy->Wave(1, "forged");
  SessionRunner& forger = *B->Runner;
  // Sent straight through the runner, past the checks that the properties and calls make on this
  // side, so it is up to the receiving end to refuse them.
  forger.Send(Messages::RequestAuthority{id});
  forger.Send(Messages::State{1, 99'999, id, {{0, ToWire(1)}}});
  forger.Send(Messages::Poses{{{1, 99'999, id, {{0, ToWire(1)}}}}});
  forger.Send(Messages::InputAuthority{id, 2});
  forger.Send(Messages::RemoteCall{1, id, 0, copy->Cheer.NameHash(), RpcTarget::Authority, ""});
  // The one message that gets through, because Ask may be called by everybody. It names 3 in
  // front, yet the victim logs player 2: the sender is taken from the connection, not from the
  // message.
  forger.Send(
      Messages::RemoteCall{3, id, 0, copy->Ask.NameHash(), RpcTarget::Authority, ToWire(5)});
  forger.Send(Messages::Despawn{id});
  // An avatar that anybody could take, and something that is no networked template.
  forger.Send(Messages::Spawn{90, false, {.Template = "puppet", .IsShared = true}});
  forger.Send(Messages::Spawn{91, false, {.Template = "TitleScene"}});
  Step(0.3);
  EXPECT_THAT(*victim->Log, ElementsAre("asked 5 by 2"));
  EXPECT_THAT(*seen->Log, IsEmpty());
  EXPECT_EQ(seen->NetworkObject()->InputAuthority(), NoPlayer);
  // The victim alone: neither of the two spawns was accepted, and the despawn did not remove it.
  EXPECT_EQ(A->Runner->Objects().size(), 1u);
}

TEST_F(ReplicationTest, InBadWeatherAWalkIsSmoothAndNoCallIsLost) {
  const Ref<Puppet> own = A->Spawn<Puppet>("puppet");
  const Ref<Puppet> copy = B->CopyOf(own);
  A->Weather() = B->Weather() = BadWeather;
  own->Velocity = {3, 0, 0};
  Step(3);
  copy->Shown.clear();
  copy->Log->clear();
  std::vector<std::string> waves;
  for (int i = 0; i < 100; ++i) {
    own->Wave(i, "wave");
    waves.push_back("wave " + std::to_string(i) + " from 1");
    Step(0.2);
  }
  // At 3 units a second and 60 frames a second an even walk moves 0.05 a frame. A step counts as
  // uneven when it is off by more than 0.01, and a step backwards fails at once.
  const float stride = 3.f / 60;
  int uneven = 0;
  for (std::size_t i = 1; i < copy->Shown.size(); ++i) {
    const float step = copy->Shown[i] - copy->Shown[i - 1];
    ASSERT_GE(step, 0);
    uneven += std::abs(step - stride) > 0.2f * stride;
  }
  // 100 rounds of 0.2 s are 20 s or 1200 frames, so there was a position to show in each of them.
  // The last line limits the delay behind the owner to 0.6 s of walking, which is 1.8 units.
  EXPECT_GE(copy->Shown.size(), 1200u);
  EXPECT_LE(uneven, 6);
  EXPECT_LT(own->Place.Value().X - copy->Shown.back(), 3 * 0.6f);

  // Also when the last poses are lost, it ends where it stopped.
  A->Weather().IsCut = true;
  Step(0.3);
  own->Velocity = {};
  Step(0.3);
  A->Weather().IsCut = false;
  Step(3);
  EXPECT_FLOAT_EQ(copy->Shown.back(), own->Place.Value().X);
  // Equality of the whole lists means that no wave was lost, doubled or overtaken by another.
  EXPECT_EQ(*copy->Log, waves);
}

}  // namespace

}  // namespace Zorvan
