#include "app/ui/dialogs/ClearCacheDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ClearCacheDialog::Initialize() {
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); }, Se::Cancel);
  LocalizedText::Show(_titleText, Texts::ClearCacheText);
  LocalizedText::Show(_bodyText, Texts::ClearCacheBodyMessageText);
  LocalizedText::Show(_cancelButton->Label(), Texts::NoText);
  LocalizedText::Show(_okButton->Label(), Texts::YesText);
}

}  // namespace Zorvan
