#pragma once

#include "engine/assets/Element.h"

namespace Zorvan {

// The parts of a stage set that the programmes may move: what lies beyond the hall, the hall around
// the audience, and the stage.
class LumbrelShibuyaStage : public Component {
 public:
  SceneObject* CityRoot() const { return _cityRoot; }
  SceneObject* RoomRoot() const { return _roomRoot; }
  SceneObject* StageRoot() const { return _stageRoot; }

 private:
  ELEMENT(SceneObject, _cityRoot);
  ELEMENT(SceneObject, _roomRoot);
  ELEMENT(SceneObject, _stageRoot);
};

}  // namespace Zorvan
