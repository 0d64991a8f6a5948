/*
 * Fills the dialog that lists the event's titles and scrolls it to the one the player holds. Fixed
 * texts appear at once, while the points stay blank until the server answers. The rows wait for
 * that answer too, because both the mark on the held title and the place to scroll to follow from
 * the points.
 */
#include "app/events/halloween/screens/Halloween2023EventRankListDialog.h"

#include <algorithm>

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/ops/halloween2023/Halloween2023Records.h"
#include "app/events/EventsTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023TitleController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

constexpr float ScrollSpeed = 3000;

// So many earlier titles show above the player's own.
int TitlesAbove() {
  return GlobalUIManager::IsScreenLandscape() ? 1 : 3;
}

}  // namespace

void Halloween2023EventRankListDialog::Initialize() {
  _titleText->SetText(Texts::HalloweenTitleListText());
  _eventPointLabel->SetText(Texts::HalloweenTotalPointsText());
  _eventPointText->SetText("");
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
  LoadAsync().Forget();
}

Task<> Halloween2023EventRankListDialog::LoadAsync() {
  const auto answer = co_await NetworkClientExpo::Current().Halloween2023GetUserInfoAsync(
      {SignedIn::User().ID()}, LifeToken());
  // No record for the player counts as 0 points, so the list still fills.
  const std::int32_t points = answer.Users.empty() ? 0 : answer.Users[0].EventPoint;
  UpdateRankListScroll(points);
  _eventPointText->SetText(std::to_string(points));
}

void Halloween2023EventRankListDialog::UpdateRankListScroll(std::int32_t eventPoint) {
  const MasterHalloween2023TitleController& table =
      *MasterDataManager::Current().Halloween2023Title;
  const MasterHalloween2023Title* held = table.GetHalloween2023Title(eventPoint);
  std::vector<Halloween2023TitleRow> rows;
  int place = 0;
  for (const MasterHalloween2023Title* title : table.Data()) {
    rows.push_back({title, held, eventPoint});
    // Counts the titles that need less than the held one, which is its row if the table rises by
    // points. With place 5 in portrait the list scrolls to 5 - 3 = 2.
    if (held && title->RequiredEventPoint < held->RequiredEventPoint) ++place;
  }
  // Without rows, last would be -1, and std::clamp is undefined when its upper bound lies below
  // the lower one.
  if (rows.empty()) return;
  const int last = static_cast<int>(rows.size()) - 1;
  _rankList->Refill(std::move(rows));
  _rankList->ScrollTo(std::clamp(place - TitlesAbove(), 0, last), ScrollSpeed);
}

}  // namespace Zorvan
