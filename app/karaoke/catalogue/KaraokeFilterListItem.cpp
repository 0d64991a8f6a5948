/*
 * Shows a filter as a toggle and passes the user's taps on to the callback that came with the row.
 */
#include "app/karaoke/catalogue/KaraokeFilterListItem.h"

#include "app/ui/sound/Se.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void KaraokeFilterListItem::OnCreate() {
  _filterToggle->AddClickSeEventForNonGroup(Se::Checkbox);
  _filterToggle->OnValueChanged.AddListener([this](bool isOn) {
    ShowChoice();
    if (Row()->OnChanged) Row()->OnChanged(isOn);
  });
}

void KaraokeFilterListItem::OnUpdateItemData(const UserFilterData& row) {
  _filterText->SetText(row.Name);
  // Filling a row must not look like a tap, so the listener is bypassed and ShowChoice has to be
  // called by hand.
  _filterToggle->SetIsOnWithoutNotify(row.IsOn);
  ShowChoice();
}

void KaraokeFilterListItem::ShowChoice() {
  const Theme& theme = Theme::Current();
  _chosenGround->SetActive(_filterToggle->IsOn());
  _filterText->SetColor(_filterToggle->IsOn() ? theme.OnAccent : theme.Ink);
}

}  // namespace Zorvan
