#pragma once

#include "app/live/unused/PresentScrollItem.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/panels/SlidePanel.h"

namespace Zorvan {

// Slides out beside a show, with the tips that the audience can give.
class PresentPanel : public Component {
 public:
  // The one that was tapped last.
  const PresentScrollData& SelectData() const { return _selectData; }

 protected:
  void OnCreate() override;

 private:
  static constexpr std::size_t MostPresents = 2;
  static constexpr int PresentsInRow = 4;

  void OnSelectPresentScrollItem(const PresentScrollData& data);

  PresentScrollData _selectData;

  ELEMENT(LoopList<PresentScrollItem>, _presentScroll);
  ELEMENT(SlidePanel, _slidePanel);
  ELEMENT(Button, _addCoinButton);
  ELEMENT(Button, _createPresentButton);
  ELEMENT(Button, _openButton);
};

}  // namespace Zorvan
