#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/graphics/Vector2.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Scene;

// A button that a scene gets without knowing it.
struct RuntimeWidget {
  std::string SceneName;
  // Where it goes, beginning with a root object of the scene: "Screen/Header".
  std::string ParentPath;
  // The key of a template; empty: the usual button.
  std::string ButtonTemplate;
  std::string Label;
  Vector2 AnchoredPosition;
  Vector2 AnchorMin{0.5f, 0.5f};
  Vector2 AnchorMax{0.5f, 0.5f};
  UiEvent<> OnClicked;
};

// Adds its buttons to each scene that loads. A place that isn't there gets none.
class RuntimeWidgetGenerator : public Component {
 public:
  std::vector<RuntimeWidget> RuntimeWidgets;

 protected:
  void OnCreate() override;

 private:
  static void Generate(const RuntimeWidget& widget, const Scene& scene);
};

}  // namespace Zorvan
