/*
 * Gives the realtime tests one object that uses replicated values, an array, a map, an
 * interpolated position and remote calls together. Writes and calls on one peer's puppet end in
 * the handlers and change notices of the others, which add lines to a log; tests compare these
 * logs to learn what ran where and in which order. Rendered positions are collected apart from it.
 */
#pragma once

#include "engine/realtime/Interpolated.h"
#include "engine/realtime/ReplicatedArray.h"
#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedMap.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

// A networked object with one of everything, which notes what happens to it.
class Puppet : public ReplicatedBehaviour {
 public:
  // "puppet" is personal, "ball" shared.
  static void Register() {
    for (const bool isShared : {false, true}) {
      ReplicatedTemplates::Register(isShared ? "ball" : "puppet", [isShared] {
        SceneObject* object = SceneObject::Create("puppet");
        object->Add<ReplicatedObject>()->SetShared(isShared);
        object->Add<Puppet>();
        object->Add<VoiceSpeaker>();
        return object;
      });
    }
  }

  REPLICATED(int, Score, 7);
  REPLICATED(float, Seconds);
  REPLICATED(Quaternion, Turn);
  REPLICATED(ReplicatedString<8>, Label);
  REPLICATED_ARRAY(ReplicatedString<64>, Queue, 300);
  REPLICATED_MAP(States, 2);
  INTERPOLATED(Vector3, Place);
  // The first argument says where the call runs: on the other peers, on everybody including the
  // caller, or on the holder of the state authority. The matching On... handler gets the sender in
  // front of the declared arguments.
  RPC(Others, Wave, int times, const std::string& word);
  RPC(All, Cheer);
  RPC(Authority, Ask, std::int64_t number);
  RPC(Others, Say, int volume, SpokenText words);

  Vector3 Velocity;
  std::vector<float> Shown;
  // Shared, so that a test which keeps the pointer can still read the despawn line once the puppet
  // is gone.
  const std::shared_ptr<std::vector<std::string>> Log =
      std::make_shared<std::vector<std::string>>();

 protected:
  void OnCreate() override {
    Score.Changes().Subscribe(this, [this](int score) {
      Log->push_back("score " + std::to_string(score) + " " + Label.Value());
    });
  }
  void Spawned() override { Log->push_back("spawned " + std::to_string(Score)); }
  void Despawned(SessionRunner&) override { Log->push_back("despawned " + std::to_string(Score)); }
  void StateAuthorityChanged() override {
    Log->push_back("authority " + std::to_string(NetworkObject()->StateAuthority()));
  }
  // Velocity is a plain member and does not travel: a test sets it on the holder, and peers see
  // the movement through Place.
  void OnNetworkTick() override { Place = Place.Value() + Velocity * SessionRunner::DeltaTime; }
  void OnRender() override {
    // A frame without a span adds nothing, so the length of Shown also tells how many frames had
    // something to show.
    if (const auto span = Place.Interpolate()) {
      Shown.push_back(Vector3::Lerp(span->From, span->To, span->Fraction).X);
    }
  }
};

inline void Puppet::OnWave(PlayerRef sender, int times, const std::string& word) {
  Log->push_back(word + " " + std::to_string(times) + " from " + std::to_string(sender));
}

inline void Puppet::OnCheer(PlayerRef sender) {
  Log->push_back("cheer from " + std::to_string(sender));
}

inline void Puppet::OnAsk(PlayerRef sender, std::int64_t number) {
  Log->push_back("asked " + std::to_string(number) + " by " + std::to_string(sender));
}

inline void Puppet::OnSay(PlayerRef, int volume, SpokenText words) {
  Log->push_back("says " + words + " at " + std::to_string(volume));
}

}  // namespace Zorvan
