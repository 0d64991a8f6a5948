#pragma once

#include "app/karaoke/catalogue/KaraokeSearchResults.h"
#include "app/karaoke/catalogue/KaraokeSongInfoView.h"
#include "app/karaoke/catalogue/KaraokeSongListItem.h"
#include "app/karaoke/catalogue/KaraokeSongLyricView.h"
#include "app/karaoke/catalogue/KaraokeTitleLine.h"
#include "app/karaoke/roomview/KaraokeUIAnimationSubViewBase.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// A page to find a song on: a search field above what the page is about, or above what the search
// finds. The list of all songs, a song and its words lie over both; the way back leads through
// them.
class KaraokeSearchSongSubViewBase : public KaraokeUIAnimationSubViewBase {
 public:
  // Once, before the page is shown.
  void Init(std::function<void(ReserveSongParam)> onReserveSong,
            std::function<void(MicTestParam)> onMicTest);
  Task<> OnShowAsync(Param viewParam) override;
  bool GoBackWithin() override;

  // The next showing begins anew.
  void ResetSearchWord();
  void SetSearchWord(std::string word) { _lastSearchWord = std::move(word); }

 protected:
  virtual bool IsRankingMode() const = 0;
  virtual std::string TitleName() const = 0;
  void OnCreate() override;

  void ShowSongInfo(const MasterKaraokeSong& song);
  // Without a slide, for a page that opens there.
  void BeginAtSongInfo(const MasterKaraokeSong& song);

 private:
  enum class ViewType { Top, SongList, SongInfo, Lyric };
  using SongResults = KaraokeSearchResults<LoopList<KaraokeSongListItem>>;

  void OnChangedInputField(const std::string& inputText);
  // The field and the rows; not which page shows.
  void UpdateSearchWord(const std::string& word, KaraokeSongSearchTabType selectTab);
  void SelectFound(const KaraokeSongListScrollData& row);
  void SearchSinger(const MasterKaraokeSong& song);
  void ShowLyrics(const MasterKaraokeSong& song);

  // Adds a page to the way back, or goes back to the search with Top.
  void Open(ViewType view);
  Task<> ChangePageAsync(CancelToken token);
  void PutPage();
  std::string TitleOfPage() const;
  ViewType CurrentView() const { return _viewStack.empty() ? ViewType::Top : _viewStack.back(); }

  // The pages above the search, the newest last.
  std::vector<ViewType> _viewStack;
  std::string _lastSearchWord;
  CancelSource _change;

  ELEMENT(KaraokeTitleLine, _karaokeTitle);
  ELEMENT(Button, _backButton);
  ELEMENT(CanvasGroup, _inputFieldCavnasGroup);
  ELEMENT(InputField, _textField);
  ELEMENT(Button, _songListButton);
  ELEMENT(SceneObject, _topView);
  ELEMENT(SongResults, _songResults);
  ELEMENT(SceneObject, _songListView);
  ELEMENT(LoopList<KaraokeSongListItem>, _songListScroll);
  ELEMENT(KaraokeSongInfoView, _songInfoView);
  ELEMENT(KaraokeSongLyricView, _songLyricView);
};

}  // namespace Zorvan
