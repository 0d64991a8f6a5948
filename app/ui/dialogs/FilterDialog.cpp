#include "app/ui/dialogs/FilterDialog.h"

#include "app/ui/sound/Se.h"

namespace Zorvan {

void FilterDialog::Initialize() {
  _okButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  _resetButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
