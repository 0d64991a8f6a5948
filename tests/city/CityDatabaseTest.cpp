/*
 * Tests how the city keeps its database, from the statements in its code to the files on the disk.
 * For the statements, EachStatement collects them from the sources, ExpectShort asks SQLite how it
 * would carry them out, and IsShort judges each step. Others open databases that are old, copied,
 * damaged or in use, in temporary folders, as logs, locks and rights belong to files. The last
 * ones let the checkpoints run beside a writer and let Tidying take its steps with a given time
 * instead of the clock.
 */
#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <regex>
#include <thread>

#include "city/server/OperatorLog.h"
#include "city/store/Checkpoints.h"
#include "city/store/CityFiles.h"
#include "city/store/Recordings.h"
#include "city/store/Schema.h"
#include "city/store/Tidying.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

namespace {

// What doesn't grow with the people, or only with the few who work for the city; and the one search for
// a part of a name, which no index can help.
bool IsShort(const std::string& scan) {
  // The whole line has to match: "SCAN people" is allowed, but a scan of a table whose name merely
  // begins so is not. Add a name here only for something that stays small however many people
  // come.
  static const std::regex few(
      "SCAN (\\(.*|json_each .*|relation|people|best|crowds|waiting|main.sqlite_master|relay_memory|"
      "opening|live_areas|avatar_service_tokens|karaoke_popularity|expo_totals|"
      "avatar_uploads( USING COVERING INDEX avatar_uploads_by_address)?|"
      ".* USING (COVERING )?INDEX (performers|accounts_of_city|"
      "official_characters|karaoke_archives_of_regulars|characters_by_name))");
  // Steps that don't begin with SCAN, such as a SEARCH by an index, are fine, and a constant row
  // reads no table.
  return !scan.starts_with("SCAN") || scan.find("CONSTANT ROW") != scan.npos || std::regex_match(scan, few);
}

// SQLite only describes its plan here and doesn't run the statement, so a DELETE does no harm and
// the parameters may stay unbound. The tables must exist, though, or the statement can't be
// prepared.
void ExpectShort(Database& db, const std::string& statement) {
  for (const DatabaseRow& step : db.All("EXPLAIN QUERY PLAN " + statement))
    EXPECT_TRUE(IsShort(step.Text("detail"))) << step.Text("detail") << " in: " << statement;
}

// The text that begins with the quote at this place; moves on behind it. None when the line ends first.
std::optional<std::string> ReadText(const std::string& code, std::size_t& at) {
  std::string text;
  for (std::size_t i = at + 1; i < code.size() && code[i] != '\n'; ++i) {
    if (code[i] == '"') {
      at = i + 1;
      return text;
    }
    // The character behind a backslash is kept as it is, so a quote within the text doesn't end
    // it.
    if (code[i] == '\\') ++i;
    text += code[i];
  }
  return std::nullopt;
}

// Those in the code, with whether they stand there in one piece.
std::vector<std::pair<std::string, bool>> StatementsOf(const std::string& code) {
  std::vector<std::pair<std::string, bool>> statements;
  for (std::size_t at = code.find('"'); at != code.npos; at = code.find('"', at)) {
    // Has to be looked up before ReadText moves the place on.
    const std::size_t before = code.find_last_not_of(" \n", at - 1);
    std::string statement;
    auto part = ReadText(code, at);
    // Without a closing quote the place hasn't moved, and the same quote would be found forever.
    if (!part) ++at;
    // Joins neighbouring pieces as the compiler does: "SELECT a " and "FROM b" on the next line
    // become one statement. Anything but spaces and line breaks between them ends it.
    while (part) {
      statement += *part;
      const std::size_t next = code.find_first_not_of(" \n", at);
      if (next == code.npos || code[next] != '"') break;
      at = next;
      part = ReadText(code, at);
      if (!part) ++at;
    }
    // The space belongs to each word, so that a text which merely begins with the same letters
    // isn't taken for a statement.
    const bool isStatement = std::ranges::any_of(
        std::array{"SELECT ", "INSERT ", "UPDATE ", "DELETE ", "REPLACE ", "WITH "},
        [&](const char* start) { return statement.starts_with(start); });
    if (!isStatement) continue;
    const std::size_t after = code.find_first_not_of(" \n", at);
    // A plus on either side means that the rest is added while the program runs, so what stands
    // here is only a part.
    statements.emplace_back(statement, code[before] != '+' && code[after] != '+');
  }
  return statements;
}

// Of the city's database, wherever its code names one.
void EachStatement(const std::function<void(const std::string& statement)>& take) {
  int count = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator(InProject("/city"))) {
    const std::string name = file.path().filename().string();
    // The knowledge of talkers has a database of its own, and ForgetPast puts its statements together.
    const bool isOther = name == "Schema.cpp" || name == "Recordings.cpp" || name == "Knowledge.cpp" ||
                         name == "ForgetPast.cpp";
    if (isOther || (!name.ends_with(".cpp") && !name.ends_with(".h"))) continue;
    for (const auto& [statement, isWhole] : StatementsOf(*ReadFile(file.path().string()))) {
      // Such a statement fails the test and isn't passed on, since SQLite couldn't prepare a part
      // of one. Write it in one piece with parameters instead.
      EXPECT_TRUE(isWhole) << "can't be explained: " << statement;
      if (isWhole) take(statement);
      ++count;
    }
  }
  // Guards against a search that finds nothing, for example after the folders were moved, and so
  // would let all tests that use it pass.
  EXPECT_GT(count, 300);
}

