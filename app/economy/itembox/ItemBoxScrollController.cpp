/*
 * Builds the rows of the item box from presents and inventory, and shows one tab of them as a list
 * or as tiles. Initialize must come before the inventory is filled, because it creates the
 * validator that FillInventory asks. The refresh methods fetch from the server and fill the rows;
 * SetScrollData then puts a tab on screen. Later inventory updates refill the rows by themselves,
 * and on the presents tab a wait runs until one expires and then fetches them anew.
 */
#include "app/economy/itembox/ItemBoxScrollController.h"

#include <algorithm>
#include <tuple>

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/itembox/GiftTerm.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

constexpr float RowWidth = 880, TileWidth = 230;
constexpr int MostPresents = 100;

// The kind of sender is settled first, so profiles are searched only for users. A FromType of 2,
// for example, gives the unknown text.
std::string SenderOf(const PresentBox& present, const List<CharacterGetProfileList>& profiles) {
  constexpr int User = 0, Operator = 1;
  if (present.FromType == Operator) return Texts::FromOperationText();
  if (present.FromType != User) return Texts::UnknownText();
  const auto sender =
      std::ranges::find(profiles, present.FromInformation, &CharacterGetProfileList::CharacterId);
  // Who has left has no profile, or one without a name.
  const auto profile = sender == profiles.end() ? nullptr : sender->CharacterPublicProfile;
  if (!profile || profile->CharacterName.IsEmpty()) return Texts::WithdrawnText();
  return Texts::FromText({Plain(profile->CharacterName)});
}

// Those that can't be given come first, so that they stand last where the newest are on top.
bool IsBefore(const ItemBoxScrollData& a, const ItemBoxScrollData& b) {
  const auto key = [](const ItemBoxScrollData& row) {
    return std::tuple(row.IsEnable, row.ItemDetails->CreatedAt, row.ItemDetails->MasterItemId);
  };
  // Since false sorts before true, blocked rows lead. Then come the older copies, and equal times
  // are settled by the master item id.
  return key(a) < key(b);
}

}  // namespace

void ItemBoxScrollController::OnCreate() {
  _itemList->CellWidth = RowWidth;
  _itemGrid->CellWidth = TileWidth;
  const auto select = [this](const ItemBoxScrollData& row) { OnSelectItem.Invoke(row); };
  _itemList->ItemSelectObservable().Subscribe(this, select);
  _itemGrid->ItemSelectObservable().Subscribe(this, select);
}

void ItemBoxScrollController::Initialize(const ItemBoxParam& param) {
  _itemBoxViewState = param.State;
  // A validator from an earlier call means the subscription below exists already. Subscribing
  // again would refill and redraw once more for every update.
  const bool isFollowing = _scrollItemValidator != nullptr;
  _scrollItemValidator = InventoryScrollItemValidator::For(param);
  if (isFollowing) return;
  SignedIn::Character().ItemInventory.InventoryUpdatedObservable().Subscribe(this, [this] {
    FillInventory();
    // Inventory updates leave the presents' rows alone, so that tab needs no redraw.
    if (_currentTab != TabType::Receive) Redraw();
  });
}

Task<> ItemBoxScrollController::RefreshAllDataList() {
  co_await WhenAll({RefreshPresentDataListAsync(), RefreshInventoryDataListAsync()});
  // Not waited for: the rows don't depend on it.
  NetworkClientInventory::Current()
      .RequestUpdateCharacterSpecialEventInventory(RequestLevel::Silent)
      .Forget();
}

Task<> ItemBoxScrollController::RefreshPresentDataListAsync() {
  // Ends a wait on rows that are about to be replaced. When that wait itself led here, it is
  // already past its WaitUntil and goes on.
  _cleanUpPresent.Cancel();
  co_await WithoutCancel(
      NetworkClientInventory::Current().RequestUpdateCharacterPresents(MostPresents, 0));
  // The sender ids come from the presents just fetched, so the two requests can't run side by
  // side.
  const auto ids = SignedIn::Character().PresentInventory.CharacterIds();
  const auto senders = co_await NetworkClientCharacter::Current().RequestCharacterGetProfile(
      std::vector<String>(ids.begin(), ids.end()), RequestLevel::Block);
  // The component may have been destroyed during the requests, and its rows with it.
  if (!IsDestroyed()) FillPresents(senders);
}

void ItemBoxScrollController::FillPresents(const List<CharacterGetProfileList>& senders) {
  Rows& rows = RowsOf(TabType::Receive);
  rows.clear();
  for (const PresentBox& present : SignedIn::Character().PresentInventory.Presents()) {
    const MasterItem* item =
        MasterDataManager::Current().Item->GetRecord(present.AttachedItem->MasterItemId);
    if (present.Opened || !item) continue;
    rows.push_back({.ItemDetails = present.AttachedItem,
                    .MasterItem = item,
                    .From = SenderOf(present, senders),
                    .PresentBox = present,
                    .OnReceiveItemSelected = {this, &ItemBoxScrollController::Receive},
                    .OnEventInfo = {this, &ItemBoxScrollController::ShowEvent},
                    .IsUserPresent = present.AttachedItem->IsPresented});
  }
}

