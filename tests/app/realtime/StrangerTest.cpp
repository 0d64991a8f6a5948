/*
 * Puts whole apps into one session with a Stranger, a member that sends whatever messages a test
 * dictates, and checks that the apps keep their connection, their seats, their lead and a bearable
 * volume. The stranger does nothing by itself: it has to be given time through Live, by a frame
 * hook of some app (Accompany), by a loop that also steps a clock (Endure) or by a loop of the
 * test. Many tests end by asking whether the stranger is still there, since one that had been
 * dropped early would let them pass without having tried anything.
 */
#include <opus.h>

#include <cmath>

#include "app/emote/group/NetworkGroupEmote.h"
#include "app/karaoke/booth/ArchiveLoudness.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterGroupEmoteController.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioOutput.h"
#include "engine/core/SceneManager.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tests/support/Stranger.h"
#include "tour/HomeSteps.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

using Seat = InteractablePermissionRequestEventArgs;

// Full noise, as it travels.
class Scream {
 public:
  // At 48 kHz, 960 samples for each channel last 20 ms, which is the 0.02 the loudness test steps
  // between two frames.
  explicit Scream(int channels)
      : _frame(960 * channels),
        _encoder(opus_encoder_create(48'000, channels, OPUS_APPLICATION_AUDIO, nullptr),
                 opus_encoder_destroy) {
    // At this rate a frame of 20 ms takes about 96,000 * 0.02 / 8 = 240 bytes.
    opus_encoder_ctl(_encoder.get(), OPUS_SET_BITRATE(96'000));
  }

  std::string Next() {
    // A square wave at full scale. The phase advances with each entry of the interleaved frame, so
    // one channel gives about 48,000 * 0.05 / 6.28 = 382 Hz, and two channels give twice that.
    for (std::size_t i = 0; i < _frame.size(); ++i)
      _frame[i] = std::sin(_time++ * 0.05) > 0 ? 1 : -1;
    std::string sound(RelayLimits::VoiceFrameBytes, 0);
    const int size =
        opus_encode_float(_encoder.get(), _frame.data(), 960,
                          reinterpret_cast<unsigned char*>(sound.data()), sound.size());
    // Opus reports an error as a negative number, which becomes an empty sound here instead of a
    // huge size.
    sound.resize(std::max(size, 0));
    return sound;
  }

 private:
  std::vector<float> _frame;
  const std::unique_ptr<OpusEncoder, void (*)(OpusEncoder*)> _encoder;
  double _time = 0;
};

// Whole apps on ordinary lines, and beside them a member with a program of their own.
class StrangerTest : public MeetingTest {
 protected:
  static constexpr std::int32_t Plaza = 10101;

  Visitor& Come(const std::string& name, std::int32_t place = TestPlace) {
    Visitor& person = Arrive({.Name = name}, place);
    // Assigned after the arrival, so the way in still runs on the weather from before. The
    // assignment replaces the whole weather: fields not named go back to their defaults.
    Weather(person) = {.Delay = 0.04};
    return person;
  }
  std::shared_ptr<Stranger> MeetStranger(Visitor& person) {
    // The session's name comes from the person's runner, so the person must already be in the
    // place where the stranger is to appear.
    return std::make_shared<Stranger>(Town(), person.UserId,
                                      Sessions(person).Runner()->Session().Name);
  }
  // From now on, in each frame of this person's app.
  static void Accompany(Visitor& person, std::shared_ptr<Stranger> stranger,
                        std::function<void()> deed) {
    // The hook copies what it captures and so shares ownership of the stranger. It belongs to the
    // person's app and goes on when that person changes places, which is how a stranger can
    // outstay the one who drives it.
    person.GetApp().OnPhase(FramePhase::EachFrame, [=] {
      stranger->Live(App::Current().Time().UnscaledDelta());
      deed();
    });
  }
  // Time passes, in which the stranger does the same again and again.
  static void Endure(Visitor& clock, Stranger& stranger, double seconds,
                     const std::function<void()>& deed) {
    // Steps of 0.1, so 30 seconds make about 300 rounds, with one deed in each.
    for (double passed = 0; passed < seconds; passed += 0.1) {
      stranger.Live(0.1);
      deed();
      clock.Step(0.1);
    }
    EXPECT_TRUE(stranger.IsThere());
  }
  static InteractableSeat& SeatOf(Visitor& person) {
    return Nearest<InteractableSeat>(person, {6.6f, 0, 18.5f});
  }
  static void WaitFor(Visitor& person, const Stranger& stranger) {
    person.Until(
        [&] { return Sessions(person).MemberManager().TryGetMember(stranger.CharacterId); },
        "the stranger");
  }
  // Those who have been thrown out are joined again, so it is their connection that tells.
  static PlayerRef PlayerOf(Visitor& person) { return Sessions(person).Runner()->LocalPlayer(); }
};

TEST_F(StrangerTest, NobodyIsThrownOutForWhatALeaderSays) {
  Visitor& mio = Come("ミオ");
  const auto leader = MeetStranger(mio);
  leader->TakeBody();
  // Shared, because the hook below is installed before the two people come. It reads the list anew
  // in each frame and finds their bodies as soon as they are added.
  const auto bodies = std::make_shared<std::vector<ReplicatedObjectId>>();
  Accompany(mio, leader, [=] {
    // Nine seats for each known body: with both people there, that is 18 grants in a frame which
    // nobody has requested.
    for (int seat = 1; seat < 10; ++seat)
      for (const ReplicatedObjectId body : *bodies)
        leader->Call("RPC_InteractablePermissionGrantEvent", Seat{body, seat});
  });
  // Mio leaves before the others come, so they enter a session in which the stranger is already
  // waiting.
  GoHome(mio);
  std::vector<Visitor*> people{&Come("リク"), &Come("ソラ")};
  std::vector<PlayerRef> players;
  for (Visitor* one : people) {
    // The comparison serves as the index: for the first person it is true, which picks number 1,
    // and for the second it is false, which picks number 0. Each waits to see the other.
    WaitToSee(*one, *people[one == people[0]]);
    players.push_back(PlayerOf(*one));
    bodies->push_back(Known(*one, *one)->Id());
  }
  // If Riku led, the grants would not be a leader's word and the test would prove nothing.
  ASSERT_FALSE(Sessions(*people[0]).Runner()->IsMasterClient());
  mio.Step(20);
  EXPECT_TRUE(leader->IsThere());
  EXPECT_FALSE(leader->Last<Messages::RemoteCall>()) << "somebody has answered";
  for (std::size_t i = 0; i < people.size(); ++i) EXPECT_EQ(PlayerOf(*people[i]), players[i]);
}

// The larger things are, the longer an app that asks for them waits for an answer.
TEST_F(StrangerTest, NobodyIsThrownOutForWhatSomebodyHasLeftBehind) {
  Visitor& mio = Come("ミオ");
  Visitor& riku = Come("リク");
  // An id out of the real master data, so that the litter names an emote the apps know.
  const std::int32_t emote =
      mio.In([] { return MasterDataManager::Current().GroupEmote->Data().FirstOrNone()->Id; });
  std::vector<std::shared_ptr<Stranger>> litterers;
  for (int i = 0; i < 4; ++i) litterers.push_back(MeetStranger(mio));
  for (double passed = 0; passed < 12; passed += 0.1) {
    for (const auto& litterer : litterers) {
      litterer->Live(0.1);
      // The last slot pads the object to just under the relay's limit, with 100 bytes left for the
      // rest. Four strangers over about 120 rounds send some 480 of them, and the test needs more
      // than 15 to arrive.
      litterer->Spawn({.Template = NetworkGroupEmote::Key,
                       .IsShared = true,
                       .Position = {1, 2, 3},
                       .Slots = {ToWire(emote), ToWire(0.f), ToWire(1),
                                 std::string(RelayLimits::ObjectBytes - 100, 'x')}});
    }
    mio.Step(0.1);
  }
  const auto balloons = [&] { return mio.GetApp().Scenes().FindAll<NetworkGroupEmote>(); };
  ASSERT_GT(balloons().size(), 15u);

  // Who leaves while everybody sleeps leaves them to nobody.
  const std::vector<PlayerRef> before{PlayerOf(mio), PlayerOf(riku)};
  // The order matters. Both apps sleep first, then the relay's clock passes the time after which
  // somebody counts as away, and only then do the owners leave. With an app still awake, there
  // would be somebody to take the objects over.
  for (Visitor* one : {&mio, &riku}) one->GetApp().SetPaused(true);
  Town().Relay().Advance(RelayLimits::AwaySeconds + 1);
  for (const auto& litterer : litterers) litterer->Leave();
  for (Visitor* one : {&mio, &riku}) one->GetApp().SetPaused(false);
  mio.Step(20);
  EXPECT_EQ(PlayerOf(mio), before[0]);
  EXPECT_EQ(PlayerOf(riku), before[1]);
  // Staying connected is not enough: the litter has to be gone in the end as well.
  EXPECT_SOON(mio, balloons().empty());
}

TEST_F(StrangerTest, WhoComesAndGoesWithoutEndIsAskedAboutOnceInAWhile) {
  Visitor& mio = Come("ミオ");
  Visitor& riku = Come("リク");
  WaitToSee(mio, riku);
  const std::vector<PlayerRef> before{PlayerOf(mio), PlayerOf(riku)};
  const auto stranger = MeetStranger(mio);
  // Counted beforehand, since the two may already have asked about each other.
  const std::size_t asked = Asked("/character/checkIsMute");
  // Five comings in each of about 300 rounds make some 1500. The bound allows 2 * (20 + 4) = 48
  // questions: twenty at once, three more in thirty seconds, and one to spare for each app.
  Endure(mio, *stranger, 30, [&] {
    for (int i = 0; i < 5; ++i) {
      stranger->TakeBody();
      stranger->Say(Messages::Despawn{stranger->Body});
    }
  });
  // Twenty at once, and then one in ten seconds; each of the two asks.
  EXPECT_LE(Asked("/character/checkIsMute"), asked + 2 * (20 + 4));
  EXPECT_EQ(PlayerOf(mio), before[0]);
  EXPECT_EQ(PlayerOf(riku), before[1]);
}

TEST_F(StrangerTest, NobodyTakesTheLeadByAskingAgainAndAgain) {
  Visitor& mio = Come("ミオ", Plaza);
  Visitor& riku = Come("リク", Plaza);
  WaitToSee(mio, riku);
  Use(riku, SeatOf(riku));
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  riku.Step(1);
  const auto stranger = MeetStranger(riku);
  stranger->TakeBody();
  // The stranger's own body together with the seat on which Riku already sits, so a grant would
  // have to take it from him.
  const Seat taken{stranger->Body, SeatOf(riku).InteractableId};
  // About 150 requests for a seat that is taken. The lead has to stay with Mio all the while.
  Endure(mio, *stranger, 15,
         [&] { stranger->Call("RPC_InteractablePermissionRequestEvent", taken); });
  EXPECT_TRUE(Sessions(mio).Runner()->IsMasterClient());
  EXPECT_TRUE(riku.Player()->IsObjectInteracting());
}

TEST_F(StrangerTest, NoLeaderMakesAnybodyGetUp) {
  Visitor& mio = Come("ミオ", Plaza);
  // The stranger joins before Riku, and the assertion after Mio has gone home checks that the lead
  // did not pass to Riku.
  const auto leader = MeetStranger(mio);
  leader->TakeBody();
  Visitor& riku = Come("リク", Plaza);
  WaitToSee(mio, riku);
  const Seat seat{Known(riku, riku)->Id(), SeatOf(riku).InteractableId};
  // One hook serves both halves of the test, because it builds the name of the call from this word
  // in each frame. It grants until Riku sits, and after the change below it rejects the same seat.
  const auto word = std::make_shared<std::string>("Grant");
  Accompany(riku, leader,
            [=] { leader->Call("RPC_InteractablePermission" + *word + "Event", seat); });
  // By now the leader's signs of life have come.
  riku.Step(1);
  GoHome(mio);
  ASSERT_FALSE(Sessions(riku).Runner()->IsMasterClient());
  Use(riku, SeatOf(riku));
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  *word = "Reject";
  riku.Step(5);
  EXPECT_TRUE(leader->IsThere());
  EXPECT_TRUE(riku.Player()->IsObjectInteracting());
}

// Who sits by a former leader's word asks the next one.
TEST_F(StrangerTest, TwoWhoLeadInTurnMakeNobodyGetUp) {
  Visitor& mio = Come("ミオ", Plaza);
  // Both join before Riku. The first leads once Mio has gone, and the second takes its turn when
  // the first leaves.
  const auto first = MeetStranger(mio), second = MeetStranger(mio);
  first->TakeBody();
  second->TakeBody();
  Visitor& riku = Come("リク", Plaza);
  WaitToSee(mio, riku);
  // Two claims to one seat: this one for Riku's body and the next for the body of the second
  // stranger. The first stranger grants both, so either can appeal to a leader's word.
  const Seat seat{Known(riku, riku)->Id(), SeatOf(riku).InteractableId};
  const Seat claim{second->Body, seat.InteractionId};
  Accompany(riku, first, [=] {
    for (const Seat& asked : {claim, seat})
      first->Call("RPC_InteractablePermissionGrantEvent", asked);
  });
  // Starts at 0 and is raised before use, so the states carry 1, 2, 3 and so on. The hook is a
  // const lambda and could not raise a plain copy.
  const auto time = std::make_shared<std::uint32_t>();
  Accompany(riku, second, [=] {
    // The second keeps still while the first is there, so its rejects begin only after the lead
    // has changed.
    if (first->IsThere()) return;
    // In each frame the second says that its body uses nothing and then that it uses the seat, as
    // if it had just sat down again.
    for (const std::int32_t used : {0, seat.InteractionId})
      second->Say(Messages::State{
          .Time = ++*time, .Object = second->Body, .Values = {{0, ToWire(used)}}});
    second->Call("RPC_InteractablePermissionRejectEvent", seat);
  });
  riku.Step(1);
  GoHome(mio);
  ASSERT_FALSE(Sessions(riku).Runner()->IsMasterClient());
  // The second asks for the seat before Riku does, so its claim is the older one.
  second->Call("RPC_InteractablePermissionRequestEvent", claim);
  riku.Step(1);
  Use(riku, SeatOf(riku));
  riku.Until([&] { return riku.Player()->IsObjectInteracting(); }, "the seat to be granted", 5);
  riku.Step(1);
  first->Leave();
  riku.Step(3);
  EXPECT_TRUE(second->IsThere());
  EXPECT_TRUE(riku.Player()->IsObjectInteracting());
}

// However loud they are, however often they begin, and whatever they call it.
TEST_F(StrangerTest, NobodyIsLouderThanAShout) {
  Visitor& mio = Come("ミオ");
  const auto shouter = MeetStranger(mio);
  shouter->Say(Messages::JoinVoice{});
  shouter->TakeBody();
  // The voice names the stranger's body as its owner, so Mio's app has to know that member before
  // the first sound comes.
  WaitFor(mio, *shouter);
  const auto played = std::make_shared<std::vector<float>>();
  mio.In([&] {
    // Collects what is really played, after all mixing. The callback holds its own share of the
    // samples.
    Platform::Current().Audio().Output().Add([played](std::span<const float> block) {
      played->insert(played->end(), block.begin(), block.end());
    });
  });
  for (const int channels : {1, 2}) {
    // With 1000 the voice begins once, at frame 0, since a run has only 150 frames. With 10 it
    // begins 15 times, at frames 0, 10 and so on to 140.
    for (const int framesOfVoice : {1000, 10}) {
      Scream scream(channels);
      played->clear();
      for (int frame = 0; frame < 150; ++frame) {
        if (frame % framesOfVoice == 0)
          shouter->Say(Messages::VoiceBegan{
              .Stream = 1, .IsStereo = channels == 2, .UserData = shouter->Body});
        // The sequence starts again at 0 in each run, and 150 frames do not overflow its eight
        // bits.
        shouter->Say(Messages::VoiceFrame{
            .Stream = 1, .Sequence = static_cast<std::uint8_t>(frame), .Sound = scream.Next()});
        shouter->Live(0.02);
        mio.Step(0.02);
      }
      EXPECT_LT(ArchiveLoudness::Measure(*played), -10) << channels << ' ' << framesOfVoice;
      // The lower bound shows that the voice was played at all; silence alone would satisfy the
      // upper one.
      EXPECT_GT(ArchiveLoudness::Measure(*played), -40) << channels << ' ' << framesOfVoice;
    }
  }
}

}  // namespace
}  // namespace Zorvan
