/*
 * Holds settings in a map and mirrors them in a database table. Reads and writes touch only the
 * map; with a database, each change also notes its key, and Save writes just the noted keys in one
 * transaction. DeleteAll sets a flag instead, which Save carries out before the keys, so that
 * values set after it survive.
 */
#include "engine/store/PreferenceStore.h"

#include <filesystem>
#include <limits>

#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// These numbers are stored in the file and must equal the places of the types in Value, since Save
// writes the variant's index as the kind. Reordering either one would misread existing files.
enum Kind : int { IntKind = 0, FloatKind = 1, TextKind = 2 };

// A value of another type counts as missing: a key that holds the int 3 gives GetFloat its
// default, not 3.0.
template <class TValues, class T>
T ValueOf(const TValues& values, std::string_view key, T defaultValue) {
  const auto found = values.find(key);
  const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : defaultValue;
}

}  // namespace

PreferenceStore::PreferenceStore() = default;

PreferenceStore::PreferenceStore(const std::string& path) {
  std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
  try {
    Open(path);
  } catch (const DatabaseError& error) {
    if (!error.IsDamaged) throw;
    // A damaged file must not keep the app from starting; it is kept for whoever can read it.
    _database.reset();
    // Load may have taken in some rows before it met the damage.
    _values.clear();
    // Replaces a file that was set aside earlier under the same name.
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
  _database = std::make_unique<Database>(path);
  _database->Script(
      "PRAGMA synchronous = FULL;"
      "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, kind INTEGER, value)"
      " WITHOUT ROWID");
  Load();
}

void PreferenceStore::Load() {
  for (const DatabaseRow& row : _database->All("SELECT key, kind, value FROM preferences")) {
    Value& value = _values[row.Text("key")];
    switch (row.Int("kind")) {
      case IntKind:
        value = row.Int("value");
        break;
      case FloatKind:
        // The database stores "not a number" as nothing.
        value = row.IsNull("value") ? std::numeric_limits<float>::quiet_NaN()
                                    : static_cast<float>(row.Real("value"));
        break;
      default:
        value = row.Text("value");
    }
  }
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
  // A key that is set many times between two saves is noted once and written with its last value.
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
  // Earlier changes no longer matter once the whole table is emptied. Keys set from here on are
  // noted anew and written after that.
  _changedKeys.clear();
  _isCleared = true;
}

void PreferenceStore::Save() {
  if (!_database || (!_isCleared && _changedKeys.empty())) return;
  Database::Transaction transaction(*_database);
  if (_isCleared) _database->Run("DELETE FROM preferences");
  for (const std::string& key : _changedKeys) {
    const auto found = _values.find(key);
    // A noted key that the map lacks was deleted since the last save, so its row goes too.
    if (found == _values.end()) {
      _database->Run("DELETE FROM preferences WHERE key = ?", key);
      continue;
    }
    // A float is second in Value, so its index 1 is FloatKind.
    const auto kind = static_cast<std::int32_t>(found->second.index());
    const auto write = [&](const auto& value) {
      _database->Run("INSERT OR REPLACE INTO preferences VALUES (?, ?, ?)", key, kind, value);
    };
    std::visit(write, found->second);
  }
  transaction.Commit();
  // Only after the commit: when something above throws, the flag and the keys are still there for
  // the next Save.
  _isCleared = false;
  _changedKeys.clear();
}

}  // namespace Zorvan
