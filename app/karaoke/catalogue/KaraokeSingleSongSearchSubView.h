#pragma once

#include "app/karaoke/catalogue/KaraokeSongListDialog.h"
#include "app/karaoke/roomview/KaraokeUIAnimationSubViewBase.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/ui/lists/PlainList.h"

namespace Zorvan {

// A few popular songs, those that the user has sung last, and the dialogs with all of them. Who
// comes back from a song finds the dialog open where they left it.
class KaraokeSingleSongSearchSubView : public KaraokeUIAnimationSubViewBase {
 public:
  static constexpr int SongsOfAKind = 4;

  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::SingleSongSearch;
  }
  Task<> OnShowAsync(Param viewParam) override;
  void ClearDialogCache() { _dialogCache = {}; }

 protected:
  void OnCreate() override;

 private:
  enum class SongListDialogType { None, SearchWord, History, Popular };
  // Which dialog the last song came from, and how it looked.
  struct DialogCacheParam {
    SongListDialogType Type = SongListDialogType::None;
    float HorizontalNormalizedPosition = 0;
    std::string SearchWord;
    std::vector<std::int32_t> FilterIds;
    KaraokeSongSearchTabType Tab = KaraokeSongSearchTabType::Anything;
  };

  void OpenDialog(SongListDialogType type);
  Task<> SearchAsync();
  Task<> ChooseFromListAsync(SongListDialogType type);
  void SelectSong(const MasterKaraokeSong& song);

  DialogCacheParam _dialogCache;

  ELEMENT(Button, _backButton);
  ELEMENT(Button, _searchSongButton);
  ELEMENT(Text, _popularCaption);
  ELEMENT(Button, _popularSongsMoreButton);
  ELEMENT(PlainList<KaraokeSongListItem>, _popularSongListItems);
  ELEMENT(Text, _historyCaption);
  ELEMENT(Button, _historySongsMoreButton);
  ELEMENT(PlainList<KaraokeSongListItem>, _historySongListItems);
  ELEMENT(Text, _noHistoryView);
};

}  // namespace Zorvan
