/*
 * Reads ids from a list and writes them into a delete request, where each digit must survive: the
 * first has 26, and a double keeps about 17.
 */
#include <gtest/gtest.h>

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "engine/json/Json.h"

namespace Zorvan {
namespace {

TEST(Text2EmoteRecordsTest, IdsThatADoubleWouldDistortTravelUnchanged) {
  for (const std::string id : {"12345678901234567890123456", "1234567890123456.25", "0"}) {
    const auto list = FromJson<Text2EmoteListResponse>(R"({"responseCode":"0","details":[{"id":)" +
                                                       id + R"(,"value":"hi","createdAt":""}]})");
    const Text2EmoteDeleteRequest request{.Id = list.Details[0].Id};
    EXPECT_EQ(ToJson(request), R"({"id":)" + id + "}");
  }
}

}  // namespace
}  // namespace Zorvan
