/*
 * Fills the first page with three buttons: singing for a ranking, singing freely, and the
 * recordings. The first two go through OpenSearch, which clears the search word of the target page
 * before showing it; the third brings its own action.
 */
#include "app/karaoke/catalogue/KaraokeModeSelectSubView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeModeButton.h"
#include "app/karaoke/catalogue/KaraokeSearchSongSubViewBase.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"

namespace Zorvan {

void KaraokeModeSelectSubView::OnCreate() {
  KaraokeUIAnimationSubViewBase::OnCreate();
  KaraokeModeButton::Create(_modeList,
                            {.Name = "rankingModeButton",
                             .Icon = "crown",
                             .Color = 0xd4700f,
                             .Title = Texts::KaraokeRankingModeText,
                             .Info = Texts::KaraokeRankingModeInfoText},
                            [this] { OpenSearch(KaraokeContentSubViewType::RankingTop); });
  KaraokeModeButton::Create(_modeList,
                            {.Name = "freeModeButton",
                             .Icon = "mic",
                             .Color = 0xe8547c,
                             .Title = Texts::KaraokeFreeModeText,
                             .Info = Texts::KaraokeFreeModeInfoText},
                            [this] { OpenSearch(KaraokeContentSubViewType::FreeTop); });
  KaraokeModeButton::CreateForArchives("archiveModeButton", _modeList, *this);
}

void KaraokeModeSelectSubView::OpenSearch(KaraokeContentSubViewType page) {
  // The page has to be a KaraokeSearchSongSubViewBase that the panel knows, as the result is used
  // unchecked. RankingTop and FreeTop are such pages.
  SubViewPanel->GetContentView<KaraokeSearchSongSubViewBase>(page)->ResetSearchWord();
  // Without a param, the free mode begins with its popular songs and not at a certain song.
  SubViewPanel->ShowViewTypeAsync(page, nullptr, LifeToken()).Forget();
}

}  // namespace Zorvan
