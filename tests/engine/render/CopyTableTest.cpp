/*
 * Follows what a table of copies keeps and drops once its 20 bytes are exceeded. Drawing fills the
 * copy of an original, a sweep follows each picture, and a copy found unfilled shows that the
 * former one was dropped.
 */
#include "engine/render/gl/CopyTable.h"

#include <gtest/gtest.h>

namespace Zorvan {
namespace {

struct Copy {
  std::size_t Bytes() const { return 10; }
  bool IsFilled = false;
};

struct CopyTableTest : testing::Test {
  // Tells whether it had to be made anew.
  bool Draw(const std::shared_ptr<int>& original) {
    return !std::exchange(Copies.Of(original).IsFilled, true);
  }
  void Pictures(int count, const std::shared_ptr<int>& shown) {
    for (int i = 0; i < count; ++i) {
      Draw(shown);
      Copies.Sweep();
    }
  }

  CopyTable<int, Copy> Copies{20};
  const std::shared_ptr<int> Left = std::make_shared<int>(), Behind = std::make_shared<int>(),
                             Shown = std::make_shared<int>();
};

TEST_F(CopyTableTest, WhatWasNotDrawnForAWhileGoesTheOldestFirstWhenThereIsTooMuch) {
  Draw(Left);
  Pictures(1, Shown);
  Draw(Behind);
  Pictures(60, Shown);
  // Three copies of 10 bytes are too much for 20. This draw refreshes Left, which leaves Behind
  // the longest undrawn when the next 200 sweeps come.
  EXPECT_FALSE(Draw(Left)) << "somebody only turned around";
  Pictures(200, Shown);
  EXPECT_FALSE(Draw(Left));
  EXPECT_FALSE(Draw(Shown));
  EXPECT_TRUE(Draw(Behind));
}

TEST_F(CopyTableTest, WhatFitsStaysHoweverLongItWasNotDrawn) {
  Draw(Left);
  Pictures(1000, Shown);
  EXPECT_FALSE(Draw(Left));
}

}  // namespace
}  // namespace Zorvan
