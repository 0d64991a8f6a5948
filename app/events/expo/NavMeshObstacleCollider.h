#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/math/Vector3.h"
#include "engine/navigation/NavMeshObstacle.h"

namespace Zorvan {

class CharacterBase;

// Where storeys lie close above each other: while the player is in its trigger, one obstacle keeps
// below them and one above, so that nobody's way leads through the floor.
class NavMeshObstacleCollider : public Component {
 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void Release();

  Ref<CharacterBase> _character;
  Vector3 _obstacleUpDefaultPos;
  Vector3 _obstacleDownDefaultPos;

  OPTIONAL_ELEMENT(NavMeshObstacle, _obstacleUp);
  OPTIONAL_ELEMENT(NavMeshObstacle, _obstacleDown);
  TUNED(float, _up, 0);
  TUNED(float, _down, 0);
  // The lower one rises no higher.
  TUNED(float, _max, 0);
};

}  // namespace Zorvan
