#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/record/Record.h"

namespace Zorvan {

// Something that comes back. Without `everyDays` it does so once a year. It lasts for its days and,
// on top of those, its hours.
struct CalendarTerm {
  RECORD(CalendarTerm,
         (String, Name, Required), (DateTime, FirstAt, Required), (int32_t, EveryDays),
         (int32_t, Days), (int32_t, Hours));
};

// The tables name a term in the place of a date, and the calendar works out when that is: the term
// that is under way, or else the next one.
class Calendar {
 public:
  Calendar() = default;
  explicit Calendar(List<CalendarTerm> terms) : _terms(std::move(terms)) {}
  // These terms are under way at all times, and never those with a minus before them. Throws for one that there isn't.
  Calendar(List<CalendarTerm> terms, const std::vector<std::string>& openSeasons);

  // "@market" is the beginning of a term, "@market end" its end; "+ 2" behind that adds days, and
  // "+ 2 13:30" hours too. What it gives is no date yet, but stands for one. None when the text names no term.
  std::optional<DateTime> Read(std::string_view text) const;
  // What a stand-in means at this time; dates stay as they are.
  DateTime WorkOut(DateTime date, DateTime now) const;
  // In all rows of a list, also where a text as a whole names a term.
  void WorkOut(const FieldType& listType, void* list, DateTime now) const;

  struct Span {
    DateTime From, Until;
  };
  // How long what was worked out at this time holds.
  Span SpanAround(DateTime now) const;

 private:
  static DateTime FirstStandIn();
  // Of the term's first time, its second and so on.
  static Span Time(const CalendarTerm& term, int number);
  // The first that has not ended.
  static int CurrentTime(const CalendarTerm& term, DateTime now);

  List<CalendarTerm> _terms;
};

}  // namespace Zorvan
