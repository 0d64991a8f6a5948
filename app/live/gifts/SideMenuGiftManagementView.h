#pragma once

#include <set>

#include "app/live/gifts/SideMenuGiftManagementViewObject.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// All gifts that a performer received.
class SideMenuGiftManagementView : public UIViewBase {
 public:
  void UpdateDataList();

 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);

 private:
  void Upload(const GiftDetail& gift);
  void Explain(const std::string& text);

  std::set<std::int64_t> _processed;

  ELEMENT(Text, _titleText);
  ELEMENT(LoopList<SideMenuGiftManagementViewObject>, _scrollController);
  ELEMENT(Text, _giftEmptyText);
  // Over everything while an explanation shows.
  ELEMENT(Button, _blockButton);
  ELEMENT(Text, _infoText);
};

}  // namespace Zorvan
