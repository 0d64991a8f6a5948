#include "city/content/CityContent.h"

#include <cmath>
#include <fstream>
#include <map>
#include <set>

#include "app/api/ops/system/SystemApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/world/portals/PortalTextUtil.h"
#include "city/content/FindRow.h"
#include "city/content/TableFile.h"
#include "city/performers/PerformerRow.h"
#include "engine/platform/InProject.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

struct MasterReference {
  RECORD(MasterReference, (String, From, Required), (String, To, Required));
};

namespace {

// A column of a master table, as in "masterAreas.worldId".
class Column {
 public:
  Column(const AllMasterdata& tables, std::string_view name) {
    const auto dot = name.find('.');
    _list = FieldOf(AllMasterdata::Info(), name.substr(0, dot));
    if (!_list) return;
    _rows = _list->In(&tables);
    _column = FieldOf(_list->Info->Type->Element->Record(), name.substr(dot + 1));
  }

  bool Exists() const { return _column; }

  // One a row.
  std::vector<std::string> Texts() const {
    std::vector<std::string> texts;
    const HolderAccess& rows = *_list->Info->Type->Access;
    for (std::size_t i = 0; i < rows.Count(_rows); ++i)
      texts.push_back(TextOf(*_column->Info->Type, _column->In(rows.At(_rows, i))));
    return texts;
  }

  // A row can list several.
  std::vector<std::string> Values() const {
    std::vector<std::string> values;
    for (const std::string& text : Texts()) {
      for (std::size_t start = 0; start <= text.size();) {
        const auto end = std::min(text.find(',', start), text.size());
        values.push_back(text.substr(start, end - start));
        start = end + 1;
      }
    }
    return values;
  }

 private:
  static const RecordInfo::Field* FieldOf(const RecordInfo& info, std::string_view key) {
    for (const auto& field : info.Fields()) {
      if (field.Key == key) return &field;
    }
    return nullptr;
  }

  static std::string TextOf(const FieldType& type, const void* value) {
    switch (type.Kind) {
      case FieldKind::Int32: return std::to_string(*static_cast<const std::int32_t*>(value));
      case FieldKind::Int64: return std::to_string(*static_cast<const std::int64_t*>(value));
      case FieldKind::Decimal: return static_cast<const Decimal*>(value)->ToString();
      case FieldKind::String: return static_cast<const String*>(value)->Str();
      case FieldKind::Optional:
        return type.Access->HasValue(value) ? TextOf(*type.Element, type.Access->At(value, 0)) : "";
      default: ADD_FAILURE() << "a column that can't point anywhere"; return {};
    }
  }

  const RecordInfo::Field* _list = nullptr;
  const RecordInfo::Field* _column = nullptr;
  const void* _rows = nullptr;
};

TEST(CityContentTest, EveryRowLeadsSomewhere) {
  const auto content = CityContent::Load(InProject("/city"));
  const auto references =
      ReadTableFile<MasterReference>(InProject("/city/masterdata/references.txt"));
  for (const MasterReference& reference : references) {
    const Column from(content->Master(), reference.From);
    const Column to(content->Master(), reference.To);
    ASSERT_TRUE(from.Exists() && to.Exists()) << reference.From.View() << reference.To.View();
    const auto targets = to.Values();
    const std::set<std::string> known(targets.begin(), targets.end());
    for (const std::string& value : from.Values()) {
      EXPECT_TRUE(value.empty() || value == "0" || known.contains(value))
          << reference.From.View() << " " << value << " is no " << reference.To.View();
    }
  }
}

// Apps offer the emotes of the group that any gift's param1 happens to be, and the city refuses them.
TEST(CityContentTest, OnlyAGiftOfAnEmoteNamesItsGroup) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& master = content->Master();
  for (const MasterLiverGift& gift : master.MasterLiverGifts) {
    const auto* group = FindRow(master.MasterEmotesGroup,
                                [&](const auto& row) { return row.GroupId == gift.Param1; });
    EXPECT_EQ(group != nullptr, gift.GiftType == EnumGiftType::ONCE_EMOTE) << gift.ItemId;
  }
}

