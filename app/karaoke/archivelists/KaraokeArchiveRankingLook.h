/*
 * Maps a ranking type to its title, colour and icon in one place, so that the carousel cell and
 * the ranking dialog look alike.
 */
#pragma once

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeSongListDialogBase.h"
#include "app/text/LocalizedText.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

// How a list of recordings is titled, coloured and marked.
struct KaraokeArchiveRankingLook {
  // A catalogue text, not a finished string: callers pass it to LocalizedText::Show or call it.
  LocalizedText::CatalogueText Title;
  Zorvan::Color Color;
  const char* Icon;

  static KaraokeArchiveRankingLook Of(KaraokeSongListViewType viewType) {
    switch (viewType) {
      case KaraokeSongListViewType::Score:
        return {Texts::KaraokeScoreRankingText, Zorvan::Color::Rgb(0xd4700f), "crown"};
      case KaraokeSongListViewType::HighlyRated:
        return {Texts::KaraokeLikeRankingText, Zorvan::Color::Rgb(0xe8547c), "heart"};
      case KaraokeSongListViewType::Favorite:
        return {Texts::KaraokeSupportRankingText, Zorvan::Color::Rgb(0xd24f9b), "ticket"};
      // View and ViewCount share this look, and any type without a case of its own, such as None,
      // gets it too.
      default:
        return {Texts::KaraokeViewRankingText, Zorvan::Color::Rgb(0x3a8fd8), "eye"};
    }
  }
};

}  // namespace Zorvan