std::string SoundOf(Database& db, const std::string& archive) {
  const auto row = db.First("SELECT mix FROM karaoke_recordings WHERE archive_id = ?", archive);
  return row ? row->Text("mix") : "none";
}

}  // namespace

// Uses the database of a whole city, as the plans depend on the tables and indexes that are really
// there.
TEST(CityDatabaseTest, NoStatementSearchesThroughWhatGrowsWithThePeople) {
  TestCity city;
  city.Town.Edit([](Database& db) {
    EachStatement([&](const std::string& statement) { ExpectShort(db, statement); });
  });
}

// A migration may add one, and move the others.
TEST(CityDatabaseTest, WhateverIsWrittenNamesItsColumns) {
  // Finds "INTO visits VALUES" but not "INTO visits (visitor_id) VALUES", where the names stand in
  // between.
  static const std::regex byPosition("INTO \\w+ (VALUES|SELECT)");
  EachStatement([](const std::string& statement) {
    EXPECT_FALSE(std::regex_search(statement, byPosition)) << statement;
  });
}

// Whoever deletes an account would wait for each that has none.
TEST(CityDatabaseTest, WhatBelongsToSomebodyIsFoundByAnIndex) {
  TestCity city;
  city.Town.Edit([](Database& db) {
    // Gives a row for each column that refers to another table. When a row there is deleted,
    // SQLite searches the child by this column, as the statement below does, and without an index
    // it reads the whole table. The quotes are needed because "from" is a keyword.
    for (const DatabaseRow& key :
         db.All("SELECT tables.name AS child, keys.\"from\" AS field FROM main.sqlite_master AS tables "
                "JOIN pragma_foreign_key_list(tables.name) AS keys WHERE tables.type = 'table'")) {
      ExpectShort(db, "SELECT 1 FROM " + key.Text("child") + " WHERE " + key.Text("field") + " = ?");
    }
  });
}

