/*
 * Builds a tab from its template and colours it by its state. The ground is filled only while the
 * tab is on, and the icon follows the caption's colour.
 */
#include "app/emote/widgets/PanelTab.h"

#include "engine/assets/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

PanelTab* PanelTab::Create(std::string name, std::string icon, LocalizedText::CatalogueText caption,
                           SceneObject* parent) {
  auto* tab = Template::Instantiate<PanelTab>("Emote/Tab", parent);
  tab->Owner()->SetName(std::move(name));
  tab->_icon->SetIcon(std::move(icon));
  tab->SetCaption(caption);
  // Colours the new tab at once for its present state, before anyone has toggled it.
  tab->ShowValue();
  return tab;
}

void PanelTab::SetUsable(bool isUsable) {
  SetInteractable(isUsable);
  // The group's alpha dims ground, icon and caption together, and leaves alone the colours that
  // ShowValue sets.
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = isUsable ? 1 : 0.35f;
}

void PanelTab::ShowValue() {
  const Theme& theme = Theme::Current();
  _ground->SetColor(IsOn() ? theme.Accent : Color::Clear());
  _captionText->SetColor(IsOn() ? theme.OnAccent : theme.InkSoft);
  // The icon is optional, so a tab without one is coloured by ground and caption only.
  if (_icon) _icon->SetColor(_captionText->GetColor());
}

}  // namespace Zorvan
