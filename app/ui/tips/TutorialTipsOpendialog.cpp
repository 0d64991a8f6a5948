/*
 * Fills the page from its data, hiding the picture when there is none, and wires the close button.
 */
#include "app/ui/tips/TutorialTipsOpendialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TipsPage.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void TutorialTipsOpendialog::SetInit(const TipsPage& page, std::function<void()> onClosed) {
  _titleText->SetText(page.Title);
  _descriptionText->SetText(page.Text);
  _tipsImage->SetActive(page.Picture != nullptr);
  _tipsImage->SetSprite(page.Picture);
  LocalizedText::Show(_subCloseButton->Label(), Texts::CloseText);
  _subCloseButton->AddClickWithAnimation(
      [this, onClosed = std::move(onClosed)] {
        // The caller hears of the closing while the page still exists; the page's whole object
        // goes afterwards.
        onClosed();
        Destroy(Owner());
      },
      Se::Close);
}

}  // namespace Zorvan
