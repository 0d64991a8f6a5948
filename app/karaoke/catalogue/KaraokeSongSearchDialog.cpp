#include "app/karaoke/catalogue/KaraokeSongSearchDialog.h"

#include "app/karaoke/catalogue/KaraokeSongRows.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void KaraokeSongSearchDialog::Initialize(const Argument& argument) {
  BeginSearch(argument.DefaultSearchWord);
  _karaokeFilter->Init(argument.FilterIds);
  _karaokeFilter->OnChanged.AddListener([this] { OnChangedInputField(_textField->GetText()); });
  _dialogResults->List().Items.Template = "KaraokeSongCard";
  _dialogResults->List().ItemSelectObservable().Subscribe(
      this, [this](const auto& row) { OnSelectScrollItem(row); });
  UpdateSearchWord(argument.DefaultSearchWord, argument.DefaultTab);
  if (argument.HorizontalNormalizedPosition > 0)
    ScrollToAsync(argument.HorizontalNormalizedPosition).Forget();
}

void KaraokeSongSearchDialog::UpdateSearchWord(const std::string& word,
                                               KaraokeSongSearchTabType tab) {
  _textField->SetTextWithoutNotify(word);
  _dialogResults->Fill(
      [&](KaraokeSongSearchTabType searched) {
        if (!word.empty())
          return KaraokeSongRows::Find(searched, word, _karaokeFilter->FilterIds());
        auto all = KaraokeSongRows::All(_karaokeFilter->FilterIds());
        all.resize(std::min(all.size(), MostWithoutWord));
        return all;
      },
      tab);
}

void KaraokeSongSearchDialog::OnSelectScrollItem(const KaraokeSongListScrollData& row) {
  if (row.ViewType == KaraokeSongSearchResultViewType::Singer) {
    UpdateSearchWord(row.KaraokeSong->Singer.Str(), KaraokeSongSearchTabType::SingerName);
    return;
  }
  CloseWith({.KaraokeSong = row.KaraokeSong,
             .HorizontalNormalizedPosition = _dialogResults->List().HorizontalPosition(),
             .FilterIds = _karaokeFilter->FilterIds(),
             .SearchWord = _textField->GetText(),
             .Tab = _dialogResults->CurrentTab()});
}

// The rows have their places only after a frame.
Task<> KaraokeSongSearchDialog::ScrollToAsync(float position) {
  co_await NextFrame(LifeToken());
  _dialogResults->List().SetHorizontalPosition(position);
}

}  // namespace Zorvan
