/*
 * Shows a song search with three layers over it: all songs, one song, and its lyrics. _viewStack
 * is the shared state, empty for the search itself, and PutPage and TitleOfPage derive what is
 * shown from its top. Open and GoBackWithin change the stack first and then start ChangePageAsync,
 * which slides the bottom out, calls PutPage and slides it back in. Typing takes another path: it
 * swaps the top view for the found rows beneath the layers and leaves the stack alone.
 */
#include "app/karaoke/catalogue/KaraokeSearchSongSubViewBase.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeSongRows.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void KaraokeSearchSongSubViewBase::Init(std::function<void(ReserveSongParam)> onReserveSong,
                                        std::function<void(MicTestParam)> onMicTest) {
  _songInfoView->Init({.ReserveSong = std::move(onReserveSong),
                       .TestMic = std::move(onMicTest),
                       .ShowLyrics = [this](const auto& song) { ShowLyrics(song); },
                       .SearchSinger = [this](const auto& song) { SearchSinger(song); }});
}

void KaraokeSearchSongSubViewBase::OnCreate() {
  KaraokeUIAnimationSubViewBase::OnCreate();
  _backButton->AddClickWithAnimation(
      [this] {
        if (!GoBackWithin()) SubViewPanel->BackViewTypeAsync(LifeToken()).Forget();
      },
      Se::Back);
  _textField->SetPlaceholderText(Texts::KaraokeSearchHintText());
  _textField->OnValueChanged.AddListener(
      [this](const std::string& text) { OnChangedInputField(text); });
  LocalizedText::Show(_songListButton->Label(), Texts::KaraokeAllSongsText);
  _songListButton->AddClickWithAnimation([this] { Open(ViewType::SongList); }, Se::Select);
  _songResults->List().ItemSelectObservable().Subscribe(
      this, [this](const auto& row) { SelectFound(row); });
  _songListScroll->ItemSelectObservable().Subscribe(
      this, [this](const auto& row) { ShowSongInfo(*row.KaraokeSong); });
}

Task<> KaraokeSearchSongSubViewBase::OnShowAsync(Param) {
  // A change that the user did not wait for.
  _change.Cancel();
  // A change cut off midway can leave the bottom slid away, so it is put back at the origin.
  RectTransform::Of(BottomSlideAnim()->Owner())->SetAnchoredPosition({});
  _songListScroll->Refill(KaraokeSongRows::All());
  _textField->SetTextWithoutNotify(_lastSearchWord);
  // Called by hand, as the field was filled without notifying. _viewStack is not touched, so a
  // page shown again reopens on the layer it was left on, unless the stack was reset.
  OnChangedInputField(_lastSearchWord);
  PutPage();
  _karaokeTitle->Show(TitleOfPage());
  co_return;
}

void KaraokeSearchSongSubViewBase::ResetSearchWord() {
  _lastSearchWord.clear();
  _viewStack.clear();
}

void KaraokeSearchSongSubViewBase::OnChangedInputField(const std::string& inputText) {
  _lastSearchWord = inputText;
  _topView->SetActive(inputText.empty());
  _songResults->SetActive(!inputText.empty());
  if (!inputText.empty()) UpdateSearchWord(inputText, KaraokeSongSearchTabType::None);
}

void KaraokeSearchSongSubViewBase::UpdateSearchWord(const std::string& word,
                                                    KaraokeSongSearchTabType selectTab) {
  _lastSearchWord = word;
  // Notifying here would run OnChangedInputField, which fills the rows again with tab None and
  // loses selectTab, such as SingerName after a tap on a singer.
  _textField->SetTextWithoutNotify(word);
  _songResults->Fill([&](KaraokeSongSearchTabType tab) { return KaraokeSongRows::Find(tab, word); },
                     selectTab);
}

void KaraokeSearchSongSubViewBase::SelectFound(const KaraokeSongListScrollData& row) {
  if (row.ViewType == KaraokeSongSearchResultViewType::Singer)
    UpdateSearchWord(row.KaraokeSong->Singer.Str(), KaraokeSongSearchTabType::SingerName);
  else
    ShowSongInfo(*row.KaraokeSong);
}

