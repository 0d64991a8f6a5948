/*
 * Emits, moves and draws particles. OnLateFrame makes a start that is due and then simulates the
 * frame in short steps, each of which moves the living particles before it emits new ones. A
 * system that no longer emits stays in the state Playing until its last particle is gone.
 * Particles are kept in world space or in the object's own, as InWorldSpace says, and ToWorld
 * bridges the two for bounds and drawing. Record turns them into cards that face the viewer, or
 * into instances of ParticleMesh.
 */
#include "engine/render/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"
#include "engine/render/frame/BuiltInPictures.h"
#include "engine/render/frame/FrameRecorder.h"
#include "engine/render/frame/Quads.h"

namespace Zorvan {

namespace {

constexpr float EarthGravity = 9.81f;
constexpr float LongestStep = 0.1f;
constexpr float LongestPrewarm = 30;
constexpr float ShortestDuration = 0.01f;
// Larger glows are fog or a lamp's halo.
constexpr float LargestSpark = 0.3f;

bool IsFlat(ParticlePicture picture) {
  return picture == ParticlePicture::Confetti || picture == ParticlePicture::Petal;
}

}  // namespace

ParticleSystem::ParticleSystem() : _random(App::Current().Random()()) {}

std::vector<ParticleSystem*> ParticleSystem::Family(bool withChildren) {
  return withChildren ? Owner()->AllInChildren<ParticleSystem>(true) : std::vector{this};
}

void ParticleSystem::Play(bool withChildren) {
  for (ParticleSystem* system : Family(withChildren)) {
    // Otherwise OnLateFrame would begin a second time and set the clock back.
    system->_isStartDue = false;
    if (system->IsPaused()) {
      system->_state = State::Playing;
    } else if (!system->IsEmitting() && system->IsActive()) {
      system->Begin();
    }
  }
}

void ParticleSystem::Pause(bool withChildren) {
  for (ParticleSystem* system : Family(withChildren)) {
    // A start still due is made now, so that there is something to pause; left due, it would come
    // in spite of the pause.
    if (std::exchange(system->_isStartDue, false) && system->PlayOnStart) system->Begin();
    if (system->IsPlaying()) system->_state = State::Paused;
  }
}

void ParticleSystem::Stop(bool withChildren) {
  for (ParticleSystem* system : Family(withChildren)) {
    system->_isStartDue = false;
    system->_isEmitting = false;
    // Particles in the air live out their time, also those of a paused system, which moves again.
    // Simulate sets Stopped after the last.
    system->_state = system->_particles.empty() ? State::Stopped : State::Playing;
  }
}

void ParticleSystem::Clear(bool withChildren) {
  for (ParticleSystem* system : Family(withChildren)) system->_particles.Clear();
}

float ParticleSystem::LongestStartLifetime() const {
  float longest = 0;
  for (const ParticleSystem* system : Owner()->AllInChildren<ParticleSystem>(true)) {
    // Both ends count, as a range may have Min above Max.
    longest = std::max({longest, system->StartLifetime.Min, system->StartLifetime.Max});
  }
  return longest;
}

void ParticleSystem::OnEnabled() {
  Renderer::OnEnabled();
  // Not at once: code that has just added the system is still setting it up.
  _isStartDue = _state == State::Stopped;
}

void ParticleSystem::OnDisabled() {
  Renderer::OnDisabled();
  _particles.Clear();
  _state = State::Stopped;
  _isStartDue = false;
}

void ParticleSystem::OnLateFrame() {
  if (std::exchange(_isStartDue, false) && PlayOnStart) Begin();
  if (IsPlaying()) Simulate(std::min(App::Current().Time().Delta(), LongestPrewarm));
}

void ParticleSystem::Begin() {
  _state = State::Playing;
  _isEmitting = true;
  _time = 0;
  _owed = 0;
  // Runs one longest lifetime ahead, so that the first picture already shows a full stream.
  if (Loop && Prewarm) Simulate(std::min(StartLifetime.Max, LongestPrewarm));
}

void ParticleSystem::Simulate(float seconds) {
  // 0.25 s becomes steps of 0.1, 0.1 and 0.05. Long steps would make paths coarse and births come
  // in clumps.
  for (; seconds > 0; seconds -= LongestStep) {
    const float step = std::min(seconds, LongestStep);
    Move(step);
    if (_isEmitting) EmitFor(step);
  }
  if (IsPlaying() && !_isEmitting && _particles.empty()) _state = State::Stopped;
}

void ParticleSystem::EmitFor(float seconds) {
  // Without a least duration a looping system with Duration 0 would never use up its seconds here.
  const float duration = std::max(Duration, ShortestDuration);
  while (seconds > 0 && _isEmitting) {
    // Cuts the step at the end of the cycle. With Duration 1 and _time 0.95, a step of 0.1 spends
    // 0.05 on this cycle and 0.05 on the next.
    const float step = std::min(seconds, std::max(duration - _time, 0.f));
    for (const ParticleBurst& burst : Bursts) {
      // The start belongs to the step and the end does not, so a burst on the border of two steps
      // comes once. One at or after the duration never comes.
      if (burst.Time < _time || burst.Time >= _time + step) continue;
      const float least = std::min(burst.MinCount, burst.MaxCount);
      Emit(Math::RoundToInt(Roll({least, static_cast<float>(burst.MaxCount)})));
    }
    // Fractions carry over: 25 a second gives 2.5 in 0.1 s, so 2 are born now and 3 in the next
    // step. The upper bound keeps the cast to int in range.
    _owed = std::clamp(_owed + EmissionRate * step, 0.f, 1e6f);
    Emit(static_cast<int>(_owed));
    _owed -= std::floor(_owed);
    _time += step;
    if (step == seconds && _time < duration) return;
    seconds -= step;
    _time = 0;
    // Without Loop the loop ends here and the seconds left over emit nothing.
    _isEmitting = Loop;
  }
}

void ParticleSystem::Emit(int count) {
  while (count-- > 0 && ParticleCount() < MaxParticles && _particles.Add(NewParticle())) {
  }
  // Particles emitted by hand into a stopped system must still move and age, but the system itself
  // does not begin to emit.
  if (_state == State::Stopped && !_particles.empty()) {
    _state = State::Playing;
    _isEmitting = false;
  }
}

float ParticleSystem::Roll(FloatRange range) {
  return range.Min + (range.Max - range.Min) * static_cast<float>(_random() >> 7) / (1 << 24);
}

ParticleSystem::Particle ParticleSystem::NewParticle() {
  // The root spreads places evenly over a disc: a roll of 0.25 gives half the radius, and that
  // inner disc has a quarter of the area.
  const float turn = Roll({0, 2 * Math::Pi}), spread = std::sqrt(Roll({0, 1}));
  const Vector3 level{std::cos(turn), 0, std::sin(turn)};
  Vector3 place = level * Radius, way = level;
  if (Shape == EmitterShape::Cone) {
    // The same spread sets place and tilt: the middle flies straight up, the rim at the full
    // ConeAngle.
    const float tilt = ConeAngle * Math::ToRadians * spread;
    place *= spread;
    way = (level * std::sin(tilt)).WithY(std::cos(tilt));
  } else if (Shape == EmitterShape::Sphere) {
    // Evenly rolled heights cover a sphere evenly. The level part is shortened to match, 0.8 at
    // height 0.6, so the way has length 1.
    const float height = Roll({-1, 1});
    way = (level * std::sqrt(1 - height * height)).WithY(height);
    place = way * (Radius * spread);
  } else if (Shape == EmitterShape::Box) {
    place = Vector3::Scale(BoxSize / 2, {Roll({-1, 1}), Roll({-1, 1}), Roll({-1, 1})});
    way = Vector3::Up();
  }
  const std::vector<Gradient::Key>& colors = StartColor.Keys;
  // In world space the object's transform counts only at birth; later moves of the object leave
  // the particle where it is.
  const Matrix4 toOwn = InWorldSpace ? Owner()->LocalToWorld() : Matrix4();
  // Rolls are made in the order of the fields, so one added in between changes what follows from
  // the same seed.
  return {.Position = toOwn.MultiplyPoint(place),
          .Velocity = toOwn.MultiplyVector(way * Roll(StartSpeed)),
          .Tint = colors.empty() ? Color::White() : colors[_random() % colors.size()].Color,
          .Lifetime = Roll(StartLifetime),
          .Size = Roll(StartSize),
          .Rotation = Roll(StartRotation),
          .Spin = Roll(Spin),
          .Phase = Roll({0, 2 * Math::Pi})};
}

void ParticleSystem::Move(float seconds) {
  for (Particle& particle : _particles) particle.Age += seconds;
  // Written as a negation so that an age or lifetime that is not a number is removed too.
  _particles.RemoveIf([](const Particle& each) { return !(each.Age < each.Lifetime); });
  if (_particles.empty()) return;
  const Quaternion rotation = Owner()->Rotation();
  // Gravity and wind are given in world directions and must be turned into the object's space when
  // the particles live there.
  const Quaternion fromWorld = InWorldSpace ? Quaternion() : rotation.Inverse();
  const Vector3 pull = fromWorld * Vector3{0, -EarthGravity * Gravity * seconds, 0};
  const Vector3 wind = fromWorld * Wind;
  // Makes drag independent of the step: two steps of 0.1 s keep as much as one of 0.2 s.
  const float kept = std::exp(-Drag * seconds);
  const bool orbits = Orbital != Vector3() || Radial != 0;
  const Vector3 center = InWorldSpace ? Owner()->TransformPoint(OrbitalOffset) : OrbitalOffset;
  Quaternion turn = Quaternion::FromEuler(Orbital * seconds);
  // Orbital is about the object's axes: turn back into its space, rotate there, and return.
  if (InWorldSpace) turn = rotation * turn * rotation.Inverse();
  for (Particle& particle : _particles) {
    particle.Velocity = (particle.Velocity + pull) * kept;
    // Wind and flutter move the particle but are not stored in its velocity, so they neither build
    // up nor suffer drag.
    Vector3 speed = particle.Velocity + wind;
    if (Flutter != 0) {
      const float beat = particle.Age * 2.4f + particle.Phase;
      speed += Vector3{std::sin(beat), 0.3f * std::sin(beat * 2), std::cos(beat * 0.7f)} * Flutter;
    }
    particle.Position += speed * seconds;
    particle.Rotation += particle.Spin * seconds;
    if (!orbits) continue;
    const Vector3 out = turn * (particle.Position - center);
    // An inward pull stops at the center instead of shooting past it: at distance 0.2, a Radial of
    // -5 over 0.1 s is held to -0.2.
    particle.Position = center + out + out.Normalized() * std::max(Radial * seconds, -out.Length());
  }
}

Matrix4 ParticleSystem::ToWorld() const {
  return InWorldSpace ? Matrix4() : Owner()->LocalToWorld();
}

Bounds ParticleSystem::WorldBounds() const {
  if (_particles.empty()) return {Owner()->Position(), {}};
  Vector3 low = _particles.begin()->Position, high = low;
  float size = 0;
  for (const Particle& particle : _particles) {
    low = Vector3::Min(low, particle.Position);
    high = Vector3::Max(high, particle.Position);
    size = std::max(size, particle.Size);
  }
  // An EndSize below 1 does not narrow the margin, as young particles still have their full size.
  const Vector3 margin = Vector3::One() * (size * std::max(EndSize, 1.f));
  return Bounds::FromMinMax(low - margin, high + margin).Transformed(ToWorld());
}

std::shared_ptr<Material> ParticleSystem::ShownMaterial() {
  if (SharedMaterial()) return SharedMaterial();
  if (!_ownLook) {
    _ownLook = Material::Create("Unlit", "particles");
    _ownLook->EnableKeyword(Material::AlphaBlend);
    _ownLook->EnableKeyword(Material::DoubleSided);
    _ownLook->SetFloat("_Clamp", 1);
  }
  // Set again at each call, since the public fields may have changed. Properties are merged last
  // so that they win over these.
  IsAdditive ? _ownLook->EnableKeyword(Material::Additive)
             : _ownLook->DisableKeyword(Material::Additive);
  _ownLook->SetFloat("_Glow", IsAdditive ? 0.8f : 0);
  _ownLook->SetMainTexture(ParticleMesh ? nullptr : BuiltInPictures::Particle(Picture));
  _ownLook->Merge(Properties());
  return _ownLook;
}

void ParticleSystem::Record(FrameRecorder& recorder) {
  if (_particles.empty()) return;
  const Matrix4 toWorld = ToWorld();
  const float scale = Owner()->LocalToWorld().Column(0).Xyz().Length();
  // The rows of the view matrix are the viewer's right and up in world space; cards spanned by
  // them face the viewer.
  const Vector3 right = recorder.From().View.Row(0).Xyz(), up = recorder.From().View.Row(1).Xyz();
  MeshData cards;
  std::vector<MeshInstance> instances;
  for (const Particle& particle : _particles) {
    const float life = particle.Age / particle.Lifetime;
    const float size = particle.Size * scale * Math::Lerp(1, EndSize, life);
    const Vector3 place = toWorld.MultiplyPoint(particle.Position);
    // One place that is not finite would make Mesh::Create throw and lose the whole draw.
    if (!place.IsFinite() || !std::isfinite(size * particle.Rotation)) continue;
    if (ParticleMesh) {
      const Vector3 angles{particle.Rotation, particle.Phase * Math::ToDegrees,
                           particle.Rotation / 2};
      instances.push_back(
          {Matrix4::TRS(place, Quaternion::FromEuler(angles), Vector3::One() * size)});
      continue;
    }
    const float cosine = std::cos(particle.Rotation * Math::ToRadians) * size / 2;
    const float sine = std::sin(particle.Rotation * Math::ToRadians) * size / 2;
    // Narrows the card by a cosine so that flat pieces seem to turn over in the air.
    const float tumble =
        Flutter != 0 && IsFlat(Picture) ? std::cos(particle.Age * 5 + particle.Phase) : 1;
    Color colour = particle.Tint * ColorOverLifetime.Evaluate(life);
    // The fade below leaves the opacity whole up to a screen height of 1/8 and takes all of it
    // from 1/4 on.
    if (Picture == ParticlePicture::Sparkle ||
        ((Picture == ParticlePicture::Glow || IsFlat(Picture)) && size < LargestSpark)) {
      // A spark or a petal that passes close by would hide what the viewer looks at.
      colour.A *= std::clamp(2 - 8 * recorder.From().ScreenHeightOf(place, size), 0.f, 1.f);
    }
    AddQuad(cards, place, (right * cosine - up * sine) * tumble, up * cosine + right * sine,
            colour);
  }
  const std::shared_ptr<const Look> look = ShownMaterial()->Resolved(recorder.Globals());
  if (ParticleMesh) {
    recorder.AddDraw(ParticleMesh, {}, look,
                     std::make_shared<std::vector<MeshInstance>>(std::move(instances)));
  } else {
    // The corners are in world space already, so the draw gets no transform of its own.
    recorder.AddDraw(Mesh::Create(std::move(cards)), {}, look);
  }
}

}  // namespace Zorvan
