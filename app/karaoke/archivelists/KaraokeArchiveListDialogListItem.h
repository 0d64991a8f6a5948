#pragma once

#include "app/karaoke/archivelists/KaraokeArchiveRows.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A recording in any list of them: who sang what, its place, and what it counts.
class KaraokeArchiveListDialogListItem : public ScrollItemBase<KaraokeArchiveListDialogListData> {
 public:
  // In a dialog; a wide one has two beside each other.
  static constexpr float Width = 800;

 private:
  void OnUpdateItemData(const KaraokeArchiveListDialogListData& row) override;

  ELEMENT(Image, _crownIconImage);
  ELEMENT(Text, _rankText);
  ELEMENT(RawImage, _liverIcon);
  ELEMENT(Text, _singPlayerText);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _singerText);
  ELEMENT(Image, _countIcon);
  ELEMENT(Text, _countText);
};

}  // namespace Zorvan