TEST(CityDatabaseTest, ADatabaseOfAnEarlierVersionOpensWithNothingLost) {
  // The second round begins with a recordings file that already holds one of the two sounds, as
  // after a stop halfway. The move must then neither fail at the existing row nor leave out the
  // other.
  for (const bool wasStopped : {false, true}) {
    const TemporaryFolder folder;
    CityOptions options = TestCityOptions();
    options.DatabasePath = folder / "city.db";
    // A temporary, so the file is closed again before a City opens it.
    Database(options.DatabasePath)
        .Script(ReadFile(InProject("/tests/city/data/earlier-city.sql"))->c_str());
    if (wasStopped) {
      // While the recordings were brought over.
      Database recordings(Recordings::PathFor(options.DatabasePath));
      recordings.Script(
          "CREATE TABLE karaoke_recordings "
          "(archive_id TEXT PRIMARY KEY, pitch TEXT NOT NULL, mix BLOB NOT NULL, avatar TEXT);"
          "INSERT INTO karaoke_recordings VALUES ('first', '[1]', X'4F676701', NULL)");
    }
    // The second start finds a database that was already brought up to date and must change
    // nothing in it.
    for (int start = 0; start < 2; ++start) {
      City city(options);
      city.Edit([](Database& db) {
        EXPECT_EQ(SoundOf(db, "first"), "Ogg\x01");
        EXPECT_EQ(SoundOf(db, "second"), "Ogg\x02");
        EXPECT_EQ(db.Number("SELECT all_views FROM karaoke_archives WHERE id = 'first'"), 2);
        EXPECT_EQ(db.Number("SELECT presents_sent FROM characters WHERE character_id = 'mio'"), 1);
        EXPECT_EQ(db.Number("SELECT sum(answers) FROM expo_totals WHERE future = 3"), 1);
        EXPECT_EQ(db.Number("SELECT sum(balance) FROM accounts WHERE id < 3"), 1000);
        // Counts the pictures where both comparisons agree: those of mio that are called
        // photo.png, and those of others that aren't. Both kinds are right, so one picture given
        // to the wrong person lowers the number.
        EXPECT_EQ(db.Number("SELECT count(*) FROM pictures WHERE (name = 'photo.png') = "
                            "(character_id = 'mio')"),
                  2);
      });
    }
    // A backup of the accounts has no sound in it.
    EXPECT_FALSE(Database(options.DatabasePath)
                     .First("SELECT 1 FROM sqlite_master WHERE name = 'karaoke_recordings'"));

    City city(options);
    city.Edit([](Database& db) {
      // The sound lies in another file, where SQLite's foreign keys don't reach, and must go with
      // the account all the same.
      db.Run("DELETE FROM accounts WHERE id = 1");
      EXPECT_EQ(SoundOf(db, "first"), "none");
    });
  }
}

TEST(CityDatabaseTest, ASecondCityOnTheSameDatabaseSaysSo) {
  const TemporaryFolder folder;
  CityOptions options = TestCityOptions();
  options.DatabasePath = folder / "city.db";
  // Optional, so that the first city can be closed in the middle of the test. After that the
  // database must be free for the next one.
  std::optional<City> first(std::in_place, options);
  EXPECT_THROW(City second(options), std::runtime_error);
  first.reset();
  City next(options);
}

// A host who names a folder, as for the app, must not lose the rights to it.
TEST(CityDatabaseTest, AFolderTakesTheFilesAndKeepsItsRights) {
  const TemporaryFolder folder;
  std::ofstream(folder / "letter.txt") << "Dear friend, this is a letter and no database.";
  std::ofstream(folder / "city");
  // What exists decides first: a folder gets city.db inside, and the file "city" is taken as it
  // is. Of names that don't exist yet, one that ends in .db is the database itself, and others are
  // folders, even with a dot as in "city.example".
  const std::pair<std::string, std::string> cases[] = {{folder.Path(), folder / "city.db"},
                                                       {folder / "new", folder / "new/city.db"},
                                                       {folder / "own.db", folder / "own.db"},
                                                       {folder / "city.example", folder / "city.example/city.db"},
                                                       {folder / "city", folder / "city"}};
  for (const auto& [given, database] : cases) EXPECT_EQ(CityFiles::DatabaseAt(given), database);
  for (const std::string& other : {folder.Path(), folder / "letter.txt"}) {
    const auto rights = std::filesystem::status(other).permissions();
    // With braces, as round brackets would declare a variable called other here instead of opening
    // the path.
    EXPECT_THROW(Database{other}, DatabaseError);
    EXPECT_EQ(std::filesystem::status(other).permissions(), rights) << other;
  }
}

