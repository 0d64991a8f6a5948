/*
 * Runs a state machine over a controller and writes its poses to the nodes below the owner. Time
 * and posing are kept apart: Advance moves states and sends events, while PoseIfDue decides from
 * distance and visibility whether the nodes are written. Each pose arms one IK pass, which SolveIk
 * uses up. Parameters, states and layers live in the machine, and the calls about them are passed
 * on to it.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/AnimationSystem.h"
#include "engine/animation/HumanIk.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

constexpr float NearMetres = 12;
constexpr float FarMetres = 25;
// Those who ask where an unseen head is still get a fair answer.
constexpr int FramesPerUnseenPose = 12;

}  // namespace

// An empty controller stands in until a real one is set, so _machine is never null and calls
// before that find no names and no layers.
Animator::Animator()
    : _machine(std::make_unique<StateMachine>(std::make_shared<AnimatorController>())) {}
Animator::~Animator() = default;

void Animator::OnEnabled() {
  // Makes the next PoseIfDue write the nodes whatever the turn, so that an old pose does not
  // linger.
  _hasBeenPosed = false;
  AnimationSystem::Current().Animators.Add(this);
}

void Animator::OnDisabled() {
  AnimationSystem::Current().Animators.Remove(this);
}

void Animator::SetController(std::shared_ptr<const AnimatorController> controller) {
  if (controller == _controller) return;
  _controller = controller;
  if (!controller) controller = std::make_shared<AnimatorController>();
  _machine = std::make_unique<StateMachine>(std::move(controller));
  _hasBeenPosed = false;
}

void Animator::OverrideClip(AnimatorName name, std::shared_ptr<const AnimationClip> clip) {
  const int slot = _machine->Controller()->FindSlot(name);
  if (slot >= 0) _machine->SetClip(slot, std::move(clip));
}

std::shared_ptr<const AnimationClip> Animator::ClipOf(AnimatorName name) const {
  const int slot = _machine->Controller()->FindSlot(name);
  return slot < 0 ? nullptr : _machine->ClipOf(slot);
}

void Animator::SetFloat(AnimatorName name, float value) {
  float* parameter = _machine->Parameter(name);
  // NaN and infinity are dropped, and the parameter keeps its last value.
  if (parameter && std::isfinite(value)) *parameter = value;
}

float Animator::GetFloat(AnimatorName name) const {
  const float* parameter = _machine->Parameter(name);
  return parameter ? *parameter : 0;
}

void Animator::Play(AnimatorName state, int layer, std::optional<float> normalizedTime) {
  // A jump is a request with a fade of zero seconds.
  _machine->Request(state, layer, normalizedTime, 0);
}

void Animator::CrossFadeInFixedTime(AnimatorName state, float seconds, int layer) {
  _machine->Request(state, layer, std::nullopt, seconds);
}

AnimatorStateInfo Animator::CurrentState(int layer) const {
  return HasLayer(layer) ? _machine->CurrentState(layer) : AnimatorStateInfo{};
}

bool Animator::IsInTransition(int layer) const {
  return HasLayer(layer) && _machine->IsInTransition(layer);
}

bool Animator::HasPendingState(int layer) const {
  return HasLayer(layer) && _machine->HasPendingState(layer);
}

int Animator::LayerCount() const {
  return _machine->Controller()->Layers.size();
}

float Animator::LayerWeight(int layer) const {
  return HasLayer(layer) ? _machine->LayerWeight(layer) : 0;
}

void Animator::SetLayerWeight(int layer, float weight) {
  if (HasLayer(layer)) _machine->LayerWeight(layer) = std::clamp(weight, 0.0f, 1.0f);
}

SceneObject* Animator::Bone(HumanBone role) {
  Ref<SceneObject>& bone = _bones[static_cast<int>(role)];
  if (bone) return bone;
  // A mesh may bear the name of a bone, but it does not hang from the hips.
  SceneObject* searched = role == HumanBone::Hips ? Owner() : Bone(HumanBone::Hips);
  // Other bones are searched for below the hips, so a model without hips has none of them. A
  // failed search is not remembered and runs again at the next call.
  bone = searched ? searched->FindDescendant(NameOf(role)) : nullptr;
  return bone;
}

void Animator::Step(float seconds) {
  const KeepAlive keep(*this);
  Advance(seconds);
  // Listeners to states and events run inside Advance and may destroy this animator.
  if (IsDestroyed()) return;
  Pose();
  SolveIk();
}

void Animator::Advance(float seconds) {
  // A negative Speed stands still instead of running backwards. The news is sent only after the
  // machine has finished its step, so a listener may ask for another state without disturbing it.
  const StateMachine::News news = _machine->Advance(seconds * std::max(Speed, 0.0f));
  for (const AnimatorStateInfo& state : news.Entered) _stateEntered.Publish(state);
  for (const AnimationEvent& event : news.Events) SendAnimationEvent(*Owner(), event);
}

void Animator::PoseIfDue(bool hasViewer, std::size_t turn) {
  // Without a main camera nobody can be judged near or far, so the pose is written in every frame.
  _framesPerPose =
      hasViewer && CullingMode != AnimatorCullingMode::AlwaysAnimate ? FramesPerPose() : 1;
  if (!_hasBeenPosed || turn % _framesPerPose == 0) Pose();
}

int Animator::FramesPerPose() {
  // The renderers are gathered anew only when the tree's version has changed; the first call finds
  // no version and always gathers.
  if (std::exchange(_renderersVersion, Owner()->TreeVersion()) != Owner()->TreeVersion()) {
    const std::vector<Renderer*> renderers = Owner()->AllInChildren<Renderer>(true);
    _renderers.assign(renderers.begin(), renderers.end());
  }
  if (_renderers.empty()) return 1;
  const auto isSeen = [](const Renderer* renderer) { return renderer && renderer->IsVisible(); };
  const auto seen = std::ranges::find_if(_renderers, isSeen);
  if (seen == _renderers.end()) return FramesPerUnseenPose;
  const float distance = (*seen)->SeenDistance();
  // The first visible renderer speaks for the whole object: at 10 m it is posed in every frame, at
  // 20 m in every second, at 30 m in every third.
  return distance < NearMetres ? 1 : distance < FarMetres ? 2 : 3;
}

void Animator::Pose() {
  if (!_controller) return;
  if (!_rig) _rig = std::make_unique<Rig>(*Owner());
  _rig->Write(_machine->MakePose(*_rig));
  _hasBeenPosed = _awaitsIk = true;
}

void Animator::SolveIk() {
  // The flag is cleared even when nobody listens, so a listener who comes later waits for the next
  // pose. The solver lives only for this call; listeners set goals on it and must not keep the
  // pointer.
  if (!std::exchange(_awaitsIk, false) || !_ikPass.HasListeners()) return;
  HumanIk ik(*this);
  _ikPass.Publish(&ik);
  ik.Solve();
}

}  // namespace Zorvan
