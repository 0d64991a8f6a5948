#pragma once

#include <functional>

#include "app/masterdata/tables/RiddleRoomTables.h"
#include "app/ui/unused/SwipeDetector.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A page with one tip about a riddle, to be turned with a swipe.
class RiddleRoomTipsItem : public Component {
 public:
  // None empties the page. The callback gets true for a swipe to the right.
  void Setup(const MasterRiddleRoomTip* tips, std::function<void(bool isRight)> onSlide);

 protected:
  void OnCreate() override;

 private:
  ELEMENT(SwipeDetector, _swipeDetector);
  ELEMENT(Image, _tipsImg);
  ELEMENT(Text, _tipsText);

  std::function<void(bool isRight)> _onSlide;
};

}  // namespace Zorvan
