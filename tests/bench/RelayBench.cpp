/*
 * Measures the relay in two ways. RelayTick hands encoded packets straight to the relay's
 * listeners and adds up what comes back through counting links, so no socket takes part.
 * MouthToEar runs a server on loopback with two whole apps and times a sound from the microphone
 * of one to the output of the other. Both build their relay in the same way and issue the tickets
 * themselves.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "city/relay/Relay.h"
#include "city/relay/RelayServer.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioOutput.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/drive/AppDriver.h"
#include "engine/json/Json.h"
#include "engine/realtime/RealtimeSettings.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/realtime/protocol/TicketRecords.h"
#include "engine/voice/SessionVoiceClient.h"
#include "engine/voice/VoiceRecorder.h"
#include "engine/voice/VoiceSpeaker.h"
#include "tests/bench/Rounds.h"

namespace Zorvan {

namespace {

using SteadyClock = std::chrono::steady_clock;

std::shared_ptr<Relay> NewRelay() {
  return std::make_shared<Relay>(ChatRules([](std::string_view) { return false; }, 12));
}

// Drops each packet and keeps only its size, so that the relay's own work is timed and not a
// transport's.
struct CountingLink : RelayLink {
  // ENet's head of an unsequenced packet.
  static constexpr std::size_t PacketHead = 8;

  void Send(std::string packet, Delivery) override { Bytes += packet.size() + PacketHead; }
  void Close() override { IsClosed = true; }
  double RoundTrip() const override { return 0; }

  std::size_t Bytes = 0;
  bool IsClosed = false;
};

struct Pose {
  Vector3 Position, Rotation;
  std::int32_t Speed;
  WIRE_FIELDS(Position, Rotation, Speed);
};

// What the relay does in one tick for members who all walk, ten of them speaking, up to the
// transport: under 2 ms, and under 100 KB a second for each member.
void RelayTick(benchmark::State& state) {
  // IP, UDP and ENet on a datagram for each of the transport's rounds.
  constexpr double DatagramHeadsPerSecond = 200 * 32;
  // 20 ms at the recorder's 24 kbit/s.
  const std::string sound(60, 'x');
  const auto relay = NewRelay();
  std::vector<std::shared_ptr<CountingLink>> links;
  std::vector<std::shared_ptr<ILinkListener>> members;
  for (int i = 0; i < state.range(0); ++i) {
    members.push_back(relay->Accept(links.emplace_back(std::make_shared<CountingLink>())));
    const std::string ticket = relay->IssueTicket({.Who = {std::to_string(i)}});
    // Each member joins in this order: session, voice, then a body, which is named as its player
    // object last. The id i + 1 counts on the relay numbering objects from 1 in the order of
    // spawning.
    for (const Messages::ToRelay& message : std::vector<Messages::ToRelay>{
             Messages::JoinSession{.Ticket = ticket, .Name = "plaza"}, Messages::JoinVoice{},
             Messages::VoiceBegan{},
             Messages::Spawn{.Description = {.Template = "Member",
                                             .Slots = std::vector<std::string>(10)}},
             Messages::PlayerObject{.Object = static_cast<ReplicatedObjectId>(i + 1)}}) {
      members.back()->OnPacket(Messages::Encode(message));
    }
  }
  // Only the last member's link is measured, and what it got while the members joined does not
  // count.
  links.back()->Bytes = 0;
  std::uint32_t tick = 0;
  for (auto _ : state) {
    // Making and encoding the packets is the members' work, so the clock stands still until they
    // are ready.
    state.PauseTiming();
    std::vector<std::pair<ILinkListener*, std::string>> packets;
    ++tick;
    for (std::uint32_t i = 0; i < members.size(); ++i) {
      // Neighbours stand one radian apart on a circle of radius 25. A tick turns them by 0.004
      // radian, which is 0.1 along the circle, so the pose changes in every tick.
      const float turn = static_cast<float>(i + tick * 0.004);
      const Pose pose{{25 * std::sin(turn), 0.1f, 25 * std::cos(turn)},
                      {0, std::fmod(turn * 57.3f, 360.f), 0},
                      2000};
      const Messages::State walked{
          .Time = 50 * tick, .Object = i + 1, .Values = {{0, ToWire(pose)}}};
      packets.emplace_back(members[i].get(), Messages::Encode(Messages::Poses{{walked}}));
      // The first ten members speak. Two and three frames by turns make 2.5 a tick, which is 50 ms
      // of sound at 20 ms a frame, in step with the 50 that a tick adds to the state's time.
      for (std::uint32_t frame = 0; i < 10 && frame < 2 + tick % 2; ++frame) {
        packets.emplace_back(members[i].get(),
                             Messages::Encode(Messages::VoiceFrame{.Sound = sound}));
      }
    }
    state.ResumeTiming();
    for (const auto& [member, packet] : packets) member->OnPacket(packet);
    relay->Advance(RelayLimits::TickSeconds);
  }
  // With a member gone the relay would have less to do, so such a run counts as an error and not
  // as a result.
  if (std::ranges::any_of(links, &CountingLink::IsClosed))
    state.SkipWithError("a member was dropped");
  // Bytes over the simulated seconds, not the measured ones. The heads add 200 × 32 = 6,400 bytes,
  // or 6.4 KB, a second.
  state.counters["KB/s/member"] =
      (links.back()->Bytes / (tick * RelayLimits::TickSeconds) + DatagramHeadsPerSecond) / 1000;
}
BENCHMARK(RelayTick)->Name("Relay/Tick")->Arg(100)->Unit(benchmark::kMillisecond);

// An app on a real socket, with a mouth and an open microphone.
class Talker : public AppDriver {
 public:
  // Returns only when the session runs, the body is spawned and the microphone transmits. Until
  // drives the app meanwhile, so a server must already be there to answer. The template has to be
  // registered before the body is spawned from it.
  Talker(Relay& relay, const std::string& user) : AppDriver(Options(relay, user)) {
    ReplicatedTemplates::Register(
        "Member", [] { return SceneObject::Create("body")->Add<VoiceSpeaker>()->Owner(); });
    RealtimeSettings::Current().CityUrl = "http://127.0.0.1";
    SessionRunner* runner = SessionRunner::Create(nullptr);
    const auto start = runner->StartGameAsync({.SessionName = "plaza"});
    Until([&] { return !start.IsPending(); }, "the session");
    const auto body = runner->SpawnAsync("Member");
    Until([&] { return !body.IsPending(); }, "the body");
    runner->SetPlayerObject(body.Result());
    VoiceRecorder* recorder = runner->Get<SessionVoiceClient>()->PrimaryRecorder();
    recorder->SetRecordingEnabled(true);
    recorder->SetTransmitEnabled(true);
  }

 private:
  static PlatformOptions Options(Relay& relay, const std::string& user) {
    // Answers whatever the app requests with a fresh ticket and the relay's port, so no city has
    // to run. The handler keeps a reference to the relay, which must therefore outlive the app.
    return {.HttpHandler = [&relay, user](const HttpRequest&) {
      return HttpResponse::Answer(
          200, ToJson(RelayTicketResponse{relay.IssueTicket({.Who = {user}}), relay.Port}));
    }};
  }
};

// From a sample at one microphone to another loudspeaker, in the middle of an utterance, over
// loopback and in real time: under 120 ms. No sound card takes part, so its two buffers are added.
void MouthToEar(benchmark::State& state) {
  constexpr double LoudspeakerSeconds = 2.0 * AudioOutput::DeviceFrames / AudioMixer::Rate;
  const auto relay = NewRelay();
  // Port 0 lets the system pick a free one. The server comes before the two apps because they join
  // while they are being built, and so it is also destroyed after them.
  const RelayServer server(*relay, "127.0.0.1", 0);
  // An infinite shoutAt means that nobody shouts yet, and heardAt 0 that nothing has been heard.
  // As now changes only between steps, heardAt is no finer than one step.
  double now = 0, shoutAt = INFINITY, heardAt = 0;
  Talker mouth(*relay, "mouth");
  // The place of these lines decides whose devices they get: the microphone is asked for while
  // mouth is the newest app, and the output further down once ear is.
  MicrophoneDevice& microphone = Platform::Current().Microphone();
  Talker ear(*relay, "ear");
  ear.StepWith(mouth);
  // The hum of 0.02 before the shout stays far below the 0.2 that counts as heard, and the shout
  // of 0.6 lies well above it.
  microphone.SetSignal([&](double time) {
    return static_cast<float>((time >= shoutAt ? 0.6 : 0.02) * std::sin(time * 2500));
  });
  Platform::Current().Audio().Output().Add([&](std::span<const float> block) {
    if (heardAt == 0 && std::ranges::max(block) > 0.2f) heardAt = now;
  });
  const auto start = SteadyClock::now();
  const auto runUntil = [&](const std::function<bool()>& isOver) {
    while (!isOver()) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      // Moves now to the real time since the start and keeps the old value, so that the apps
      // advance by just what has passed and do not drift from the clock.
      const double before =
          std::exchange(now, std::chrono::duration<double>(SteadyClock::now() - start).count());
      ear.Step(now - before);
    }
  };
  for (auto _ : state) {
    const double calmUntil = now + 0.507;
    shoutAt = INFINITY;
    runUntil([&] { return now > calmUntil; });
    // Cleared only after the quiet, so that the rest of the last shout cannot pass for the new
    // one.
    heardAt = 0;
    shoutAt = now;
    // Gives up after two seconds, or a lost shout would keep the loop running for good.
    runUntil([&] { return heardAt != 0 || now > shoutAt + 2; });
    if (heardAt == 0) state.SkipWithError("nothing was heard");
    state.SetIterationTime(heardAt - shoutAt + LoudspeakerSeconds);
  }
}
BENCHMARK(MouthToEar)
    ->Name("Voice/MouthToEar")
    ->Iterations(Rounds(12))
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Zorvan