TEST(CityDatabaseTest, ACopyOfAnOpenCityIsOneAndADamagedDatabaseIsRefused) {
  const TemporaryFolder folder;
  CityOptions options = TestCityOptions();
  options.DatabasePath = folder / "city/city.db";
  std::filesystem::create_directory(folder / "city");
  // Opens the city and closes it again. The answer is empty when that worked, else the message of
  // the error.
  const auto refusal = [&] {
    try {
      City city(options);
      return std::string();
    } catch (const std::runtime_error& error) {
      return std::string(error.what());
    }
  };
  // The space in the name of the target checks that the script quotes its arguments.
  const std::string copy = InProject("/city/copy.sh '") + (folder / "a copy") + "' '" +
                           (folder / "city") + "' > /dev/null";
  {
    City city(options);
    TestCity::Client(city).SignUp("before");
    ASSERT_EQ(std::system(copy.c_str()), 0);
    // This account is in the city but not in the copy, which tells the two apart later. The log is
    // set aside while the city is still open, as SQLite removes it when the last connection
    // closes.
    TestCity::Client(city).SignUp("after");
    // As a city leaves it that is killed.
    std::filesystem::copy(options.DatabasePath + "-wal", folder / "log");
  }
  EXPECT_EQ(refusal(), "") << "as it was left";

  const auto bringBack = [&] {
    for (const char* file : {"/city.db", "/city.recordings.db"}) {
      std::filesystem::copy_file(folder / "a copy" + file, folder / "city" + file,
                                 std::filesystem::copy_options::overwrite_existing);
    }
  };
  bringBack();
  // The log now belongs to a later state than the database beside it. SQLite would take its pages
  // for this database's own and mix the two, so the city has to refuse before that.
  std::filesystem::copy(folder / "log", options.DatabasePath + "-wal");
  EXPECT_THAT(refusal(), testing::HasSubstr("beside the log of another"));
  std::filesystem::remove(options.DatabasePath + "-wal");
  {
    City city(options);
    // The copy knows who signed up before it was made, and not who came after.
    TestCity::Client(city).SignIn("before");
    EXPECT_EQ(TestCity::Client(city)
                  .Ask(UserApi::UserLoginPost, TestCity::Client::GuestLogin("after", "secret"))
                  .ResponseCode,
              UserLoginResponseCode::_1002);
  }

  for (const char* file : {"/city.db", "/city.recordings.db"}) {
    bringBack();
    // Opened for reading and writing, so that the rest of the file is kept. The first 4096 bytes
    // with SQLite's header stay intact: the file still looks like a database, and only a check of
    // its contents finds the damage.
    std::fstream damaged(folder / "city" + file, std::ios::binary | std::ios::in | std::ios::out);
    damaged.seekp(4096);
    damaged << std::string(4096, 'x');
    damaged.close();
    EXPECT_THAT(refusal(), testing::HasSubstr(std::string(file) + " is damaged"));
  }
}

