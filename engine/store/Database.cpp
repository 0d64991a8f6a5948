/*
 * Wraps one SQLite connection: a query takes its prepared statement from a cache keyed by SQL
 * text, binds the values, copies all rows out and resets the statement before it returns. Rows
 * therefore stay valid on their own. Failed calls become a DatabaseError built from the
 * connection's last error, which must be read before another call on the same connection. SQLite's
 * own mutex is switched off, so threads that share an object must take turns.
 */
#include "engine/store/Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

#include <stdexcept>

namespace Zorvan {

const DatabaseRow::Value& DatabaseRow::Get(std::string_view column) const {
  // An empty name means the first column, for answers with a single value such as a count.
  if (column.empty()) return _values.at(0);
  for (std::size_t i = 0; i < _names->size(); ++i) {
    if ((*_names)[i] == column) return _values[i];
  }
  throw std::logic_error("no column " + std::string(column));
}

bool DatabaseRow::IsNull(std::string_view column) const { return Get(column).index() == 0; }

std::int64_t DatabaseRow::Number(std::string_view column) const {
  // Only a stored integer counts: a real or a text reads as 0 too, just like null.
  const auto* value = std::get_if<std::int64_t>(&Get(column));
  return value ? *value : 0;
}

std::int32_t DatabaseRow::Int(std::string_view column) const {
  return static_cast<std::int32_t>(Number(column));
}

double DatabaseRow::Real(std::string_view column) const {
  const auto* value = std::get_if<double>(&Get(column));
  // A column may hold whole numbers as integers, so 3 is read through Number and becomes 3.0.
  return value ? *value : static_cast<double>(Number(column));
}

std::string DatabaseRow::Text(std::string_view column) const {
  const auto* value = std::get_if<std::string>(&Get(column));
  return value ? *value : std::string();
}

DateTime DatabaseRow::Date(std::string_view column) const {
  return DateTime::FromUnixMilliseconds(Number(column));
}

// SQLite gives its side files the rights of the main one.
static void CreatePrivately(const std::string& path) {
  // O_EXCL leaves an existing file alone. A failure is left for SQLite to report when it opens the
  // path.
  const int file = open(path.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
  if (file >= 0) close(file);
}

// Only what has turned out to be a database: somebody may have named a folder by mistake.
static void KeepFromOthers(const std::string& path) {
  for (const char* ending : {"", "-wal", "-shm"}) chmod((path + ending).c_str(), 0600);
}

Database::Database(const std::string& path) {
  if (!path.empty()) CreatePrivately(path);
  const bool isOpen =
      sqlite3_open_v2(path.empty() ? ":memory:" : path.c_str(), &_database,
                      SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX,
                      nullptr) == SQLITE_OK &&
      // The operator's tools, and a second program on this file, write at times too.
      sqlite3_busy_timeout(_database, 5000) == SQLITE_OK &&
      sqlite3_exec(_database,
                   "PRAGMA foreign_keys = ON; PRAGMA journal_mode = WAL;"
                   "PRAGMA synchronous = NORMAL;",
                   nullptr, nullptr, nullptr) == SQLITE_OK;
  if (isOpen) {
    if (!path.empty()) KeepFromOthers(path);
    return;
  }
  // The error lives in the connection, so it is copied before the close. The destructor doesn't
  // run for a constructor that throws.
  const DatabaseError error = LastError();
  sqlite3_close(_database);
  throw DatabaseError(path + " can't be opened: " + error.what(), error.IsDamaged, error.IsLocked);
}

Database::~Database() {
  // sqlite3_close refuses to close while prepared statements exist.
  for (const auto& [sql, statement] : _statements) sqlite3_finalize(statement);
  sqlite3_close(_database);
}

std::int64_t Database::LastId() const { return sqlite3_last_insert_rowid(_database); }
std::int64_t Database::TotalChanges() const { return sqlite3_total_changes(_database); }
std::int64_t Database::ChangedRows() const { return sqlite3_changes(_database); }

void Database::Script(const char* sql) {
  if (sqlite3_exec(_database, sql, nullptr, nullptr, nullptr) != SQLITE_OK) Fail();
}

void Database::Attach(const std::string& path, const std::string& name) {
  if (!path.empty()) CreatePrivately(path);
  // The path is bound, but the name becomes part of the SQL, so it must be a plain identifier from
  // the program itself.
  Run("ATTACH ? AS " + name, path.empty() ? ":memory:" : path);
  Script(("PRAGMA " + name + ".journal_mode = WAL; PRAGMA " + name + ".synchronous = NORMAL").c_str());
  if (!path.empty()) KeepFromOthers(path);
}

std::string Database::FindDamage(bool isShort) {
  std::string damage;
  try {
    // A negative size counts KiB: 262144 of them are 256 MiB.
    Script("PRAGMA cache_size = -262144");
    damage = First(isShort ? "PRAGMA quick_check(1)" : "PRAGMA integrity_check(1)")->Text({});
  } catch (const DatabaseError& error) {
    // Damage may also show as a failure of the check itself. Other errors, such as a lock, say
    // nothing about the file and go on to the caller.
    if (!error.IsDamaged) throw;
    damage = error.what();
  }
  if (damage == "ok") return {};
  // Else the log, which may be that of another file, would be written into this one.
  sqlite3_db_config(_database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
  return damage;
}

void Database::AddTest(const char* name, bool (*test)(std::string_view, std::string_view)) {
  const auto answer = [](sqlite3_context* context, int, sqlite3_value** values) {
    const auto text = [&](int index) {
      // The text is asked for before its size, since a conversion to UTF-8 can change the size.
      // Null becomes an empty text.
      const auto* bytes = reinterpret_cast<const char*>(sqlite3_value_text(values[index]));
      const auto size = static_cast<std::size_t>(sqlite3_value_bytes(values[index]));
      return bytes ? std::string_view(bytes, size) : std::string_view();
    };
    const auto ask = reinterpret_cast<bool (*)(std::string_view, std::string_view)>(
        sqlite3_user_data(context));
    // SQLite calls from C, where an exception would end the program.
    try {
      sqlite3_result_int(context, ask(text(0), text(1)));
    } catch (const std::exception& error) {
      sqlite3_result_error(context, error.what(), -1);
    }
  };
  // The deterministic flag lets SQLite reuse an answer, so the test must give the same one for the
  // same texts.
  if (sqlite3_create_function(_database, name, 2, SQLITE_UTF8 | SQLITE_DETERMINISTIC,
                              reinterpret_cast<void*>(test), answer, nullptr, nullptr) != SQLITE_OK) {
    Fail();
  }
}

DatabaseError Database::LastError() const {
  const int reason = sqlite3_errcode(_database);
  const bool isLocked = reason == SQLITE_BUSY;
  return {std::string("database: ") +
              (isLocked ? "another program is changing it" : sqlite3_errmsg(_database)),
          reason == SQLITE_NOTADB || reason == SQLITE_CORRUPT, isLocked};
}

Database::Transaction::~Transaction() {
  if (!_isOpen) return;
  try {
    _database.Script("ROLLBACK");
  } catch (const std::exception&) {
    // Some failures have ended the transaction already.
  }
}

void Database::Transaction::Commit() {
  // If this throws, the transaction still counts as open and the destructor rolls it back.
  _database.Script("COMMIT");
  _isOpen = false;
}

Database::Statement::Statement(Database& database, std::string_view sql) : _database(database) {
  // Values pasted into the text would add an entry for each variant, and entries stay until the
  // connection closes.
  const auto known = database._statements.find(sql);
  if (known != database._statements.end()) {
    _statement = known->second;
    return;
  }
  if (sqlite3_prepare_v2(database._database, sql.data(), static_cast<int>(sql.size()), &_statement,
                         nullptr) != SQLITE_OK) {
    database.Fail();
  }
  database._statements.emplace(sql, _statement);
}

// Clearing matters as much as the reset: a String without a value or an empty optional binds
// nothing and relies on an unbound parameter being NULL. A value from the last use would otherwise
// stay.
Database::Statement::~Statement() {
  sqlite3_reset(_statement);
  sqlite3_clear_bindings(_statement);
}

void Database::Statement::Bind(int index, std::int64_t value) {
  if (sqlite3_bind_int64(_statement, index, value) != SQLITE_OK) _database.Fail();
}

void Database::Statement::Bind(int index, double value) {
  if (sqlite3_bind_double(_statement, index, value) != SQLITE_OK) _database.Fail();
}

void Database::Statement::Bind(int index, std::string_view text) {
  // A null pointer would bind NULL, so a view without data is bound as an empty text.
  // SQLITE_TRANSIENT makes SQLite copy the bytes.
  if (sqlite3_bind_text64(_statement, index, text.data() ? text.data() : "", text.size(),
                          SQLITE_TRANSIENT, SQLITE_UTF8) != SQLITE_OK) {
    _database.Fail();
  }
}

void Database::Statement::Bind(int index, const String& text) {
  if (text.HasValue()) Bind(index, text.View());
}

// What a reading without a time zone means would depend on where this machine stands.
void Database::Statement::Bind(int index, DateTime time) {
  if (time.GetKind() == DateTime::Kind::Unspecified) {
    throw std::logic_error("A date without a time zone: " + time.Format("yyyy-MM-dd HH:mm:ss"));
  }
  Bind(index, time.ToUnixMilliseconds());
}

std::vector<DatabaseRow> Database::Statement::Rows() {
  std::vector<DatabaseRow> rows;
  const int columns = sqlite3_column_count(_statement);
  auto names = std::make_shared<std::vector<std::string>>();
  for (int i = 0; i < columns; ++i) names->push_back(sqlite3_column_name(_statement, i));

  int step = sqlite3_step(_statement);
  for (; step == SQLITE_ROW; step = sqlite3_step(_statement)) {
    std::vector<DatabaseRow::Value> values;
    for (int i = 0; i < columns; ++i) {
      switch (sqlite3_column_type(_statement, i)) {
        case SQLITE_NULL: values.emplace_back(); break;
        case SQLITE_INTEGER: values.emplace_back(sqlite3_column_int64(_statement, i)); break;
        case SQLITE_FLOAT: values.emplace_back(sqlite3_column_double(_statement, i)); break;
        default: {
          // Text and blobs both end up as strings. An empty blob comes as a null pointer.
          const void* bytes = sqlite3_column_blob(_statement, i);
          const auto size = static_cast<std::size_t>(sqlite3_column_bytes(_statement, i));
          values.emplace_back(bytes ? std::string(static_cast<const char*>(bytes), size)
                                    : std::string());
        }
      }
    }
    rows.emplace_back(names, std::move(values));
  }
  // The loop also ends on an error, and then the rows read so far are dropped.
  if (step != SQLITE_DONE) _database.Fail();
  return rows;
}

}  // namespace Zorvan
