/*
 * Fills the dialog with the rows it is given. The reset button closes it with IsReset set, while
 * the close button sets no result of its own.
 */
#include "app/world/moderation/display/DisplayListDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void DisplayListDialog::Initialize(const Argument& argument) {
  _titleText->SetText(Texts::DisplayListText());
  _scroll->Refill(argument.Data);
  _resetButton->SetLabel(Texts::ResetText());
  _resetButton->AddClickWithAnimation([this] { CloseWith({.IsReset = true}); });
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
