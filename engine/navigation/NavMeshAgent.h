#pragma once

// Walks its object over the navigation mesh, or in a straight line where there is none. The object
// may be placed by others at any time.
//
//   agent->Speed = 0.8f;
//   agent->SetDestination(seat);
//   co_await WaitUntil([agent] { return agent->RemainingDistance() == 0; });

#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class NavMeshAgent : public Component {
 public:
  // Units and degrees per second; all three may be infinite.
  float Speed = 3.5f;
  float AngularSpeed = 120;
  float Acceleration = 8;
  float StoppingDistance = 0;
  float Radius = 0.25f;
  // How far above the ground its object is.
  float BaseOffset = 0;
  int AreaMask = -1;
  // Stands still and keeps its path.
  bool IsStopped = false;
  // Turns to where it walks.
  bool UpdateRotation = true;
  // Gives way to obstacles and to other agents.
  bool AvoidsObstacles = true;

  // The path is there at once; a place out of reach is approached as near as can be.
  void SetDestination(Vector3 destination);
  void ResetPath();
  // Where the path ends.
  Vector3 Destination() const;
  bool HasPath() const { return !_corners.empty(); }
  // Along the path; exactly 0 at its end, and without one.
  float RemainingDistance() const;
  // Exactly zero once it has arrived.
  Vector3 Velocity() const { return _velocity; }
  void SetVelocity(Vector3 velocity) { _velocity = velocity; }

  // By this much, along the mesh and its edges.
  void Move(Vector3 offset);
  // To the place, or the ground nearest to it, without its path. Tells whether that is on a mesh.
  bool Warp(Vector3 position);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  struct Crowd;

  Vector3 Feet() const;
  void PlaceFeet(Vector3 feet);
  void Plan();
  void Advance(float seconds);
  void Walk(float distance);
  Vector3 GivingWay(Vector3 from, Vector3 to) const;

  Vector3 _wanted;
  // Those still ahead.
  std::vector<Vector3> _corners;
  Vector3 _plannedAt;
  int _plannedMask = -1;
  Vector3 _velocity;
};

}  // namespace Zorvan
