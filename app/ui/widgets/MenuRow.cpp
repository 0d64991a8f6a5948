/*
 * Builds menu rows from a template and styles them; the setters return the row so that calls can
 * be chained after Create.
 */
#include "app/ui/widgets/MenuRow.h"

#include "engine/assets/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

MenuRow* MenuRow::Create(SceneObject* parent, std::string name, std::string icon,
                         LocalizedText::CatalogueText label) {
  auto* row = Template::Instantiate<MenuRow>(parent);
  row->Owner()->SetName(std::move(name));
  row->_rowIcon->SetIcon(std::move(icon));
  if (label) LocalizedText::Show(row->Label(), label);
  return row;
}

MenuRow* MenuRow::SetHint(std::string icon) {
  // Asked before the move, after which the string's content can't be relied on.
  _hintIcon->SetActive(!icon.empty());
  _hintIcon->SetIcon(std::move(icon));
  return this;
}

MenuRow* MenuRow::SetDangerous() {
  const Color danger = Theme::Current().Danger;
  _iconGround->SetColor(danger.WithAlpha(0.12f));
  _rowIcon->SetColor(danger);
  Label()->SetColor(danger);
  return this;
}

void MenuRow::OnStateChanged(SelectionState state, bool atOnce) {
  const bool isDisabled = state == SelectionState::Disabled;
  // The base is told Normal in place of Disabled, because the canvas group fades the whole row to
  // 0.45 instead.
  Button::OnStateChanged(isDisabled ? SelectionState::Normal : state, atOnce);
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = IsInteractable() ? 1 : 0.45f;
}

}  // namespace Zorvan
