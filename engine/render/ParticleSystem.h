#pragma once

#include <random>

#include "engine/core/Swarm.h"
#include "engine/graphics/Vector2.h"
#include "engine/render/Gradient.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// Each particle draws its own value between the two. In a template: `2` or `1,3`.
struct FloatRange {
  FloatRange(float both = 0) : Min(both), Max(both) {}
  FloatRange(float min, float max) : Min(min), Max(max) {}
  bool operator==(const FloatRange&) const = default;

  float Min;
  float Max;
};

bool ReadTuned(std::string_view text, FloatRange& value);

struct ParticleBurst {
  float Time = 0;
  int MinCount = 0;
  int MaxCount = 0;
};

bool ReadTuned(std::string_view text, ParticleBurst& value);

// Where particles begin and which way they fly. Cone and Box: up the y axis. Circle: outwards,
// level.
enum class EmitterShape { Cone, Sphere, Box, Circle };
// What a particle looks like when the system has no material.
enum class ParticlePicture { Glow, Disc, Star, Sparkle, Confetti, Petal, Heart, Ring, Note };

// All that can be set on a particle system; a template has the names in lower camel case.
struct ParticleSettings {
  float Duration = 5;
  bool Loop = true;
  bool PlayOnStart = true;
  // A looping system begins as if it had run for a lifetime.
  bool Prewarm = false;
  // Particles stay behind when the object moves.
  bool InWorldSpace = false;
  int MaxParticles = 1000;

  // Particles a second.
  float EmissionRate = 10;
  // In a template: `bursts=40` or `bursts=time,min,max;time,min,max`.
  std::vector<ParticleBurst> Bursts;
  EmitterShape Shape = EmitterShape::Cone;
  float Radius = 0.1f;
  float ConeAngle = 25;
  Vector3 BoxSize = Vector3::One();

  FloatRange StartLifetime = 2;
  FloatRange StartSpeed = 1;
  FloatRange StartSize = 0.1f;
  // Degrees, and degrees a second.
  FloatRange StartRotation = 0;
  FloatRange Spin = 0;
  // Each particle takes one of its keys' colours.
  Gradient StartColor;

  // Times the earth's.
  float Gravity = 0;
  // The share of its speed that a particle loses in a second, at first.
  float Drag = 0;
  // Metres a second, added to each particle's own.
  Vector3 Wind;
  // Metres a second of drifting to and fro; flat particles also tumble.
  float Flutter = 0;
  // Degrees a second about the object's axes through OrbitalOffset, and metres a second away from
  // it.
  Vector3 Orbital;
  Vector3 OrbitalOffset;
  float Radial = 0;
  // At the end of its life a particle has this share of its first size.
  float EndSize = 1;
  Gradient ColorOverLifetime;

  ParticlePicture Picture = ParticlePicture::Glow;
  // Adds its light to what lies behind, and blooms.
  bool IsAdditive = false;
};

// Small pictures that fly; it is its own renderer. They move on the app's clock, seen or not.
//   auto* confetti = object->Add<ParticleSystem>();
//   confetti->Loop = false;  confetti->EmissionRate = 0;  confetti->Bursts = {{0, 40, 40}};
//   confetti->Play();  co_await WaitUntil([=] { return !confetti->IsPlaying(); });
class ParticleSystem final : public Renderer, public ParticleSettings {
 public:
  ParticleSystem();

  ParticleSettings& Settings() { return *this; }
  // Each particle is this mesh in place of a picture that faces the camera.
  std::shared_ptr<const Mesh> ParticleMesh;

  // These also reach the systems below the object. Play goes on after a pause, and else begins
  // anew unless the system still emits. After Stop the particles live out their time.
  void Play(bool withChildren = true);
  void Pause(bool withChildren = true);
  void Stop(bool withChildren = true);
  void Clear(bool withChildren = true);
  void Emit(int count);

  // Until the last particle of a system that no longer emits is gone.
  bool IsPlaying() const { return _state == State::Playing; }
  bool IsPaused() const { return _state == State::Paused; }
  bool IsEmitting() const { return IsPlaying() && _isEmitting; }
  int ParticleCount() const { return static_cast<int>(_particles.size()); }
  // Of this system and those below it.
  float LongestStartLifetime() const;

  // Lets time pass for this system alone.
  void Simulate(float seconds);
  Bounds WorldBounds() const override;

 private:
  enum class State { Stopped, Playing, Paused };
  struct Particle {
    Vector3 Position, Velocity;
    Color Tint;
    float Age = 0, Lifetime = 0, Size = 0, Rotation = 0, Spin = 0, Phase = 0;
  };

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;
  void Record(FrameRecorder& recorder) override;

  std::vector<ParticleSystem*> Family(bool withChildren);
  void Begin();
  void EmitFor(float seconds);
  void Move(float seconds);
  Particle NewParticle();
  float Roll(FloatRange range);
  Matrix4 ToWorld() const;
  std::shared_ptr<Material> ShownMaterial();

  Swarm<Particle> _particles;
  std::minstd_rand _random;
  std::shared_ptr<Material> _ownLook;
  State _state = State::Stopped;
  float _time = 0;
  float _owed = 0;
  bool _isEmitting = false;
  bool _isStartDue = false;
};

}  // namespace Zorvan
