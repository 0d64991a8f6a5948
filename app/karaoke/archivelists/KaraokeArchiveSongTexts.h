#pragma once

#include "app/karaoke/catalogue/KaraokeSongCover.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The song of a recording, as its screens show it. One that the catalogue no longer has is a dash.
struct KaraokeArchiveSongTexts {
  template <class TPicture>
  static void Show(std::int32_t songId, Text* title, Text* singer, const TPicture& cover) {
    const auto* song = MasterDataManager::Current().KaraokeSong->GetRecordById(songId);
    title->SetPlainText(song ? song->Title.Str() : "—");
    singer->SetPlainText(song ? song->Singer.Str() : "");
    PictureSlot::Show(cover, song ? KaraokeSongCover(*song) : PictureSource());
  }
};

}  // namespace Zorvan
