/*
 * Binds a tile's view to the data of its row. Click handling is wired once per tile, while amount,
 * selection and new mark are subscribed for each row it is given, so the view follows later
 * changes without a refill.
 */
#include "app/room/editor/lists/RoomCustomizeScrollItemController.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void RoomCustomizeScrollItemController::OnCreate() {
  _button->AddClickSeEvent(Se::Select);
  _button->OnClick.AddListener([this] { OnTapped.Invoke(); });
}

void RoomCustomizeScrollItemController::OnUpdateItemData(const Data& data) {
  // NeedShowAmount is captured by value, so it has to be set before the row is bound. An interior
  // or fixture with nothing left is dimmed to 0.6; a style stays at full strength although its
  // amount is 0.
  data->AvailableAmount.Subscribe(RowToken(), [this, isCounted = data->NeedShowAmount](int amount) {
    _amountText->SetText(std::to_string(amount));
    _button->Owner()->GetOrAdd<CanvasGroup>()->Alpha = isCounted && amount < 1 ? 0.6f : 1;
  });
  data->IsSelected.Subscribe(RowToken(), [this](bool isOn) { _selectedMark->SetActive(isOn); });
  _amountRoot->SetActive(data->NeedShowAmount);
  _nftMark->SetActive(data->IsNft());
  data->IsNewItem.Subscribe(RowToken(), [this](bool isNew) { _badge->SetActive(isNew); });
  PictureSlot::Show(_thumbnail, PictureSource::Asset(data->ThumbnailAddress()));
}

}  // namespace Zorvan
