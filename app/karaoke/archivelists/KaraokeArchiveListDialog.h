/*
 * Declares the dialog that shows a ranking at length, with the argument that picks the ranking and
 * says what to do with a chosen recording.
 */
#pragma once

#include "app/karaoke/archivelists/KaraokeArchiveInfoDialog.h"
#include "app/karaoke/archivelists/KaraokeArchiveListDialogListItem.h"
#include "app/karaoke/catalogue/KaraokeSongListDialogBase.h"

namespace Zorvan {

// A whole ranking of recordings. It stays open when one is chosen.
class KaraokeArchiveListDialog
    : public KaraokeSongListDialogBase<KaraokeArchiveListDialog, KaraokeArchiveListDialogListItem> {
 public:
  // Passed as the limit of the request; rows whose song is missing are dropped afterwards, so
  // fewer can appear.
  static constexpr int MostRanked = 200;

  struct Argument {
    KaraokeSongListViewType ViewType = KaraokeSongListViewType::Score;
    KaraokeArchiveInfoDialog::SelectArchive OnSelectArchive;
  };

 protected:
  void Initialize(const Argument& argument);
  Task<Rows> LoadScrollDataAsync(CancelToken token) override;

 private:
  Argument _param;

  ELEMENT(Text, _rankTermText);
};

}  // namespace Zorvan
