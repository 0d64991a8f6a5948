#pragma once

#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

// Every frame lays out all canvases once. Whoever cannot wait asks for it here.
class LayoutPass {
 public:
  // Lays out this rectangle and all below it.
  static void Run(RectTransform* root);
  static void RunAll();

  // What the content wants now, for the width that the rectangle has.
  static float PreferredWidth(RectTransform* rect);
  static float PreferredHeight(RectTransform* rect);

  // For layout groups, within a pass.
  static LayoutSize Measure(RectTransform* rect, Axis axis);

 private:
  static void Begin();
  static void Arrange(RectTransform* rect, Axis axis);
  static void KeepAspect(RectTransform* rect);
};

}  // namespace Zorvan
