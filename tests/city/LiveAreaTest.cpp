#include "app/api/ops/area/AreaApi.h"
#include "app/api/ops/building/BuildingApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/api/ops/user/UserApi.h"
#include "engine/graphics/Texture.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/InPlace.h"

namespace Zorvan {

namespace {

using SetCode = LiverLiveRoomSetResponseCode;

class LiveAreaTest : public PlayerFixture {
 protected:
  static std::string Room(int number) {
    return "SESSION_PUBLIC_BUILDING_AREA_" + std::to_string(100'000 + number);
  }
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
  Operator.MakePerformer(Mio);
  Operator.MakePerformer(Riku);
  EXPECT_EQ(Take(Mio, {0, 9, 1}).ResponseCode, SetCode::LIVE_ROOM_NOT_FOUND);
  EXPECT_EQ(Take(Mio, {0, 1, 1, "not mine"}).ResponseCode, SetCode::LIVER_CUSTOM_ROOM_NOT_FOUND);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverStreamStartPost).ResponseCode,
            LiverStreamStartResponseCode::NOT_REGISTERED_LIVE_ROOM);

  // Until the clocks in Japan show 04:59:59.
  EXPECT_EQ(DateTime::Parse(Take(Mio).ExpiredAt)->ToUtc(), DateTime(2026, 4, 1, 19, 59, 59));
  EXPECT_EQ(Take(Mio).ResponseCode, SetCode::REGISTERED_LIVE_ROOM_FOUND);
  City.Now = City.Now.AddHours(1);
  Take(Riku);
  Riku.Ask(LiverApi::LiverPortalSet, {"歌"});
  const InArea there(City.Town, Riku, Room(102));
  Riku.Ask(LiverApi::LiverStreamStartPost);
  EXPECT_EQ(Doors(), "101みお.102りく歌!");
  EXPECT_TRUE(Riku.Ask(UserApi::UserIsLiverPost).IsStreaming);
  EXPECT_FALSE(Mio.Ask(UserApi::UserIsLiverPost).IsStreaming);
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
  City.Now = DateTime(2026, 4, 1, 20, 0, 0, 0, DateTime::Kind::Utc);
  EXPECT_EQ(Doors(), "");
  EXPECT_EQ(Take(Mio).ResponseCode, SetCode::SUCCESS);
  Take(Riku);
  EXPECT_EQ(Doors(), "101みお.102りく歌.") << "what her stream is called";
}

TEST_F(LiveAreaTest, OnlyWhatExistsIsListed) {
  EXPECT_EQ(Mio.Ask(BuildingApi::BuildingRoomListPost, {1, 2}).Rooms[0].BuildingArea->RoomNumber,
            200);
  EXPECT_EQ(Mio.Ask(BuildingApi::BuildingRoomListPost, {1, 4}).ResponseCode,
            BuildingRoomListResponseCode::NOT_FOUND_FLOOR);
  EXPECT_EQ(Mio.Ask(BuildingApi::BuildingRoomListPost, {2, 1}).ResponseCode,
            BuildingRoomListResponseCode::NOT_FOUND_BUILDING);
  EXPECT_EQ(Mio.Ask(AreaApi::AreaLiveRoomPost, {{7}}).ResponseCode,
            AreaLiveRoomResponseCode::NOT_EXIST_ROOM_ID);
  EXPECT_EQ(Mio.Ask(AreaApi::AreaLiveRoomPost, {{101, 7}}).ResponseCode,
            AreaLiveRoomResponseCode::SUCCESS);
}

// Performers may go live wherever they are, and walk on.
TEST_F(LiveAreaTest, AnAudienceIsLedToWhereThePerformerIs) {
  constexpr std::int32_t Riverside = 102, SoloBooth = 203;
  Operator.MakePerformer(Riku);
  Take(Riku);
  // As lists, a profile and the recommendations tell it.
  const auto place = [&] {
    const auto list =
        Mio.Ask(LiverApi::LiverListPost,
                {1, 0, EnumLiverListSortByType::STREAM_START_AT, EnumOrderType::ASC, ""});
    const auto detail = *Mio.Ask(LiverApi::LiverGetPost, {Riku.UserId}).Liver;
    const auto recommended = Mio.Ask(LiverApi::LiverRecommendListPost).RecommendLivers[0];
    EXPECT_EQ(list.Livers[0].MasterAreaId, detail.MasterAreaId);
    EXPECT_EQ(recommended.MasterAreaId, detail.MasterAreaId);
    EXPECT_EQ(list.Livers[0].BuildingArea, detail.BuildingArea);
    EXPECT_EQ(recommended.BuildingArea, detail.BuildingArea);
    return detail.BuildingArea ? detail.BuildingArea->RoomNumber : detail.MasterAreaId;
  };
  EXPECT_EQ(place(), 101);
  EXPECT_EQ(Doors(), "101りく.");
  {
    const InArea there(City.Town, Riku, Riverside);
    Riku.Ask(LiverApi::LiverStreamStartPost);
    EXPECT_EQ(place(), Riverside);
    EXPECT_EQ(Doors(), "101りく.") << "nobody is there";
    City.Now = City.Now.AddSeconds(50);
  }
  EXPECT_EQ(place(), Riverside) << "she is on her way";
  {
    const InArea there(City.Town, Riku, Room(205));
    EXPECT_EQ(place(), 205);
  }
  {
    const InArea there(City.Town, Riku, Room(101));
    EXPECT_EQ(place(), 101);
    EXPECT_EQ(Doors(), "101りく!");
  }
  City.Town.Relay().Advance(61);
  EXPECT_EQ(place(), 0) << "where everybody is alone";
  const InArea there(City.Town, Riku, SoloBooth);
  EXPECT_EQ(place(), 0) << "and where nobody else fits in";
}

// The app says every minute that it is still there.
TEST_F(LiveAreaTest, AStreamThatBrokeOffIsOverUntilItsAppIsBack) {
  const auto beat = [&](double seconds) {
    City.Now = City.Now.AddSeconds(seconds);
    Mio.Ask(UserApi::UserHeartbeatPost);
  };
  Operator.MakePerformer(Mio);
  Take(Mio);
  const InArea there(City.Town, Mio, Room(101));
  Mio.Ask(LiverApi::LiverStreamStartPost);
  beat(60);
  beat(60);
  City.Now = City.Now.AddSeconds(89);
  EXPECT_EQ(Doors(), "101みお!");
  City.Now = City.Now.AddSeconds(1);
  EXPECT_EQ(Doors(), "101みお.");
  beat(30);
  EXPECT_EQ(Doors(), "101みお!");

  // It was in the background for nearly five minutes, and went there a minute after its last sign.
  beat(359);
  EXPECT_EQ(Doors(), "101みお!");

  // One that was away for too long ends its stream; the time away doesn't count.
  beat(390);
  EXPECT_EQ(Doors(), "101みお.");
  EXPECT_EQ(Mio.Ask(LiverApi::LiverStreamForceEndPost).ResponseCode,
            LiverStreamForceEndResponseCode::SUCCESS);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverStreamEndPost).ResponseCode,
            LiverStreamEndResponseCode::NOT_STREAMING);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverStreamStartPost).TodayStreamSeconds, 599);
}

