/*
 * Draws one of the user's recordings as a list row. OnUpdateItemData writes the song, the upload
 * day and the three counts itself and leaves the privacy state to ShowState, which turns the
 * status into an icon, a color and a text.
 */
#include "app/karaoke/archivelists/SideMenuKaraokeArchiveManagementViewObject.h"

#include "app/core/util/StringExtensions.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveSongTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/NumberExtensions.h"

namespace Zorvan {

void SideMenuKaraokeArchiveManagementViewObject::OnUpdateItemData(
    const KaraokeArchiveAdminListResponseResult& row) {
  KaraokeArchiveSongTexts::Show(row.MasterKaraokeSongId, _titleText, _composerText, _coverImage);
  _uploadText->SetText(
      Texts::KaraokeUploadedText({StringExtensions::Format("{0:yyyy/M/d}", {row.UploadedAt})}));
  ShowState(row.PrivacyStatus);
  const auto numText = NumberExtensions::CalcNumText;
  _viewStateText->SetText(Texts::KaraokeAllViewsText({numText(row.ViewCount)}));
  _favoriteStateText->SetText(Texts::KaraokeLikeCountText({numText(row.LikeCount)}));
  _fanStateText->SetText(Texts::KaraokeAllVotesText({numText(row.VoteCount)}));
}

void SideMenuKaraokeArchiveManagementViewObject::ShowState(EnumKaraokeArchivePrivacyStatus status) {
  // Sets icon, both colors and text together, so a row that is filled again keeps nothing of the
  // state it showed before.
  const auto show = [this](const char* icon, Color color, LocalizedText::CatalogueText text) {
    _publicStateImage->SetIcon(icon);
    _publicStateImage->SetColor(color);
    _publicStateText->SetColor(color);
    LocalizedText::Show(_publicStateText, text);
  };
  switch (status) {
    case EnumKaraokeArchivePrivacyStatus::PUBLIC:
      return show("globe", Color::Rgb(0x784296), Texts::KaraokePublicText);
    case EnumKaraokeArchivePrivacyStatus::STOPPED:
      return show("warning", Color::Rgb(0xe93a6b), Texts::KaraokeStoppedText);
    // PRIVATE ends up here, and so does a status that isn't named above: an unknown one shows a
    // lock and doesn't pass for public.
    default:
      return show("lock", Color::Rgb(0x0b282c, 0.5f), Texts::KaraokePrivateText);
  }
}

}  // namespace Zorvan
