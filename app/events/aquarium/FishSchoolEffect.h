#pragma once

#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Swarm.h"
#include "engine/math/Matrix4.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

// Many small fish around one point, drawn at once. Each has its own place in the school, which goes
// round slowly, and swims after it.
class FishSchoolEffect : public Component {
 public:
  // Metres a second.
  float MinSpeed = 0.25f;
  float MaxSpeed = 2;
  // Where the school is, seen from its point, and how large.
  Vector3 SpawnOffset;
  Vector3 SpawnRange = Vector3::One();
  float Scale = 1;
  // The largest is so many times as large as the smallest.
  float ScaleBias = 1;

  void Play();
  bool IsPlaying() const { return !_school.empty(); }

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  struct Member {
    Vector3 Place;  // within a ball of radius 1
    Vector3 Position;
    Vector3 Velocity;
    float Phase = 0;  // of its tail's beat
    float Scale = 1;
  };

  Vector3 PlaceOf(const Member& member) const;
  void Swim(Member& member, float seconds) const;
  Matrix4 Pose(const Member& member) const;
  bool HasViewer() const;

  // One of the fish; it is hidden, and all look like it.
  ELEMENT(MeshRenderer, _body);
  // What they swim about.
  ELEMENT(SceneObject, _target);
  TUNED(int, _count, 50);
  TUNED(float, _seenFrom, 26);
  TUNED(bool, _playsOnStart, true);

  Swarm<Member> _school;
  std::vector<Matrix4> _poses;
  float _turn = 0;
};

}  // namespace Zorvan
