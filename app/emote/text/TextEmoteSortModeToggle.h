#pragma once

#include <functional>

#include "app/emote/text/TextEmoteSortMode.h"
#include "app/ui/pickers/SelectorUI.h"
#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Names the order of the phrases, and opens a wheel to choose another.
class TextEmoteSortModeToggle : public Component {
 public:
  std::function<void(TextEmoteSortMode)> onChangeSortMode;
  TextEmoteSortMode currentSortMode = TextEmoteSortMode::Default;

  // The wheel covers this object while it shows.
  void CreateSelector(SceneObject* parent);
  void HideSelector() { _selector->SetActive(false); }

 protected:
  void OnCreate() override;

 private:
  void UpdateDisplay();
  void OnClick();
  void OnSortModeDecide(TextEmoteSortMode mode);

  Ref<SelectorUI<TextEmoteSortMode>> _selector;
  ELEMENT(Button, _sortButton);
  ELEMENT(Text, _sortText);
};

}  // namespace Zorvan
