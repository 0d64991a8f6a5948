#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <variant>

namespace Zorvan {

class Database;

// The user's small settings under fixed keys. Writes are held in memory until Save, which makes
// them durable in one step: after a crash the file holds one of the states that were saved.
class PreferenceStore {
 public:
  // In memory only.
  PreferenceStore();
  explicit PreferenceStore(const std::string& path);
  // Saves what is left, as far as that works.
  ~PreferenceStore();
  PreferenceStore(const PreferenceStore&) = delete;
  PreferenceStore& operator=(const PreferenceStore&) = delete;

  // The default when the key is missing or holds another kind.
  std::int32_t GetInt(std::string_view key, std::int32_t defaultValue = 0) const;
  float GetFloat(std::string_view key, float defaultValue = 0) const;
  std::string GetString(std::string_view key, std::string_view defaultValue = {}) const;

  void SetInt(std::string_view key, std::int32_t value);
  void SetFloat(std::string_view key, float value);
  void SetString(std::string_view key, std::string_view value);

  bool HasKey(std::string_view key) const;
  void DeleteKey(std::string_view key);
  void DeleteAll();

  // Throws std::runtime_error when the file can't be written; the changes are then kept for the
  // next try. To be called on pause and quit too.
  void Save();

 private:
  using Value = std::variant<std::int32_t, float, std::string>;

  void Open(const std::string& path);
  void Load();
  void Set(std::string_view key, Value value);

  std::map<std::string, Value, std::less<>> _values;
  std::set<std::string, std::less<>> _changedKeys;
  bool _isCleared = false;
  std::unique_ptr<Database> _database;
};

}  // namespace Zorvan
