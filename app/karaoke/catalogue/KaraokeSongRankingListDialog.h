#pragma once

#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/catalogue/KaraokeSongListDialogBase.h"
#include "app/karaoke/roomview/KaraokeChoices.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// Somebody's place with a song. It can be heard when they have published the recording.
class KaraokeSongRankingListDialogListItem
    : public ScrollItemBase<KaraokeRankingGetResponseRanking> {
 private:
  void OnUpdateItemData(const KaraokeRankingGetResponseRanking& row) override;

  ELEMENT(Image, _crownIconImage);
  ELEMENT(Text, _rankText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _scoreText);
  ELEMENT(SceneObject, _archiveMark);
  ELEMENT(CanvasGroup, _whatFades);
};

// This week's best with one song.
class KaraokeSongRankingListDialog
    : public KaraokeSongListDialogBase<KaraokeSongRankingListDialog,
                                       KaraokeSongRankingListDialogListItem> {
 public:
  struct Argument {
    const MasterKaraokeSong* KaraokeSong = nullptr;
    std::function<void(ReserveArchiveParam)> OnSelectArchive;
  };

 protected:
  void Initialize(const Argument& argument);
  Task<Rows> LoadScrollDataAsync(CancelToken token) override;

 private:
  // Who has published their recording can be heard.
  void OnSelect(const KaraokeRankingGetResponseRanking& row);

  Argument _param;
};

}  // namespace Zorvan