TEST(CityContentTest, TheDoorsOfPerformersBreakTheirTextBetweenWords) {
  for (const PerformerRow& performer :
       ReadTableFile<PerformerRow>(InProject("/city/content/performers.txt"))) {
    const std::string label = PortalTextUtil::InsertLineBreak(performer.PortalText);
    const std::size_t end = label.find('\n');
    EXPECT_TRUE(end == std::string::npos || label[end - 1] == ' ') << label;
  }
}

// Else nobody sees the picture that a performer puts up.
TEST(CityContentTest, ASignboardStandsBesideTheDoorOfEachLiveRoom) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& master = content->Master();
  for (const MasterLiveRoom& room : master.MasterLiveRooms) {
    const MasterNpc* board = FindId(master.MasterNpcs, room.NpcId);
    ASSERT_TRUE(board) << room.Id;
    EXPECT_EQ(board->AreaId, room.EntrancePortalAreaId);
    EXPECT_LT(std::hypot(board->StartX - room.EntrancePortalX / 1000.0,
                         board->StartZ - room.EntrancePortalZ / 1000.0),
              3)
        << room.Id;
  }
}

TEST(CityContentTest, IdsAreUniqueAndShopsSellWhatExists) {
  const auto content = CityContent::Load(InProject("/city"));
  for (const auto& list : AllMasterdata::Info().Fields()) {
    const auto ids = Column(content->Master(), list.Key + ".id").Values();
    EXPECT_EQ(std::set<std::string>(ids.begin(), ids.end()).size(), ids.size()) << list.Key;
  }
  const auto items = Column(content->Master(), "masterItems.id").Values();
  const std::set<std::string> known(items.begin(), items.end());
  std::set<std::int32_t> packages;
  for (const ShopPackageRow& package : content->ShopPackages) {
    EXPECT_TRUE(packages.insert(package.Id).second) << package.Id;
    EXPECT_FALSE(package.Items.empty()) << package.Id;
    for (const int item : package.Items) EXPECT_TRUE(known.contains(std::to_string(item))) << item;
  }
}

// Columns with Japanese words and no English ones beside them, and how RowText finds those. Nothing:
// nobody reads it, it has both languages in one, or it is a song.
const std::map<std::string, std::string> ColumnsOfOneLanguage = {
    {"masterBasic.description", ""},
    {"masterBuildings.entrancePortalText", ""},
    {"masterEventRoomDisplaySettings.name", "EventRoomDisplay"},
    {"masterExpoBasics.value", ""},
    {"masterHalloween2023Events.name", ""},
    {"masterHalloween2023Events.summary", ""},
    {"masterHalloween2023Titles.titleName", "Halloween2023Title"},
    {"masterHalloween2023ZombiePurificationTexts.text", "Halloween2023ZombiePurificationText"},
    {"masterInteriorParts.name", ""},
    {"masterKaraokeFilterCategories.name", "KaraokeFilterCategory"},
    {"masterKaraokeFilters.name", "KaraokeFilter"},
    {"masterKaraokeRankings.name", ""},
    {"masterKaraokeRooms.name", ""},
    {"masterLiverRanks.name", ""},
    {"masterLives.name", "LiveName"},
    {"masterLives.description", "LiveDescription"},
    {"masterLives.performerName", "LivePerformerName"},
    {"masterLives.locationName", "LiveLocationName"},
    {"masterPlaces.displayName", ""},
    {"masterPlaces.context", ""},
    {"masterShareSettings.confirmWord", ""},
    {"masterTalkThemes.startText", ""},
    {"masterTextEmoteDefaultWording.text", ""},
    {"masterWorlds.transportName", "World"}};

// Signs and kana; punctuation that both languages use lies elsewhere.
bool IsJapanese(const std::string& text) {
  return std::ranges::any_of(text, [](unsigned char c) { return c >= 0xE3 && c <= 0xE9; });
}

