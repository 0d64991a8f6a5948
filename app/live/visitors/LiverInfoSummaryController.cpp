/*
 * Builds the totals panel from two answers: the listeners response gives visitors and gifts, and a
 * second request for the signed-in performer gives the fans. Only when both are there are the rows
 * made and the panel sized to fit them.
 */
#include "app/live/visitors/LiverInfoSummaryController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/EnumOrderType.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/SignedIn.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// Larger counts of fans are shown as this number.
constexpr std::int32_t MostFans = 999'999'999;
constexpr int MostRowsAtOnce = 7;
constexpr float RowHeight = 244;
constexpr float FrameHeight = 59;

// The unit is set at 47 percent of the number's size, by a tag inside the text.
std::string WithUnit(const std::string& number, const std::string& unit) {
  return number + "<size=47%>" + unit + "</size>";
}

}  // namespace

void LiverInfoSummaryController::OnCreate() {
  LocalizedText::Show(_helpText, Texts::StreamRoomExplanationText);
  _awaked = true;
}

Task<> LiverInfoSummaryController::LoadAsync() {
  const LiverListenersResponse response =
      co_await NetworkClientLiver::Current().RequestListenersAsync(
          EnumUserInteractionSortByType::LastVisitedAt, EnumOrderType::ASC);
  if (!IsDestroyed()) SetLiverListenersResponse(response);
}

void LiverInfoSummaryController::SetLiverListenersResponse(const LiverListenersResponse& response) {
  // Before OnCreate has run the answer is ignored.
  if (_awaked) ShowAsync(response.Visitors, response.EL).Forget();
}

Task<> LiverInfoSummaryController::ShowAsync(std::int32_t visitors, std::int32_t el) {
  const Box<LiverDetail> self = co_await NetworkClientLiver::Current().RequestLiverGetWithIdAsync(
      SignedIn::User().ID(), LifeToken());
  // Without the performer's own record none of the three totals is shown.
  if (!self) co_return;
  // Groups the digits by thousands: 1234567 becomes 1,234,567.
  const std::string fans =
      StringExtensions::Format("{0:#,0}", {std::min(self->Followers, MostFans)});
  SetData({{Texts::VisitorsText(), WithUnit(std::to_string(visitors), Texts::Name2Text())},
           {Texts::GiftAmountsText(), WithUnit(std::to_string(el), Texts::ElText())},
           {Texts::FansNumberText(), WithUnit(fans, Texts::PeopleText()), true}});
}

void LiverInfoSummaryController::SetData(std::vector<LiverInfoSummaryScrollData> rows) {
  // Three rows make the base 732 high and the list 673. No rows still take the height of one, and
  // more than seven that of seven.
  const auto shown = std::clamp<int>(static_cast<int>(rows.size()), 1, MostRowsAtOnce);
  RectTransform::Of(_rtBase)->SetSize(Axis::Vertical, shown * RowHeight);
  RectTransform::Of(_scroll->Owner())->SetSize(Axis::Vertical, shown * RowHeight - FrameHeight);
  // Scrolls from the eighth row on.
  _scroll->Vertical = rows.size() > MostRowsAtOnce;
  _scroll->Refill(std::move(rows));
}

}  // namespace Zorvan
