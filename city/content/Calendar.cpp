#include "city/content/Calendar.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "city/store/CityDay.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// A stand-in is a date far away. Its day counts terms and their ends, its minutes the days to add, and
// its milliseconds the minutes on top of those.
constexpr int StandInYear = 9000;
constexpr int LongestDelay = 1000;

const DateTime LongAgo(2024, 1, 1, 0, 0, 0, 0, DateTime::Kind::Utc);
const DateTime FarAhead(2900, 1, 1, 0, 0, 0, 0, DateTime::Kind::Utc);
constexpr int Ages = 100'000;

// None for an empty text, for anything left behind the number, and for numbers outside 0 to
// `most`.
std::optional<int> ReadNumber(std::string_view text, int most) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool isWhole = error == std::errc() && end == text.data() + text.size();
  return isWhole && number >= 0 && number <= most ? std::optional(number) : std::nullopt;
}

// "13:30" as minutes; 0 for no text.
std::optional<int> ReadHour(std::string_view text) {
  if (text.empty()) return 0;
  const auto colon = text.find(':');
  if (colon == text.npos) return std::nullopt;
  const auto hours = ReadNumber(text.substr(0, colon), 23);
  const auto minutes = ReadNumber(text.substr(colon + 1), 59);
  return hours && minutes ? std::optional(*hours * 60 + *minutes) : std::nullopt;
}

}  // namespace

Calendar::Calendar(List<CalendarTerm> terms, const std::vector<std::string>& openSeasons)
    : _terms(std::move(terms)) {
  for (std::string_view season : openSeasons) {
    const bool isClosed = season.starts_with('-');
    if (isClosed) season.remove_prefix(1);
    // The term is changed where it stands, so all keep their places. If a season is given both
    // with and without the minus, the last one counts.
    const auto term = std::ranges::find_if(
        _terms.Edit(), [&](const CalendarTerm& one) { return one.Name.View() == season; });
    if (term == _terms.Edit().end()) throw std::runtime_error("The calendar has no \"" + std::string(season) + "\"");
    *term = {term->Name, isClosed ? FarAhead : LongAgo, Ages, Ages, 0};
  }
}

DateTime Calendar::FirstStandIn() {
  static const DateTime first(StandInYear, 1, 1, 0, 0, 0, 0, DateTime::Kind::Utc);
  return first;
}

std::optional<DateTime> Calendar::Read(std::string_view text) const {
  if (!text.starts_with('@')) return std::nullopt;
  text.remove_prefix(1);
  int days = 0, minutes = 0;
  if (const auto plus = text.find('+'); plus != text.npos) {
    const std::string_view delay = Utf8::Trim(text.substr(plus + 1));
    const auto blank = std::min(delay.find(' '), delay.size());
    const auto whole = ReadNumber(delay.substr(0, blank), LongestDelay);
    const auto rest = ReadHour(Utf8::Trim(delay.substr(blank)));
    if (!whole || !rest) return std::nullopt;
    days = *whole;
    minutes = *rest;
    text = Utf8::Trim(text.substr(0, plus));
  }
  const bool isEnd = text.ends_with(" end");
  if (isEnd) text = Utf8::Trim(text.substr(0, text.size() - 4));
  for (std::size_t i = 0; i < _terms.size(); ++i) {
    if (_terms[i].Name.View() == text) {
      // With the market second in the list, "@market end + 2 13:30" gives day 2 * 1 + 1 = 3, 2
      // minutes and 810 milliseconds: 9000-01-04 00:02:00.810.
      return FirstStandIn().AddDays(static_cast<double>(2 * i + isEnd)).AddMinutes(days) +
             TimeSpan::FromMilliseconds(minutes);
    }
  }
  return std::nullopt;
}

DateTime Calendar::WorkOut(DateTime date, DateTime now) const {
  if (date < FirstStandIn()) return date;
  const TimeSpan code = date - FirstStandIn();
  const auto place = static_cast<std::size_t>(code.Days());
  // Those who mean "never" write the last day of all.
  if (place / 2 >= _terms.size()) return date;
  const CalendarTerm& term = _terms[place / 2];
  const Span span = Time(term, CurrentTime(term, now));
  // The way back: day 3 is the end of term 1, 2 minutes are 2 days, and 810 milliseconds are 810
  // minutes, or 13:30.
  return (place % 2 ? span.Until : span.From)
      .AddDays(code.Hours() * 60 + code.Minutes())
      .AddMinutes(static_cast<double>(code.Ticks / TimeSpan::PerMillisecond % 60'000));
}

// Goes column by column, and needs a list of records. Lists and records inside a row are not
// entered.
void Calendar::WorkOut(const FieldType& listType, void* list, DateTime now) const {
  const HolderAccess& rows = *listType.Access;
  for (const RecordInfo::Field& field : listType.Element->Record().Fields()) {
    const FieldType& type = *field.Info->Type;
    if (type.Kind == FieldKind::String) {
      for (std::size_t i = 0; i < rows.Count(list); ++i) {
        auto& text = *static_cast<String*>(const_cast<void*>(field.In(rows.At(list, i))));
        if (const auto date = Read(text)) text = WorkOut(*date, now).Format("O");
      }
      continue;
    }
    const bool isOptional = type.Kind == FieldKind::Optional;
    if ((isOptional ? type.Element : &type)->Kind != FieldKind::DateTime) continue;
    for (std::size_t i = 0; i < rows.Count(list); ++i) {
      const void* value = field.In(rows.At(list, i));
      if (isOptional && !type.Access->HasValue(value)) continue;
      if (isOptional) value = type.Access->At(value, 0);
      auto& date = *static_cast<DateTime*>(const_cast<void*>(value));
      // Rows that come from no file have no time zone either.
      date = WorkOut(CityDay::Moment(date), now);
    }
  }
}

// Results depend on the time only through CurrentTime, which moves on when a term ends, not when
// it begins. So the span runs from the latest end behind to the nearest one ahead.
Calendar::Span Calendar::SpanAround(DateTime now) const {
  Span span{DateTime::MinValue(), DateTime::MaxValue()};
  for (const CalendarTerm& term : _terms) {
    const int current = CurrentTime(term, now);
    if (current > 0) span.From = std::max(span.From, Time(term, current - 1).Until);
    span.Until = std::min(span.Until, Time(term, current).Until);
  }
  return span;
}

Calendar::Span Calendar::Time(const CalendarTerm& term, int number) {
  // The 1.0 comes first so that the product is not worked out in int, where it could overflow.
  const DateTime from = term.EveryDays ? term.FirstAt.AddDays(1.0 * term.EveryDays * number)
                                       : term.FirstAt.AddMonths(12 * number);
  return {from, from.AddDays(term.Days).AddHours(term.Hours)};
}

int Calendar::CurrentTime(const CalendarTerm& term, DateTime now) {
  const double period = term.EveryDays ? term.EveryDays : 366;
  // Starts one early and lets the loop catch up. Every 7 days for 2 days, on day 15: 15 / 7 - 1 =
  // 1, which ended on day 9, so the answer is 2, from day 14 to 16.
  int number = std::max(0, static_cast<int>((now - term.FirstAt).TotalDays() / period) - 1);
  while (Time(term, number).Until <= now) ++number;
  return number;
}

}  // namespace Zorvan
