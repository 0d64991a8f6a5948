/*
 * Sets up a question or a notice and answers whether OK was chosen. Initialize fills in the texts,
 * labels and sounds, and each of the two buttons closes the dialog with a result. The static
 * methods open ready-made notices and return without waiting for them to close.
 */
#include "app/ui/dialogs/OkCancelDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/MessageText.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"
#include "engine/ui/Theme.h"
#include "engine/ui/WayOn.h"

namespace Zorvan {

using MessageText::Or;

void OkCancelDialog::Initialize(const Argument& argument) {
  MessageText::SetTitle(_titleText, argument.Title);
  MessageText::SetMessage(_messageText, argument.Message, argument.AutoSizeMessage);

  // A notice asks nothing that an English "Yes" could answer.
  const std::string usual = argument.DialogType == OK ? Texts::NoticeOkText() : Texts::YesText();
  // With no label given, a notice gets NoticeOkText and a question YesText.
  _okButton->SetLabel(Or(argument.OKButtonText, usual));
  _okButton->SetInteractable(argument.OkButtonInteractable);
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); },
                                   Or(argument.OKButtonSe, Se::Ok));
  if (argument.OKButtonBgType == OkButtonBgColor::Red) {
    Theme::Style(_okButton.Get(), ButtonStyle::Danger);
  } else {
    _okButton->Owner()->Add<WayOn>();
  }

  // A notice hides Cancel; the button is filled in all the same, so nothing below needs to ask for
  // the type.
  _cancelButton->SetActive(argument.DialogType == OK_Cancel);
  _cancelButton->SetLabel(Or(argument.CancelButtonText, Texts::NoText()));
  // An empty Result has SelectOK false, which is the answer for Cancel.
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); },
                                       Or(argument.CancelButtonSe, Se::Close));
  PlaySe(Se::Popup);
}

void OkCancelDialog::ShowAreaClosedDialog(bool isAreaForceExit,
                                          std::function<void()> closeCallback) {
  StartTask([=]() -> Task<> {
    co_await OpenAsync(
        {.DialogType = OK,
         .Title = isAreaForceExit ? Texts::AreaForcedExitTitleText() : "",
         .Message = isAreaForceExit ? Texts::AreaForcedExitText() : Texts::AreaForcedText(),
         .OKButtonText = "OK"});
    // The callback is nullptr by default, and calling an empty std::function throws.
    if (closeCallback) closeCallback();
  }).Forget();
}

void OkCancelDialog::ShowMutedDialog() {
  OpenAsync({.DialogType = OK,
             .Message = Texts::TheOperatorHasRestrictedSomeFunctionsText(),
             .OKButtonText = Texts::CloseText()})
      .Forget();
}

}  // namespace Zorvan
