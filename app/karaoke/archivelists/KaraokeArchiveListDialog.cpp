/*
 * Sets up a dialog that lists one ranking, chosen by the argument's ViewType. Initialize keeps the
 * argument, since loading the rows and answering a tap both read it later. Title and colour come
 * from the same look that the carousel cells use.
 */
#include "app/karaoke/archivelists/KaraokeArchiveListDialog.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveRankingLook.h"
#include "app/karaoke/catalogue/KaraokeRankingListView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"

namespace Zorvan {

void KaraokeArchiveListDialog::Initialize(const Argument& argument) {
  _param = argument;
  const MasterKaraokeRanking* ranking =
      MasterDataManager::Current().KaraokeRanking->TryGetOpeningRanking();
  // Between two rankings there is no term to format, so the text is hidden and PeriodText is not
  // called.
  _rankTermText->SetActive(ranking != nullptr);
  if (ranking) _rankTermText->SetText(KaraokeRankingListView::PeriodText(*ranking));
  List().Horizontal = false;
  List().Vertical = true;
  List().CellWidth = KaraokeArchiveListDialogListItem::Width;
  List().ItemSelectObservable().Subscribe(this, [this](const auto& row) {
    // The callback is read from _param at the tap, not copied here.
    KaraokeArchiveInfoDialog::OfferAsync(row, _param.OnSelectArchive, LifeToken()).Forget();
  });
  const auto look = KaraokeArchiveRankingLook::Of(argument.ViewType);
  BeginList(look.Title({}), look.Color, {Texts::KaraokeNoArchivesText, "music"});
}

Task<KaraokeArchiveListDialog::Rows> KaraokeArchiveListDialog::LoadScrollDataAsync(
    CancelToken token) {
  return KaraokeArchiveRows::LoadRankingAsync(_param.ViewType, MostRanked, token);
}

}  // namespace Zorvan
