#pragma once

// Circles the followed object on three rings, one above the other, and looks at the look-at object.
// Where a wall is in between, the camera comes in front of it. A post or a railing it lets pass,
// and looks past what hides somebody who stands still (see LookAside).
//
//   OrbitBody* orbit = view->Owner()->Add<OrbitBody>();
//   orbit->ObstacleMask = walls;
//   orbit->Turn(degreesRight, shareUp);

#include <optional>

#include "engine/camera/CameraStage.h"
#include "engine/camera/LookAside.h"

namespace Zorvan {

class OrbitBody : public CameraStage {
 public:
  struct Orbit {
    float Height, Radius;
  };

  Orbit Top{4.5f, 1.2f};
  Orbit Middle{1.65f, 3.9f};
  Orbit Bottom{0.3f, 2};
  // It aims this far above the look-at object, to show more of the place and less of the ground.
  float AimHeight = 0;
  // Degrees to the right of the heading that it was last forced into.
  float XAxis = 0;
  // 0 on the bottom ring, 1 on the top one.
  float YAxis = 0.5f;
  // How far the camera lags behind steps up and down.
  float HeightDampSeconds = 0.25f;
  // The layers that it stays in front of, and by how much.
  int ObstacleMask = 0;
  float ObstacleRadius = 0.2f;
  // From so far beside its way they bring it nearer bit by bit, as between furniture it would jump
  // all the time. Among trees and posts it would never rest.
  float SideSight = 0;
  // Where walls leave it less room than this, it looks from further up. Who lies is seen well from
  // there, but who stands is all hair.
  float LeastDistance = 0;

  void Turn(float xDegrees, float yShare);

  Step RunsAt() const override { return Step::Body; }
  void Apply(CameraShot& shot) override;
  void Adopt(const CameraShot& shot) override;

 private:
  Orbit RingAt(float y) const;
  float HeightWithRoom(Vector3 feet, Vector3 target) const;
  Vector3 InFrontOfObstacles(const CameraShot& shot, Vector3 target, Vector3 wanted);
  std::optional<float> FreeWay(Vector3 from, Vector3 to, float radius) const;
  float FreeBeside(Vector3 target, Vector3 wanted) const;
  bool IsPost(Vector3 target, Vector3 wanted, float free) const;
  bool IsSlim(Vector3 target, Vector3 obstacle, Vector3 wanted) const;
  Vector3 PlaceOnRing(Vector3 feet, float xAxis) const;
  Vector3 PlaceOnRing(Vector3 feet, float xAxis, float yAxis) const;
  std::optional<float> FreeTurn(Vector3 feet, Vector3 target, float most) const;

  float _heading = 0;
  float _groundHeight = 0;
  // How much further up it looks from than it was turned to.
  float _lift = 0;
  // How much of the way from the target to the ring is free.
  float _freeShare = 1;
  // In the last picture.
  LookAside::Obstacle _obstacle;
  LookAside _lookAside;
};

}  // namespace Zorvan
