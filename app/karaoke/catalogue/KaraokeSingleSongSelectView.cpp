/*
 * Registers the pages of the room for one and ties the song page's choices to this view and its
 * room.
 */
#include "app/karaoke/catalogue/KaraokeSingleSongSelectView.h"

#include "app/karaoke/catalogue/KaraokeSingleModeSelectSubView.h"
#include "app/karaoke/catalogue/KaraokeSingleSongInfoSubView.h"
#include "app/karaoke/catalogue/KaraokeSingleSongSearchSubView.h"

namespace Zorvan {

void KaraokeSingleSongSelectView::AddPages(KaraokeSubViewPanel& panel) {
  panel.AddPage<KaraokeSingleModeSelectSubView>();
  panel.AddPage<KaraokeSingleSongSearchSubView>();
  // Of the three, only this page is given actions; the other two lead on to further pages.
  panel.AddPage<KaraokeSingleSongInfoSubView>()->Init(
      {.ReserveSong = [this](const auto& song) { ReserveSong(song); },
       .TestMic = [this](const auto& test) { TestMic(test); },
       .SelectArchive = _room.SelectArchive});
  AddArchivePages(panel);
}

}  // namespace Zorvan
