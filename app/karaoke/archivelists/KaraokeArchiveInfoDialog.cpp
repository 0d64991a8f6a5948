/*
 * Shows one recording and reports whether the user wants it played. OfferAsync opens the dialog,
 * waits for its result and calls the given function only after the reserve button. Initialize
 * shows at once what the caller already knows, while LoadAsync brings the score and the counts
 * later.
 */
#include "app/karaoke/archivelists/KaraokeArchiveInfoDialog.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokePlace.h"
#include "app/karaoke/catalogue/KaraokeSongCover.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

Task<> KaraokeArchiveInfoDialog::OfferAsync(Argument archive, SelectArchive onSelectArchive,
                                            CancelToken token) {
  // Built before the argument is moved into OpenAsync; afterwards its strings could be empty.
  const ReserveArchiveParam chosen{.MasterKaraokeSongId = archive.MasterKaraokeSongId,
                                   .ArchiveRecordId = archive.KaraokeArchiveRecordId,
                                   .SingerCharacterId = archive.CharacterId};
  const Result answer = co_await OpenAsync(std::move(archive), token);
  // Closing leaves OnSelect false. An empty function is allowed, and the choice then leads to
  // nothing.
  if (answer.OnSelect && onSelectArchive) onSelectArchive(chosen);
}

Task<> KaraokeArchiveInfoDialog::OfferAsync(const KaraokeArchiveListDialogListData& row,
                                            SelectArchive onSelectArchive, CancelToken token) {
  // The row must have its song, since the id is read through it without a check.
  return OfferAsync({.KaraokeArchiveRecordId = row.KaraokeArchiveRecordId,
                     .MasterKaraokeSongId = row.KaraokeSong->Id,
                     .CharacterName = row.CharacterName,
                     .IconPath = row.IconPath,
                     .CharacterId = row.CharacterId},
                    std::move(onSelectArchive), token);
}

std::string KaraokeArchiveInfoDialog::FormatNumText(std::int64_t value) {
  // Zero has its own case because two digits would make it "00". A 7 becomes "07", and from 10 on
  // the thousands are grouped, so 1234 becomes "1,234".
  if (value == 0) return "0";
  return StringExtensions::Format(value >= 10 ? "{0:N0}" : "{0:D2}", {value});
}

void KaraokeArchiveInfoDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_scoreCaption, Texts::KaraokeScoreText);
  LocalizedText::Show(_archivePointEmptyObject, Texts::KaraokeScoreHiddenText);
  _cancelButton->SetLabel(Texts::CloseText());
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); }, Se::Close);
  _reserveButton->SetLabel(Texts::KaraokeReserveText());
  _reserveButton->AddClickWithAnimation([this] { CloseWith({.OnSelect = true}); }, Se::Ok);

  // For an unknown song the title, singer and cover are left untouched, and the rest is still
  // filled.
  if (const auto* song =
          MasterDataManager::Current().KaraokeSong->GetRecordById(argument.MasterKaraokeSongId)) {
    _songNameText->SetPlainText(song->Title.Str());
    _singerNameText->SetPlainText(song->Singer.Str());
    PictureSlot::Show(_coverImage, KaraokeSongCover(*song));
  }
  _userSingerNameText->SetPlainText(argument.CharacterName);
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(argument.IconPath));
  // Blank until the answer comes, so no text from the layout is taken for a real figure.
  for (Text* figure : {_archivePointsText.Get(), _dateTimeText.Get(), _archiveViewsText.Get(),
                       _archiveLikesText.Get(), _archiveVotesText.Get()})
    figure->SetText("");
  // Hidden for now, because whether there is a score is known only after loading.
  _archivePointEmptyObject->SetActive(false);
  LoadAsync(argument).Forget();
}

Task<> KaraokeArchiveInfoDialog::LoadAsync(Argument archive) {
  // Bound to the life of the dialog, so closing it early cancels the request before the texts
  // below are touched.
  const auto detail = co_await NetworkClientKaraoke::Current().KaraokeArchiveDetailAsync(
      archive.KaraokeArchiveRecordId, LifeToken());
  // Exactly one of the two is visible. A score of zero is still a score and is shown as a number.
  _archivePointEmptyObject->SetActive(!detail.Score);
  _archivePointsText->SetActive(detail.Score.has_value());
  _archivePointsText->SetText(KaraokePlace::ScoreText(detail.Score, "{0:F3}"));
  _dateTimeText->SetText(Texts::KaraokeUploadedText({detail.UploadedAt}));
  _archiveViewsText->SetText(Texts::KaraokeViewCountText({FormatNumText(detail.ViewCount)}));
  _archiveLikesText->SetText(Texts::KaraokeLikeCountText({FormatNumText(detail.LikeCount)}));
  _archiveVotesText->SetText(Texts::KaraokeVoteCountText({FormatNumText(detail.VoteCount)}));
}

}  // namespace Zorvan
