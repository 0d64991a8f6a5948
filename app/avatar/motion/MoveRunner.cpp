#include "app/avatar/motion/MoveRunner.h"

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/CharacterController.h"

namespace Zorvan {

namespace {

// Who falls further has left the world.
constexpr float DeepestFall = 15;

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
    _navigationAgent->Move(velocity * App::Current().Time().Delta());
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
