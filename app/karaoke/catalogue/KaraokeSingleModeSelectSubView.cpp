/*
 * Fills the first page of the room for one with mode buttons; the recording button leads to the
 * song search, the other is built by CreateForArchives.
 */
#include "app/karaoke/catalogue/KaraokeSingleModeSelectSubView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeModeButton.h"
#include "app/karaoke/catalogue/KaraokeSingleSongSearchSubView.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"

namespace Zorvan {

void KaraokeSingleModeSelectSubView::OnCreate() {
  KaraokeUIAnimationSubViewBase::OnCreate();
  KaraokeModeButton::Create(
      _modeList,
      {.Name = "singSongModeButton",
       .Icon = "mic",
       .Color = 0xe8547c,
       .Title = Texts::KaraokeRecordModeText,
       .Info = Texts::KaraokeRecordModeInfoText},
      [this] {
        constexpr auto Search = KaraokeContentSubViewType::SingleSongSearch;
        // Done before the page is shown, as its OnShowAsync opens whatever dialog the cache names.
        // Entering from here thus starts with none open.
        SubViewPanel->GetContentView<KaraokeSingleSongSearchSubView>(Search)->ClearDialogCache();
        SubViewPanel->ShowViewTypeAsync(Search, nullptr, LifeToken()).Forget();
      });
  KaraokeModeButton::CreateForArchives("archivePlayModeButton", _modeList, *this);
}

}  // namespace Zorvan
