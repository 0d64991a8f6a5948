/*
 * Fills one carousel cell from the leader row of a ranking. The row's ViewType alone decides the
 * banner's colour, icon and title, so they are set even where nobody leads. After that KaraokeSong
 * decides: null shows the no-data text and ends the update.
 */
#include "app/karaoke/archivelists/KaraokeArchiveListCarouselCell.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveRankingLook.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeArchiveListCarouselCell::OnUpdateItemData(
    const KaraokeArchiveListDialogListData& leader) {
  const auto look = KaraokeArchiveRankingLook::Of(leader.ViewType);
  _bgBannerImage->SetColor(look.Color);
  _rankingTypeImage->SetIcon(look.Icon);
  LocalizedText::Show(_rankingText, look.Title);
  LocalizedText::Show(_noDataText, Texts::KaraokeNoLeaderText);
  _noDataText->SetActive(!leader.KaraokeSong);
  _leader->SetActive(leader.KaraokeSong != nullptr);
  // Both switches stand before this return, so a cell that goes from a leader to none changes over
  // too. Below it KaraokeSong can be dereferenced.
  if (!leader.KaraokeSong) return;
  PictureSlot::Show(_liverIcon, PictureSource::UserIcon(leader.IconPath));
  _singPlayerText->SetPlainText(leader.CharacterName);
  _titleText->SetPlainText(leader.KaraokeSong->Title.Str());
  _valueText->SetText(leader.CountText());
}

}  // namespace Zorvan
