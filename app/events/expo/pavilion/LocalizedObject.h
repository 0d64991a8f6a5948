#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Component.h"

namespace Zorvan {

// Shows the one or the other of two things, such as signs, by the user's language.
class LocalizedObject : public Component {
 public:
  void UpdateLocalizedObjects();

 protected:
  void OnFirstFrame() override;

 private:
  ELEMENT(SceneObject, _japanese);
  ELEMENT(SceneObject, _english);
};

}  // namespace Zorvan
