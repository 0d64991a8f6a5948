/*
 * One cell of the carousel of leaders, drawn anew from each row it is given; a row whose
 * KaraokeSong is null is valid input.
 */
#pragma once

#include "app/karaoke/archivelists/KaraokeArchiveRows.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Who leads one of this week's rankings. Without a song nobody does.
class KaraokeArchiveListCarouselCell : public ScrollItemBase<KaraokeArchiveListDialogListData> {
 private:
  void OnUpdateItemData(const KaraokeArchiveListDialogListData& leader) override;

  ELEMENT(Image, _bgBannerImage);
  ELEMENT(Image, _rankingTypeImage);
  ELEMENT(Text, _rankingText);
  // Active exactly when _noDataText is not; the song pointer of the row decides between them.
  ELEMENT(SceneObject, _leader);
  ELEMENT(RawImage, _liverIcon);
  ELEMENT(Text, _singPlayerText);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _valueText);
  ELEMENT(Text, _noDataText);
};

}  // namespace Zorvan
