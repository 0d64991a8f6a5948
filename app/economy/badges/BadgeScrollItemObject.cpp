#include "app/economy/badges/BadgeScrollItemObject.h"

#include "app/masterdata/controllers/MasterBadgeController.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void BadgeScrollItemObject::OnCreate() {
  _thumbnail->SetPreserveAspect(true);
  _badgeTile->OnTap = [this] { Row()->OnTap(*Row()); };
  _badgeTile->OnLongTap = [this] { Row()->OnLongTap(*Row()); };
}

void BadgeScrollItemObject::OnUpdateItemData(const BadgeScrollItemDataBase& data) {
  constexpr float pale = 0.3f;
  const bool isGet = data.IsGet();
  PictureSlot::Show(_thumbnail,
                    PictureSource::Asset(MasterBadgeExtensions::LocalizedAssetId(*data.Badge)));
  _thumbnail->SetColor(Color(1, 1, 1, isGet ? 1 : pale));
  _nameText->SetText(MasterBadgeExtensions::LocalizedName(*data.Badge));
  _badgeTile->TapSe = isGet ? Se::Ok : Se::Cancel;
  _newBadge->SetActive(isGet && data.IsNew);
  _checkMark->SetActive(data.IsActive);
  _selectBG->SetActive(data.IsActive);
  _grayOut->SetActive(!isGet);
}

}  // namespace Zorvan