Task<> ItemBoxScrollController::RefreshInventoryDataListAsync() {
  co_await WithoutCancel(WhenAll({NetworkClientItem::Current().RequestItemInventory(),
                                  NetworkClientPresent::Current().RequestGiftSendableList(
                                      EnumGiftSendableListType::LIVERGIFT)}));
  if (!IsDestroyed()) FillInventory();
}

void ItemBoxScrollController::FillInventory() {
  // Only the inventory tabs are emptied. The presents' rows have their own refresh.
  for (const TabType tab : ItemBoxTabs::InventoryTabTypes) RowsOf(tab).clear();
  for (const auto& group : SignedIn::Character().ItemInventory.GroupUserItemDistinct()) {
    const auto tab = ItemBoxTabs::TryFindInventoryTabType(group.Master->ItemType);
    if (!tab) continue;
    // Of several copies some may be free to give. One that has expired stands for its kind only
    // when all have.
    auto copies = group.Items;
    // Of 5 copies with 2 refused, the row counts 3 and is enabled. With all 5 refused it counts 5
    // again and is disabled, so the item stays visible.
    std::erase_if(copies,
                  [this](const auto& copy) { return !_scrollItemValidator->Validate(*copy); });
    const bool isEnable = !copies.empty();
    if (!isEnable) copies = group.Items;
    const auto fresh =
        std::ranges::find_if(copies, [](const auto& copy) { return !GiftTerm::IsOver(*copy); });
    RowsOf(*tab).push_back({.ItemBoxViewState = _itemBoxViewState,
                            .ItemDetails = fresh == copies.end() ? copies.front() : *fresh,
                            .MasterItem = group.Master,
                            .OnEventInfo = {this, &ItemBoxScrollController::ShowEvent},
                            .Count = static_cast<int>(copies.size()),
                            .IsEnable = isEnable});
  }
  // Sorted oldest first whatever the user chose; SetScrollData turns the order round for display.
  for (const TabType tab : ItemBoxTabs::InventoryTabTypes) std::ranges::sort(RowsOf(tab), IsBefore);
}

// The server lists presents with the newest first, owned items are sorted the other way round.
void ItemBoxScrollController::SetScrollData(TabType tab, ItemBoxSortType sort,
                                            ItemBoxItemType look) {
  const bool isPresents = tab == TabType::Receive;
  // Reversed in two cases: presents with the oldest first, and owned items with the newest first.
  // In the other two the rows already stand in the wanted order.
  _isReverse = isPresents == (sort == ItemBoxSortType::Ascending);
  _currentTab = tab;
  const Rows& rows = RowsOf(tab);
  const bool isGrid = look == ItemBoxItemType::Grid;
  _itemList->SetActive(!isGrid);
  _itemGrid->SetActive(isGrid);
  isGrid ? _itemGrid->Refill(rows, _isReverse) : _itemList->Refill(rows, _isReverse);

  // Each call drops the wait of the tab shown before, so at most one started here stays alive.
  _cleanUpPresent.Cancel();
  if (isPresents) WaitForCleanUpPresentAsync().Forget();
}

void ItemBoxScrollController::Clear(TabType tab) {
  _currentTab = tab;
  // Only the two lists are emptied, whichever of them shows. The rows themselves stay, and
  // ItemCount still counts them.
  _itemList->Refill({});
  _itemGrid->Refill({});
}

void ItemBoxScrollController::Redraw() {
  const Rows& rows = RowsOf(_currentTab);
  // Which look is chosen isn't stored here; the active list tells.
  _itemGrid->IsActive() ? _itemGrid->Refresh(rows) : _itemList->Refresh(rows);
  OnRowsChanged.Invoke();
}

// Once for each time that the tab is shown: the server's word counts, also if it keeps one longer.
Task<> ItemBoxScrollController::WaitForCleanUpPresentAsync() {
  if (PresentItemCount() == 0) co_return;
  // Ends with the component, or earlier when SetScrollData or a refresh cancels it.
  _cleanUpPresent = CancelSource::Linked({LifeToken()});
  co_await WaitUntil(
      [this] {
        return std::ranges::any_of(RowsOf(TabType::Receive), &ItemBoxScrollData::IsOutOfPeriod);
      },
      _cleanUpPresent.Token());
  OnBeginCleanUpPresent.Invoke();
  // Runs however the method is left, so listeners get an end for each begin unless the component
  // is gone.
  const AtEnd done([this] {
    if (!IsDestroyed()) OnEndCleanUpPresent.Invoke();
  });
  co_await WithoutCancel(RefreshPresentDataListAsync());
  // The user may have changed tabs during the request. The new rows are kept either way and show
  // when the tab is next set.
  if (!IsDestroyed() && _currentTab == TabType::Receive) Redraw();
}

}  // namespace Zorvan
