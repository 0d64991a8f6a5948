#pragma once

#include <string>
#include <vector>

#include "app/ui/lists/SnapScroll.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

class Text;

// A wheel of texts that always comes to rest on one of them. Letting go after a drag moves it by
// one text at most; a tap goes straight to the one that was tapped.
class ScrollSnap : public SnapScroll {
 public:
  // How the chosen text differs from the others.
  float SelectedFontSize = 50;
  float DefaultFontSize = 42;
  Color SelectedTextColor = Color::Rgb(0x2a2a2b);
  Color NormalTextColor = Color::Rgb(0x2a2a2b, 0.5f);

  // The one that the wheel begins with.
  int StartingIndex = 0;

  void SetItems(const std::vector<std::string>& texts);
  int Count() const override { return static_cast<int>(_cells.size()); }

  void OnBeginDrag(PointerEvent& event) override;
  void BuildParts() override;

 protected:
  void ShowSelection() override;

 private:
  void AddCell(const std::string& text, int index);

  std::vector<Ref<Text>> _cells;
};

}  // namespace Zorvan
