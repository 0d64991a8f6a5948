#include "app/masterdata/controllers/MasterRangeTipController.h"

#include "app/core/PrefsX.h"
#include "app/masterdata/MasterDataPrefs.h"

namespace Zorvan {

namespace {

std::string ReadKey(const MasterRangeTip& tip) {
  return Prefs::RangeTipReadPrefix + std::to_string(tip.Id);
}

}  // namespace

bool MasterRangeTipExtensions::CheckRangeTipRead(const MasterRangeTip& tip) {
  return PrefsX::GetInt(ReadKey(tip)) == 1;
}

void MasterRangeTipExtensions::SetRangeTipRead(const MasterRangeTip& tip) {
  PrefsX::SetInt(ReadKey(tip), 1);
}

}  // namespace Zorvan
