/*
 * Labels the two buttons, lets either close the dialog with the same sound, and plays the popup
 * sound when initialized.
 */
#include "app/ui/dialogs/FilterDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void FilterDialog::Initialize() {
  _resetButton->SetLabel(Texts::ResetText());
  _resetButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  _okButton->SetLabel(Texts::DecisionText());
  _okButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
