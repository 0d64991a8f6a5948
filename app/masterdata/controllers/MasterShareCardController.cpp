/*
 * Names the local report files of a share card and deletes them. A card has one data file and one
 * image file, which differ only in extension, and the shared prefix is what the deletion goes by.
 */
#include "app/masterdata/controllers/MasterShareCardController.h"

#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace {

constexpr const char* ReportFolder = "Data";
// Must begin with the folder above, as the listed names are compared with the whole prefix.
constexpr const char* ReportPrefix = "Data/StampCard_";

// Card 12 with ".json" gives the full path of Data/StampCard_12.json.
std::string ReportFile(const MasterShareCard& card, const char* extension) {
  return Platform::Current().Data().FullPath(ReportPrefix + std::to_string(card.Id) + extension);
}

}  // namespace

std::string MasterShareCardExtensions::GetLocalSaveDataPath(const MasterShareCard& card) {
  return ReportFile(card, ".json");
}

std::string MasterShareCardExtensions::GetLocalSaveImagePath(const MasterShareCard& card) {
  return ReportFile(card, ".png");
}

// The files themselves tell which there are: a login comes before the table.
void MasterShareCardExtensions::DeleteLocalSaves() {
  const FileStore& files = Platform::Current().Data();
  for (const std::string& file : files.List(ReportFolder)) {
    // Leaves other files in the folder alone.
    if (file.starts_with(ReportPrefix)) files.Delete(file);
  }
}

}  // namespace Zorvan
