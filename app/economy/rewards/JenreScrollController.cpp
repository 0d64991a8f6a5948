/*
 * Sorts the open lotteries into three tabs and marks those the user has applied to.
 * UpdateScrollData asks the server for the flags, rebuilds the rows and then selects a tab, whose
 * callback puts that tab's rows into the list.
 */
#include "app/economy/rewards/JenreScrollController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/LotteryConstants.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterShopLotteryController.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace {

constexpr int SpecialTab = 2;

}  // namespace

void JenreScrollController::OnCreate() {
  LocalizedText::Show(_noneText, Texts::CurrentlyAvailableForLotteryThereAreNoItemsText);
  _none->SetActive(false);
  const auto page = [this](Toggle* tab, LocalizedText::CatalogueText caption, int index) {
    return TabPage{tab, caption, nullptr, [this, index] { UpdateList(index); }};
  };
  _tabs = TabPages::Create(
      _body, {page(_avatarTab, Texts::AvatarText, 0), page(_myRoomTab, Texts::ShopTagMyRoomText, 1),
              page(_specialTab, Texts::ShopTagSpecialText, SpecialTab)});
}

Task<> JenreScrollController::UpdateScrollData(CancelToken token) {
  const auto& lotteries = *MasterDataManager::Current().ShopLottery;
  std::vector<String> labels;
  // Closed lotteries are asked about too; one request covers the whole table.
  for (const MasterShopLottery* lottery : lotteries.Data()) {
    labels.emplace_back(LotteryConstants::AppliedFlagOf(lottery->Id));
  }
  const auto flags = co_await NetworkClientSystem::Current().RequestSystemFlagGet(labels, token);
  token.ThrowIfCanceled();

  using State = LotteryScrollData::State;
  // The old rows stay until the answer is in, so a canceled request leaves them whole.
  _rowsOfTab.clear();
  for (const MasterShopLottery* lottery :
       lotteries.GetOpenRecords().OrderBy(&MasterShopLottery::Id)) {
    // A flag counts by its label being in the answer; its value is not read.
    const bool isApplied = std::ranges::any_of(flags, [&](const SystemFlagDetail& flag) {
      return flag.Label == LotteryConstants::AppliedFlagOf(lottery->Id);
    });
    _rowsOfTab[lottery->DisplayTab].push_back(
        {.Id = lottery->Id,
         .CurrentState = isApplied ? State::Applied : State::None,
         .OnSelected = {this, &JenreScrollController::Select}});
  }
  // Comes after the rows are filled, since the tab's callback draws from them. With no tab
  // selected yet, SpecialTab is taken.
  _tabs->Select(_tabs->Selected() == TabPages::None ? SpecialTab : _tabs->Selected());
}

// A tab without rows gets an empty entry from the map, which turns on the notice. SpecialTab,
// index 2, reads the rows of DisplayTab 3.
void JenreScrollController::UpdateList(int tab) {
  // The table counts the tabs from 1.
  const std::vector<LotteryScrollData>& rows = _rowsOfTab[tab + 1];
  _none->SetActive(rows.empty());
  _scroll->Refill(rows);
}

}  // namespace Zorvan
