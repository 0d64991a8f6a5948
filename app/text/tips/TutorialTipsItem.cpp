/*
 * Fills one tips entry from a page: title, icon, picture, description and two buttons. The buttons
 * are wired once on creation, while each call with a page sets every part anew.
 */
#include "app/text/tips/TutorialTipsItem.h"

#include "app/api/facade/ZorvanService.h"
#include "app/text/LocalizedText.h"
#include "app/text/tips/TipsPage.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void TutorialTipsItem::OnCreate() {
  _subPageButton->AddClickSeEvent(Se::Ok);
  // The callback is looked up at the press, so it may be set after creation.
  _subPageButton->OnClick.AddListener([this] {
    if (OnOpenSubPage) OnOpenSubPage();
  });
  LocalizedText::Show(_faqButton->Label(), Texts::FaqButtonText);
  _faqButton->OnClick.AddListener([] { ZorvanService::ShowFaqAsync().Forget(); });
}

void TutorialTipsItem::SetTextData(const TipsPage& page) {
  // The large form has no icon beside its title.
  const bool hasIcon = page.Icon && !page.IsLarge;
  _header->SetActive(!page.Title.empty() || hasIcon);
  _titleText->SetText(page.Title);
  Theme::Style(_titleText, page.IsLarge ? TextRole::Title : TextRole::Heading);
  // Parts that a page lacks are hidden, not skipped, so nothing of the page before stays visible.
  _iconImage->SetActive(hasIcon);
  _iconImage->SetSprite(page.Icon);
  _tipsImage->SetActive(page.Picture != nullptr);
  _tipsImage->SetSprite(page.Picture);
  _descriptionText->SetText(page.Text);
  _subPageButton->SetActive(page.SubPage != nullptr);
  if (page.SubPage) _subPageButton->SetLabel(page.SubPage->Title);
  _faqButton->SetActive(page.HasFaqButton);
}

}  // namespace Zorvan
