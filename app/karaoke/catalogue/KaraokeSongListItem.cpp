#include "app/karaoke/catalogue/KaraokeSongListItem.h"

#include "app/karaoke/catalogue/KaraokeSongCover.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeSongListItem::OnUpdateItemData(const KaraokeSongListScrollData& row) {
  const bool isSinger = row.ViewType == KaraokeSongSearchResultViewType::Singer;
  _singerIcon->SetActive(isSinger);
  PictureSlot::Show(_coverImage, isSinger ? PictureSource() : KaraokeSongCover(*row.KaraokeSong));
  _titleText->SetPlainText((isSinger ? row.KaraokeSong->Singer : row.KaraokeSong->Title).Str());
  _singerText->SetActive(!isSinger);
  _singerText->SetPlainText(row.KaraokeSong->Singer.Str());
}

}  // namespace Zorvan
