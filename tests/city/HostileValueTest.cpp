#include <limits>

#include "app/api/ops/myroom/MyroomApi.h"
#include "city/server/AllOperations.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

// What a hostile player fills every field of every request with.
struct Values {
  std::string Text;
  std::int64_t Number;
};

std::string JsonOf(const RecordInfo& info, const Values& values);

std::string JsonOf(const FieldType& type, const Values& values) {
  std::string text;
  switch (type.Kind) {
    case FieldKind::Int32:
      return std::to_string(std::clamp<std::int64_t>(values.Number,
                                                     std::numeric_limits<std::int32_t>::min(),
                                                     std::numeric_limits<std::int32_t>::max()));
    case FieldKind::Int64:
    case FieldKind::Decimal:
    case FieldKind::Float:
    case FieldKind::Double:
      return std::to_string(values.Number);
    case FieldKind::Bool:
      return values.Number > 0 ? "true" : "false";
    case FieldKind::String:
      AppendJsonText(text, values.Text);
      return text;
    case FieldKind::DateTime:
      return values.Number > 0 ? R"("9999-12-31T23:59:59Z")" : R"("0001-01-01T00:00:00Z")";
    case FieldKind::Uuid:
      return "\"" + Uuid().ToString() + "\"";
    case FieldKind::Enum:
      return values.Number > 0 ? "1" : "-1";
    case FieldKind::TextMap:
      return "{}";
    case FieldKind::Record:
      return JsonOf(type.Record(), values);
    case FieldKind::Box:
    case FieldKind::Optional:
      return JsonOf(*type.Element, values);
    case FieldKind::List: {
      const std::string element = JsonOf(*type.Element, values);
      return "[" + element + "," + element + "]";
    }
    case FieldKind::File:
      break;
  }
  return "null";
}

std::string JsonOf(const RecordInfo& info, const Values& values) {
  std::string json = "{";
  for (const RecordInfo::Field& field : info.Fields()) {
    if (json.size() > 1) json += ',';
    AppendJsonText(json, field.Key);
    json += ':' + JsonOf(*field.Info->Type, values);
  }
  return json + "}";
}

class HostileValueTest : public PlayerFixture {
 protected:
  // All that nobody but Mio may change.
  std::string Belongings() {
    std::string text;
    City.Town.Edit([&](Database& db) {
      for (const char* query :
           {"SELECT balance || ' ' || character_id AS text FROM accounts WHERE character_id = ?",
            "SELECT name || profile || icon || avatar_id AS text FROM characters "
            "WHERE character_id = ?",
            "SELECT item_id AS text FROM items WHERE character_id = ? ORDER BY item_id",
            "SELECT item_id AS text FROM avatar_parts WHERE character_id = ? ORDER BY position",
            "SELECT name || light || updated_at AS text FROM rooms WHERE character_id = ?",
            "SELECT room_objects.item_id || x AS text FROM room_objects JOIN rooms USING (room_id) "
            "WHERE character_id = ? ORDER BY id",
            "SELECT friend_id AS text FROM friends WHERE character_id = ?"}) {
        for (const DatabaseRow& row : db.All(query, Mio.Id)) text += row.Text("text") + "\n";
      }
    });
    return text;
  }
};

TEST_F(HostileValueTest, NoValueBreaksTheCityOrReachesAnotherPlayer) {
  const std::string item = Mio.Item(6001);
  const std::string room = Mio.Ask(MyroomApi::MyroomGetNewCustomRoomIdPost,
                                   {1, "room", {{.ItemInventoryId = item}}, MyroomStyle{12}})
                               .CustomRoomId;
  const std::string before = Belongings();
  const auto least = std::numeric_limits<std::int64_t>::min();
  const auto most = std::numeric_limits<std::int64_t>::max();
  const Values cases[] = {{"", 0},        {"' OR 1=1; DROP TABLE accounts; --", -1},
                          {Mio.Id, 1},    {item, 1},
                          {room, 1},      {Mio.UserId, 1},
                          {room, most},   {std::string(20'000, '%'), least},
                          {Riku.Id, most}};
  for (const OperationInfo* operation : AllOperations()) {
    const std::string path = operation->Path;
    const bool isLastVisit = path == "/user/delete" || path == "/user/logout";
    if (operation->Method == ApiMethod::Get || operation->Has(Form) || isLastVisit) continue;
    for (const Values& values : cases) {
      const auto response = City.Town.Handle(
          {.Method = "POST",
           .Url = "http://city.test" + path,
           .Headers = {{"X-Client-Version", "1.0.0"}, {"Authorization", "Bearer " + Riku.Token}},
           .Body = JsonOf(operation->Request(), values)});
      EXPECT_TRUE(response.Status == 200 || (response.Status >= 400 && response.Status < 500))
          << path << " " << values.Text.substr(0, 40) << " " << values.Number << ": "
          << response.Status << " " << response.Body;
    }
  }
  EXPECT_EQ(Belongings(), before);
}

// All others wait for the database meanwhile.
TEST_F(HostileValueTest, NoRequestLooksThroughMoreThingsThanAnAppNames) {
  City.Town.Edit([&](Database& db) {
    for (int i = 0; i < 1500; ++i)
      db.Run("INSERT INTO items (item_id, character_id, master_item_id, created_at) VALUES (?, ?, 7004, 1)",
             "candy " + std::to_string(i), Riku.Id);
  });
  const auto page = Riku.Ask(ItemApi::ItemInventoryPost, {1'000'000, 0});
  EXPECT_EQ(page.InventoryItems.size(), 1000u);
  EXPECT_TRUE(page.HasNext);

  const String room =
      Riku.Ask(MyroomApi::MyroomGetNewCustomRoomIdPost, {1, "room"}).CustomRoomId;
  List<MyroomObject> chairs;
  for (int i = 0; i < 101; ++i) chairs.Add({.ItemInventoryId = "nobody's"});
  EXPECT_EQ(Riku.Ask(MyroomApi::MyroomUpdateObjectPost, {room, chairs}).ResponseCode,
            MyroomUpdateObjectResponseCode::_200903);
}

}  // namespace

}  // namespace Zorvan
