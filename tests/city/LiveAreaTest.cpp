#include "app/api/ops/area/AreaApi.h"
#include "app/api/ops/building/BuildingApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

using SetCode = LiverLiveRoomSetResponseCode;

class LiveAreaTest : public PlayerFixture {
 protected:
  static LiverLiveRoomSetResponse Take(Player& player,
                                       LiverLiveRoomSetRequest request = {0, 1, 2}) {
    return player.Ask(LiverApi::LiverLiveRoomSet, request);
  }
  // The tower's rooms that are held by performers, as a visitor reads their doors.
  std::string Doors() {
    std::string doors;
    for (const auto& room : Riku.Ask(BuildingApi::BuildingRoomListPost, {1, 0}).Rooms) {
      if (room.LiverCharacterName.IsEmpty() || room.LiverCharacterName == "みなも放送") continue;
      doors += std::to_string(room.BuildingArea->RoomNumber) + room.LiverCharacterName.Str() +
               room.PortalText.Str() + (room.IsStreaming ? "!" : ".");
    }
    return doors;
  }
};

TEST_F(LiveAreaTest, APerformerHoldsOneRoomUntilItIsGivenUpOrItsTimeIsOver) {
  EXPECT_EQ(Take(Mio).ResponseCode, SetCode::INVALID_LIVER);
  MakePerformer(Mio);
  MakePerformer(Riku);
  EXPECT_EQ(Take(Mio, {0, 9, 1}).ResponseCode, SetCode::LIVE_ROOM_NOT_FOUND);
  EXPECT_EQ(Take(Mio, {0, 1, 1, "not mine"}).ResponseCode, SetCode::LIVER_CUSTOM_ROOM_NOT_FOUND);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverStreamStartPost).ResponseCode,
            LiverStreamStartResponseCode::NOT_REGISTERED_LIVE_ROOM);

  EXPECT_EQ(DateTime::Parse(Take(Mio).ExpiredAt)->ToUtc(), City.Now.AddHours(6));
  EXPECT_EQ(Take(Mio).ResponseCode, SetCode::REGISTERED_LIVE_ROOM_FOUND);
  City.Now = City.Now.AddHours(1);
  Take(Riku);
  Riku.Ask(LiverApi::LiverPortalSet, {"歌"});
  Riku.Ask(LiverApi::LiverStreamStartPost);
  EXPECT_EQ(Doors(), "101みお.102りく歌!");
  EXPECT_EQ(Mio.Ask(BuildingApi::BuildingRecommendListPost, {1}).Recommends.size(), 2u);

  const auto list =
      Mio.Ask(LiverApi::LiverListPost,
              {1, 0, EnumLiverListSortByType::STREAM_START_AT, EnumOrderType::ASC, ""});
  EXPECT_EQ(list.StreamingLiverCount, 1);
  ASSERT_EQ(list.Livers.size(), 1u);
  EXPECT_EQ(list.Livers[0].BuildingArea->RoomNumber, 102);

  EXPECT_EQ(Riku.Ask(LiverApi::LiverLiveRoomUnset).ResponseCode,
            LiverLiveRoomUnsetResponseCode::IN_STREAMING);
  Riku.Ask(LiverApi::LiverStreamForceEndPost);
  Riku.Ask(LiverApi::LiverLiveRoomUnset);
  EXPECT_EQ(Doors(), "101みお.");
  City.Now = City.Now.AddHours(5);
  EXPECT_EQ(Doors(), "");
  EXPECT_EQ(Take(Mio).ResponseCode, SetCode::SUCCESS);
}

TEST_F(LiveAreaTest, OnlyWhatExistsIsListed) {
  EXPECT_EQ(Mio.Ask(BuildingApi::BuildingRoomListPost, {1, 2}).Rooms[0].BuildingArea->RoomNumber,
            200);
  EXPECT_EQ(Mio.Ask(BuildingApi::BuildingRoomListPost, {1, 4}).ResponseCode,
            BuildingRoomListResponseCode::NOT_FOUND_FLOOR);
  EXPECT_EQ(Mio.Ask(BuildingApi::BuildingRoomListPost, {2, 1}).ResponseCode,
            BuildingRoomListResponseCode::NOT_FOUND_BUILDING);
  EXPECT_EQ(Mio.Ask(AreaApi::AreaLiveRoomPost, {{101, 7}}).ResponseCode,
            AreaLiveRoomResponseCode::NOT_EXIST_ROOM_ID);
}

}  // namespace

}  // namespace Zorvan
