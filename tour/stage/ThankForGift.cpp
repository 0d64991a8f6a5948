#include "tour/stage/ThankForGift.h"

#include <algorithm>

#include "app/live/gifts/LiverGiftView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/user/SignedIn.h"
#include "engine/core/SceneManager.h"
#include "engine/drive/AppDriver.h"

namespace Zorvan {

namespace {

constexpr double Beat = 0.05;
// More than the dance takes.
constexpr double Patience = 15;

bool IsPromisedDance(const GiftDetail& detail) {
  const auto* gift = MasterDataManager::Current().LiverGift->TryGetRecordByItemId(
      detail.Gift.MasterLiverGiftId);
  return gift && gift->GiftType == EnumGiftType::SEQUENTIAL_EMOTE && !detail.Gift.HasExhausted;
}

// As a tap on its row does, however far down that is. False while the list loads.
bool ChooseDance() {
  const auto* view = App::Current().Scenes().FindFirst<LiverGiftView>();
  const auto* list = view ? view->GetInChildren<LoopList<LiverGiftScrollItem>>(true) : nullptr;
  if (!list) return false;
  const auto& rows = list->Rows();
  const auto row = std::ranges::find_if(
      rows, [](const LiverGiftScrollData& each) { return IsPromisedDance(each.GiftDetail); });
  if (row == rows.end()) return false;
  const LiverGiftScrollData chosen = *row;
  chosen.OnSelected(chosen.GiftDetail);
  return true;
}

}  // namespace

bool ThankForGift(AppDriver& performer, const std::function<void(double)>& pass) {
  const auto comes = [&](const std::function<bool()>& what) {
    for (double waited = 0; waited < Patience; waited += Beat) {
      if (performer.In(what)) return true;
      pass(Beat);
    }
    return false;
  };
  const auto press = [&](const char* button) {
    const bool isThere = comes([&] { return performer.CanPress(button); });
    if (isThere) performer.Press(button);
    return isThere;
  };
  const bool isAwaited = performer.In([] {
    return std::ranges::any_of(SignedIn::Character().GiftInventory.ReceivedGifts(),
                               IsPromisedDance);
  });
  if (!isAwaited || !performer.CanPress("LiverGiftButton/button")) return false;
  performer.Press("LiverGiftButton/button");
  if (comes(ChooseDance) && press("emotePlayButton") && press("okButton")) return true;
  performer.PressBack();
  return false;
}

}  // namespace Zorvan
