/*
 * Checks what the client makes of answers about characters: which clothes an avatar update
 * reports, how many rows a question about one character accepts, and where the parts of a
 * profile's avatar come from. The first test needs master data, because an item's type there
 * decides whether it is clothing. The others work from the served JSON alone.
 */
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/character/CharacterRecords.h"
#include "app/api/ops/character/CharacterSearchRecords.h"
#include "app/core/Constants.h"
#include "tests/app/api/facade/MasterDataFixture.h"

namespace Zorvan {
namespace {

using NetworkClientCharacterTest = MasterDataFixture;

// The costumes that the analytics heard of; none when they heard nothing.
std::optional<std::string> ReportedClothes(const Device& device) {
  if (device.Analytics->Events.empty()) return std::nullopt;
  // Looks at the latest event and no further back, so it must be asked right after the update in
  // question.
  for (const auto& [name, value] : device.Analytics->Events.back().Parameters) {
    if (name == "costume_ids") return std::get<std::string>(value);
  }
  return std::nullopt;
}

TEST_F(NetworkClientCharacterTest, AnAcceptedAvatarIsReportedWithItsClothes) {
  const auto item = [](std::int32_t id, Constants::ItemType type) {
    return MasterItem{.Id = id, .ItemType = static_cast<std::int32_t>(type)};
  };
  LoadMasterData({List<MasterItem>{item(7, Constants::ItemType::Clothes),
                                   item(8, Constants::ItemType::Accessory),
                                   item(21, Constants::ItemType::Clothes)}});
  const auto update = [&](std::vector<std::int32_t> masterItemIds) {
    std::vector<CharacterUpdateAvatarRequestAvatarParts> parts;
    for (const std::int32_t id : masterItemIds) {
      parts.push_back({.ItemId = "i", .MasterItemId = id});
    }
    return Finish(Client->RequestCharacterUpdateAvatar("a1", parts));
  };

  // Item 7 is clothing, but a refused update must not be reported. If it were, and the next update
  // added no event, 7 would still show up in the check for nullopt.
  Serve(R"({"responseCode":"2005"})");
  EXPECT_EQ(update({7}), TaskStatus::Canceled);
  Serve(R"({"responseCode":"0"})");
  EXPECT_EQ(update({8, 99}), TaskStatus::Succeeded);
  EXPECT_EQ(ReportedClothes(Phone), std::nullopt);
  // Of the four, 8 is an accessory and 99 is not in the master data; the clothes keep the order in
  // which they were worn.
  EXPECT_EQ(update({7, 8, 99, 21}), TaskStatus::Succeeded);
  EXPECT_EQ(ReportedClothes(Phone), "7,21");
}

TEST_F(NetworkClientCharacterTest, AskingForOneCharacterNeedsItsRow) {
  const std::string row = R"({"characterId":"c","isMute":true,"isLiver":true})";
  struct Case {
    std::string Rows;
    TaskStatus Mute;
    TaskStatus Liver;
  };
  // No row cancels both questions. Two rows cancel the question about muting, which needs exactly
  // one, but not the one about the liver.
  const Case cases[] = {{"", TaskStatus::Canceled, TaskStatus::Canceled},
                        {row, TaskStatus::Succeeded, TaskStatus::Succeeded},
                        {row + "," + row, TaskStatus::Canceled, TaskStatus::Succeeded}};
  for (const Case& test : cases) {
    SCOPED_TRACE(test.Rows);
    Serve(R"({"responseCode":"0","characters":[)" + test.Rows + "]}");
    EXPECT_EQ(Finish(Client->RequestCharacterCheckIsMute(3, "c", {})), test.Mute);
    EXPECT_EQ(Requests.back().Body,
              R"({"masterAreaId":3,"buildingAreaId":null,"characterIds":["c"]})");
    // A 64-bit id fills buildingAreaId and leaves masterAreaId null. The value is 2^32, which
    // would turn into 0 if it were cut to 32 bits.
    EXPECT_EQ(Finish(Client->RequestCharacterCheckIsMute(std::int64_t{1} << 32, "c", {})),
              test.Mute);
    EXPECT_EQ(Requests.back().Body,
              R"({"masterAreaId":null,"buildingAreaId":4294967296,"characterIds":["c"]})");
    EXPECT_EQ(Finish(Client->RequestCheckIsLiver("c")), test.Liver);
  }
  EXPECT_TRUE(Dialogs.Questions.empty());
}

TEST_F(NetworkClientCharacterTest, AProfileComesWithAnAvatarOfToday) {
  // The details are JSON inside a JSON string, and avatarParts is empty. The parts are therefore
  // read from _equipItems, where 7, 9, 7 becomes 7, 9: a repeated part is kept once, at its first
  // place.
  Serve(R"({"responseCode":"0","characterPublicProfile":{"userId":"u","characterId":"c",)"
        R"("characterCode":1,"characterName":"A","profile":"","iconPath":"","headerImagePath":"",)"
        R"("characterStatus":0,"contactStatus":2,"createdAt":"","avatar":{"avatarId":"a",)"
        R"("details":"{\"_equipItems\":[{\"_partsID\":7},{\"_partsID\":9},{\"_partsID\":7}]}",)"
        R"("avatarParts":[]}}})");
  const auto profile = ResultOf(Client->RequestCharacterGetProfileDetailAsync("c"));
  const List<AvatarPart>& parts = profile->Avatar->AvatarParts;
  ASSERT_EQ(parts.size(), 2u);
  EXPECT_EQ(parts[0].MasterItemId, 7);
  EXPECT_EQ(parts[1].MasterItemId, 9);
  EXPECT_EQ(profile->CharacterName, "A");
}

}  // namespace
}  // namespace Zorvan
