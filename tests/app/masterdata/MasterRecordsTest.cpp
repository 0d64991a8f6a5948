/*
 * Checks the record descriptions that JSON reading, writing, comparing, hashing and dumping rely
 * on. The first test walks every list of AllMasterdata and, through Table and generated sample
 * rows, puts each column through the same trials, so a new table is covered without a test of its
 * own. The later tests pin down exact results for single records: hash values, column order,
 * differing names and category mapping.
 */
#include <gtest/gtest.h>

#include <list>

#include "app/masterdata/AllMasterdata.h"
#include "engine/json/Json.h"
#include "tests/app/masterdata/SampleRow.h"

namespace Zorvan {
namespace {

// One master table: its rows are read into a list of its own.
class Table {
 public:
  explicit Table(const RecordInfo::Field& list)
      : Info(list.Info->Type->Element->Record()), _list(list) {}

  const void* Read(const std::string& json) {
    // Wraps the row in a document with just this one list, so it takes the same path as a whole
    // download.
    ReadJson("{\"" + _list.Key + "\":[" + json + "]}", AllMasterdata::Info(), &_data.emplace_back());
    return _list.Info->Type->Access->At(_list.In(&std::as_const(_data.back())), 0);
  }
  // Every column gets its sample value except the named one, which gets the given JSON text. With
  // no key the row is complete.
  std::string Row(std::string_view changedKey = {}, const std::string& change = {}) const {
    return SampleRow(Info, [&](const RecordInfo::Field& field) {
      return field.Key == changedKey ? change : SampleValue(*field.Info, 7);
    });
  }
  std::string RowWithout(const std::string& key) const {
    std::string row = Row();
    // The key is renamed rather than cut out, so the commas stay valid JSON. The search includes
    // the quotes, so a column whose name merely contains the key is not hit.
    row.replace(row.find('"' + key + '"') + 1, key.size(), "another key");
    return row;
  }

  const RecordInfo& Info;

