/*
 * Runs the migrations on a fresh database, turns the tables and indexes that result into readable
 * text and compares it with schema.sql. A difference rewrites the file and fails the test once, so
 * the next run passes and the change shows up among the changed files.
 */
#include "city/store/Recordings.h"
#include "city/store/Schema.h"
#include "engine/platform/InProject.h"
#include "engine/store/AtomicFile.h"
#include "engine/store/Database.h"
#include "engine/store/ReadFile.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

namespace {

// Migrations write theirs in many ways: here each column has a line.
std::string InLines(std::string_view statement) {
  // "CREATE TABLE a (b INT, c TEXT)" becomes four lines: the opening, "  b INT,", "  c TEXT" and
  // ");". Only depth 1 breaks lines, so a nested bracket stays within its column's line.
  std::string text;
  int depth = 0;
  for (const char letter : statement) {
    const bool isBlank = letter == ' ' || letter == '\n';
    // The indent written below ends with a blank, so a migration's own line breaks and indents
    // after it are dropped.
    if (isBlank && (text.ends_with(' ') || text.ends_with('('))) continue;
    if (letter == ')' && --depth == 0) text += '\n';
    text += isBlank ? ' ' : letter;
    if (letter == '(' && ++depth == 1) text += "\n  ";
    if (letter == ',' && depth == 1) text += "\n  ";
  }
  return text + ";\n";
}

std::string ShapeOf(Database& db, const std::string& file) {
  std::string text;
  // Indexes that SQLite makes by itself have no sql. The comparison type = 'index' is 0 for a
  // table and 1 for an index, which puts each table before its indexes.
  for (const DatabaseRow& part : db.All("SELECT type, sql FROM " + file +
                                        ".sqlite_master WHERE sql NOT NULL AND name NOT LIKE 'sqlite_%' "
                                        "ORDER BY tbl_name, type = 'index', name")) {
    const bool isTable = part.Text("type") == "table";
    text += isTable ? "\n" + InLines(part.Text("sql")) : part.Text("sql") + ";\n";
  }
  return text;
}

}  // namespace

// Whoever reads the migrations doesn't see what has come of them.
TEST(CitySchemaTest, OneFileShowsWhatTheMigrationsHaveMade) {
  Database db("");
  Migrate(db);
  Recordings::Open(db, "");
  const std::string shape =
      "-- What the migrations of Schema.cpp have made of the city's database. Only for reading: "
      "CitySchemaTest\n-- writes it anew when they have changed.\n" +
      ShapeOf(db, "main") + "\n-- Beside it, in a file of its own.\n" + ShapeOf(db, "recordings");
  const std::string file = InProject("/city/store/schema.sql");
  if (ReadFile(file) == shape) return;
  WriteFileAtomically(file, shape);
  ADD_FAILURE() << file << " was out of date. It has been written anew: read what changed, and keep it.";
}

}  // namespace Zorvan
