/*
 * Labels three buttons and lets each close the dialog with its own ResultType, from which the
 * opener learns what was chosen.
 */
#include "app/karaoke/singview/KaraokeMicTestCloseDialog.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeMicTestCloseDialog::Initialize() {
  // The type is captured by value, because the click comes long after this call has returned.
  const auto choose = [this](Button* button, LocalizedText::CatalogueText text, ResultType type,
                             const char* sound) {
    LocalizedText::Show(button->Label(), text);
    button->AddClickWithAnimation([this, type] { CloseWith({type}); }, sound);
  };
  LocalizedText::Show(_messageText, Texts::KaraokeCloseTestText);
  choose(_closeAndSaveButton, Texts::KaraokeCloseAndSaveText, ResultType::CloseAndSave, Se::Ok);
  choose(_closeButton, Texts::KaraokeCloseAndRestoreText, ResultType::Close, Se::Ok);
  choose(_cancelButton, Texts::CancelText, ResultType::Cancel, Se::Cancel);
}

}  // namespace Zorvan
