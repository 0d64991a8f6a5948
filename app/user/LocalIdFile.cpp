/*
 * Stores a list of ids as JSON in the platform's data store. Load is Read followed by Parse, and
 * the two can also be called apart, for callers who want the raw text. The ids 3 and 7 stand in
 * the file as {"_localData":[{"_id":3},{"_id":7}]}.
 */
#include "app/user/LocalIdFile.h"

#include "engine/core/Guard.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/record/Record.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

struct LocalIdEntry {
  RECORD(LocalIdEntry, (int64_t, Id, WireKey("_id")));
};
struct LocalIdFileContent {
  RECORD(LocalIdFileContent, (List<LocalIdEntry>, LocalData, WireKey("_localData")));
};

std::optional<std::vector<std::int64_t>> LocalIdFile::Load() const {
  const std::optional<std::string> text = Read();
  // Only a missing file ends here. Callers tell it from an empty list and then write their
  // starting content.
  if (!text) return std::nullopt;
  return Parse(*text);
}

std::optional<std::string> LocalIdFile::Read() const {
  return Platform::Current().Data().Read(_path);
}

std::vector<std::int64_t> LocalIdFile::Parse(const std::string& text) {
  std::vector<std::int64_t> ids;
  try {
    const auto content = FromJson<LocalIdFileContent>(text);
    // The whole text is parsed before the first id is added, so broken JSON leaves the list empty.
    for (const LocalIdEntry& entry : content.LocalData) ids.push_back(entry.Id);
  } catch (const JsonError&) {
  }
  return ids;
}

void LocalIdFile::Delete() const {
  Platform::Current().Data().Delete(_path);
}

void LocalIdFile::Save(const std::vector<std::int64_t>& ids) const {
  LocalIdFileContent content;
  content.LocalData.Edit();
  for (const std::int64_t id : ids) content.LocalData.Add({.Id = id});
  // With a full disk things only show as new once more.
  RunGuarded([&] { Platform::Current().Data().Write(_path, ToJson(content)); });
}

}  // namespace Zorvan
