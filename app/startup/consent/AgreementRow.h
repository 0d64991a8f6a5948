#pragma once

#include <functional>

#include "app/text/LocalizedText.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// A document that the user agrees to: a box to tick, which the words beside it flip too, and the
// way to read it.
class AgreementRow : public Component {
 public:
  bool IsAgreed() const { return _toggle->IsOn(); }
  void Initialize(LocalizedText::CatalogueText label, std::function<void()> onView,
                  std::function<void()> onChanged);

 private:
  ELEMENT(Toggle, _toggle);
  ELEMENT(Button, _linkTrigger);
  ELEMENT(Button, _viewLinkTrigger);
};

}  // namespace Zorvan
