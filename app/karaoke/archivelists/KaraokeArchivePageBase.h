#pragma once

#include "app/karaoke/archivelists/KaraokeArchiveInfoDialog.h"
#include "app/karaoke/archivelists/KaraokeArchiveRankingList.h"
#include "app/karaoke/roomview/KaraokeUIAnimationSubViewBase.h"

namespace Zorvan {

// Base of the pages on which a recording is chosen to be played in the room.
class KaraokeArchivePageBase : public KaraokeUIAnimationSubViewBase {
 public:
  // What is done with a recording that the user wants to hear.
  void SetSelectArchiveCallBack(KaraokeArchiveInfoDialog::SelectArchive callback) {
    _onSelectArchive = std::move(callback);
  }

 protected:
  void OnCreate() override;
  // The tips about recordings, once for each user.
  void ShowTips();
  // Its rows can be chosen; the button leads to the whole ranking while there are any.
  void SetUpList(KaraokeArchiveRankingList* list, Button* moreButton);
  void OnClickListItem(const KaraokeArchiveListDialogListData& row);

 private:
  KaraokeArchiveInfoDialog::SelectArchive _onSelectArchive;

  ELEMENT(Text, _pageTitle);
  ELEMENT(Button, _backButton);
  ELEMENT(Button, _searchSongButton);
};

}  // namespace Zorvan
