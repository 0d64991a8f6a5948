/*
 * Checks how the client decides from the server's room lists whether an area or a building room is
 * in use.
 */
#include "app/api/ops/building/BuildingArea.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {
namespace {

using NetworkClientAreaTest = ClientFixture;

TEST_F(NetworkClientAreaTest, AnAreaIsInUseWhileThePerformerIsThere) {
  // The row says that nothing is streaming, yet area 4 counts as used because it is listed; area 5
  // is not listed.
  Serve(
      R"({"responseCode":"0","liveRooms":[{"masterAreaId":4,"isStreaming":false,"portalText":""}]})");
  EXPECT_TRUE(ResultOf(Client->IsInUsedAreaAsync(4)));
  EXPECT_FALSE(ResultOf(Client->IsInUsedAreaAsync(5)));
  Serve(R"({"responseCode":"160301"})");
  EXPECT_EQ(Finish(Client->IsInUsedAreaAsync(4)), TaskStatus::Canceled);
  EXPECT_TRUE(Dialogs.Questions.empty());
}

TEST_F(NetworkClientAreaTest, ABuildingRoomIsFoundByItsIdAlone) {
  const auto room = [](std::string id, std::string performer) {
    return R"({"buildingArea":{"id":)" + id + R"(,"floorNumber":2},"isStreaming":true,)" +
           R"("liverCharacterName":")" + performer +
           R"(","portalText":"","signboardImagePath":"","isEnableSignboard":false})";
  };
  // 4294967297 is 2^32 + 1, so an id cut to 32 bits would wrongly match 1. Id 2 has two rows, and
  // the named second one does not make it used when the first has no performer.
  Serve(R"({"responseCode":"0","rooms":[)" + room("4294967297", "A") + "," + room("2", "") + "," +
        room("2", "B") + "]}");
  const auto isUsed = [&](std::int64_t id) {
    return ResultOf(
        Client->IsInUsedBuildingRoomAsync({.Id = id, .MasterBuildingId = 9, .FloorNumber = 2}));
  };
  EXPECT_TRUE(isUsed(4294967297));
  EXPECT_EQ(Requests.back().Body, R"({"masterBuildingId":9,"floorNumber":2})");
  EXPECT_FALSE(isUsed(1));
  EXPECT_FALSE(isUsed(2));
}

}  // namespace
}  // namespace Zorvan
