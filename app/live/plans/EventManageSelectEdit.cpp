/*
 * Fills one scroll list with either the days of a month that have events or the events of a single
 * day. For months, Initialize keeps the area and the current city time, and each arrow moves an
 * offset that ShowMonth turns into the month to request. SetDayEventAsync takes its area and day
 * from a row instead and leaves that offset alone. Both turn the server's records into the same
 * row type through the ToRow overloads, with times converted to city time.
 */
#include "app/live/plans/EventManageSelectEdit.h"

#include "app/api/facade/NetworkClientEvent.h"
#include "app/api/ops/forumevent/ForumEventRecords.h"
#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// Names only the first moderator; with three of them, the text for "and others" stands for the
// other two.
std::string ModeratorsOf(const ForumEventDetail& event) {
  if (event.Moderators.empty()) return Texts::EventNoModeratorText();
  const String& first = event.Moderators[0].CharacterName;
  return event.Moderators.size() == 1 ? first.Str() : Texts::EventModeratorAndOthersText({first});
}

// Needs a day that has a FirstEvent. With a Count of 3, the info gives the start of the first
// event and 2 more; with 1, just the start.
EventForumEditScrollData ToRow(const ForumEventGetListByMonthResponseResult& day,
                               std::int32_t areaId) {
  const DateTime date = LiveSettingUtil::ToCityTime(day.Date);
  const DateTime start = LiveSettingUtil::ToCityTime(day.FirstEvent->StartAt);
  return {.areaId = areaId,
          .date = date,
          .eventCount = day.Count,
          .eventInfo = day.Count > 1 ? Texts::EventFromAndMoreText({start, day.Count - 1})
                                     : Texts::EventFromText({start}),
          .eventTitle = Texts::EventDayText({date.Day(), date.Format("ddd")})};
}

// A row for a single event carries the id by which it is opened, and leaves the date and the count
// at their defaults.
EventForumEditScrollData ToRow(const ForumEventDetail& event) {
  return {.areaId = event.AreaId,
          .eventId = event.ForumEventId,
          .eventInfo = ModeratorsOf(event),
          .eventTitle = Texts::EventTermText({LiveSettingUtil::ToCityTime(event.StartAt),
                                              LiveSettingUtil::ToCityTime(event.EndAt)})};
}

}  // namespace

void EventManageSelectEdit::OnCreate() {
  LocalizedText::Show(_nonText, Texts::EventNoneThisMonthText);
  LocalizedText::Show(_clockText, Texts::EventCityTimeText);
  _clockText->SetActive(!LiveSettingUtil::IsDeviceOnCityTime());
  _leftButton->AddClickWithAnimation([this] { SelectToMonth(false); }, Se::Select);
  _rightButton->AddClickWithAnimation([this] { SelectToMonth(true); }, Se::Select);
}

void EventManageSelectEdit::Initialize(const MasterArea& area) {
  _titleText->SetText(Localized(area.Name, area.NameEn));
  _areaId = area.Id;
  // Stays fixed while months are turned, so that each offset counts from the same day.
  _today = LiveSettingUtil::CityTime();
  _dateIndex = 0;
  ShowMonth();
}

void EventManageSelectEdit::SelectToMonth(bool isNext) {
  _dateIndex += isNext ? 1 : -1;
  ShowMonth();
}

void EventManageSelectEdit::ShowMonth() {
  // From a day in November, an offset of 3 gives February of the next year, which is why the
  // request takes both month and year from here.
  const DateTime month = _today.AddMonths(_dateIndex);
  _dayText->SetText(Texts::EventMonthText({month}));
  SetMonthEventAsync(_areaId, month).Forget();
}

Task<> EventManageSelectEdit::SetMonthEventAsync(std::int32_t areaId, DateTime date) {
  const auto days = co_await NetworkClientEvent::Current().RequestForumEventGetListByMonth(
      areaId, date.Month(), date.Year(), LifeToken());
  std::vector<EventForumEditScrollData> rows;
  for (const auto& day : days) rows.push_back(ToRow(day, areaId));
  _nonParent->SetActive(rows.empty());
  _eventScroll->Refill(std::move(rows));
}

Task<> EventManageSelectEdit::SetDayEventAsync(EventForumEditScrollData selectData) {
  const DateTime day = selectData.date;
  // Without a master record the title has an empty name, but the events are still requested.
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(selectData.areaId);
  _titleText->SetText(
      Texts::EventDayTitleText({area ? Localized(area->Name, area->NameEn) : "", day}));
  _dateParent->SetActive(false);
  // Only the month list switches this on; a day without events just gives an empty list.
  _nonParent->SetActive(false);
  const auto events = co_await NetworkClientEvent::Current().RequestForumEventGetListByDate(
      selectData.areaId, day.Month(), day.Year(), day.Day(), LifeToken());
  std::vector<EventForumEditScrollData> rows;
  for (const ForumEventDetail& event : events) rows.push_back(ToRow(event));
  _eventScroll->Refill(std::move(rows));
}

}  // namespace Zorvan
