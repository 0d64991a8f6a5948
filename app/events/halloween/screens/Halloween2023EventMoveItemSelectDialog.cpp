/*
 * Lists the cleaners it is given, one row for each, and opens the confirm dialog for the one that
 * is selected. Only a yes there closes this dialog and calls EventMoveCallback; leaving by either
 * of its own buttons tells nobody.
 */
#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectDialog.h"

#include <algorithm>

#include "app/events/EventsTexts.h"
#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectConfirmDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void Halloween2023EventMoveItemSelectDialog::Initialize(const Argument& argument) {
  // Kept, because a row's click reads the callback long after Initialize has returned.
  _argument = argument;
  _titleText->SetText(Texts::HalloweenChooseCleanerText());
  _notUseItemButton->SetLabel(Texts::HalloweenUseNoCleanerText());
  for (Button* button : {_closeButton.Get(), _notUseItemButton.Get()}) {
    button->AddClickWithAnimation([this] { Close(); }, Se::Close);
  }
  PlaySe(Se::Popup);
  UpdateDisplay();
}

void Halloween2023EventMoveItemSelectDialog::UpdateDisplay() {
  std::vector<Halloween2023EventMoveItemSelectDialogItem*> rows;
  for (const auto& [copy, count] : _argument.ItemDic) {
    auto* row = Template::Instantiate<Halloween2023EventMoveItemSelectDialogItem>(
        _useItemlayoutGroup->Owner());
    row->SetData(copy, count, [this](const ItemDetails& chosen, const MasterItem& item) {
      PushSelectButtonAsync(chosen, item).Forget();
    });
    rows.push_back(row);
  }
  // Sorted only now, since a row learns its id in SetData. Ids 3, 0, 1 are shown as 0, 1, 3, and
  // rows with the same id keep the order of ItemDic.
  std::ranges::stable_sort(rows, {},
                           &Halloween2023EventMoveItemSelectDialogItem::StartItemMasterId);
  for (std::size_t i = 0; i < rows.size(); ++i) {
    rows[i]->Owner()->SetSiblingIndex(static_cast<int>(i));
  }
}

// Both dialogs close before the choice is told: it may open something itself.
Task<> Halloween2023EventMoveItemSelectDialog::PushSelectButtonAsync(ItemDetails copy,
                                                                     const MasterItem& item) {
  if (_blockPushButton) co_return;
  // Holds copies of the callback and the details, so the choice can still be told once this dialog
  // is gone.
  const auto use = [dialog = Ref<DialogBase>(this), tell = _argument.EventMoveCallback, copy,
                    item = &item] {
    if (dialog) dialog->Close();
    if (tell) tell(copy, *item);
  };
  Halloween2023EventMoveItemSelectConfirmDialog::Open(
      {.MasterItem = &item, .UseItemCallback = use});
  // For half a second further taps do nothing, so a quick double tap doesn't open two confirm
  // dialogs.
  _blockPushButton = true;
  co_await Delay(0.5, LifeToken());
  _blockPushButton = false;
}

}  // namespace Zorvan
