/*
 * Declares a message window whose content comes from a single call of Show, which adds buttons and
 * removes none.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/ui/panels/AnimatedWindowPanel.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A simple message window with any number of labelled buttons.
class DialogWindow : public Component, public ITemplateForm {
 public:
  struct ButtonOption {
    std::string Label;
    // May be empty here. Dialoger wraps each action before Show, so its buttons close the window
    // in either case.
    std::function<void()> OnClicked;
    std::string SeKey;
  };

  void Show(const std::string& title, const std::string& message,
            const std::vector<ButtonOption>& buttonOptions);
  // Opening, closing and OnClosed belong to the panel, not to this component.
  AnimatedWindowPanel* Panel() const { return _panel.Get(); }

  TemplateForm GetTemplateForm() const override { return TemplateForm::Dialog; }

 private:
  ELEMENT(AnimatedWindowPanel, _panel);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(SceneObject, _replyButtonContainer);
};

}  // namespace Zorvan