TEST_F(LiveAreaTest, PeopleFindPerformersByNameAndByTheTagsOfTheirProfiles) {
  Operator.MakePerformer(Mio);
  Operator.MakePerformer(Riku);
  Mio.Ask(CharacterApi::CharacterSetProfilePost,
          {.CharacterName = "Mio", .Profile = "歌います #ピアノ #Jazz"});
  Riku.Ask(CharacterApi::CharacterSetProfilePost, {.CharacterName = "Riku", .Profile = "#ピアノ"});
  const std::pair<const char*, const char*> found[] = {{"", "MioRiku"},
                                                       {"rik", "Riku"},
                                                       {" #ピアノ", "MioRiku"},
                                                       {"jazz", "Mio"},
                                                       {"歌", ""},
                                                       {"#ピアノ rik", "Riku"},
                                                       {"＃ピアノ　Ｒｉｋ　", "Riku"},
                                                       {"%", ""}};
  for (const auto& [query, names] : found) {
    std::string all;
    for (const auto& row :
         Riku.Ask(LiverApi::LiverListPost,
                  {10, 0, EnumLiverListSortByType::NAME, EnumOrderType::ASC, query})
             .Livers)
      all += row.CharacterName.Str();
    EXPECT_EQ(all, names) << query;
  }
  EXPECT_EQ(Riku.Ask(LiverApi::LiverRecommendTagPost).Hashtags[0], "#ピアノ");
  const auto recommended = Riku.Ask(LiverApi::LiverRecommendListPost).RecommendLivers;
  ASSERT_EQ(recommended.size(), 1u);
  EXPECT_EQ(recommended[0].CharacterName, "Mio");
}

// The app breaks a long name where the line is full, also within a word.
TEST_F(LiveAreaTest, ABannedWordHidesOnNoDoor) {
  Operator.MakePerformer(Mio);
  Take(Mio);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverPortalSet, {"you are block\nhead"}).ResponseCode,
            LiverPortalSetResponseCode::NG_WORD);
}

TEST_F(LiveAreaTest, BoardsShowWhileTheyAreSwitchedOn) {
  const FileData picture{Texture(8, 8).EncodePng()};
  EXPECT_EQ(Mio.Ask(LiverApi::LiverPosterSetPost, {picture}).ResponseCode,
            LiverPosterSetResponseCode::INVALID_LIVER);
  Operator.MakePerformer(Mio);
  EXPECT_EQ(Mio.Ask(LiverApi::LiverSignboardSet, {picture}).ResponseCode,
            LiverSignboardSetResponseCode::NO_REGISTERED_LIVE_ROOM);
  Take(Mio);
  const auto room = [&] { return Riku.Ask(BuildingApi::BuildingRoomListPost, {1, 1}).Rooms[1]; };
  Mio.Ask(LiverApi::LiverSignboardSwitchPost, {true});
  EXPECT_FALSE(room().IsEnableSignboard) << "without a picture";
  EXPECT_EQ(Mio.Ask(LiverApi::LiverPosterSetPost, {FileData{"no picture"}}).ResponseCode,
            LiverPosterSetResponseCode::INVALID_IMAGE);
  const String poster = Mio.Ask(LiverApi::LiverPosterSetPost, {picture}).ImagePath;
  const String signboard = Mio.Ask(LiverApi::LiverSignboardSet, {picture}).ImagePath;
  const auto hung = [&] {
    return Riku.Ask(BuildingApi::BuildingRecommendListPost, {1}).Recommends[0].PosterImagePath;
  };
  EXPECT_TRUE(room().IsEnableSignboard);
  EXPECT_EQ(room().SignboardImagePath, signboard);
  EXPECT_EQ(hung(), poster);
  EXPECT_FALSE(Mio.Ask(LiverApi::LiverSignboardSwitchPost, {false}).IsEnable);
  Mio.Ask(LiverApi::LiverPosterSwitchPost, {false});
  EXPECT_EQ(room().SignboardImagePath, "");
  EXPECT_EQ(hung(), "");
  EXPECT_EQ(Mio.Ask(LiverApi::LiverSignboardGet).ImagePath, signboard);
}

}  // namespace

}  // namespace Zorvan
