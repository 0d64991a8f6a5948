#pragma once

#include <array>
#include <vector>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/Pager.h"
#include "engine/ui/Button.h"

namespace Zorvan {

class RangeTipsItem;
struct MasterRangeTipsPage;

// The pages of a tip, side by side. It can be closed only on the last of them.
class RangeTipsDialog : public BaseDialog<RangeTipsDialog> {
 public:
  struct Argument {
    std::int32_t GroupId = 0;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  // One page on or back; nothing while a page slides, and at the ends.
  Task<> ButtonEnterAsync(bool isRight);

 protected:
  void Initialize(const Argument& argument);

 private:
  static constexpr double ANIMATION_TIME = 0.3;
  static constexpr float TIPS_CREVICE = 2000;
  static constexpr float VERTICAL_SPACING = 50;
  enum Slot { Left, Centre, Right, MAX_ITEM_NUM };

  int PageCount() const { return static_cast<int>(_tipsDataList.size()); }
  Task<> InitAsync();
  Task<> FillAsync(Slot slot);
  void UpdateLayout(Slot slot);
  void ScrollObjectMove(bool moveRight);
  Task<> MoveAnimationAsync();
  void SetMoving(bool isMoving);
  void UpdateButtonState();
  void OnClickLinkButton();

  ELEMENT(RectTransform, _rangeTipsParent);
  ELEMENT(Pager, _pager);
  ELEMENT(Button, _leftArrow);
  ELEMENT(Button, _rightArrow);
  ELEMENT(RectTransform, _buttonParent);
  ELEMENT(Button, _linkButton);
  ELEMENT(Button, _closeButton);
  // Each page is shown by one of three views, which take turns.
  TUNED(std::string, _rangeTipsItem, "RangeTips/Page");

  std::array<Ref<RangeTipsItem>, MAX_ITEM_NUM> _itemArray;
  std::vector<const MasterRangeTipsPage*> _tipsDataList;
  int _nowShowTips = 0;
  bool _isNowMove = true;
};

}  // namespace Zorvan
