#pragma once

#include <vector>

#include "engine/graphics/Color.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

class Image;

// A row of dots, one for each page, with that of the current page lit.
class Pager : public Widget {
 public:
  // By default the colours of the theme; the second is for all other pages.
  Color OnColor;
  Color OffColor;

  Pager();

  void Set(int selectedIndex, int totalCount);
  void Select(int selectedIndex) { Set(selectedIndex, _count); }
  int SelectedIndex() const { return _selected; }
  int Count() const { return _count; }

  void BuildParts() override;

 private:
  std::vector<Ref<Image>> _dots;
  int _selected = 0;
  int _count = 0;
};

}  // namespace Zorvan
