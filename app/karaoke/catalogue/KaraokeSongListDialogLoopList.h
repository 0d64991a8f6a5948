#pragma once

#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// Rows in columns that scroll sideways.
template <class TItem>
class KaraokeSongListDialogLoopList : public LoopList<TItem> {
 public:
  static constexpr float RowHeight = 150;

  KaraokeSongListDialogLoopList() {
    this->Horizontal = true;
    this->Vertical = false;
    this->CellWidth = RowHeight;
    this->Spacing = 16;
  }
};

}  // namespace Zorvan
