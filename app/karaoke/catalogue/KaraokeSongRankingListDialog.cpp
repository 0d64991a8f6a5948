#include "app/karaoke/catalogue/KaraokeSongRankingListDialog.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveInfoDialog.h"
#include "app/karaoke/catalogue/KaraokePlace.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void KaraokeSongRankingListDialogListItem::OnUpdateItemData(
    const KaraokeRankingGetResponseRanking& row) {
  const bool isArchivePublishing = !row.KaraokeArchiveRecordId.Str().empty();
  KaraokePlace::Show(row.Rank, _crownIconImage, _rankText);
  _userNameText->SetPlainText(row.CharacterName.Str());
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(row.IconPath.Str()));
  _scoreText->SetText(KaraokePlace::ScoreText(row.Score, "{0:F3}"));
  _archiveMark->SetActive(isArchivePublishing);
  _whatFades->Alpha = isArchivePublishing ? 1 : 0.5f;
}

void KaraokeSongRankingListDialog::Initialize(const Argument& argument) {
  _param = argument;
  List().ItemSelectObservable().Subscribe(this, [this](const auto& row) { OnSelect(row); });
  BeginList(argument.KaraokeSong->Title.Str(), Theme::Current().Ink,
            {Texts::KaraokeNoRankingText, "crown"});
}

void KaraokeSongRankingListDialog::OnSelect(const KaraokeRankingGetResponseRanking& row) {
  if (row.KaraokeArchiveRecordId.Str().empty()) return;
  KaraokeArchiveInfoDialog::OfferAsync({.KaraokeArchiveRecordId = row.KaraokeArchiveRecordId.Str(),
                                        .MasterKaraokeSongId = _param.KaraokeSong->Id,
                                        .CharacterName = row.CharacterName.Str(),
                                        .IconPath = row.IconPath.Str(),
                                        .CharacterId = row.CharacterId.Str()},
                                       _param.OnSelectArchive, LifeToken())
      .Forget();
}

Task<KaraokeSongRankingListDialog::Rows> KaraokeSongRankingListDialog::LoadScrollDataAsync(
    CancelToken token) {
  const MasterKaraokeRanking* ranking =
      MasterDataManager::Current().KaraokeRanking->TryGetOpeningRanking();
  if (!ranking) co_return Rows();
  const auto answer = co_await NetworkClientKaraoke::Current().GetKaraokeRankingAsync(
      ranking->Id, _param.KaraokeSong->Id,
      MasterDataManager::Current().Basic->KaraokeRankingDisplayResultNumber(), token);
  co_return answer.Ranking.Items();
}

}  // namespace Zorvan
