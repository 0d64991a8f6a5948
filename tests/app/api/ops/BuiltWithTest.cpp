/*
 * Checks that requests built in code start with a page size, while requests read from JSON keep
 * only what the JSON said. The first test writes default requests and looks for the limit in the
 * text, the second reads them back the other way.
 */
#include <gtest/gtest.h>

#include "app/api/ops/BuiltWith.h"
#include "app/api/ops/badge/BadgeRecords.h"
#include "app/api/ops/character/CharacterSearchRecords.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "app/api/ops/photocontest/PhotoContestCampaignRecords.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/api/ops/specialevent/SpecialEventRecords.h"
#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "engine/json/Json.h"

namespace Zorvan {
namespace {

TEST(BuiltWithTest, ARequestThatIsBuiltWithoutAPageSizeAsksForOne) {
  const std::pair<std::string, int> cases[] = {
      {ToJson(LiverListRequest()), 50},
      {ToJson(LiverListenersRequest()), 20},
      {ToJson(LiverListenerDetailRequest()), 20},
      {ToJson(SpecialEventRequest()), 10},
      {ToJson(PhotoContestCampaignGetAppliedPostRequest()), 100},
      {ToJson(RiddleRoomListRequest()), 10},
      {ToJson(GiftSendableListRequest()), 1000},
      {ToJson(GiftReceivedListRequest()), 100},
      {ToJson(CharacterGetCharacterIdByNamesRequest()), 100},
      {ToJson(CharacterSearchByNameRequest()), 100},
      {ToJson(ContactListRequest()), 100},
      {ToJson(ContactPendingApprovalListRequest()), 100},
      {ToJson(BadgeListRequest()), 100},
      {ToJson(Text2EmoteListRequest()), 10}};
  for (const auto& [json, limit] : cases) {
    // The pattern has 8 characters, so the number starts at + 8. atoi stops at the first character
    // that isn't a digit: "limit":50, gives 50.
    const std::size_t at = json.find("\"limit\":");
    ASSERT_NE(at, json.npos) << json;
    EXPECT_EQ(std::atoi(json.c_str() + at + 8), limit) << json;
  }
  // A limit of 0 that is given on purpose is written as it is and not replaced by the usual 100.
  EXPECT_EQ(ToJson(BadgeListRequest{.Limit = 0}), R"({"limit":0,"offset":0})");
}

TEST(BuiltWithTest, ARequestThatIsReadHoldsOnlyWhatWasSent) {
  // This Limit is a plain number, so a missing key shows as 0. The one of ContactListRequest is
  // optional, and there both a missing key and null leave it empty.
  EXPECT_EQ(FromJson<BadgeListRequest>("{}").Limit, 0);
  EXPECT_FALSE(FromJson<ContactListRequest>("{}").Limit.has_value());
  EXPECT_FALSE(FromJson<ContactListRequest>(R"({"limit":null})").Limit.has_value());
  EXPECT_EQ(FromJson<ContactListRequest>(R"({"limit":7})").Limit, 7);
}

}  // namespace
}  // namespace Zorvan