std::string EnglishFor(const std::string& table, std::string column) {
  if (column == "japanese") return table + ".english";
  if (column.ends_with("Jp")) column.resize(column.size() - 2);
  return table + "." + column + "En";
}

TEST(CityContentTest, WhatIsThereInJapaneseIsThereInEnglish) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& tables = content->Master();
  std::set<std::string> translated;
  for (const MasterBasicText& text : tables.MasterBasicText)
    if (!text.ValueEn.View().empty()) translated.insert(text.Name.Str());
  for (const MasterStringTable& text : tables.MasterStringTables)
    if (!text.English.View().empty()) translated.insert(text.CodeName.Str());

  for (const auto& list : AllMasterdata::Info().Fields()) {
    for (const auto& field : list.Info->Type->Element->Record().Fields()) {
      const std::string name = list.Key + "." + field.Key;
      const Column column(tables, name);
      const bool isEnglish = field.Key == "english" || field.Key.ends_with("En");
      if (field.Info->Type->Kind != FieldKind::String || isEnglish) continue;
      if (list.Key == "masterKaraokeSongs") continue;
      const Column english(tables, EnglishFor(list.Key, field.Key));
      const auto texts = column.Texts();
      const auto ids = Column(tables, list.Key + ".id").Texts();
      const auto others = english.Exists() ? english.Texts() : std::vector<std::string>();
      const auto known = ColumnsOfOneLanguage.find(name);
      for (std::size_t i = 0; i < texts.size(); ++i) {
        if (!IsJapanese(texts[i])) continue;
        const bool isThere = english.Exists() ? !others[i].empty()
                                              : known != ColumnsOfOneLanguage.end() &&
                                                    (known->second.empty() ||
                                                     translated.contains(known->second + ids[i]));
        EXPECT_TRUE(isThere) << name << " " << ids[i] << ": " << texts[i];
      }
    }
  }
}

// Each feature has a list of texts; of two with one key, people would read the first in both places.
TEST(CityContentTest, EveryTextOfTheAppHasAKeyOfItsOwn) {
  const auto content = CityContent::Load(InProject("/city"));
  std::set<std::string> keys;
  for (const MasterStringTable& text : content->Master().MasterStringTables) {
    const bool isOfTheApp = text.Id > 1'000'000;
    EXPECT_TRUE(!isOfTheApp || keys.insert(text.CodeName.Str()).second) << text.CodeName.Str();
  }
  EXPECT_GT(keys.size(), 1000u);
}

TEST(CityContentTest, NobodyArrivesInAPortal) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& tables = content->Master();
  for (const MasterArea& area : tables.MasterAreas) {
    for (const MasterAreaPortal& portal : tables.MasterAreaPortals) {
      if (portal.GroupId != area.AreaWarpGateGroupId) continue;
      for (const MasterSpawnPoint& point : tables.MasterSpawnPoints) {
        if (point.GroupId != area.SpawnPointGroupId) continue;
        const double distance = std::hypot(portal.X - point.X, portal.Z - point.Z);
        EXPECT_GT(distance, portal.Radius + std::hypot(point.RangeX, point.RangeZ) / 2)
            << "portal " << portal.Id << ", spawn point " << point.Id;
      }
    }
  }
}

TEST(CityContentTest, WhoGoesToASpotInTheStreetsArrivesNearIt) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& tables = content->Master();
  for (const MasterMiniMapObject& spot : tables.MasterMiniMapObjects) {
    const MasterSpawnPoint* point = FindId(tables.MasterSpawnPoints, *spot.SpawnPointId);
    const MasterArea* area = FindId(tables.MasterAreas, point->GroupId);
    // Indoors is a place of its own.
    if (area->Type != EnumAreaType::CITY || area->WorldId.ToInt32() != spot.CityId) continue;
    EXPECT_LT(std::hypot(spot.X - point->X, spot.Z - point->Z), 20'000) << spot.Name.View();
  }
}

