/*
 * Checks that an entry made by the app gets a flower gift's id and name by default, while one read
 * from JSON without them keeps both unset.
 */
#include "app/live/unused/NewLiverHistory.h"

#include <gtest/gtest.h>

#include "engine/json/Json.h"

namespace Zorvan {

namespace {

TEST(NewLiverHistoryTest, OnlyTheAppsOwnEntriesStandForFlowers) {
  const auto visit = EnumUserInteractionType::VISITAREA;
  const LiverHistory own = NewLiverHistory(visit, 5, 0);
  EXPECT_EQ(own.MasterLiverGiftId, 100);
  EXPECT_EQ(own.GiftedItemName, "フラワーギフト");
  EXPECT_EQ(NewLiverHistory(visit, 5, 0, 7, "花束").GiftedItemName, "花束");
  const auto sent = FromJson<LiverHistory>(R"({"type":"VISIT_AREA","createdAt":5,"eL":0})");
  EXPECT_FALSE(sent.MasterLiverGiftId);
  EXPECT_TRUE(sent.GiftedItemName.IsAbsent());
}

}  // namespace

}  // namespace Zorvan
