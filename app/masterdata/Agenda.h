#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "app/masterdata/Term.h"

namespace Zorvan {

// One showing of a venue: it stands there for the hold term and lets visitors in for the open term.
class Course {
 public:
  Course(DateTime startAt, DateTime openAt, DateTime closeAt, DateTime endAt)
      : HoldTerm(startAt, endAt), OpenTerm(openAt, closeAt) {}

  bool IsHolding(DateTime dateTime = ServerDateTime::Now()) const {
    return HoldTerm.IsOpen(dateTime);
  }
  bool IsFinished(DateTime dateTime = ServerDateTime::Now()) const {
    return HoldTerm.IsClose(dateTime);
  }
  bool IsOpen(DateTime dateTime = ServerDateTime::Now()) const { return OpenTerm.IsOpen(dateTime); }
  bool IsClose() const { return OpenTerm.IsClose(); }

  Term HoldTerm;
  Term OpenTerm;
};

// All showings of a venue.
class Agenda {
 public:
  explicit Agenda(std::vector<Course> courses) : Courses(std::move(courses)) {}

  // The first course that has not ended, however far ahead it lies; none when all have.
  const Course* TryGetHoldingSoonCourse(DateTime dateTime = ServerDateTime::Now()) const {
    const auto course =
        std::find_if(Courses.begin(), Courses.end(),
                     [&](const Course& course) { return !course.IsFinished(dateTime); });
    return course == Courses.end() ? nullptr : &*course;
  }
  bool IsHolding(DateTime dateTime = ServerDateTime::Now()) const {
    return std::any_of(Courses.begin(), Courses.end(),
                       [&](const Course& course) { return course.IsHolding(dateTime); });
  }
  bool IsFinished(DateTime dateTime = ServerDateTime::Now()) const {
    return !TryGetHoldingSoonCourse(dateTime);
  }
  bool IsOpen(DateTime dateTime = ServerDateTime::Now()) const {
    return std::any_of(Courses.begin(), Courses.end(),
                       [&](const Course& course) { return course.IsOpen(dateTime); });
  }

  std::vector<Course> Courses;
};

}  // namespace Zorvan
