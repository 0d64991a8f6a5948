/*
 * Builds one row of the event form from a template, with icon, caption and an optional edit
 * button, and switches its content between plain text and a list of moderators.
 */
#include "app/live/plans/SideMenuEventUnit.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

SideMenuEventUnit* SideMenuEventUnit::Create(SceneObject* parent, std::string name,
                                             std::string icon, LocalizedText::CatalogueText caption,
                                             std::function<void()> clickEdit) {
  auto* unit = Template::Instantiate<SideMenuEventUnit>(parent);
  unit->Owner()->SetName(std::move(name));
  unit->_sign->SetIcon(std::move(icon));
  LocalizedText::Show(unit->_captionText, caption);
  LocalizedText::Show(unit->_editButton->Label(), Texts::TextEmoteEditText);
  // This must come before the move below, after which clickEdit can't be relied on.
  unit->_editButton->SetActive(clickEdit != nullptr);
  if (clickEdit) unit->_editButton->AddClickWithAnimation(std::move(clickEdit), Se::Ok);
  return unit;
}

void SideMenuEventUnit::SetModerators(
    const std::vector<EventManageModeratorScrollData>& moderators) {
  // An empty list brings back the text as SetData left it last.
  _infoText->SetActive(moderators.empty());
  _moderatorList->SetActive(!moderators.empty());
  _moderatorList->SetRows(moderators);
}

}  // namespace Zorvan
