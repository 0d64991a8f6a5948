#include "app/masterdata/controllers/MasterShareCardController.h"

#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace {

std::string ReportFile(const MasterShareCard& card, const char* extension) {
  return Platform::Current().Data().FullPath("Data/StampCard_" + std::to_string(card.Id) +
                                             extension);
}

}  // namespace

std::string MasterShareCardExtensions::GetLocalSaveDataPath(const MasterShareCard& card) {
  return ReportFile(card, ".json");
}

std::string MasterShareCardExtensions::GetLocalSaveImagePath(const MasterShareCard& card) {
  return ReportFile(card, ".png");
}

}  // namespace Zorvan
