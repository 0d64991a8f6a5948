/*
 * Offers the open areas as destinations and hands the chosen one, with the users, to the
 * confirmation dialog. The full list stays in _areas, and each change of the keyword filters a
 * copy, so a shorter keyword brings rows back. When the confirmation closes, the areas are loaded
 * again.
 */
#include "app/world/moderation/TransferAreaSelectDialog.h"

#include <algorithm>

#include "app/api/facade/NetworkClientEvent.h"
#include "app/api/ops/specialevent/SpecialEventRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/world/move/transfer/TransferSelectConfirmDialog.h"

namespace Zorvan {

namespace {

using AreaRow = AreaInfoScrollItemDataBase;

std::string NameOfArea(const MasterArea* area) {
  return MasterAreaExtensions::LocalizedName(*area).Str();
}

}  // namespace

void TransferAreaSelectDialog::Initialize(const Argument& argument) {
  // Has to be set before the load starts, which reads the number of users.
  _selectUserInfoDataList = argument.SelectUserInfoList;
  SetUpSearch(Texts::AreaSelectText(), Texts::SearchWordByAreaInfoText());
  InitializeAsync(NextLoad()).Forget();
}

Task<> TransferAreaSelectDialog::InitializeAsync(CancelToken token) {
  token.ThrowIfCanceled();
  ListOpenAreas();
  // Joinable events are asked for one user only. With several, nothing is marked here.
  if (_selectUserInfoDataList.size() == 1) {
    const auto events = co_await NetworkClientEvent::Current().RequestSpecialEventJoinableList(
        _selectUserInfoDataList[0].SelectUserId, RequestLevel::Block, token);
    // A newer load may have begun during the request; this one must then not mark its rows.
    token.ThrowIfCanceled();
    for (AreaRow& row : _areas) {
      // With events for area 3, which can be joined, and area 5, which cannot, only the row of
      // area 3 is marked.
      row.IsPriority = std::ranges::any_of(events, [&](const auto& event) {
        return event.CanJoin && event.MasterAreaId == row.Area().Id;
      });
    }
  }
  RefreshList();
}

void TransferAreaSelectDialog::ListOpenAreas() {
  _areas.clear();
  for (const MasterArea* area : MasterDataManager::Current().Area->Data().OrderBy(NameOfArea)) {
    if (!MasterAreaExtensions::IsOpen(*area)) continue;
    _areas.emplace_back(*area).OnSelected = [this](const AreaRow& row) {
      ConfirmAsync(&row.Area()).Forget();
    };
  }
}

void TransferAreaSelectDialog::RefreshList() {
  std::vector<AreaRow> shown = _areas;
  std::erase_if(shown, [this](const AreaRow& row) { return !row.IsMatch(Keyword()); });
  // Stable, so the order by name survives within both groups: A, B, C, D with B and D marked
  // become B, D, A, C.
  std::ranges::stable_partition(shown, &AreaRow::IsPriority);
  _areaInfoLoopList->Refill(std::move(shown));
}

Task<> TransferAreaSelectDialog::ConfirmAsync(const MasterArea* area) {
  co_await TransferSelectConfirmDialog::OpenAsync(
      {.SelectUserInfoList = _selectUserInfoDataList, .Area = area});
  // The dialog may have gone while the confirmation was open, and its members must not be touched
  // then.
  if (!IsDestroyed()) co_await InitializeAsync(NextLoad());
}

}  // namespace Zorvan