void KaraokeSearchSongSubViewBase::SearchSinger(const MasterKaraokeSong& song) {
  // Unlike SetTextWithoutNotify, this lets OnChangedInputField find the singer's songs before the
  // search comes back into view.
  _textField->SetText(song.Singer.Str());
  Open(ViewType::Top);
}

void KaraokeSearchSongSubViewBase::ShowSongInfo(const MasterKaraokeSong& song) {
  _songInfoView->SetActive(true);
  _songInfoView->SetKaraokeSong(song, IsRankingMode());
  Open(ViewType::SongInfo);
}

void KaraokeSearchSongSubViewBase::BeginAtSongInfo(const MasterKaraokeSong& song) {
  _songInfoView->SetActive(true);
  _songInfoView->SetKaraokeSong(song, IsRankingMode());
  // Replaces the whole way back: one step back from here leads to the search, the next out of the
  // page.
  _viewStack = {ViewType::SongInfo};
  PutPage();
  _karaokeTitle->Show(TitleOfPage());
}

void KaraokeSearchSongSubViewBase::ShowLyrics(const MasterKaraokeSong& song) {
  _songLyricView->LoadLyricsAsync(song).Forget();
  Open(ViewType::Lyric);
}

bool KaraokeSearchSongSubViewBase::GoBackWithin() {
  if (_viewStack.empty()) return false;
  _viewStack.pop_back();
  // From {SongList, SongInfo} the pop leaves SongList on top, so Open adds nothing and just starts
  // the slide.
  Open(CurrentView());
  return true;
}

void KaraokeSearchSongSubViewBase::Open(ViewType view) {
  if (view == ViewType::Top) _viewStack.clear();
  // Reopening the top layer adds no second entry, and Top never enters the stack, since the line
  // above has just emptied it.
  if (CurrentView() != view) _viewStack.push_back(view);
  ChangePageAsync(Restart(_change, {LifeToken()})).Forget();
}

Task<> KaraokeSearchSongSubViewBase::ChangePageAsync(CancelToken token) {
  const bool isSearch = CurrentView() == ViewType::Top;
  CanvasGroup* input = _inputFieldCavnasGroup;
  const auto fadeInput = [&](float to) {
    return Animate(this, input->Alpha, to, FadeSeconds,
                   [input](float alpha) { input->Alpha = alpha; })
        .Wait(token);
  };
  const Task<> title = _karaokeTitle->ChangeAsync(TitleOfPage(), token);
  std::vector<Task<>> leaving = {BottomSlideAnim()->SlideOutAsync(token)};
  if (!isSearch) leaving.push_back(fadeInput(0));
  co_await WhenAll(std::move(leaving));
  // The layers are switched between the two slides, while the bottom is out.
  PutPage();
  std::vector<Task<>> coming = {BottomSlideAnim()->SlideInAsync(token), title};
  if (isSearch) {
    // PutPage has just set the alpha to 1, so it goes back to 0 for the fade to start from.
    input->Alpha = 0;
    coming.push_back(fadeInput(1));
  }
  co_await WhenAll(std::move(coming));
}

void KaraokeSearchSongSubViewBase::PutPage() {
  const ViewType view = CurrentView();
  _songListView->SetActive(view == ViewType::SongList);
  _songInfoView->SetActive(view == ViewType::SongInfo);
  _songLyricView->SetActive(view == ViewType::Lyric);
  // Runs on the way back from a song too, so the list starts at its beginning each time.
  if (view == ViewType::SongList) _songListScroll->ScrollTo(0);
  _inputFieldCavnasGroup->Alpha = view == ViewType::Top ? 1 : 0;
  _inputFieldCavnasGroup->BlocksTouches = view == ViewType::Top;
}

std::string KaraokeSearchSongSubViewBase::TitleOfPage() const {
  if (CurrentView() == ViewType::SongList) return Texts::KaraokeAllSongsText();
  if (CurrentView() == ViewType::Lyric) return _songInfoView->KaraokeSong()->Title.Str();
  return TitleName();
}

}  // namespace Zorvan
