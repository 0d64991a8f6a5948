#pragma once

#include "app/karaoke/catalogue/KaraokeFilterButton.h"
#include "app/karaoke/catalogue/KaraokeSearchResults.h"
#include "app/karaoke/catalogue/KaraokeSongListDialogLoopList.h"
#include "app/karaoke/catalogue/KaraokeSongListItem.h"
#include "app/karaoke/catalogue/KaraokeSongSearchDialogBase.h"

namespace Zorvan {

// Finds songs while the user types. A singer who is tapped is searched for.
class KaraokeSongSearchDialog : public KaraokeSongSearchDialogBase<KaraokeSongSearchDialog> {
 public:
  static constexpr std::size_t MostWithoutWord = 100;

  struct Argument {
    std::string DefaultSearchWord;
    // None stays on the first one.
    KaraokeSongSearchTabType DefaultTab = KaraokeSongSearchTabType::Anything;
    float HorizontalNormalizedPosition = 0;
    std::vector<std::int32_t> FilterIds;
  };
  struct Result {
    const MasterKaraokeSong* KaraokeSong = nullptr;
    float HorizontalNormalizedPosition = 0;
    std::vector<std::int32_t> FilterIds;
    std::string SearchWord;
    KaraokeSongSearchTabType Tab = KaraokeSongSearchTabType::Anything;
  };

 protected:
  void Initialize(const Argument& argument);
  void OnChangedInputField(const std::string& text) override {
    UpdateSearchWord(text, KaraokeSongSearchTabType::None);
  }

 private:
  void UpdateSearchWord(const std::string& word, KaraokeSongSearchTabType tab);
  void OnSelectScrollItem(const KaraokeSongListScrollData& row);
  Task<> ScrollToAsync(float position);

  ELEMENT(KaraokeFilterButton, _karaokeFilter);
  ELEMENT(KaraokeSearchResults<KaraokeSongListDialogLoopList<KaraokeSongListItem>>, _dialogResults);
};

}  // namespace Zorvan
