/*
 * Shows a performer's streams month by month, newest first. Init clears the display and starts the
 * loading, which asks for one month after another, going back in time. The first month that has
 * streams is shown at once and switches the arrows on, while older ones are added behind it.
 * Moving and drawing read only the loaded list and the selected index, so browsing never waits for
 * the server.
 */
#include "app/live/history/LiverHistoricalRecordController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientLiver.h"
#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/live/history/StreamTimes.h"
#include "app/text/LocalizedText.h"

namespace Zorvan {

namespace {

// Nobody streamed before.
constexpr int FirstYear = 2022;

}  // namespace

void LiverHistoricalRecordController::Init(std::vector<SceneObject*> baseSettings) {
  _baseSettings.assign(baseSettings.begin(), baseSettings.end());
  // Without the top bar nothing is requested either.
  if (!_topUI) return;
  // The arrows stay without effect until ShowLatest, since MoveTo needs a loaded month.
  SetLeftButtonAction(nullptr);
  SetRightButtonAction(nullptr);
  _topUI->SetDayText("");
  _totalTimeText->SetText("");
  if (_noStreamsText) {
    LocalizedText::Show(_noStreamsText, Texts::NoStreamsText);
    _noStreamsText->SetActive(false);
  }
  GetLiverStreamHistoriesAsync().Forget();
}

Task<> LiverHistoricalRecordController::GetLiverStreamHistoriesAsync() {
  _responseList.clear();
  // The days of streams are those of the city.
  DateTime month = LiveSettingUtil::CityTime();
  // The last month asked for is January of FirstYear; one step further gives December of the year
  // before, which ends the loop.
  while (month.Year() >= FirstYear) {
    // There are many, and the performer can do something else meanwhile.
    auto response = co_await NetworkClientLiver::Current().RequestLiverStreamHisotiesAsync(
        {.Year = month.Year(), .Month = month.Month()}, {}, RequestLevel::Notice);
    // The screen may have been closed during the request, and its members must not be touched
    // then.
    if (IsDestroyed()) co_return;
    const bool isEmpty = response.Summaries.empty();
    if (isEmpty && response.Year == FirstYear) break;
    // Months without streams are left out, so the arrows skip them: with streams in March and
    // January only, index 0 is March and 1 is January.
    if (!isEmpty) _responseList.push_back(std::move(response));
    // Testing isEmpty again matters: an empty month right after the first full one finds the size
    // still at 1 and would throw the user back to the latest.
    if (!isEmpty && _responseList.size() == 1) ShowLatest();
    month = month.AddMonths(-1);
  }
  if (!_responseList.empty()) co_return;
  UpdateTopUIDayText();
  if (_noStreamsText) _noStreamsText->SetActive(true);
}

// The older ones come one after the other, which takes a while.
void LiverHistoricalRecordController::ShowLatest() {
  MoveTo(0);
  // Newest first means that left, to the older month, counts up.
  SetLeftButtonAction([this] { MoveTo(_nowSelectMonthData + 1); });
  SetRightButtonAction([this] { MoveTo(_nowSelectMonthData - 1); });
}

// Stops at both ends: with three months, 3 becomes 2 and -1 becomes 0. The list must not be empty,
// as the upper bound would then be -1, below the lower one. The bound is read anew each time, so
// months that have arrived meanwhile can be reached.
void LiverHistoricalRecordController::MoveTo(int month) {
  _nowSelectMonthData = std::clamp(month, 0, static_cast<int>(_responseList.size()) - 1);
  UpdateTopUIDayText();
  ShowMonth();
}

void LiverHistoricalRecordController::UpdateTopUIDayText() {
  // Stands in when no month has been loaded, so that the title isn't left blank.
  const DateTime now = LiveSettingUtil::CityTime();
  int year = now.Year(), month = now.Month();
  if (!_responseList.empty()) {
    year = _responseList[_nowSelectMonthData].Year;
    month = _responseList[_nowSelectMonthData].Month;
  }
  _topUI->SetDayText(Texts::StreamMonthText({year, month}));
}

void LiverHistoricalRecordController::ShowMonth() {
  const LiverStreamHistoriesResponse& month = _responseList[_nowSelectMonthData];
  _totalTimeText->SetText(Texts::TotalMonthlyTimeText() + ": " +
                          StreamTimes::Total(month.TotalStreamSeconds));
  std::vector<LiverHistoricalScrollDataBase> days;
  for (const LiverStreamHistorySummaryData& day : month.Summaries) days.push_back({day});
  _scrollRect->Refill(std::move(days));
}

void LiverHistoricalRecordController::SetBackButtonAction(std::function<void()> action) {
  if (_topUI) _topUI->SetBackButtonEvent(std::move(action));
}

void LiverHistoricalRecordController::SetLeftButtonAction(std::function<void()> action) {
  // The flag tells the arrows apart: true is left, false is right.
  if (_topUI) _topUI->SetButtonEvent(std::move(action), true);
}

void LiverHistoricalRecordController::SetRightButtonAction(std::function<void()> action) {
  if (_topUI) _topUI->SetButtonEvent(std::move(action), false);
}

void LiverHistoricalRecordController::SetTopUIShowState(bool isShown) {
  if (_topUI) _topUI->SetActive(isShown);
}

void LiverHistoricalRecordController::SetBaseSettingsUIShowState(bool isShown) {
  for (const Ref<SceneObject>& object : _baseSettings) {
    // These objects belong to others and may be gone by now.
    if (object) object->SetActive(isShown);
  }
}

void LiverHistoricalRecordController::OnEnterBackButton() {
  if (_topUI) _topUI->OnEnterBackButton();
}

}  // namespace Zorvan
