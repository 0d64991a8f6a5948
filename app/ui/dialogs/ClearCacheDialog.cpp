/*
 * Wires the two buttons to the answer and fills in the texts; acting on the answer is left to the
 * caller.
 */
#include "app/ui/dialogs/ClearCacheDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/MessageText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ClearCacheDialog::Initialize() {
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); }, Se::Ok);
  // Leaves SelectOK false, the same answer as closing by the back key.
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); }, Se::Cancel);
  LocalizedText::Show(_titleText, Texts::ClearCacheText);
  LocalizedText::Show(_cancelButton->Label(), Texts::NoText);
  LocalizedText::Show(_okButton->Label(), Texts::YesText);
  // The body has to be set anew whenever the language changes.
  UserLanguage().Subscribe(
      this, [this] { MessageText::SetMessage(_bodyText, Texts::ClearCacheBodyMessageText()); });
}

}  // namespace Zorvan
