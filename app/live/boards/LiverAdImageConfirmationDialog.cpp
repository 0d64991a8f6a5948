/*
 * Shows the given texture and closes with the user's answer; the upload itself is left to the
 * caller.
 */
#include "app/live/boards/LiverAdImageConfirmationDialog.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiverAdImageConfirmationDialog::Initialize(const Argument& argument) {
  _uploadImage->SetTexture(argument.uploadTexture);
  LocalizedText::Show(_okButton->Label(), Texts::UploadText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  _okButton->AddClickWithAnimation([this] { CloseWith({.selectOK = true}); }, Se::Ok);
  // Closes without setting a result, unlike the ok button.
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
}

}  // namespace Zorvan
