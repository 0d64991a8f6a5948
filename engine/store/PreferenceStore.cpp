#include "engine/store/PreferenceStore.h"

#include <sqlite3.h>

#include <filesystem>
#include <limits>

namespace Zorvan {

namespace {

enum Kind : int { IntKind = 0, FloatKind = 1, TextKind = 2 };

struct FinishStatement {
  void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};
using Statement = std::unique_ptr<sqlite3_stmt, FinishStatement>;

void Check(sqlite3* database, int result) {
  if (result != SQLITE_OK && result != SQLITE_DONE && result != SQLITE_ROW) {
    throw std::runtime_error(std::string("Preferences: ") + sqlite3_errmsg(database));
  }
}

void Run(sqlite3* database, const char* sql) {
  Check(database, sqlite3_exec(database, sql, nullptr, nullptr, nullptr));
}

Statement Prepare(sqlite3* database, const char* sql) {
  sqlite3_stmt* statement = nullptr;
  Check(database, sqlite3_prepare_v2(database, sql, -1, &statement, nullptr));
  return Statement(statement);
}

void BindText(sqlite3_stmt* statement, int index, std::string_view text) {
  // A null pointer would store nothing instead of the empty text.
  sqlite3_bind_text64(statement, index, text.data() ? text.data() : "", text.size(), SQLITE_STATIC,
                      SQLITE_UTF8);
}

std::string ColumnText(sqlite3_stmt* statement, int column) {
  const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
  return text ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(statement, column)))
              : std::string();
}

template <class TValues, class T>
T ValueOf(const TValues& values, std::string_view key, T defaultValue) {
  const auto found = values.find(key);
  const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : defaultValue;
}

}  // namespace

void PreferenceStore::CloseDatabase::operator()(sqlite3* database) const {
  sqlite3_close(database);
}

PreferenceStore::PreferenceStore() = default;

PreferenceStore::PreferenceStore(const std::string& path) {
  std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
  try {
    Open(path);
  } catch (const std::runtime_error&) {
    const int reason = sqlite3_errcode(_database.get());
    if (reason != SQLITE_NOTADB && reason != SQLITE_CORRUPT) throw;
    // A damaged file must not keep the app from starting; it is kept for whoever can read it.
    _database.reset();
    _values.clear();
    std::filesystem::rename(path, path + ".damaged");
    Open(path);
  }
}

PreferenceStore::~PreferenceStore() {
  try {
    Save();
  } catch (const std::runtime_error&) {
    // Nobody is left to be told.
  }
}

void PreferenceStore::Open(const std::string& path) {
  sqlite3* database = nullptr;
  const int result = sqlite3_open(path.c_str(), &database);
  _database.reset(database);
  Check(database, result);
  sqlite3_busy_timeout(database, 2000);
  Run(database,
      "PRAGMA journal_mode = WAL;"
      "PRAGMA synchronous = FULL;"
      "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, kind INTEGER, value)"
      " WITHOUT ROWID");
  Load();
}

void PreferenceStore::Load() {
  const Statement rows = Prepare(_database.get(), "SELECT key, kind, value FROM preferences");
  int result;
  while ((result = sqlite3_step(rows.get())) == SQLITE_ROW) {
    Value& value = _values[ColumnText(rows.get(), 0)];
    switch (sqlite3_column_int(rows.get(), 1)) {
      case IntKind:
        value = sqlite3_column_int(rows.get(), 2);
        break;
      case FloatKind:
        // The database stores "not a number" as nothing.
        value = sqlite3_column_type(rows.get(), 2) == SQLITE_NULL
                    ? std::numeric_limits<float>::quiet_NaN()
                    : static_cast<float>(sqlite3_column_double(rows.get(), 2));
        break;
      default:
        value = ColumnText(rows.get(), 2);
    }
  }
  Check(_database.get(), result);
}

std::int32_t PreferenceStore::GetInt(std::string_view key, std::int32_t defaultValue) const {
  return ValueOf(_values, key, defaultValue);
}

float PreferenceStore::GetFloat(std::string_view key, float defaultValue) const {
  return ValueOf(_values, key, defaultValue);
}

std::string PreferenceStore::GetString(std::string_view key, std::string_view defaultValue) const {
  return ValueOf(_values, key, std::string(defaultValue));
}

void PreferenceStore::SetInt(std::string_view key, std::int32_t value) {
  Set(key, value);
}

void PreferenceStore::SetFloat(std::string_view key, float value) {
  Set(key, value);
}

void PreferenceStore::SetString(std::string_view key, std::string_view value) {
  Set(key, std::string(value));
}

void PreferenceStore::Set(std::string_view key, Value value) {
  _values.insert_or_assign(std::string(key), std::move(value));
  if (_database) _changedKeys.emplace(key);
}

bool PreferenceStore::HasKey(std::string_view key) const {
  return _values.contains(key);
}

void PreferenceStore::DeleteKey(std::string_view key) {
  const auto found = _values.find(key);
  if (found == _values.end()) return;
  _values.erase(found);
  if (_database) _changedKeys.emplace(key);
}

void PreferenceStore::DeleteAll() {
  _values.clear();
  _changedKeys.clear();
  _isCleared = true;
}

void PreferenceStore::Save() {
  if (!_database || (!_isCleared && _changedKeys.empty())) return;
  sqlite3* database = _database.get();
  Run(database, "BEGIN IMMEDIATE");
  try {
    if (_isCleared) Run(database, "DELETE FROM preferences");
    const Statement remove = Prepare(database, "DELETE FROM preferences WHERE key = ?");
    const Statement write =
        Prepare(database, "INSERT OR REPLACE INTO preferences VALUES (?, ?, ?)");
    for (const auto& key : _changedKeys) {
      const auto value = _values.find(key);
      sqlite3_stmt* statement = value == _values.end() ? remove.get() : write.get();
      BindText(statement, 1, key);
      if (value != _values.end()) {
        sqlite3_bind_int(statement, 2, static_cast<int>(value->second.index()));
        if (const auto* number = std::get_if<std::int32_t>(&value->second)) {
          sqlite3_bind_int(statement, 3, *number);
        } else if (const auto* fraction = std::get_if<float>(&value->second)) {
          sqlite3_bind_double(statement, 3, *fraction);
        } else {
          BindText(statement, 3, std::get<std::string>(value->second));
        }
      }
      Check(database, sqlite3_step(statement));
      sqlite3_reset(statement);
    }
    Run(database, "COMMIT");
  } catch (const std::runtime_error&) {
    sqlite3_exec(database, "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
  _isCleared = false;
  _changedKeys.clear();
}

}  // namespace Zorvan
