#include "city/store/CityFiles.h"

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "city/store/Recordings.h"
#include "engine/store/Database.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

namespace Files = std::filesystem;

constexpr std::uintmax_t LargeFile = 500 << 20;

std::uintmax_t SizeOf(const std::string& file) {
  std::error_code isMissing;
  const std::uintmax_t size = Files::file_size(file, isMissing);
  return isMissing ? 0 : size;
}

// A copy that city/copy.sh has made says that it has no log; one that a city keeps has one.
bool IsBesideForeignLog(const std::string& file) {
  constexpr std::size_t PlaceOfVersion = 18;
  std::ifstream header(file, std::ios::binary);
  header.seekg(PlaceOfVersion);
  return header.get() == 1 && SizeOf(file + "-wal") > 0;
}

// Says where the last city wrote how it had left the files. The lock's own file is there anyway.
std::string NoteOf(const std::string& database) {
  return database + ".lock";
}

}  // namespace

std::string CityFiles::DatabaseAt(const std::string& fileOrFolder) {
  const Files::path path(fileOrFolder);
  // A folder may be named for the host, as in city.example.
  const bool isFile =
      Files::exists(path) ? !Files::is_directory(path) : path.extension() == ".db";
  return isFile ? fileOrFolder : (path / "city.db").string();
}

CityFiles::CityFiles(std::string database) : _database(std::move(database)) {
  if (_database.empty()) return;
  const bool isUntouched = ReadFile(NoteOf(_database)) == State();
  Check(_database, isUntouched);
  if (!isUntouched) Check(Recordings::PathFor(_database), false);
}

CityFiles::~CityFiles() {
  if (!_database.empty()) std::ofstream(NoteOf(_database)) << State();
}

void CityFiles::Check(const std::string& file, bool isShort) const {
  const std::uintmax_t size = SizeOf(file);
  if (size == 0) return;
  if (IsBesideForeignLog(file)) {
    throw std::runtime_error(file + " was put beside the log of another. Delete " + file +
                             "-wal and " + file + "-shm, and start again.");
  }
  if (!isShort && size > LargeFile) {
    std::printf("%s is looked through, which can take some minutes.\n", file.c_str());
    std::fflush(stdout);
  }
  std::string damage;
  try {
    damage = Database(file).FindDamage(isShort);
  } catch (const DatabaseError& error) {
    if (!error.IsDamaged) throw;
    damage = error.what();
  }
  if (damage.empty()) return;
  throw std::runtime_error(file +
                           " is damaged, so the city stays closed. city/README.md tells how to " +
                           "bring back a copy.\n" + damage);
}

// Anything else than what is written at an orderly end, when there is no log.
std::string CityFiles::State() const {
  std::string state;
  for (const std::string& file : {_database, Recordings::PathFor(_database)}) {
    std::error_code isMissing;
    const auto time = Files::last_write_time(file, isMissing).time_since_epoch().count();
    state += std::to_string(SizeOf(file)) + " " + std::to_string(time) + " " +
             std::to_string(SizeOf(file + "-wal")) + "\n";
  }
  return state;
}

}  // namespace Zorvan
