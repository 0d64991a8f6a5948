#pragma once

#include "engine/core/Task.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

// Three strokes that fly apart to one side, once.
class LoadingEndEffect : public Widget {
 public:
  bool IsRight = false;

  Task<> SparkAsync();
  void BuildParts() override;

 private:
  Ref<SceneObject> _top;
  Ref<SceneObject> _middle;
  Ref<SceneObject> _bottom;
};

}  // namespace Zorvan
