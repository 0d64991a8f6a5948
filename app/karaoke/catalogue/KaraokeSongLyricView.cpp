#include "app/karaoke/catalogue/KaraokeSongLyricView.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

Task<> KaraokeSongLyricView::LoadLyricsAsync(const MasterKaraokeSong& karaokeSong) {
  std::exchange(_latest, CancelSource::Linked({LifeToken()})).Cancel();
  const CancelToken token = _latest.Token();
  // Never those of another song.
  _messageText->SetText("");
  const auto source =
      co_await NetworkClient::Current().GetKaraokeSongLyricsAsync(karaokeSong.Id, token);
  const std::string lyrics = co_await KaraokeUtility::GetLyricsAsync(source.TelopUrl.Str(), token);
  _messageText->SetPlainText(lyrics.empty() ? Texts::KaraokeLyricsFailedText() : lyrics);
  _scroll->SetVerticalPosition(1);
}

}  // namespace Zorvan
