/*
 * Offers a list of choices as buttons and returns the one tapped. DisplaySelectionAsync takes all
 * items through the same stages: they grow in together, wait for a tap together, then the chosen
 * one plays its press and all shrink away. Each item has two buttons, of which only the one that
 * suits its type is visible.
 */
#include "app/events/expo/presentation/VirtualCpsSelectionListController.h"

#include "app/events/expo/presentation/CpsMotion.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

constexpr float PressedScale = 0.8f;
constexpr double PressSeconds = 0.1;

}  // namespace

Button& VirtualCpsSelectionListItemController::Shown() const {
  return Row()->Type == CpsSelectionListItem::ItemType::Main ? *_mainButton : *_subButton;
}

void VirtualCpsSelectionListItemController::OnUpdateItemData(const CpsSelectionListItem& item) {
  const std::string label = MasterCps::TextOf(item.Label);
  // Both get the label, but neither can be pressed until WaitForSelectAsync, so a tap while the
  // list grows in chooses nothing. Shown() reads Row(), which must therefore hold this item by
  // now.
  for (Button* button : {&*_mainButton, &*_subButton}) {
    button->SetActive(button == &Shown());
    button->SetInteractable(false);
    button->SetLabel(label);
  }
}

Task<> VirtualCpsSelectionListItemController::ShowAsync(CancelToken token) {
  return CpsMotion::GrowAsync(Owner(), token);
}

// No coroutine itself: the button becomes pressable at the call, not when the returned task is
// awaited.
Task<> VirtualCpsSelectionListItemController::WaitForSelectAsync(CancelToken token) {
  Shown().SetInteractable(true);
  return Shown().WaitForClick(token);
}

Task<> VirtualCpsSelectionListItemController::PlaySelectAsync(CancelToken token) {
  PlaySe(Se::Ok);
  // Shrinks to 0.8 and back to 1, so HideAsync can start from full size afterwards.
  co_await CpsMotion::ScaleAsync(Owner(), 1, PressedScale, PressSeconds, Ease::Default, token);
  co_await CpsMotion::ScaleAsync(Owner(), PressedScale, 1, PressSeconds, Ease::Default, token);
}

Task<> VirtualCpsSelectionListItemController::HideAsync(CancelToken token) {
  Shown().SetInteractable(false);
  return CpsMotion::ScaleAsync(Owner(), 1, 0, CpsMotion::AppearSeconds, Ease::InBack, token);
}

// Calls the given method on each row before waiting, so the motions run side by side; the returned
// task stands for all of them.
Task<> VirtualCpsSelectionListController::ForAllAsync(Task<> (Item::*motion)(CancelToken),
                                                      CancelToken token) {
  std::vector<Task<>> motions;
  for (int i = 0; i < std::ssize(_itemList->Rows()); ++i)
    motions.push_back((_itemList->ItemOf(i)->*motion)(token));
  return WhenAll(std::move(motions));
}

Task<CpsSelectionListItem> VirtualCpsSelectionListController::DisplaySelectionAsync(
    std::vector<CpsSelectionListItem> items, CancelToken token) {
  SetActive(true);
  // Passed as a copy, since the chosen item is taken from items at the end.
  _itemList->SetRows(items);
  co_await ForAllAsync(&Item::ShowAsync, token);
  std::vector<Task<>> taps;
  // The tasks are in the order of the items, so the index that WhenAny gives is also the index of
  // the chosen item.
  for (int i = 0; i < std::ssize(items); ++i)
    taps.push_back(_itemList->ItemOf(i)->WaitForSelectAsync(token));
  const std::size_t chosen = co_await WhenAny(std::move(taps));
  // A selection that was canceled while waiting must not go on as if something had been chosen.
  token.ThrowIfCanceled();
  co_await _itemList->ItemOf(static_cast<int>(chosen))->PlaySelectAsync(token);
  co_await ForAllAsync(&Item::HideAsync, token);
  SetActive(false);
  co_return items[chosen];
}

}  // namespace Zorvan
