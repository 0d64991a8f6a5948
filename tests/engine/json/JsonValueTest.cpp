/*
 * Checks that a parsed object keeps its members in order, even those of equal name, and still
 * finds one by name quickly.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "engine/json/JsonValue.h"

namespace Zorvan {
namespace {

TEST(JsonValueTest, MembersKeepTheirOrderAndAreFoundByName) {
  JsonValue value = JsonValue::Parse(R"({"b": 1, "a": 2, "b": 3, "": 4})");
  EXPECT_EQ(value["b"].Number(), 1) << "the first one counts";
  EXPECT_EQ(value[""].Number(), 4);
  EXPECT_TRUE(value["c"].IsNull());
  value.At("c") = 5;
  value.At("a") = 6;
  EXPECT_EQ(value["c"].Number(), 5);
  EXPECT_EQ(value.Write(), R"({"b":1,"a":6,"b":3,"":4,"c":5})");
}

// A small packed file can hold them.
TEST(JsonValueTest, SomebodysManyMembersSlowNobodyDown) {
  constexpr int Many = 100'000;
  std::string text = "{";
  for (int i = 0; i < Many; ++i) text += "\"\":0,";
  const JsonValue value = JsonValue::Parse(text + "\"nodes\":7}");
  const std::clock_t start = std::clock();
  double sum = 0;
  // Going through all members each time would take ten billion steps. The limit counts processor
  // time, so waiting for other programs doesn't use it up.
  for (int i = 0; i < Many; ++i) sum += value["nodes"].Number();
  EXPECT_EQ(sum, 7.0 * Many);
  EXPECT_LT(std::clock() - start, 5 * CLOCKS_PER_SEC);
}

}  // namespace
}  // namespace Zorvan