// The disk may be full for a while.
TEST(CityDatabaseTest, SavingGoesOnWhenItIsPossibleAgain) {
  const TemporaryFolder folder;
  const std::string path = folder / "later/city.db";
  OperatorLog log;
  const ExpectedLog expected("Saving the database failed");
  // Begins while the folder of the database is missing, so the first attempts fail and are logged.
  // The thread is declared after the log and is therefore stopped and joined before the log goes.
  const std::jthread checkpoints = BeginCheckpoints(path, log);
  std::this_thread::sleep_for(std::chrono::milliseconds(1500));
  std::filesystem::create_directory(folder / "later");
  Database db(path);
  db.Script("CREATE TABLE people (name TEXT)");
  // Written pages stay in the log until a checkpoint moves them. The file reaches 8192 bytes, two
  // pages of 4096 for the schema and the table, when saving works again; the loop waits about five
  // seconds for that.
  for (int i = 0; i < 50 && std::filesystem::file_size(path) < 8192; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
  EXPECT_GE(std::filesystem::file_size(path), 8192u);
}

TEST(CityDatabaseTest, TheLogStaysSmallWhileSomebodyWritesAllTheTime) {
  const TemporaryFolder folder;
  const std::string path = folder / "city.db";
  OperatorLog log;
  Database db(path);
  const std::jthread checkpoints = BeginCheckpoints(path, log);
  // One large write makes the log longer than 80 MB. A checkpoint alone would leave the file at
  // that length, so it has to be cut as well.
  db.Script("CREATE TABLE sounds (bytes BLOB); INSERT INTO sounds VALUES (zeroblob(80000000))");
  const auto size = [&] { return std::filesystem::file_size(path + "-wal"); };
  EXPECT_GE(size(), 80'000'000u);
  // Writes about every millisecond, so the checkpoint gets no long pause to work in. The loop ends
  // as soon as the log is shorter, and the check below wants it far shorter, not just by a little.
  for (int i = 0; i < 5000 && size() >= 80'000'000; ++i) {
    db.Run("INSERT INTO sounds VALUES ('a word')");
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_LT(size(), 10'000'000u);
}

TEST(CityDatabaseTest, WhatNobodyAsksForAgainGoesAndTheRestStays) {
  Database db("");
  Migrate(db);
  Recordings::Open(db, "");
  const DateTime now = TestCityTime;
  // Takes days before now, first the last visit and then the first. The character gets the
  // account's id from LastId, so nothing else may be inserted between the two statements.
  const auto person = [&](const std::string& id, double lastSeen, double firstSeen) {
    db.Run("INSERT INTO accounts (user_id, character_id, last_seen) VALUES (?1, ?1, ?2)", id,
           now.AddDays(-lastSeen));
    db.Run("INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) "
           "VALUES (?1, ?2, ?1, ?1, ?3)",
           id, db.LastId(), now.AddDays(-firstSeen));
  };
  // Apart from the passer-by, who came for a tenth of a day 200 days ago, each has one reason to
  // stay: regular was here today, away came for 500 days, the guest is more recent, the singer has
  // a song and the customer an order.
  person("regular", 0, 900);
  person("away", 400, 900);
  person("passer-by", 200, 200.1);
  person("recent guest", 100, 100.1);
  person("singer", 200, 200.1);
  db.Run("INSERT INTO karaoke_songs VALUES ('s', 'singer', 1, 1, 1, ?1, ?1, 90)", now.AddDays(-200));
  person("customer", 200, 200.1);
  db.Run("INSERT INTO store_orders SELECT 'o', id, 500, 0 FROM accounts WHERE user_id = 'customer'");

  for (const int age : {1, 40, 400}) {
    const DateTime then = now.AddDays(-age);
    db.Run("INSERT INTO visits (performer_id, visitor_id, is_to_stream, created_at) "
           "VALUES ('regular', 'away', 1, ?)",
           then);
    db.Run("INSERT INTO halloween_games (id, character_id, started_at, ended_at, points) "
           "VALUES (?1, 'regular', ?2, ?2, 100)",
           age, then);
    db.Run("INSERT INTO presents (character_id, item_id, master_item_id, title, text, created_at, "
           "opened_at) VALUES ('regular', ?1, 1, '', '', 0, ?2)",
           age, then);
  }
  db.Run("INSERT INTO presents (character_id, item_id, master_item_id, title, text, created_at) "
         "VALUES ('regular', 'waits', 1, '', '', 0)");

  const auto people = [&] {
    std::string names;
    for (const DatabaseRow& row : db.All("SELECT user_id FROM accounts ORDER BY id"))
      names += row.Text("user_id") + "; ";
    return names;
  };
  // The passer-by may have come back just now, and be about to sign in.
  Tidying tidying;
  // Forty steps at the same moment must not remove anybody. With the ninety below, a minute apart,
  // time passes, and the passer-by goes.
  for (int step = 0; step < 40; ++step) tidying.Step(db, now);
  EXPECT_EQ(people(), "regular; away; passer-by; recent guest; singer; customer; ");
  for (int minute = 0; minute < 90; ++minute) tidying.Step(db, now + TimeSpan::FromMinutes(minute));
  EXPECT_EQ(people(), "regular; away; recent guest; singer; customer; ");
  // Of the three ages one visit is gone. Four presents, one of them never opened, have become two.
  EXPECT_EQ(db.Number("SELECT count(*) FROM visits"), 2);
  EXPECT_EQ(db.Number("SELECT count(*) FROM presents"), 2);
  EXPECT_EQ(db.Number("SELECT count(*) FROM halloween_games"), 1);
  // The two games that went had brought 100 points each, and these are kept as a sum.
  EXPECT_EQ(db.Number("SELECT points FROM halloween_points"), 200);
}

}  // namespace Zorvan
