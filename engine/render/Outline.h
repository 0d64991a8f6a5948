#pragma once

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

  // For pictures that are taken to keep: nobody wants them in there.
  static void SetAllHidden(bool areHidden);
  static bool AreAllHidden();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
