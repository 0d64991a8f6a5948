/*
 * Keeps the list of visitors, sorts it on the device and shows it, with a button that opens a
 * window to choose the order. A response becomes rows, the rows are sorted under the current mode,
 * and the sorted list is handed to the scroll view. A new mode sorts the kept rows again without
 * asking the server, and a tap on a row opens the detail dialog.
 */
#include "app/live/visitors/LiverInfoUserController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/EnumOrderType.h"
#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "app/live/LiveTexts.h"
#include "app/live/visitors/LiverInfoDetailDialog.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/text/LocalizedText.h"
#include "app/text/UserLanguage.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

using Order = LiverInfoUserSortMode;

// The sort window is opened with the enum's value, and the index it returns is cast back to the
// enum. So this table must list the modes in the order of their values, starting from 0.
constexpr Order Orders[] = {Order::LastVisitAtAscending,  Order::LastVisitAtDescending,
                            Order::GiftAtAscending,       Order::GiftAtDescending,
                            Order::VisitCountAtAscending, Order::VisitCountAtDescending};

bool IsDescending(Order order) {
  return order == Order::LastVisitAtDescending || order == Order::GiftAtDescending ||
         order == Order::VisitCountAtDescending;
}

// Gives each mode a 64-bit number to sort by, so that one comparison serves them all. The
// direction is left to IsDescending.
std::int64_t KeyOf(const LiverInfoUserScrollData& row, Order order) {
  switch (order) {
    case Order::GiftAtAscending:
    case Order::GiftAtDescending:
      return row.El;
    case Order::VisitCountAtAscending:
    case Order::VisitCountAtDescending:
      return row.VisitCount;
    // Both orders by last visit end up here.
    default:
      return row.LastVisit.Ticks();
  }
}

}  // namespace

void LiverInfoUserController::OnCreate() {
  _awaked = true;
  LocalizedText::Show(_textNoData, Texts::NoneUserInfoText);
  // The label on the button is plain text made from the mode, so it is written anew when the
  // language changes.
  UserLanguage().Subscribe(this, [this] { ShowSortMode(); });
  _sortWindow->SetSortAction([this](int index) { OnSortModeSelect(index); });
  _buttonSort->AddClickSeEvent(Se::Ok);
  _buttonSort->OnClick.AddListener([this] {
    std::vector<std::string> names;
    // Made at each tap, so the names follow the language of that moment.
    for (const Order order : Orders) names.push_back(EnumsExtensions::ToLabel(order));
    _sortWindow->SetOrders(names);
    _sortWindow->Open(static_cast<int>(_currentLiverInfoUserSort));
  });
}

Task<> LiverInfoUserController::LoadAsync() {
  // The order asked for here does not decide the one shown, since SetData sorts the rows again.
  const LiverListenersResponse response =
      co_await NetworkClientLiver::Current().RequestListenersAsync(
          EnumUserInteractionSortByType::LastVisitedAt, EnumOrderType::ASC);
  if (!IsDestroyed()) SetLiverListenersResponse(response);
}

void LiverInfoUserController::SetLiverListenersResponse(const LiverListenersResponse& response) {
  if (!_awaked) return;
  std::vector<LiverInfoUserScrollData> rows;
  for (const LiverListenerSummary& visitor : response.Summaries) {
    // A time below 1 counts as no visit and becomes the smallest date, which comes first when
    // ascending and last when descending.
    rows.push_back({.LastVisit = visitor.LastVisitedAt < 1
                                     ? DateTime::MinValue()
                                     : ServerDateTime::UnixTimeMillisecondsToLocalDateTime(
                                           visitor.LastVisitedAt),
                    .Name = visitor.Name,
                    .El = visitor.EL,
                    .VisitCount = visitor.VisitCount,
                    .OnClicked = {this, &LiverInfoUserController::OpenDetail},
                    .CharacterId = visitor.CharacterId,
                    .UserId = visitor.UserId});
  }
  SetData(std::move(rows));
}

void LiverInfoUserController::SetActive(bool isActive) {
  Owner()->SetActive(isActive);
  _buttonSort->SetActive(isActive);
}

void LiverInfoUserController::SetData(std::vector<LiverInfoUserScrollData> rows) {
  _listData = std::move(rows);
  SortListData();
  if (IsActive()) ReflectUI();
}

void LiverInfoUserController::SortListData() {
  const Order order = _currentLiverInfoUserSort;
  // Equal keys go by UserId, ascending in both directions: two visitors with 5 visits each keep
  // their places when the order is turned round.
  std::ranges::stable_sort(_listData, [order](const auto& a, const auto& b) {
    const std::int64_t left = KeyOf(a, order), right = KeyOf(b, order);
    if (left != right) return IsDescending(order) ? left > right : left < right;
    return a.UserId < b.UserId;
  });
}

void LiverInfoUserController::ReflectUI() {
  // The rows are not moved out, because the next change of order sorts them again.
  _scroll->Refill(_listData);
  _imageBase->SetActive(!_listData.empty());
  _textNoData->SetActive(_listData.empty());
}

void LiverInfoUserController::OnSortModeSelect(int index) {
  const auto order = static_cast<Order>(index);
  if (order == _currentLiverInfoUserSort) return;
  // Set before the calls below, since the label and the sorting both read it.
  _currentLiverInfoUserSort = order;
  ShowSortMode();
  SortListData();
  ReflectUI();
}

void LiverInfoUserController::ShowSortMode() {
  _textButtonSort->SetText(EnumsExtensions::ToLabel(_currentLiverInfoUserSort));
}

void LiverInfoUserController::OpenDetail(const LiverInfoUserScrollData& row) {
  LiverInfoDetailDialog::Open({.ScrollData = row});
}

}  // namespace Zorvan
