/*
 * Fills a dialog with up to five buttons and answers with the value of the one that is clicked.
 * Initialize writes the title and message, then pairs each button of the template with the
 * parameter at the same index. A click closes the dialog with that parameter's value.
 */
#include "app/ui/dialogs/MultiButtonDialog.h"

#include "app/ui/dialogs/MessageText.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

ButtonStyle StyleOf(MultiButtonDialog::ButtonBgColor color) {
  switch (color) {
    case MultiButtonDialog::ButtonBgColor::Purple:
      return ButtonStyle::Primary;
    case MultiButtonDialog::ButtonBgColor::Red:
      return ButtonStyle::Danger;
    default:
      return ButtonStyle::Secondary;
  }
}

}  // namespace

MultiButtonDialog::Argument MultiButtonDialog::Argument::GetDefault() {
  return {.ButtonParams = {{.Se = Se::Close, .BgColor = ButtonBgColor::White},
                           {.Se = Se::Ok, .BgColor = ButtonBgColor::Purple},
                           {.Se = Se::Ok, .BgColor = ButtonBgColor::Purple}}};
}

void MultiButtonDialog::Initialize(const Argument& argument) {
  MessageText::SetTitle(_titleText, argument.Title);
  MessageText::SetMessage(_messageText, argument.Message, argument.AutoSizeMessage);
  for (std::size_t i = 0; i < _buttons.size(); ++i) {
    Button* button = _buttons[i];
    // With three parameters, buttons 0 to 2 show and 3 and 4 are switched off.
    const bool isUsed = i < argument.ButtonParams.size();
    button->SetActive(isUsed);
    if (!isUsed) continue;
    const ButtonParam& param = argument.ButtonParams[i];
    Theme::Style(button, StyleOf(param.BgColor));
    button->SetLabel(param.Text);
    // The value is copied into the handler, since the click comes after this call has ended.
    button->AddClickWithAnimation([this, value = param.Value] { CloseWith({value}); }, param.Se);
  }
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
