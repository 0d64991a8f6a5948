#pragma once

#include "app/ui/pickers/ScrollSnap.h"

namespace Zorvan {

// A wheel with the digits from 0 on. A drag goes as far as the finger does.
class PagingScrollViewController : public ScrollSnap {
 public:
  PagingScrollViewController();

  void SetDigits(int maxCount);
  void OnEndDrag(PointerEvent& event) override;
};

}  // namespace Zorvan
