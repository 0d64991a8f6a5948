/*
 * Keeps the ids of read notices in a file and offers a separate cache in memory. The two are not
 * tied together: loading doesn't fill the cache, and saving doesn't change it.
 */
#include "app/user/NewsDataLoader.h"

#include "app/user/LocalIdFile.h"
#include "engine/core/AppStatic.h"

namespace Zorvan::NewsDataLoader {

namespace {

constexpr LocalIdFile File("Data/newsLocalData.json");
constexpr std::int64_t NoNotice = -1;

const AppStatic<std::optional<ReadMarks>> Cached;

}  // namespace

ReadMarks LoadLocalData() {
  const std::optional<ReadMarks> marks = File.Load();
  return marks ? *marks : InitData();
}

std::string LoadLocalRawData() {
  return File.Read().value_or("");
}

ReadMarks ParseData(const std::string& text) {
  return LocalIdFile::Parse(text);
}

ReadMarks InitData() {
  // The file begins with the single id -1 instead of an empty list.
  LocalDataSave({NoNotice});
  return {NoNotice};
}

void LocalDataSave(const ReadMarks& marks) {
  File.Save(marks);
}

void ClearLocalData() {
  // A loaded cache becomes empty but stays loaded; one that was never loaded stays none.
  if (Cache()) Cache()->clear();
  InitData();
}

std::optional<ReadMarks>& Cache() {
  return *Cached;
}

}  // namespace Zorvan::NewsDataLoader
