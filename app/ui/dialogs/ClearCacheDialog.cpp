#include "app/ui/dialogs/ClearCacheDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ClearCacheDialog::Initialize() {
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); }, Se::Cancel);
  UserLanguage().Subscribe(this, [this] { ShowTexts(); });
}

void ClearCacheDialog::ShowTexts() {
  _titleText->SetText(Texts::ClearCacheText());
  _bodyText->SetText(Texts::ClearCacheBodyMessageText());
  _cancelButton->SetLabel(Texts::NoText());
  _okButton->SetLabel(Texts::YesText());
}

}  // namespace Zorvan
