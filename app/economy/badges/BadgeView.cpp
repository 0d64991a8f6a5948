#include "app/economy/badges/BadgeView.h"

#include <algorithm>

#include "app/api/facade/NetworkClientContent.h"
#include "app/api/ops/badge/BadgeRecords.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/badges/BadgeInfoPreview.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBadgeController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/RetryQuestion.h"
#include "app/ui/lists/ListNotice.h"
#include "app/ui/views/ViewManager.h"
#include "app/ui/widgets/BadgePrefs.h"
#include "app/user/UserSettings.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

namespace {

constexpr float TileWidth = 300;
// What others are told while no badge is worn.
constexpr const char* NoBadge = "0";

}  // namespace

Task<> BadgeView::ChooseAsync() {
  const Params params;
  co_await viewManager().AddViewAsync<BadgeView>(params);
  co_await params.Saved.GetTask();
}

void BadgeView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_badgeListText, Texts::BadgeListText);
  _badgeList->CellWidth = TileWidth;
}

Task<> BadgeView::InitAsync(const Params& params, CancelToken token) {
  _saved = params.Saved;
  co_await LoadOwnedAsync(token);
  std::vector<Row> rows = BuildRows();
  ListNotice::Show(_badgeList->Owner(), rows.empty() ? ListState::Empty : ListState::Filled,
                   {Texts::NoBadgesToDisplayText, "star"});
  _badgeList->Refill(std::move(rows));
}

// Until it works, or the user has had enough.
Task<> BadgeView::LoadOwnedAsync(CancelToken token) {
  while (true) {
    bool isRefused = false;
    try {
      co_await NetworkClientContent::Current().RequestBadgeListAsync(
          [&](const BadgeListResponse&) { isRefused = true; }, token);
      co_return;
    } catch (const Canceled&) {
      if (!isRefused) throw;
    }
    co_await RetryQuestion::AskAsync(Texts::ConfirmationTitleText(),
                                     Texts::FailedToGetBadgeListText(),
                                     {.DialogType = EDialogType::Leave}, token);
  }
}

// What is still to be won shows only while it can be, and not if it is a secret.
std::vector<BadgeView::Row> BadgeView::BuildRows() {
  const List<BadgeDetail>& owned = NetworkClientContent::Current().BadgeList();
  const std::vector<std::int32_t> seen = Prefs::BadgePackageIsDisplayed.Get();
  std::vector<std::int32_t> nowSeen;
  std::vector<Row> rows;
  for (const MasterBadge* badge : MasterDataManager::Current().Badge->Data()) {
    Row row{.Badge = badge,
            .IsNew = std::ranges::count(seen, badge->Id) == 0,
            .OnTap = {this, &BadgeView::Select},
            .OnLongTap = {this, &BadgeView::ShowInfo}};
    const auto own = std::ranges::find(owned, badge->Id, &BadgeDetail::Id);
    if (own != owned.end()) {
      nowSeen.push_back(badge->Id);
      row.ItemId = own->ItemId;
      row.IsActive = own->IsActive && _initEquipItemId.empty();
      if (row.IsActive) _initEquipItemId = _selectedItemId = row.ItemId;
    } else if (badge->IsSecret || !MasterBadgeExtensions::OpenTerm(*badge).IsOpen()) {
      continue;
    }
    rows.push_back(std::move(row));
  }
  Prefs::BadgePackageIsDisplayed.Set(nowSeen);
  std::ranges::stable_sort(rows, {}, [](const Row& row) { return row.Badge->Priority; });
  return rows;
}

void BadgeView::Select(const Row& badge) {
  if (!badge.IsGet()) return ShowInfo(badge);
  _selectedItemId = badge.IsActive ? "" : badge.ItemId;
  _badgeList->Change([this](std::vector<Row>& rows) {
    for (Row& row : rows) row.IsActive = row.IsGet() && row.ItemId == _selectedItemId;
  });
}

void BadgeView::ShowInfo(const Row& badge) {
  BadgeInfoPreview::Open({badge.Badge});
}

Task<> BadgeView::EndViewAsync(CancelToken) {
  SaveAsync(_selectedItemId).Forget();
  co_return;
}

Task<> BadgeView::SaveAsync(std::string chosen) {
  const CompletionSource<> saved = _saved;
  const AtEnd tell([&] { saved.TrySetResult(); });
  if (chosen == _initEquipItemId) co_return;
  if (chosen.empty()) {
    co_await NetworkClientContent::Current().RequestBadgeUnEquipAsync(_initEquipItemId);
  } else {
    co_await NetworkClientContent::Current().RequestBadgeEquipAsync(chosen);
  }
  // Others look again only when this changes.
  auto& published = UserSettings::Current().BadgeIds;
  const std::string worn = chosen.empty() ? NoBadge : chosen;
  published.Set(published.Value() == worn ? "" : worn);
}

}  // namespace Zorvan
