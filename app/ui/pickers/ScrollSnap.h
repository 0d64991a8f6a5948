#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

class Text;

// A wheel of texts that always comes to rest on one of them. Letting go after a drag moves it by
// one text at most; a tap goes straight to the one that was tapped.
class ScrollSnap : public ScrollView {
 public:
  // How the chosen text differs from the others.
  float SelectedFontSize = 50;
  float DefaultFontSize = 42;
  Color SelectedTextColor = Color::Rgb(0x2a2a2b);
  Color NormalTextColor = Color::Rgb(0x2a2a2b, 0.5f);

  double LerpTimeMilliSeconds = 200;
  // What a drag must reach to move the wheel: a part of a text's height in percent, or a speed in
  // pixels a millisecond.
  float TriggerPercent = 5;
  float TriggerAcceleration = 1;

  // The wheel has come to rest, also where it was before.
  std::function<void()> OnLerpComplete;

  void SetItems(const std::vector<std::string>& texts);
  int Count() const { return static_cast<int>(_cells.size()); }
  // 0 on an empty wheel.
  int CurrentIndex() const { return _cellIndex; }
  // At once, and with a glide. Beyond an end the wheel comes back to it.
  void SetTargetPosition(int index);
  void SnapToIndex(int index);

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;
  void BuildParts() override;

 protected:
  void OnLateFrame() override;

 private:
  void AddCell(const std::string& text, int index);
  void StartLerping();
  void ShowSelection();

  std::vector<Ref<Text>> _cells;
  int _cellIndex = 0;
  bool _indexChangeTriggered = false;
  bool _isLerping = false;
  double _lerpStartedAt = 0;
  float _releasedPosition = 0;
};

}  // namespace Zorvan
