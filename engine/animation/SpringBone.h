#pragma once

// Lets chains of bones swing behind the movement of what they hang from: hair, skirts, tails. The
// component may sit on any object. Its chains rest while their animator is far or unseen.
//
//   SpringBone* spring = model->Add<SpringBone>();
//   spring->RootBones = {ponytail};
//   spring->StiffnessForce = 0.8f;

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Swarm.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

class Animator;
class SpringBoneColliderGroup;

struct SpringBoneSettings {
  std::string Comment;
  // How fast a bone's tip returns to its place, and how fast it falls, in metres a second.
  float StiffnessForce = 1;
  float GravityPower = 0;
  Vector3 GravityDir{0, -1, 0};
  // The share of its speed that a tip loses in a sixtieth of a second.
  float DragForce = 0.4f;
  float HitRadius = 0.02f;
  // Moving this object swings nothing; none for the world.
  Ref<SceneObject> Center;
  // Each swings with all the bones below it. Read when the spring first moves.
  std::vector<Ref<SceneObject>> RootBones;
  // Empty places are passed over.
  std::vector<Ref<SpringBoneColliderGroup>> ColliderGroups;
};

class SpringBone : public Component, public SpringBoneSettings {
 public:
  // To copy them all: `copy->Settings() = original->Settings()`.
  SpringBoneSettings& Settings() { return *this; }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class AnimationSystem;

  // Parents stand before their children.
  struct Joint {
    Ref<SceneObject> Bone;
    int Parent = -1;
    Quaternion RestRotation;
    // Where the bone ends, in its own space.
    Vector3 Tip;
    // Of the tip, in the world.
    Vector3 Place, Velocity;
    // Of the bone, in the world, as of this step.
    Vector3 Position;
    Quaternion Rotation;
  };
  struct Ball {
    Vector3 Center;
    float Radius;
  };

  void Advance(float seconds);
  void FindJoints();
  void AddJoints(SceneObject& bone, int parent);
  void Rest();
  void CollectBalls();
  void FollowCenter();
  void Swing(Joint& joint, float seconds, float keptSpeed, float scale);

  Swarm<Joint> _joints;
  std::vector<Ball> _balls;
  Ref<Animator> _animator;
  Vector3 _centerPosition;
  Quaternion _centerRotation;
  bool _hasJoints = false;
  bool _isResting = true;
};

}  // namespace Zorvan