TEST(CityContentTest, AppsReadTheDownload) {
  TestCity city;
  const auto download = city.NewClient().Ask(SystemApi::SystemMasterdataGetPost);
  EXPECT_EQ(download.MasterdataVersion, city.Town.MasterdataVersion());
  ASSERT_TRUE(download.Data);
  const auto& areas = download.Data->MasterAreas;
  ASSERT_FALSE(areas.empty());
  EXPECT_EQ(areas[0].Name, "みなも広場");
  EXPECT_EQ(areas[0].Type, EnumAreaType::CITY);
  // The clocks in Japan are nine hours ahead.
  EXPECT_EQ(download.Data->MasterBgm[0].OpenAt.ToUtc(), DateTime(2024, 3, 31, 15));
}

TEST(CityContentTest, EveryPageThatScreensOpenIsThere) {
  TestCity city;
  const auto update = city.NewClient().Ask(SystemApi::SystemMasterdataGetVersionUpdateTextPost);
  std::map<std::string, std::string> pages = {{"iOS", update.StoreUrliOS},
                                              {"Android", update.StoreUrlAndroid}};
  for (const MasterStringTable& text : city.Town.Content().Master().MasterStringTables) {
    const std::string name = text.CodeName;
    if (name.starts_with("Url") || name.starts_with("StoreUrl")) pages[name] = text.Japanese;
  }
  EXPECT_TRUE(pages.contains("StoreUrlAndroid"));
  for (const auto& [name, url] : pages) {
    EXPECT_EQ(city.Town.Handle({.Url = url}).Status, 200) << name << " " << url;
  }
}

TEST(TableFileTest, ReadsSharedValuesEscapesAndNamesMistakes) {
  const TemporaryFolder folder;
  const std::string path = folder.Path() + "/table.txt";
  const auto read = [&](const std::string& text) {
    std::ofstream(path) << text;
    return ReadTableFile<Notice>(path);
  };
  const auto rows = read("# comment\ntag = 2\n\nid | title | body\n 5 | a \\| b | one\\ntwo\n6||\n");
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0].Tag, 2);
  EXPECT_EQ(rows[0].Title, "a | b");
  EXPECT_EQ(rows[0].Body, "one\ntwo");
  EXPECT_EQ(rows[1].Title, "");

  for (const auto& [text, message] :
       {std::pair("id | colour\n", ":1: Notice has no column colour"),
        {"id | tag\n\n1\n", ":3: 1 cells in 2 columns"},
        {"id | tag\n1 | x\n", ":2: tag can't be \"x\""}}) {
    try {
      read(text);
      ADD_FAILURE() << text;
    } catch (const std::runtime_error& error) {
      EXPECT_EQ(error.what(), path + message);
    }
  }
}

TEST(TableFileTest, AHostsOwnRowsAreLaidOverOurs) {
  const TemporaryFolder folder;
  const std::string path = folder.Path() + "/table.txt";
  std::filesystem::create_directory(folder.Path() + "/own");
  std::ofstream(path) << "tag = 1\nid | title\n5 | a\n6 | b\n6 | c\n7 | d\n";
  const auto read = [&](const std::string& own) {
    std::ofstream(OwnTableOf(path)) << own;
    std::string all;
    for (const Notice& row : ReadTableFile<Notice>(path)) {
      all += std::to_string(row.Id) + row.Title.Str() + std::to_string(row.Tag) + " ";
    }
    return all;
  };
  EXPECT_EQ(read("# none yet\n"), "5a1 6b1 6c1 7d1 ");
  EXPECT_EQ(read("id | tag | title\n8 | 2 | x\n6 | 3 | y\n"), "5a1 6y3 7d1 8x2 ");
  EXPECT_EQ(read("id | title\n5 | x\n"), "5x1 6b1 6c1 7d1 ") << "what our rows share, too";
  EXPECT_THROW(read("title | id\nx | 8\n"), std::runtime_error);
  EXPECT_NO_THROW(CheckOwnTables(folder.Path()));
  std::ofstream(OwnTableOf(folder.Path() + "/tabel.txt")) << "id\n8\n";
  EXPECT_THROW(CheckOwnTables(folder.Path()), std::runtime_error);
}

}  // namespace

}  // namespace Zorvan
