#include "app/avatar/motion/MoveRunner.h"

#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

// Who falls further has left the world.
constexpr float DeepestFall = 15;

// What stops somebody at the waist. Thinner than an agent, it never meets the walls of the place.
constexpr float WaistRadius = 0.2f, WaistHeight = 0.6f, Gap = 0.02f;

// The navigation mesh does not know of boards and signs that were put into its place.
Vector3 PastThings(Vector3 feet, Vector3 way) {
  const int things = Layers::GetMask({"BackGroundObject"});
  for (int turn = 0; turn < 2 && way != Vector3{}; ++turn) {
    const Ray ahead{feet + Vector3{0, WaistHeight, 0}, way.Normalized()};
    const auto thing = Physics::SphereCast(ahead, WaistRadius, way.Length() + Gap, things,
                                           QueryTriggers::Ignore);
    if (!thing) return way;
    way = Vector3::ProjectOnPlane(way, thing->Normal.WithY(0));
  }
  return {};
}

class DefaultMoveRunner : public MoveRunner {
 public:
  explicit DefaultMoveRunner(Ref<CharacterController> controller)
      : _controller(controller), _arrival(controller->Owner()->Position()), _ground(_arrival.Y) {
    _controller->SetEnabled(true);
  }

  void Warp(Vector3 position) override {
    _controller->Owner()->SetPosition(position);
    _arrival = position;
    _ground = position.Y;
  }

  void Move(Vector3 velocity) override {
    const bool isGrounded = _controller->SimpleMove(velocity);
    const float height = _controller->Owner()->Position().Y;
    if (isGrounded) _ground = height;
    if (height < _ground - DeepestFall) Warp(_arrival);
  }

  void SetEnable(bool isEnabled) override {
    if (_controller) _controller->SetEnabled(isEnabled);
  }

 private:
  Ref<CharacterController> _controller;
  Vector3 _arrival;
  float _ground;
};

class NavigationAgentMoveRunner : public MoveRunner {
 public:
  explicit NavigationAgentMoveRunner(Ref<CharacterController> controller)
      : _characterController(controller),
        _navigationAgent(controller->Owner()->GetOrAdd<NavMeshAgent>()) {
    _characterController->SetEnabled(true);
    _navigationAgent->AvoidsObstacles = false;
  }

  void Warp(Vector3 position) override { _navigationAgent->Warp(position); }

  void Move(Vector3 velocity) override {
    const Vector3 way = velocity * App::Current().Time().Delta();
    _navigationAgent->Move(PastThings(_navigationAgent->Owner()->Position(), way));
  }

  void SetEnable(bool isEnabled) override {
    if (_characterController) _characterController->SetEnabled(isEnabled);
    if (_navigationAgent) _navigationAgent->SetEnabled(isEnabled);
  }

 private:
  Ref<CharacterController> _characterController;
  Ref<NavMeshAgent> _navigationAgent;
};

}  // namespace

std::unique_ptr<MoveRunner> MoveRunner::WithCapsule(Ref<CharacterController> capsule) {
  return std::make_unique<DefaultMoveRunner>(capsule);
}

std::unique_ptr<MoveRunner> MoveRunner::WithNavigationAgent(Ref<CharacterController> capsule) {
  return std::make_unique<NavigationAgentMoveRunner>(capsule);
}

}  // namespace Zorvan
