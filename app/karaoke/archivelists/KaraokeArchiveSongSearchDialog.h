/*
 * Joins a text field to the archive search results. Initialize passes the default word and tab to
 * the results, and each end of typing hands them the text.
 */
#pragma once

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveInfoDialog.h"
#include "app/karaoke/archivelists/KaraokeArchiveSearchResults.h"
#include "app/karaoke/catalogue/KaraokeSongSearchDialogBase.h"

namespace Zorvan {

// Finds recordings when the user has typed a word. It stays open when one is chosen.
class KaraokeArchiveSongSearchDialog
    : public KaraokeSongSearchDialogBase<KaraokeArchiveSongSearchDialog> {
 public:
  // Can be left at its defaults: the search then begins on the Anything tab.
  struct Argument {
    std::string DefaultSearchWord;
    KaraokeSongSearchTabType DefaultTab = KaraokeSongSearchTabType::Anything;
    KaraokeArchiveInfoDialog::SelectArchive OnSelectArchive;
  };

 protected:
  void Initialize(const Argument& argument) {
    BeginSearch(argument.DefaultSearchWord);
    _textField->SetPlaceholderText(Texts::KaraokeArchiveHintText());
    // The callback is copied into the handler, because argument is just a reference and taps come
    // after Initialize has returned.
    _archiveResults->OnSelect().Subscribe(
        this, [this, onSelect = argument.OnSelectArchive](const auto& row) {
          KaraokeArchiveInfoDialog::OfferAsync(row, onSelect, LifeToken()).Forget();
        });
    _archiveResults->Begin(argument.DefaultSearchWord, argument.DefaultTab);
  }
  // Can be called with an unchanged text; Search itself decides whether that needs a new load.
  void OnTextEndEdit(const std::string& text) override { _archiveResults->Search(text); }

 private:
  ELEMENT(KaraokeArchiveSearchResults, _archiveResults);
};

}  // namespace Zorvan
