#pragma once

#include "app/ui/lists/Pager.h"
#include "app/ui/progress/TipsPanel.h"

namespace Zorvan {

// A tip that carries the dots of all pages with it.
class LandscapeTipsPanel : public TipsPanel {
 protected:
  void OnUpdateItemData(const TipsData& data) override {
    TipsPanel::OnUpdateItemData(data);
    _selectCircle->Set(data.TipIndex, data.TotalTipsCount);
  }

 private:
  ELEMENT(Pager, _selectCircle);
};

}  // namespace Zorvan
