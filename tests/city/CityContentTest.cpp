/*
 * Checks the tables that make up the city: the project's own, small ones written for a test, and a
 * copy of the city with a host's files laid over it. The first tests load the real content and
 * look for rows that contradict each other; Column lets them go through master tables by name,
 * without knowing the row types. The tests of table files feed short texts to ReadTableFile and
 * compare the rows, or the message with its line number. The last fixture copies the city into a
 * temporary folder, writes tables under own/, opens a City there and compares the mistakes that it
 * names.
 */
#include "city/content/CityContent.h"

#include <gmock/gmock.h>
#include <sys/stat.h>

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "app/api/ops/system/SystemApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/world/portals/PortalTextUtil.h"
#include "city/NewsPictures.h"
#include "city/TableCheck.h"
#include "city/content/FindRow.h"
#include "city/content/TableFile.h"
#include "city/content/TableText.h"
#include "city/performers/PerformerRow.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

// A row of references.txt: the column that points and the column it points to, written as Column
// takes them. Neither may be left out.
struct MasterReference {
  RECORD(MasterReference, (String, From, Required), (String, To, Required));
};

namespace {

// A column of a master table, as in "masterAreas.worldId".
class Column {
 public:
  // The part before the first dot is looked up among the lists of AllMasterdata, the part behind
  // it among the fields of that list's rows. If either is unknown, _column stays null and Exists
  // says so. The rows are pointed to and not copied, so the tables have to outlive the Column.
  Column(const AllMasterdata& tables, std::string_view name) {
    const auto dot = name.find('.');
    _list = FieldOf(AllMasterdata::Info(), name.substr(0, dot));
    if (!_list) return;
    _rows = _list->In(&tables);
    _column = FieldOf(_list->Info->Type->Element->Record(), name.substr(dot + 1));
  }

  // Ask this first when a name may be wrong: Texts and Values follow the pointers without looking
  // whether they are set.
  bool Exists() const { return _column; }

