/*
 * Sends long values from memory and reads them from the database when they are not there yet. Send
 * names a value by its statement, row and id, looks it up with Find, and otherwise loads it and
 * hands it to Keep. _lock guards the second database connection and _filesMutex the list of files;
 * load takes the latter while the former is held, so taking them the other way round could
 * deadlock.
 */
#include "city/store/LongValues.h"

#include <algorithm>

#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/server/MemoryFile.h"
#include "city/server/StaticHost.h"
#include "city/store/Recordings.h"

namespace Zorvan {

namespace {

constexpr std::size_t RoomForFiles = 64 << 20;

// The system has only so many open files.
std::size_t TakenBy(std::size_t bytes) {
  // Small files count as 256 KiB, so the 64 MiB hold at most 256 files.
  return std::max<std::size_t>(bytes, 256 << 10);
}

}  // namespace

LongValues::LongValues(const std::string& databasePath) {
  if (databasePath.empty()) return;
  _db.emplace(databasePath).Attach(Recordings::PathFor(databasePath), "recordings");
}

HttpResponse LongValues::Send(Call& call, const std::string& find, const std::string& read,
                              const std::string& id, const std::string& type) {
  // What takes the place of another comes into a row of its own.
  const std::int64_t row = call.Db.Number(find, id);
  if (row == 0) throw HttpError(404, "no such file");
  const std::string name = read + " " + std::to_string(row) + " " + id;
  std::optional<FileSlice> file = Find(name);
  std::string bytes;
  const auto load = [&](Database& db) {
    // Many may ask for a new one together.
    if ((file = Find(name))) return;
    // The value can be replaced between the two statements, so a row that was found may be missing
    // now.
    const auto value = db.First(read, id, row);
    if (!value) throw HttpError(404, "no such file");
    bytes = value->Text({});
    file = Keep(name, bytes);
  };
  if (!file && _db) {
    call.Aside([&] {
      const std::lock_guard lock(_lock);
      load(*_db);
    });
  } else if (!file) {
    load(call.Db);
  }
  if (file) return StaticHost::Send(*file, call.Http, type);
  // Keep had no room, so the bytes go out from this call's own copy.
  return HttpResponse::Answer(200, std::move(bytes), {{"Content-Type", type}});
}

std::optional<FileSlice> LongValues::Find(const std::string& name) {
  const std::lock_guard lock(_filesMutex);
  const auto file = std::ranges::find(_files, name, &File::Name);
  return file == _files.end() ? std::nullopt : std::optional(file->Bytes);
}

std::optional<FileSlice> LongValues::Keep(const std::string& name, std::string_view bytes) {
  const std::lock_guard lock(_filesMutex);
  std::size_t room = TakenBy(bytes.size());
  for (const File& file : _files) room += TakenBy(file.Bytes.Size());
  // The oldest stand first and go first, until the rest fits; shared ones stay, as they may still
  // be on their way.
  std::erase_if(_files, [&](const File& file) {
    if (room <= RoomForFiles || file.Bytes.IsShared()) return false;
    room -= TakenBy(file.Bytes.Size());
    return true;
  });
  if (room > RoomForFiles) return std::nullopt;
  return _files.emplace_back(name, MemoryFile(bytes)).Bytes;
}

}  // namespace Zorvan
