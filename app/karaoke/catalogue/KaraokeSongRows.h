#pragma once

#include "app/karaoke/catalogue/KaraokeSongListItem.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"

namespace Zorvan {

// The rows of the lists of songs. Without filters all songs pass.
struct KaraokeSongRows {
  using Rows = std::vector<KaraokeSongListScrollData>;

  // All that can be sung today.
  static Rows All(const std::vector<std::int32_t>& filterIds = {});
  // The songs that a word finds, then the singers.
  static Rows Find(KaraokeSongSearchTabType tab, const std::string& word,
                   const std::vector<std::int32_t>& filterIds = {});
  static Rows Filter(Rows rows, const std::vector<std::int32_t>& filterIds);

  // Rows of an answer of the server, without the songs that the catalogue no longer has.
  template <class TAnswer>
  static Rows Of(const TAnswer& answer) {
    Rows rows;
    for (const auto& one : answer) Add(rows, one.MasterKaraokeSongId);
    return rows;
  }

 private:
  static void Add(Rows& rows, std::int32_t songId);
};

}  // namespace Zorvan