 private:
  // Only a reference, so the field description has to outlive the table.
  const RecordInfo::Field& _list;
  // A std::list, because Read returns pointers into its elements and later reads must not move
  // them.
  std::list<AllMasterdata> _data;
};

TEST(MasterRecordsTest, EveryTableIsReadAndWrittenAlike) {
  EXPECT_EQ(AllMasterdata::Info().Fields().size(), 175u);
  for (const RecordInfo::Field& list : AllMasterdata::Info().Fields()) {
    Table table(list);
    SCOPED_TRACE(table.Info.Name());
    const void* row = table.Read(table.Row());

    const void* copy = table.Read(WriteJson(table.Info, row, JsonStyle::Indented));
    EXPECT_TRUE(table.Info.Equal(row, copy));
    EXPECT_EQ(table.Info.Hash(row), table.Info.Hash(copy));

    std::string shouted = table.Row();
    for (const RecordInfo::Field& field : table.Info.Fields()) {
      std::string& key = shouted;
      // Quotes and colon are part of the search, so only a whole key matches; the + 1 skips the
      // opening quote. Values keep their case, and the row must read the same with its keys in
      // capitals.
      const std::size_t start = key.find('"' + field.Key + "\":") + 1;
      std::transform(&key[start], &key[start + field.Key.size()], &key[start], ::toupper);
    }
    EXPECT_TRUE(table.Info.Equal(row, table.Read(shouted)));

    EXPECT_NE(table.Info.Find("Id"), nullptr);
    for (const RecordInfo::Field& field : table.Info.Fields()) {
      SCOPED_TRACE(field.Key);
      // A required column must make the read fail when it is absent. Any other is left at its
      // default, so the row no longer equals the full sample.
      if (field.Info->Marks.IsRequired) {
        EXPECT_THROW(table.Read(table.RowWithout(field.Key)), JsonError);
      } else {
        EXPECT_FALSE(table.Info.Equal(row, table.Read(table.RowWithout(field.Key))));
      }
      // Null is a matter of the column's type, not of its required mark: it is either read as
      // absent or refused.
      if (field.Info->Type->CanBeAbsent()) {
        EXPECT_FALSE(table.Info.Equal(row, table.Read(table.Row(field.Key, "null"))));
      } else {
        EXPECT_THROW(table.Read(table.Row(field.Key, "null")), JsonError);
      }
      EXPECT_THROW(table.Read(table.Row(field.Key, "{}")), JsonError);
    }
  }
}

TEST(MasterRecordsTest, HashesFoldTheColumnsInSchemaOrder) {
  // The number is ((41 * 59 + 1) * 59 + 2) * 59 + 3, so swapping two columns would change it.
  EXPECT_EQ(HashOf(MasterMaterial{.Id = 1, .ItemId = 2, .Priority = 3}), 8424141);
  // An absent number takes no part, an absent kind counts as 0.
  EXPECT_EQ(HashOf(MasterShopPreviewAdjustment{}), -1469941007);
  EXPECT_NE(HashOf(MasterShopPreviewAdjustment{.ItemId = 0}), -1469941007);
  const MasterWallStyle plain, papered{.WallStylesType = EnumWallStylesType::WALL_PAPER};
  EXPECT_NE(plain, papered);
  // An absent kind and one whose value is 0 share a hash but are not equal, so equal hashes alone
  // don't prove equal records.
  EXPECT_EQ(HashOf(plain), HashOf(papered));
}

TEST(MasterRecordsTest, DumpsKeepTheSchemaOrderAndJsonPutsKindsFirst) {
  const MasterStreamItem item{.Id = 7, .Type = EnumStreamItemType::ROULETTE, .Param1 = 9};
  // The dump writes kinds by name and leaves absent texts blank, while JSON writes the number 2
  // and null.
  EXPECT_EQ(Dump(item),
            "class MasterStreamItem {\n  Id: 7\n  Type: ROULETTE\n  Param1: 9\n"
            "  ThumbnailAssetId: \n  Priority: 0\n  OpenAt: 0001/01/01 00:00:00\n"
            "  CloseAt: 0001/01/01 00:00:00\n}\n");
  EXPECT_TRUE(ToJson(item).starts_with(R"({"type":2,"id":7,"param1":9,"thumbnailAssetId":null,)"));
  // The message names the column by its JSON key, not by its member name.
  EXPECT_EQ(MasterStreamItem::Info().MissingField(&item),
            "thumbnailAssetId is a required property for MasterStreamItem and cannot be null");
}

TEST(MasterRecordsTest, SomeColumnsTravelUnderOtherNames) {
  EXPECT_EQ(FromJson<MasterGift>(R"({"item_id":5,"is_nft":true})").ItemId, 5);
  EXPECT_EQ(FromJson<MasterInitialItem>(R"({"version":"2"})")._Version, "2");
  EXPECT_EQ(FromJson<MasterKaraokeSong>(R"({"info":"duet"})").InfoText, "duet");
  // The member is InfoText, but the dump prints the column as Info.
  EXPECT_NE(Dump(MasterKaraokeSong{}).find("  Info: \n"), std::string::npos);
}

TEST(MasterRecordsTest, AvatarPartsShareOneCategorySpace) {
  using Part = EnumAvatarPartCategory;
  // Each row holds a raw category and what it means for a body part, a costume and an accessory.
  // The same number differs by source: 1 is Hair, AllInOne or Covering. Numbers without a meaning
  // for a source give None, and 11 and 12 both give Handheld for accessories.
  const std::tuple<int, Part, Part, Part> cases[] = {
      {0, Part::None, Part::None, Part::None},
      {1, Part::Hair, Part::AllInOne, Part::Covering},
      {3, Part::Nose, Part::Tops, Part::Face},
      {6, Part::Skin, Part::Shoes, Part::Hand},
      {7, Part::Freckles, Part::None, Part::Waist},
      {8, Part::None, Part::None, Part::Leg},
      {11, Part::None, Part::None, Part::Handheld},
      {12, Part::None, Part::None, Part::Handheld},
      {13, Part::None, Part::None, Part::Ear},
      {16, Part::None, Part::None, Part::RightHandBack},
      {17, Part::None, Part::None, Part::None},
  };
  for (const auto& [category, body, costume, accessory] : cases) {
    SCOPED_TRACE(category);
    EXPECT_EQ(MasterAvatarPartData(MasterAvatarBodyPart{.Category = category}).AvatarPartCategory,
              body);
    EXPECT_EQ(MasterAvatarPartData(MasterAvatarCostume{.Category = category}).AvatarPartCategory,
              costume);
    EXPECT_EQ(MasterAvatarPartData(MasterAvatarAccessory{.Category = category}).AvatarPartCategory,
              accessory);
  }
}

}  // namespace
}  // namespace Zorvan
