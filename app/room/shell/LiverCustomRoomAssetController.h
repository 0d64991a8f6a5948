#pragma once

#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// Stands in the scene of a performer's room and names its parts.
class LiverCustomRoomAssetController : public Component {
 public:
  // All that is placed goes below it.
  SceneObject* Root() const { return _root; }
  SceneObject* Wall() const { return _wall; }
  SceneObject* Floor() const { return _floor; }
  SceneObject* Door() const { return _door; }

 private:
  ELEMENT(SceneObject, _root);
  ELEMENT(SceneObject, _wall);
  ELEMENT(SceneObject, _floor);
  ELEMENT(SceneObject, _door);
};

}  // namespace Zorvan