  // One a row.
  std::vector<std::string> Texts() const {
    // The order is that of the rows. Two columns of one list can therefore be compared by index,
    // as the test of translations does.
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
      // Cuts at the commas: "3,14" gives "3" and "14". The start may equal the size, so an empty
      // text still gives one empty value and "3," gives "3" and an empty one. At the last piece
      // the end is the size, which puts the next start beyond it and ends the loop.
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

  // Numbers become text here so that columns of different types can be compared: an id 12 kept as
  // Int32 equals a "12" cut out of a list in a String. An optional value is read through its
  // element, and an empty one gives an empty text.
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

// MistakesInTables follows the references from row to row. The loop below checks the list of
// references itself, as a column may have been renamed in the tables but not in references.txt.
TEST(CityContentTest, EveryRowLeadsSomewhere) {
  const City city(TestCityOptions());
  EXPECT_THAT(MistakesInTables(city), testing::IsEmpty());
  const auto references =
      ReadTableFile<MasterReference>(InProject("/city/masterdata/references.txt"));
  for (const MasterReference& reference : references) {
    for (const String& column : {reference.From, reference.To}) {
      // Other names belong to tables that AllMasterdata doesn't hold, and Column would not find
      // them.
      if (!column.View().starts_with("master")) continue;
      EXPECT_TRUE(Column(city.Content().Master(), column).Exists()) << column.View();
    }
  }
}

// Each update builds one.
TEST(CityContentTest, ANewProgramAloneLeadsNobodyToTheTitle) {
  // On Linux this path leads to the program that is running, here the test itself. A version taken
  // from its time of change would be a new one after each build, even with the same tables.
  struct stat program {};
  ASSERT_EQ(stat("/proc/self/exe", &program), 0);
  EXPECT_NE(DemoContent()->MasterdataVersion(), program.st_mtime);
}

// Apps offer the emotes of the group that any gift's param1 happens to be, and the city refuses them.
TEST(CityContentTest, OnlyAGiftOfAnEmoteNamesItsGroup) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& master = content->Master();
  for (const MasterLiverGift& gift : master.MasterLiverGifts) {
    const auto* group = FindRow(master.MasterEmotesGroup,
                                [&](const auto& row) { return row.GroupId == gift.Param1; });
    // Compares in both directions: a gift of an emote must find its group, and a gift of another
    // type must find none. A gift of another type whose Param1 is 7 fails as soon as there is a
    // group 7.
    EXPECT_EQ(group != nullptr, gift.GiftType == EnumGiftType::ONCE_EMOTE) << gift.ItemId;
  }
}

TEST(CityContentTest, TheDoorsOfPerformersBreakTheirTextBetweenWords) {
  for (const PerformerRow& performer :
       ReadTableFile<PerformerRow>(InProject("/city/content/performers.txt"))) {
    // A label that stays on one line is fine. Otherwise the character before the first line break
    // has to be a space, which shows that no word was cut in two.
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
    // Stops the whole test, as the lines below read the board.
    ASSERT_TRUE(board) << room.Id;
    EXPECT_EQ(board->AreaId, room.EntrancePortalAreaId);
    // The door is given in thousandths of the board's unit, hence the division. A door at 12500
    // and 4000 with a board at 14 and 6 is 1.5 and 2 away, together 2.5, and passes.
    EXPECT_LT(std::hypot(board->StartX - room.EntrancePortalX / 1000.0,
                         board->StartZ - room.EntrancePortalZ / 1000.0),
              3)
        << room.Id;
  }
}

// Goes through all lists of the master tables, so a new one is covered without a change here. It
// needs a column "id", as Values doesn't ask whether there is one.
TEST(CityContentTest, IdsAreUniqueAndShopsSellWhatExists) {
  const auto content = CityContent::Load(InProject("/city"));
  for (const auto& list : AllMasterdata::Info().Fields()) {
    const auto ids = Column(content->Master(), list.Key + ".id").Values();
    // The set drops duplicates, so a difference in size means that two rows share an id.
    EXPECT_EQ(std::set<std::string>(ids.begin(), ids.end()).size(), ids.size()) << list.Key;
  }
  const auto items = Column(content->Master(), "masterItems.id").Values();
  const std::set<std::string> known(items.begin(), items.end());
  std::set<std::int32_t> packages;
  for (const ShopPackageRow& package : content->ShopPackages) {
    EXPECT_TRUE(packages.insert(package.Id).second) << package.Id;
    EXPECT_FALSE(package.Items.empty()) << package.Id;
    // Column gives the ids as text, so the number has to become text before the search.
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
  // In UTF-8 the first bytes E3 to E9 begin the characters from U+3000 to U+9FFF. Bytes within a
  // character lie between 80 and BF and can't be mistaken for them, and an accented Latin letter
  // begins lower, such as C3 for é. The parameter is unsigned because a plain char may be
  // negative, and then no byte would ever be in the range.
  return std::ranges::any_of(text, [](unsigned char c) { return c >= 0xE3 && c <= 0xE9; });
}

// Where the English of a column should be: "japanese" has "english" beside it, "titleJp" has
// "titleEn", and "name" has "nameEn". The column is taken by value because the ending is cut off
// in place.
std::string EnglishFor(const std::string& table, std::string column) {
  if (column == "japanese") return table + ".english";
  if (column.ends_with("Jp")) column.resize(column.size() - 2);
  return table + "." + column + "En";
}

TEST(CityContentTest, WhatIsThereInJapaneseIsThereInEnglish) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& tables = content->Master();
  // Names of texts that have English words in one of the two general tables. Columns without a
  // neighbour in English are looked up here, by the prefix from ColumnsOfOneLanguage and the id of
  // the row: the name of live 12 needs "LiveName12".
  std::set<std::string> translated;
  for (const MasterBasicText& text : tables.MasterBasicText)
    if (!text.ValueEn.View().empty()) translated.insert(text.Name.Str());
  for (const MasterStringTable& text : tables.MasterStringTables)
    if (!text.English.View().empty()) translated.insert(text.CodeName.Str());

  for (const auto& list : AllMasterdata::Info().Fields()) {
    for (const auto& field : list.Info->Type->Element->Record().Fields()) {
      const std::string name = list.Key + "." + field.Key;
      const Column column(tables, name);
      // The English columns are what the others are compared with, so they aren't examined
      // themselves.
      const bool isEnglish = field.Key == "english" || field.Key.ends_with("En");
      if (field.Info->Type->Kind != FieldKind::String || isEnglish) continue;
      if (list.Key == "masterKaraokeSongs") continue;
      // May name a column that doesn't exist, so Exists decides below whether its texts are read
      // at all.
      const Column english(tables, EnglishFor(list.Key, field.Key));
      const auto texts = column.Texts();
      const auto ids = Column(tables, list.Key + ".id").Texts();
      const auto others = english.Exists() ? english.Texts() : std::vector<std::string>();
      const auto known = ColumnsOfOneLanguage.find(name);
      for (std::size_t i = 0; i < texts.size(); ++i) {
        if (!IsJapanese(texts[i])) continue;
        // With an English column, the same row must have a text in it. Without one, the column
        // must be listed in ColumnsOfOneLanguage: an empty prefix excuses it, any other must lead
        // to a translated text. A new column that is in neither place fails at its first Japanese
        // text, so whoever adds one has to decide.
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
    // Rows up to this number are let through without their keys being collected, so they may
    // repeat one.
    const bool isOfTheApp = text.Id > 1'000'000;
    EXPECT_TRUE(!isOfTheApp || keys.insert(text.CodeName.Str()).second) << text.CodeName.Str();
  }
  // Without this the test would also pass if no row had such a high number any more and nothing
  // had been compared.
  EXPECT_GT(keys.size(), 1000u);
}

TEST(CityContentTest, NobodyArrivesInAPortal) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& tables = content->Master();
  for (const MasterArea& area : tables.MasterAreas) {
    for (const MasterAreaPortal& portal : tables.MasterAreaPortals) {
      // A portal and a spawn point are compared only when both belong to the groups of the same
      // area; positions in different areas say nothing about each other.
      if (portal.GroupId != area.AreaWarpGateGroupId) continue;
      for (const MasterSpawnPoint& point : tables.MasterSpawnPoints) {
        if (point.GroupId != area.SpawnPointGroupId) continue;
        const double distance = std::hypot(portal.X - point.X, portal.Z - point.Z);
        // The ranges count as the full width and depth of a field around the point, so half its
        // diagonal reaches the farthest corner. With ranges of 6 and 8 that is 5; beside a portal
        // of radius 2 the point must be more than 7 away.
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
    // Relies on each spot naming a spawn point that exists, and on the group of that point being
    // the id of an area. EveryRowLeadsSomewhere is the place to look first if this stops working.
    const MasterSpawnPoint* point = FindId(tables.MasterSpawnPoints, *spot.SpawnPointId);
    const MasterArea* area = FindId(tables.MasterAreas, point->GroupId);
    // Indoors is a place of its own.
    if (area->Type != EnumAreaType::CITY || area->WorldId.ToInt32() != spot.CityId) continue;
    // Strictly less: 12,000 one way and 16,000 the other make exactly 20,000 and fail.
    EXPECT_LT(std::hypot(spot.X - point->X, spot.Z - point->Z), 20'000) << spot.Name.View();
  }
}

// Asks for the tables as an app does, so what is compared has been through the answer of the city
// and the reading of the client. The opening time shows whether the time zone survives: midnight
// of 1 April 2024 in Japan is 15:00 on 31 March in UTC.
TEST(CityContentTest, AppsReadTheDownload) {
  TestCity city;
  const auto download = city.NewClient().Ask(SystemApi::SystemMasterdataGetPost);
  EXPECT_EQ(download.MasterdataVersion, city.Town.MasterdataVersion());
  // Data may be missing from an answer, and the lines below read it.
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
  // The addresses are collected under a name first, so that a failure tells which text has to be
  // changed.
  std::map<std::string, std::string> pages = {{"iOS", update.StoreUrliOS},
                                              {"Android", update.StoreUrlAndroid}};
  for (const MasterStringTable& text : city.Town.Content().Master().MasterStringTables) {
    const std::string name = text.CodeName;
    if (name.starts_with("Url") || name.starts_with("StoreUrl")) pages[name] = text.Japanese;
  }
  // The two addresses from the update are filed under "iOS" and "Android", so this name can only
  // have come from the table. It shows that the loop above still finds its texts.
  EXPECT_TRUE(pages.contains("StoreUrlAndroid"));
  for (const auto& [name, url] : pages) {
    EXPECT_EQ(city.Town.Handle({.Url = url}).Status, 200) << name << " " << url;
  }
}

// A host's row with the number of a later one of ours would take its place.
TEST(CityContentTest, NumbersFromABoundOnBelongToHosts) {
  // The same number stands in the README for hosts. If one is changed without the other, the next
  // line fails.
  constexpr double FirstOfHosts = 1'000'000'000;
  EXPECT_THAT(ReadFile(InProject("/city/README.md")).value(), testing::HasSubstr("from 1000000000 on"));
  for (const char* folder : {"/city/content", "/city/masterdata"}) {
    for (const auto& file : std::filesystem::directory_iterator(InProject(folder))) {
      // The listing doesn't go down into folders, so a host's table isn't opened as one by itself.
      if (file.path().extension() != ".txt") continue;
      const TableText table = ReadTableText(file.path());
      for (const TableRow& row : table.Rows) {
        // Rows whose place lies in an own folder are a host's and may have high numbers. For ours,
        // atof gives 0 when the first cell is a word, so tables with names as keys pass.
        if (row.Place.find("/own/") == row.Place.npos)
          EXPECT_LT(std::atof(row.Cells[table.First].c_str()), FirstOfHosts) << row.Place;
      }
    }
  }
}

// The first half reads a table that uses all the peculiarities of the format at once; the second
// takes one mistake at a time.
TEST(TableFileTest, ReadsSharedValuesEscapesAndNamesMistakes) {
  const TemporaryFolder folder;
  const std::string path = folder.Path() + "/table.txt";
  // The stream is a temporary, so the file is closed and complete before it is read. Each call
  // replaces the text of the one before.
  const auto read = [&](const std::string& text) {
    std::ofstream(path) << text;
    return ReadTableFile<Notice>(path);
  };
  // The comment and the empty line are skipped, and "tag = 2" applies to both rows. Behind a
  // backslash the bar belongs to the text and n stands for a line break. Row 6 shows that cells
  // may be empty and need no spaces around the bars.
  const auto rows = read("# comment\ntag = 2\n\nid | title | body\n 5 | a \\| b | one\\ntwo\n6||\n");
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0].Tag, 2);
  EXPECT_EQ(rows[0].Title, "a | b");
  EXPECT_EQ(rows[0].Body, "one\ntwo");
  EXPECT_EQ(rows[1].Title, "");

  for (const auto& [text, message] :
       {std::pair("id | colour\n", ":1: Notice has no column colour"),
        {"id | tag\n\n1\n", ":3: 1 cells in 2 columns"},
        {"id | tag\n1 | x\n", ":2: tag can't be \"x\""},
        {"tag >= 1\nid | tag\n1 | 1\n2 | 0\n", ":4: tag can't be \"0\"; at least 1"},
        {"tag <= 3\nid | tag\n1 | 4\n", ":3: tag can't be \"4\"; at most 3"}}) {
    try {
      read(text);
      // Reached only if the mistake went unnoticed.
      ADD_FAILURE() << text;
    } catch (const std::runtime_error& error) {
      EXPECT_EQ(error.what(), path + message);
    }
  }
}

// Writes a table of ours and a host's table for it, and reads both as one. The folder own has to
// be there first, as a stream creates no folders.
class OwnTableTest : public testing::Test {
 protected:
  OwnTableTest() { std::filesystem::create_directory(_folder / "own"); }

  // Each row's id, title and tag; or what is wrong, and in which line of the host's file.
  std::string Read(const std::string& ours, const std::string& own) {
    const std::string path = _folder / "table.txt";
    std::ofstream(path) << ours;
    std::ofstream(OwnTableOf(path)) << own;
    std::string all;
    try {
      for (const Notice& row : ReadTableFile<Notice>(path))
        all += std::to_string(row.Id) + row.Title.Str() + std::to_string(row.Tag) + " ";
    } catch (const std::runtime_error& error) {
      // The folder has another name in each run, so it is cut off and the message begins with
      // "/own/table.txt".
      return std::string(error.what()).substr(_folder.Path().size());
    }
    return all;
  }

 private:
  const TemporaryFolder _folder;
};

TEST_F(OwnTableTest, RowsAreLaidOverOurs) {
  const std::string ours = "tag = 1\nid | title\n5 | a\n6 | b\n6 | c\n7 | d\n";
  EXPECT_EQ(Read(ours, "# none yet\n"), "5a1 6b1 6c1 7d1 ");
  // One row of the host replaces both of ours with the id 6, at the place of the first; the
  // unknown 8 goes to the end.
  EXPECT_EQ(Read(ours, "id | tag | title\n8 | 2 | x\n6 | 3 | y\n"), "5a1 6y3 7d1 8x2 ");
  // Some editors put a byte order mark in front and end lines with a carriage return. Neither may
  // become part of a heading or a text. The tag 1 comes from the line "tag = 1" in our table.
  EXPECT_EQ(Read(ours, "\uFEFFid | title\r\n5 | x\r\n"), "5x1 6b1 6c1 7d1 ") << "what our rows share, too";
  // Rows are matched by their first column, so a host can't put another one there.
  EXPECT_EQ(Read(ours, "title | id\nx | 8\n"), "/own/table.txt:2: the first column must be id");
}

TEST_F(OwnTableTest, WhatARowLeavesOutStaysAsOurs) {
  const std::string ours = "tag >= 1\nid | title | tag\n5 | a | 2\n6 | b | 3\n6 | b | 4\n";
  // Here the tag replaces that of row 5 and its title stays. The two rows with the id 6 aren't
  // mentioned and both remain.
  EXPECT_EQ(Read(ours, "id | tag\n5 | 7\n"), "5a7 6b3 6b4 ");
  // An empty cell counts as left out: row 5 keeps the tag 2, and row 6 keeps the title b although
  // its two rows become one.
  EXPECT_EQ(Read(ours, "id | tag | title\n5 | | x\n6 | 9 |\n"), "5x2 6b9 ");
  // There is no row 8 of ours from which the title could come.
  EXPECT_EQ(Read(ours, "id | tag\n8 | 1\n"), "/own/table.txt:2: the row lacks title");
  EXPECT_EQ(Read(ours, "id | tag\n5 | 0\n"), "/own/table.txt:2: tag can't be \"0\"; at least 1");
  EXPECT_EQ(Read(ours, "tag >= 0\nid | tag\n5 | 0\n"), "/own/table.txt:3: tag can't be \"0\"; at least 1");
}

// The city's own folder, with the files of a host.
class HostsTablesTest : public testing::Test {
 protected:
  // Takes what the tests need of the real city, without its own folders: a developer may keep
  // tables there, and their rows and mistakes would mix with those of the test.
  HostsTablesTest() {
    std::filesystem::create_directory(Folder / "city");
    for (const char* part : {"masterdata", "content", "host"}) {
      std::filesystem::copy(InProject("/city/") + part, Folder / (std::string("city/") + part),
                            std::filesystem::copy_options::recursive);
      std::filesystem::remove_all(Folder / (std::string("city/") + part + "/own"));
    }
  }
  // Creates the folders on the way, as the copy has no own folder left. An existing file, such as
  // one of our notices, is replaced.
  void Write(const std::string& table, const std::string& rows) const {
    std::filesystem::create_directories(std::filesystem::path(Folder / table).parent_path());
    std::ofstream(Folder / table) << rows;
  }
  CityOptions Options() const { return {.Folder = Folder / "city", .AssetBuilds = InBundles()}; }

  const TemporaryFolder Folder;
};

TEST_F(HostsTablesTest, WhatDoesNotExistIsNamed) {
  Write("city/content/own/forumProgrammes.txt", "areaId | film\n140 | party\n");
  Write("city/content/own/lotteryPrizes.txt", "lotteryId | itemId | winners\n77 | 88 | 1\n");
  Write("city/content/own/notices.txt", "id | bannerImagePath | spawnPointId\n2 | /news/x.png | 99\n");
  Write("city/content/own/notes.txt", "id\n1\n");
  Write("city/content/notices/hall.xml", "<post><img src=\"/news/y.png\"/></post>");
  Write("city/masterdata/own/masterShopLotteries.txt", "id | thumbnailAddress\n1 | gift/x.png\n");
  const auto mistakes = MistakesInTables(City(Options()));
  // Both parts have to be in the same message, so the right value under the wrong file doesn't
  // count.
  const auto named = [](const std::string& file, const std::string& what) {
    return testing::AllOf(testing::HasSubstr(file), testing::HasSubstr(what));
  };
  // The list is complete but in no order: a mistake too many fails as well as one too few. Two
  // wrong cells in one row give two messages.
  EXPECT_THAT(mistakes, testing::UnorderedElementsAre(
                            named("own/forumProgrammes.txt:2", "film can't be \"party\""),
                            named("own/lotteryPrizes.txt:2", "lotteryId can't be \"77\""),
                            named("own/lotteryPrizes.txt:2", "itemId can't be \"88\""),
                            named("own/notices.txt:2", "bannerImagePath can't be \"/news/x.png\""),
                            named("own/notices.txt:2", "spawnPointId can't be \"99\""),
                            named("own/masterShopLotteries.txt:2", "\"gift/x.png\""),
                            named("notices/hall.xml", "/news/y.png"), named("own/notes.txt", "no table")));
}

TEST_F(HostsTablesTest, RowsThatCanNotBeReadAreLeftOutAndAllNamed) {
  // Three rows with different fates: the price of 501 is below its bound, 502 lacks a cell, and
  // 503 is right and has to count in spite of its neighbours.
  Write("city/content/own/shopPackages.txt", "id | price\n501 | -5\n502\n503 | 7\n");
  Write("city/content/own/forumProgrammes.txt", "areaId | minutes\n140 | 0\n");
  Write("city/content/own/welcomePresents.txt", "itemId | titel\n7101 | x\n7005 | y\n");
  Write("city/content/own/notices.txt",
        "id | title | file | periodDate\n"
        "2027010201 | x | lost.xml |\n"
        "2027010202 | x | hall.xml | 1.2.2027\n");
  Write("city/masterdata/own/masterShopLotteries.txt", "id | openDate\n1 | soon\n");
  const City city(Options());
  // The content without a host's tables, to compare with. Where a row was refused, the city must
  // have the same value or the same number of rows as here.
  const auto ours = DemoContent();
  const auto priceOf = [](const CityContent& content, int id) {
    return FindId(content.ShopPackages, id)->Price;
  };
  EXPECT_EQ(priceOf(city.Content(), 501), priceOf(*ours, 501));
  EXPECT_EQ(priceOf(city.Content(), 503), 7);
  EXPECT_EQ(city.Content().ForumProgrammes[0].Minutes, ours->ForumProgrammes[0].Minutes);
  EXPECT_EQ(city.Content().WelcomePresents.size(), ours->WelcomePresents.size());
  EXPECT_EQ(city.Content().Notices.size(), ours->Notices.size());
  using testing::HasSubstr;
  EXPECT_THAT(city.Content().Mistakes,
              testing::UnorderedElementsAre(
                  HasSubstr("own/shopPackages.txt:2: price can't be \"-5\"; at least 0"),
                  HasSubstr("own/shopPackages.txt:3: 1 cells in 2 columns"),
                  HasSubstr("own/forumProgrammes.txt:2: minutes can't be \"0\"; at least 1"),
                  HasSubstr("own/welcomePresents.txt:1: "), HasSubstr("own/notices.txt:2: there is no file"),
                  HasSubstr("own/notices.txt:3: periodDate can't be \"1.2.2027\"; write a date"),
                  HasSubstr("own/masterShopLotteries.txt:2: openDate")));
  // What was noticed while loading must turn up in the full check too, which may find more.
  EXPECT_THAT(MistakesInTables(city), testing::IsSupersetOf(city.Content().Mistakes));
}

// Unlike the rows of the test before, these can be read; what is wrong shows only when they are
// compared with other rows or with the files they name.
TEST_F(HostsTablesTest, WhatGuestsWouldNotSeeIsNamed) {
  Write("city/content/own/welcomePresents.txt", "itemId\n0\n");
  Write("city/content/own/shopPackages.txt", "id | price\n501 | 7\n501 | 8\n");
  // A programme of 9 minutes can't begin again after 5.
  Write("city/content/own/forumProgrammes.txt",
        "areaId | film | minutes | everyMinutes\n140 | party | 9 | 5\n");
  Write("city/host/films/party.webm", "no film");
  Write("city/content/notices/hall.xml", "<post><div>Fish and chips</post>");
  using testing::HasSubstr;
  EXPECT_THAT(MistakesInTables(City(Options())),
              testing::UnorderedElementsAre(
                  HasSubstr("own/welcomePresents.txt:2: itemId can't be \"0\""),
                  HasSubstr("own/shopPackages.txt:3: there is another row"),
                  HasSubstr("own/forumProgrammes.txt:2: minutes"), HasSubstr("films/party.webm: "),
                  HasSubstr("notices/hall.xml: ")));
  // Now a real film lies in its place, so its length can be compared with the 9 minutes. The other
  // mistakes are still there, hence Contains.
  std::filesystem::copy_file(HostedFilms + "evening.webm", Folder / "city/host/films/party.webm",
                             std::filesystem::copy_options::overwrite_existing);
  EXPECT_THAT(MistakesInTables(City(Options())), testing::Contains(HasSubstr("longer than its 9 minutes")));
}

// Somebody copies it line by line, and a week later again.
TEST_F(HostsTablesTest, TheEveningsOfTheReadmeHaveTheirOwnFilmAndDate) {
  const std::string readme = ReadFile(InProject("/city/README.md")).value();
  // If the heading is gone, the second search begins at npos and finds nothing either, so the one
  // check below covers both.
  const std::size_t from = readme.find("### An evening"), until = readme.find("**4. ", from);
  ASSERT_NE(until, readme.npos);
  std::istringstream lines(readme.substr(from, until - from));
  std::ofstream script(Folder / "script");
  // The script stops at the first command that fails. In bash a function goes before a program of
  // the same name, so the commands of the README run unchanged, but instead of encoding a film
  // they copy a finished one to their last argument.
  script << "set -e\nffmpeg() { cp '" + HostedFilms + "evening.webm' \"${@: -1}\"; }\n";
  bool isCommand = false;
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with("```")) {
      // The fences switch between text and commands and aren't written to the script themselves.
      isCommand = !isCommand;
    } else if (isCommand) {
      script << line << "\n";
    }
  }
  // Else the last lines could still be in the buffer when bash reads the script.
  script.close();
  // Both weeks run in the same folder, so the second meets the row and the files of the first,
  // with the spaces that the edit put around the number.
  for (const std::string day : {"2027-01-02", "2027-01-09"}) {
    const std::string run = "sed -i 's/^DAY=[^ ]*/DAY=" + day + "/' script && bash script";
    // As somebody's hand may leave the row.
    const std::string edit = "sed -i 's/^140 /  140  /' city/content/own/forumProgrammes.txt";
    ASSERT_EQ(std::system(("cd '" + Folder.Path() + "' && " + run + " && " + edit).c_str()), 0);
    const City city(Options());
    EXPECT_THAT(MistakesInTables(city), testing::IsEmpty());
    // The film is named after the day, and the last notice has to speak of it too. Had the second
    // week left the first in place, the old date would stand here.
    EXPECT_EQ(city.Content().ForumProgrammes[0].Film, day);
    EXPECT_THAT((city.Content().Notices.end() - 1)->BodyEn.Str(), testing::HasSubstr(day));
  }
}

}  // namespace

}  // namespace Zorvan
