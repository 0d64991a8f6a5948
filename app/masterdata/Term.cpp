/*
 * Cuts a term down to the stretch between its breaks that holds the server time, and writes terms
 * as text.
 */
#include "app/masterdata/Term.h"

#include <algorithm>

namespace Zorvan {

Term::Term(DateTime openAt, DateTime closeAt, const std::vector<Term>& breakTerms)
    : Term(openAt, closeAt) {
  const DateTime now = ServerDateTime::Now();
  // Outside the whole term the breaks do not matter, and both ends stay as given.
  if (!IsOpen(now)) return;
  for (const Term& term : breakTerms) {
    const DateTime start = std::max(term.OpenAt, openAt);
    const DateTime end = std::min(term.CloseAt, closeAt);
    if (start > end) continue;
    if (start > CloseAt) return;
    if (now < start) {
      CloseAt = start;
    } else {
      // With a term from day 1 to 30, breaks 5-10 and 20-25 and now 15, OpenAt becomes 10 and then
      // CloseAt 20. The last break that has begun sets OpenAt, so the breaks have to come in order
      // of time.
      OpenAt = end;
    }
  }
}

std::string Term::ToString() const {
  const char* const format = "yyyy/MM/dd H:mm:ss";
  return "OpenAt:" + OpenAt.Format(format) + " CloseAt:" + CloseAt.Format(format);
}

}  // namespace Zorvan
