#pragma once

#include "app/masterdata/tables/TipTables.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct TipsData {
  MasterAbdlTip Tip;
  int TipIndex = 0;
  int TotalTipsCount = 0;

  bool operator==(const TipsData&) const = default;
};

// A tip to read while something loads: a text and, for most, a picture.
class TipsPanel : public ScrollItemBase<TipsData> {
 protected:
  void OnUpdateItemData(const TipsData& data) override;

 private:
  ELEMENT(Image, _tipsImage);
  ELEMENT(Text, _tipsText);
};

// One tip fills the view.
class TipsLoopList : public LoopList<TipsPanel> {
 public:
  void BuildParts() override;
  // Takes about a third of a second.
  void GlideTo(int page);

  // Only whole pages: a swipe is the dialog's to answer.
  void OnBeginDrag(PointerEvent& event) override {}
  void OnDrag(PointerEvent& event) override {}
  void OnScroll(PointerEvent& event) override {}

 protected:
  void ShowRow(SceneObject& cell, int row) override;
};

}  // namespace Zorvan
