#pragma once

#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One of the user's own recordings: who may hear it, and how it does.
class SideMenuKaraokeArchiveManagementViewObject
    : public ScrollItemBase<KaraokeArchiveAdminListResponseResult> {
 private:
  void OnUpdateItemData(const KaraokeArchiveAdminListResponseResult& row) override;
  void ShowState(EnumKaraokeArchivePrivacyStatus status);

  ELEMENT(RawImage, _coverImage);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _composerText);
  ELEMENT(Text, _uploadText);
  ELEMENT(Image, _publicStateImage);
  ELEMENT(Text, _publicStateText);
  ELEMENT(Text, _viewStateText);
  ELEMENT(Text, _favoriteStateText);
  ELEMENT(Text, _fanStateText);
};

}  // namespace Zorvan
