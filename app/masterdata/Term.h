#pragma once

#include <string>
#include <vector>

#include "app/masterdata/ServerDateTime.h"

namespace Zorvan {

// A stretch of time. Both ends belong to it; before it begins it is neither open nor closed.
class Term {
 public:
  Term(DateTime openAt, DateTime closeAt) : OpenAt(openAt), CloseAt(closeAt) {}
  // Only the stretch between the breaks that the server time lies in.
  Term(DateTime openAt, DateTime closeAt, const std::vector<Term>& breakTerms);

  bool IsOpen(DateTime dateTime = ServerDateTime::Now()) const {
    return OpenAt <= dateTime && dateTime <= CloseAt;
  }
  bool IsClose(DateTime dateTime = ServerDateTime::Now()) const { return dateTime > CloseAt; }
  // What never ends closes in a year that is far away: nobody needs to be told of that.
  bool HasEnd() const { return CloseAt.Year() < 2099; }
  std::string ToString() const;
  bool operator==(const Term&) const = default;

  DateTime OpenAt;
  DateTime CloseAt;
};

}  // namespace Zorvan
