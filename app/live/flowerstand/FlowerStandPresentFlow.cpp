#include "app/live/flowerstand/FlowerStandPresentFlow.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/live/flowerstand/FlowerStandMessageConfirmDialog.h"
#include "app/live/flowerstand/FlowerStandMessageInputDialog.h"
#include "app/live/flowerstand/FlowerStandMessageLayoutDialog.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

Task<> SendAsync(std::string characterId, ItemDetails item, GiftMessageInfo message) {
  co_await NetworkClientInventory::Current().SendLiverGiftAsync(characterId, item, message,
                                                       RequestLevel::Block);
}

// A dialog that nobody has answered went with all the others, such as on the way to the title.
template <class TResult>
bool HasDecided(const TResult& answer) {
  if (!answer.selectDecide && !answer.selectBack) throw Canceled();
  return answer.selectDecide;
}

}  // namespace

// Back from the later dialogs leads to the first one, with the text as it was.
Task<bool> FlowerStandPresentFlow::SendFlowerStandAsync(std::string targetCharacterId,
                                                        ItemDetails itemDetails,
                                                        std::string message) {
  while (true) {
    co_await NextFrame();
    const auto written =
        co_await UI::FlowerStandMessageInputDialog::OpenAsync({.defaultText = message});
    if (!HasDecided(written)) co_return false;
    message = written.text;

    co_await NextFrame();
    const auto arranged = co_await UI::FlowerStandMessageLayoutDialog::OpenAsync(
        {.masterItemId = itemDetails.MasterItemId, .message = message});
    if (!HasDecided(arranged)) continue;

    co_await NextFrame();
    const auto confirmed = co_await UI::FlowerStandMessageConfirmDialog::OpenAsync(
        {.masterItemId = itemDetails.MasterItemId, .giftMessageInfo = arranged.giftMessageInfo});
    if (!HasDecided(confirmed)) continue;
    co_return co_await WithoutCancel(
        SendAsync(targetCharacterId, itemDetails, arranged.giftMessageInfo));
  }
}

}  // namespace Zorvan
