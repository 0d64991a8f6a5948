#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Overrules the sizes that layouts see; below 0 leaves them alone.
class LayoutElement final : public Component {
 public:
  float MinWidth = -1;
  float MinHeight = -1;
  float PreferredWidth = -1;
  float PreferredHeight = -1;
  // The share of the room that is left over.
  float FlexibleWidth = -1;
  float FlexibleHeight = -1;
  bool IgnoreLayout = false;
};

}  // namespace Zorvan
