/*
 * Fills in the title and the message and makes one button for each option, in the given order.
 */
#include "app/ui/dialogs/DialogWindow.h"

#include "engine/ui/Button.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void DialogWindow::Show(const std::string& title, const std::string& message,
                        const std::vector<ButtonOption>& buttonOptions) {
  _titleText->SetText(title);
  _messageText->SetText(message);
  for (const ButtonOption& option : buttonOptions) {
    auto* button = CreateWidget<Button>("replyButton", _replyButtonContainer.Get());
    // Compared by address, so only the last option gets the primary style, even when labels
    // repeat.
    const bool isLast = &option == &buttonOptions.back();
    Theme::Style(button, isLast ? ButtonStyle::Primary : ButtonStyle::Secondary);
    button->SetLabel(option.Label);
    // Without an action the button gets neither a listener nor a click sound.
    if (!option.OnClicked) continue;
    button->OnClick.AddListener(option.OnClicked);
    button->AddClickSeEvent(option.SeKey);
  }
}

}  // namespace Zorvan
