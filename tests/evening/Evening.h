#pragma once

#include <gtest/gtest.h>

#include <deque>
#include <string>
#include <vector>

#include "engine/store/Database.h"
#include "tests/evening/MortalTown.h"
#include "tests/support/TemporaryFolder.h"
#include "tour/Visitor.h"

namespace Zorvan {

// People who spend an evening in a city that lies on a disk, as it is for those who really come:
// they sign in at the title, own what newcomers own and see all that greets them.
class Evening : public testing::Test {
 protected:
  // Late in the afternoon on a Wednesday.
  Evening();
  void TearDown() override;

  // Somebody's first start of the app, until they are at home. The operator lets performers perform.
  Visitor& Come(const std::string& name, bool isPerformer = false);
  std::deque<Visitor>& People() { return _people; }

  DateTime Now() const;
  // Time in which nobody touches their phone, in long frames.
  void Pass(double seconds);

  std::int64_t Number(const std::string& query, const std::string& value = "");

 private:
  double SecondsPassed() const;

  const TemporaryFolder _disk;
  DateTime _start;
  std::deque<Visitor> _people;

 protected:
  MortalTown Town;
};

}  // namespace Zorvan
