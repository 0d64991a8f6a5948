#include "app/core/util/CollectionExtensions.h"

#include <gtest/gtest.h>

#include <set>

namespace Zorvan {
namespace {

TEST(CollectionExtensionsTest, TheRemainderHasTheDivisorsSign) {
  const int cases[][3] = {{7, 5, 2},  {-1, 5, 4}, {-6, 5, 4},         {-5, 5, 0},
                          {3, -5, -2}, {0, 0, 0}, {INT_MIN, -1, 0}, {-5, 4, 3}};
  for (const auto& [value, by, expected] : cases) EXPECT_EQ(Mod(value, by), expected) << value;
}

TEST(CollectionExtensionsTest, ReadsListsBeyondTheirEnds) {
  const std::vector<int> list{1, 2, 3};
  const struct {
    int Index, Nearest, OrDefault, Rounded;
  } cases[] = {{-2, 1, 0, 2}, {-1, 1, 0, 3}, {0, 1, 1, 1}, {2, 3, 3, 3}, {3, 3, 0, 1},
               {7, 3, 0, 2}};
  for (const auto& [index, nearest, orDefault, rounded] : cases) {
    EXPECT_EQ(SafeGet(list, index), nearest) << index;
    EXPECT_EQ(GetElementAtOrDefault(list, index), orDefault) << index;
    EXPECT_EQ(GetRounded(list, index), rounded) << index;
  }
  const std::vector<int> none;
  EXPECT_EQ(SafeGet(none, 0), 0);
  EXPECT_THROW(GetRounded(none, 0), std::out_of_range);
}

TEST(CollectionExtensionsTest, FindsTheFirstOrNothing) {
  const std::vector<int> list{4, 5, 5};
  EXPECT_EQ(FindIndex(list, 5), 1);
  EXPECT_EQ(FindIndex(list, 6), -1);
}

TEST(CollectionExtensionsTest, AnyElementCanCome) {
  App app;
  const App::Scope scope(app);
  const std::vector<int> list{1, 2, 3};
  std::set<int> seen;
  for (int i = 0; i < 200; ++i) seen.insert(GetRandom(list));
  EXPECT_EQ(seen, std::set<int>({1, 2, 3}));
  EXPECT_EQ(GetRandom(std::vector<int>()), 0);
}

}  // namespace
}  // namespace Zorvan
