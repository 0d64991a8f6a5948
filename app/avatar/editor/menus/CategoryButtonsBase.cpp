/*
 * Builds a scrolling row of tabs, each bound to a parts menu, and scrolls the one that is switched
 * on towards the middle. The tabs from Init and those added for collaborations are kept in two
 * lists, but share one row and one toggle group, so that switching on one kind affects the other.
 * CreateTab does the wiring for both.
 */
#include "app/avatar/editor/menus/CategoryButtonsBase.h"

#include <algorithm>

#include "app/avatar/editor/menus/PartsMenuBase.h"
#include "app/avatar/editor/menus/SelectPartsMenuToggle.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tween.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

CategoryButtonsBase::CategoryButtonsBase() {
  Horizontal = true;
  Vertical = false;
}

void CategoryButtonsBase::BuildParts() {
  ScrollView::BuildParts();
  auto* row = Content()->Get<HorizontalLayoutGroup>();
  row->Spacing = 12;
  row->Padding = Padding(32, 0);
  row->Alignment = ChildAlignment::MiddleLeft;
}

void CategoryButtonsBase::Init(const Menus& menus) {
  // This destroys the collaboration tabs too, so both lists are emptied with it and those tabs
  // have to be added again.
  Content()->Owner()->DestroyChildren();
  _partsToggles.clear();
  _addPartsToggles.clear();
  for (const Ref<PartsMenuBase>& menu : menus) _partsToggles.emplace_back(CreateTab(*menu, 0));
  ShowFirst();
}

SelectPartsMenuToggle* CategoryButtonsBase::CreateTab(PartsMenuBase& menu, std::int64_t collaboId) {
  SceneObject* row = Content()->Owner();
  auto* tab = Template::Instantiate<SelectPartsMenuToggle>("Create/SelectPartsMenuToggle", row);
  tab->Set(&menu, collaboId);
  // Set before the listener is added, so that making a tab doesn't scroll the row.
  tab->SetShown(false);
  tab->MenuToggle().SetGroup(row->GetOrAdd<ToggleGroup>());
  tab->MenuToggle().AddClickSeEvent(Se::Ok);
  tab->MenuToggle().OnValueChanged.AddListener([this, tab](bool isOn) {
    if (isOn) BringToMiddle(*tab);
  });
  return tab;
}

void CategoryButtonsBase::ShowFirst() {
  for (const Tabs* tabs : {&_partsToggles, &_addPartsToggles}) {
    for (const Ref<SelectPartsMenuToggle>& tab : *tabs) tab->SetShown(false);
  }
  if (!_partsToggles.empty()) _partsToggles.front()->SetShown(true);
  SetContentPosition({});
}

// So that its neighbours can be seen, and reached without dragging.
void CategoryButtonsBase::BringToMiddle(const SelectPartsMenuToggle& tab) {
  // With content 900 wide in a viewport of 600, the position may run from -300 to 0. A tab at 500
  // gives 300 - 500 = -200, one at 100 is held at 0, and one at 800 at -300. Content that fits
  // gives 0 for both ends, so it stays put.
  const float beyond = std::max(Content()->Width() - Viewport()->Width(), 0.f);
  const float to =
      std::clamp(Viewport()->Width() / 2 - tab.Owner()->LocalPosition().X, -beyond, 0.f);
  StopMovement();
  Animate(this, Content()->AnchoredPosition().X, to, 0.25, [this](float x) {
    // A drag that begins during the animation wins: its steps are dropped while the finger moves
    // the row.
    if (!IsDragging()) SetContentPosition({x, 0});
  });
}

void CategoryButtonsBase::SelectReset(const Menus& menus) {
  ShowFirst();
  for (const Ref<PartsMenuBase>& menu : menus) menu->SelectReset();
}

std::size_t CategoryButtonsBase::ShownIndex() const {
  for (std::size_t i = 0; i < _partsToggles.size(); ++i) {
    if (_partsToggles[i]->MenuToggle().IsOn()) return i;
  }
  // Also the answer while a collaboration tab is on, as those aren't searched.
  return 0;
}

void CategoryButtonsBase::AddToggle(PartsMenuBase& menu, std::int64_t collaboId) {
  _addPartsToggles.emplace_back(CreateTab(menu, collaboId));
}

void CategoryButtonsBase::DeleteAddToggle(std::int64_t collaboId) {
  for (const Ref<SelectPartsMenuToggle>& tab : _addPartsToggles) {
    if (tab->CollaboId == collaboId) Destroy(tab->Owner());
  }
  // Kept out of the loop, since erasing there would upset the iteration; it drops the entries that
  // have become null.
  std::erase(_addPartsToggles, nullptr);
}

void CategoryButtonsBase::ClearAllAddToggle() {
  // The list is already empty when the first tab is destroyed, so nothing that runs then finds old
  // entries in it.
  for (const auto& tab : std::exchange(_addPartsToggles, {})) Destroy(tab->Owner());
}

}  // namespace Zorvan
