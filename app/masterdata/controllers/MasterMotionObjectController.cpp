#include "app/masterdata/controllers/MasterMotionObjectController.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"

namespace Zorvan {

Rows<const MasterAvatarMotion*> MasterMotionObjectExtensions::GetAvatarMotions(
    const MasterMotionObject& motionObject) {
  return Rows<const MasterAvatarMotion*>(
      [ids = motionObject.AvatarMotionIdList.Str()](const auto& visitor) {
        for (const auto piece : std::views::split(ids, ',')) {
          const auto id = StringExtensions::ParseNumber<std::int32_t>({piece.begin(), piece.end()});
          if (id && !visitor(MasterDataManager::Current().AvatarMotion->GetRecordById(*id))) return;
        }
      });
}

}  // namespace Zorvan
