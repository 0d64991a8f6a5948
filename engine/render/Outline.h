#pragma once

#include <memory>

#include "engine/core/SceneObject.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

// All: also around what is hidden behind other things.
enum class OutlineMode { All, Visible };

// While it is enabled, a line runs around the meshes on and below its object, as around one shape.
//   Outline* outline = chair->Add<Outline>();
//   outline->Width = 4;
//   outline->SetEnabled(isInReach);
class Outline final : public Component {
 public:
  OutlineMode Mode = OutlineMode::Visible;
  Color Tint = Color::Rgb(0xfff27a);
  // Pixels of a picture whose longer side is 1280.
  float Width = 4;

  // None is drawn while somebody keeps the result, such as for a picture that is taken to keep.
  [[nodiscard]] static std::shared_ptr<void> HideAll();
  static bool AreAllHidden();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
