/*
 * Shows one month as a grid of buttons and remembers the picked day. The cells are made once in
 * OnCreate; SetCalendar relabels them for another month and picks a day through Decide, the same
 * path that a tap takes.
 */
#include "app/live/plans/EventManageCalendar.h"

#include "app/masterdata/Localized.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

// Six weeks, because a month of 31 days that begins on a Saturday needs 6 + 31 = 37 cells, and
// five weeks have only 35.
constexpr int DaysOfWeek = 7, ShownWeeks = 6;
constexpr Color EnableTextColor = Color::Rgb(0x0B282C), EnableButtonColor = Color::Rgb(0xB280D0);

void Paint(Button& day, Color ground, Color text) {
  day.Get<Image>()->SetColor(ground);
  day.Label()->SetColor(text);
}

}  // namespace

void EventManageCalendar::OnCreate() {
  for (int weekday = 0; weekday < DaysOfWeek; ++weekday) AddWeekday(weekday);
  for (int day = 0; day < DaysOfWeek * ShownWeeks; ++day) AddDay();
}

void EventManageCalendar::AddWeekday(int weekday) {
  auto* text = CreateUi("weekday", _weekdays)->Add<Text>();
  Theme::Style(text, TextRole::Caption);
  text->SetAlignment(HorizontalAlignment::Center);
  text->Owner()->Add<LocalizedText>([weekday] {
    // The year 2023 began on a Sunday.
    return DateTime(2023, 1, 1 + weekday).Format("ddd", IsJapaneseChosen());
  });
  if (weekday == 0) text->SetColor(Theme::Current().Danger);
}

void EventManageCalendar::AddDay() {
  auto* day = CreateWidget<Button>("day", _days);
  Theme::Style(day, ButtonStyle::Quiet);
  // Cells beside the month are blank.
  day->Colors.Disabled = Color::White();
  _dayButtons.push_back(day);
}

void EventManageCalendar::SetCalendar(DateTime selectDateTime) {
  _selectDate = selectDateTime;
  // Forgotten before the cells are repainted, since the old pick belongs to the month shown
  // before.
  _picked = nullptr;
  // Goes back to the first of the month: for the 15th that is 14 days. The time of day stays, and
  // so the dates of the cells carry it too.
  const DateTime first = selectDateTime.AddDays(1 - selectDateTime.Day());
  const int start = first.DayOfWeek();
  const int count = DateTime::DaysInMonth(first.Year(), first.Month());
  for (int i = 0; i < static_cast<int>(_dayButtons.size()); ++i) {
    Button& day = *_dayButtons[i];
    // If the month begins on a Wednesday, start is 3: cell 3 gets 1, while cell 2 gets 0 and stays
    // blank.
    const int number = i - start + 1;
    const bool isDay = number >= 1 && number <= count;
    day.SetLabel(isDay ? std::to_string(number) : "");
    day.SetInteractable(isDay);
    // The cells are reused for each month. Without this a tap would also run the listeners of
    // earlier months and pick their dates.
    day.OnClick.RemoveAllListeners();
    Paint(day, Color::White(), EnableTextColor);
    if (!isDay) continue;
    const DateTime date = first.AddDays(number - 1);
    day.AddClickSeEvent(Se::Select);
    day.OnClick.AddListener([this, &day, date] { Decide(day, date); });
    if (number == selectDateTime.Day()) Decide(day, date);
  }
}

void EventManageCalendar::Decide(Button& day, DateTime date) {
  // The old pick is cleared before the new one is painted. The other way round, a second tap on
  // the same day would wipe out its colour.
  if (_picked) Paint(*_picked, Color::White(), EnableTextColor);
  Paint(day, EnableButtonColor, Color::White());
  day.Select();
  _picked = &day;
  _selectDate = date;
}

}  // namespace Zorvan
