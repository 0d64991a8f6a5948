#include "app/karaoke/catalogue/KaraokeSongLyricView.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "engine/core/Restart.h"

namespace Zorvan {

Task<> KaraokeSongLyricView::LoadLyricsAsync(const MasterKaraokeSong& karaokeSong) {
  const CancelToken token = Restart(_latest, {LifeToken()});
  // Never those of another song.
  _messageText->SetText("");
  const auto source =
      co_await NetworkClientKaraoke::Current().GetKaraokeSongLyricsAsync(karaokeSong.Id, token);
  const std::string lyrics = co_await KaraokeUtility::GetLyricsAsync(source.TelopUrl.Str(), token);
  _messageText->SetPlainText(lyrics.empty() ? Texts::KaraokeLyricsFailedText() : lyrics);
  _scroll->SetVerticalPosition(1);
}

}  // namespace Zorvan
