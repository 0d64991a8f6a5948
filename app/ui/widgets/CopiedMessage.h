#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Says for a moment that something is on the clipboard now. In a template: `part copiedMessage`.
class CopiedMessage : public Component {
 public:
  // Begins anew while it still shows.
  void Show();

 protected:
  void OnCreate() override;

 private:
  Tween _fade;

  ELEMENT(Text, _copiedText);
};

}  // namespace Zorvan
