/*
 * Declares a page that shows a song and its lyrics in turn, fed by a param on each showing and by
 * Actions that outlast them.
 */
#pragma once

#include "app/karaoke/catalogue/KaraokeSongInfoView.h"
#include "app/karaoke/catalogue/KaraokeSongLyricView.h"
#include "app/karaoke/catalogue/KaraokeSongPageParam.h"
#include "app/karaoke/catalogue/KaraokeTitleLine.h"
#include "app/karaoke/roomview/KaraokeUIAnimationSubViewBase.h"

namespace Zorvan {

// A song in the room for one, opened with a KaraokeSongPageParam. Its words lie over it.
class KaraokeSingleSongInfoSubView : public KaraokeUIAnimationSubViewBase {
 public:
  // Where the user's choices go: a song to reserve, a song to test the microphone with, or an
  // archive picked in a dialog.
  struct Actions {
    std::function<void(ReserveSongParam)> ReserveSong;
    std::function<void(MicTestParam)> TestMic;
    std::function<void(ReserveArchiveParam)> SelectArchive;
  };
  // Once, before the page is shown.
  void Init(Actions actions);

  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::SingleSongInfo;
  }
  Task<> OnShowAsync(Param viewParam) override;
  bool GoBackWithin() override;

 protected:
  void OnCreate() override;

 private:
  void ShowSong(const MasterKaraokeSong& song);
  // True puts the lyrics in place of _infoPage, false brings it back.
  Task<> ShowLyricsAsync(bool isShown);
  Task<> SearchSingerAsync(const MasterKaraokeSong& song);

  Actions _actions;
  // Null until the first OnShowAsync; GoBackWithin takes BackKeyAction from it.
  std::shared_ptr<const KaraokeSongPageParam> _param;

  ELEMENT(KaraokeTitleLine, _karaokeTitle);
  ELEMENT(Button, _backButton);
  ELEMENT(SceneObject, _infoPage);
  ELEMENT(KaraokeSongInfoView, _songInfoView);
  ELEMENT(Button, _rankingButton);
  ELEMENT(Button, _archiveButton);
  ELEMENT(KaraokeSongLyricView, _songLyricView);
};

}  // namespace Zorvan
