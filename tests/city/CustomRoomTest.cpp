/*
 * Checks the rooms performers furnish for themselves: which are accepted, who may change them and
 * what visitors then see. The fixture makes Mio a performer, and she creates rooms through the API
 * while Riku serves as the stranger and the visitor. Room gives a valid request that the tests
 * fill with objects or spoil in one place. Items are taken away or deleted behind the API to see
 * how rooms cope with the loss.
 */
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/item/ItemApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

class CustomRoomTest : public PlayerFixture {
 protected:
  CustomRoomTest() {
    // Without this, creating a room gives INVALID_LIVER, as it does for Riku below. Item 6102 is
    // taken away so that a style can name something Mio lacks.
    Operator.MakePerformer(Mio);
    Operator.TakeAway({6102});
  }

  static LiverCustomRoomObject Object(const std::string& item, std::int32_t master) {
    return {item, master, LiverCustomRoomPosition(), LiverCustomRoomRotation()};
  }
  static LiverCustomRoomCreateRequest Room(std::vector<LiverCustomRoomObject> objects = {}) {
    return {"", 1, objects, {}, LiverCustomRoomStyle{6101, 6201, 3}};
  }
};

TEST_F(CustomRoomTest, OnlyWhatVisitorsCanBuildIsKept) {
  using Code = LiverCustomRoomCreateResponseCode;
  const auto bed = Object(Mio.Item(6003), 6003);
  // Changes one thing in a copy of the valid room, so that a refusal can have no other reason.
  const auto with = [](auto change) {
    auto room = Room();
    change(room);
    return room;
  };
  // Object 6011 is accepted without an item id, but not with the bed's, which belongs to 6003. One
  // bed can't stand twice, nor can Riku's stand in Mio's room.
  const std::pair<LiverCustomRoomCreateRequest, Code> cases[] = {
      {Room({bed, Object("", 6011)}), Code::SUCCESS},
      {Room({bed, bed}), Code::INVALID_OBJECT},
      {Room({Object(Riku.Item(6003), 6003)}), Code::INVALID_OBJECT},
      {Room({Object(bed.ItemId, 6011)}), Code::INVALID_OBJECT},
      {Room({Object(Mio.Item(3031), 3031)}), Code::INVALID_OBJECT},
      {with([](auto& room) { room.MasterLiverRoomCustomizeSettingId = 99; }), Code::INVALID_OBJECT},
      {with([](auto& room) {
         room.Style = LiverCustomRoomStyle{1, 6201};
       }),
       Code::INVALID_OBJECT},
      {with([](auto& room) {
         room.Style = LiverCustomRoomStyle{6102, 6201};
       }),
       Code::INVALID_OBJECT},
      {with([](auto& room) { room.Name = std::string(41, 'a'); }), Code::NAME_LIMIT_EXCEEDED}};
  for (const auto& [room, code] : cases) {
    EXPECT_EQ(Mio.Ask(LiverApi::LiverCustomRoomCreatePost, room).ResponseCode, code)
        << ToJson(room);
  }
  // Of all these requests the first alone was accepted, so a list of one shows that the refused
  // ones left nothing behind.
  EXPECT_EQ(Mio.Ask(LiverApi::LiverCustomRoomGetListPost, {0, 10}).LiverCustomRooms.size(), 1u);
  EXPECT_EQ(Riku.Ask(LiverApi::LiverCustomRoomCreatePost, Room()).ResponseCode,
            Code::INVALID_LIVER);
}

// An app also falls back to it where another one has gone.
TEST_F(CustomRoomTest, TheFirstFloorCanAlwaysComeBack) {
  // Mio no longer has 6104 but may still change to it, unlike 6102, which is refused above.
  Operator.TakeAway({6104});
  const auto room = Mio.Ask(LiverApi::LiverCustomRoomCreatePost, Room()).LiverCustomRoom;
  EXPECT_EQ(Mio.Ask(LiverApi::LiverCustomRoomUpdatePost,
                    {.LiverCustomRoomId = room->Id, .Style = LiverCustomRoomStyle{6104, 6201}})
                .ResponseCode,
            LiverCustomRoomUpdateResponseCode::SUCCESS);
}

TEST_F(CustomRoomTest, EverybodySeesItAndOnlyItsOwnerChangesIt) {
  const auto room =
      Mio.Ask(LiverApi::LiverCustomRoomCreatePost, Room({Object(Mio.Item(6003), 6003)}))
          .LiverCustomRoom;
  // Asks anew at each call, so every check below sees the room as Riku would get it at that
  // moment.
  const auto seen = [&] {
    return *Riku.Ask(LiverApi::LiverCustomRoomGetPost, {room->Id}).LiverCustomRoom;
  };
  // Riku must be a performer first, so that INVALID_TARGET comes from the room not being his or
  // hers.
  Operator.MakePerformer(Riku);
  EXPECT_EQ(Riku.Ask(LiverApi::LiverCustomRoomUpdatePost, {room->Id, "mine"}).ResponseCode,
            LiverCustomRoomUpdateResponseCode::INVALID_TARGET);

  // It is chosen by its name, and has none until it is saved.
  const auto listed = [&] {
    return Mio.Ask(LiverApi::LiverCustomRoomGetListPost, {0, 10}).LiverCustomRooms[0].Name;
  };
  EXPECT_EQ(listed(), "自分の配信ルーム");
  Mio.Ask(LiverApi::LiverCustomRoomUpdatePost, {room->Id, "舞台"});
  EXPECT_EQ(listed(), "舞台");
  EXPECT_EQ(seen().Name, "舞台");
  EXPECT_GT(seen().UpdatedAt, room->UpdatedAt);
  // The update carried just an id and a name, and the object has to survive it.
  EXPECT_EQ(seen().Objects.size(), 1u);

  // Kept from before the deletion, as the next read is expected to show a later time. The row goes
  // straight from the table, with no request that changes the room.
  const DateTime named = seen().UpdatedAt;
  City.Town.Edit([&](Database& db) {
    db.Run("DELETE FROM items WHERE item_id = ?", room->Objects[0].ItemId);
  });
  // Those who are there already hear of it too, and only once.
  const auto emptied = seen();
  EXPECT_EQ(emptied.Objects.size(), 0u);
  EXPECT_GT(emptied.UpdatedAt, named);
  // A second read finds nothing more to remove, so the time must stand still, or apps would take
  // each look for a change.
  EXPECT_EQ(seen().UpdatedAt, emptied.UpdatedAt);
}

}  // namespace

}  // namespace Zorvan
