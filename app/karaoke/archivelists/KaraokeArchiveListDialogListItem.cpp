/*
 * Draws one recording as a list row, for rankings and search results alike. Rank tells the two
 * apart: above 0 it is a place, at 0 the row gets a play icon instead. ViewType picks the icon
 * beside the count.
 */
#include "app/karaoke/archivelists/KaraokeArchiveListDialogListItem.h"

#include "app/karaoke/catalogue/KaraokePlace.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

const char* CountIconOf(KaraokeSongListViewType viewType) {
  switch (viewType) {
    case KaraokeSongListViewType::Score:
      return "";
    case KaraokeSongListViewType::Favorite:
      return "ticket";
    case KaraokeSongListViewType::HighlyRated:
      return "heart";
    // View and ViewCount end here, and so does None, which search rows carry with their view
    // count.
    default:
      return "eye";
  }
}

}  // namespace

void KaraokeArchiveListDialogListItem::OnUpdateItemData(
    const KaraokeArchiveListDialogListData& row) {
  KaraokePlace::Show(row.Rank, _crownIconImage, _rankText);
  const bool hasRank = row.Rank > 0;
  // Has to follow KaraokePlace::Show, because for a row without a rank it overrides the visibility
  // and colour of the same two elements.
  _crownIconImage->SetIcon(hasRank ? "crown" : "play");
  if (!hasRank) {
    _rankText->SetActive(false);
    _crownIconImage->SetActive(true);
    _crownIconImage->SetColor(Theme::Current().AccentBright);
  }
  PictureSlot::Show(_liverIcon, PictureSource::UserIcon(row.IconPath));
  _singPlayerText->SetPlainText(row.CharacterName);
  _titleText->SetPlainText(row.KaraokeSong->Title.Str());
  _singerText->SetPlainText(row.KaraokeSong->Singer.Str());
  const std::string icon = CountIconOf(row.ViewType);
  // An empty name hides the icon, and SetIcon is then not called.
  _countIcon->SetActive(!icon.empty());
  if (!icon.empty()) _countIcon->SetIcon(icon);
  _countText->SetText(row.CountText());
}

}  // namespace Zorvan
