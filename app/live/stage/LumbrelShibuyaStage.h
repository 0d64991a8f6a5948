#pragma once

#include <utility>
#include <vector>

#include "engine/assets/Element.h"

namespace Zorvan {

// The parts of a stage set that the programmes may move: what lies beyond the hall, the hall around
// the audience, and the stage.
class LumbrelShibuyaStage : public Component {
 public:
  SceneObject* CityRoot() const { return _cityRoot; }
  SceneObject* RoomRoot() const { return _roomRoot; }
  SceneObject* StageRoot() const { return _stageRoot; }

  // As the scene has it: a programme that has hidden or shown something is over.
  void Restore() {
    for (const auto& [part, isShown] : _parts) {
      if (part) part->SetActive(isShown);
    }
  }

 protected:
  void OnFirstFrame() override {
    for (SceneObject* part : {CityRoot(), RoomRoot(), StageRoot()})
      _parts.emplace_back(part, part->IsActiveSelf());
  }

 private:
  ELEMENT(SceneObject, _cityRoot);
  ELEMENT(SceneObject, _roomRoot);
  ELEMENT(SceneObject, _stageRoot);

  std::vector<std::pair<Ref<SceneObject>, bool>> _parts;
};

}  // namespace Zorvan
