#include "app/user/NewsDataLoader.h"

#include "app/user/LocalIdFile.h"

namespace Zorvan::NewsDataLoader {

namespace {
constexpr LocalIdFile File("Data/newsLocalData.json");
}

std::vector<std::int64_t> LoadLocalData() {
  if (const auto noticeIds = File.Load()) return *noticeIds;
  ClearLocalData();
  return *File.Load();
}

void LocalDataSave(const std::vector<std::int64_t>& noticeIds) {
  File.Save(noticeIds);
}

// The entry of a new file is no notice's.
void ClearLocalData() {
  File.Save({-1});
}

}  // namespace Zorvan::NewsDataLoader
