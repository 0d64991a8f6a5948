#pragma once

#include "app/social/news/NewsScrollData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A notice in the list, with a mark until it is read or a week old.
class NewsScrollItem : public ScrollItemBase<NewsScrollData> {
 public:
  void Enabled(bool enabled) { _button->SetEnabled(enabled); }

 protected:
  void OnCreate() override;
  void OnUpdateItemData(const NewsScrollData& data) override;

 private:
  void OnClick();

  ELEMENT(Button, _button);
  ELEMENT(Text, _title);
  ELEMENT(Text, _date);
  ELEMENT(SceneObject, _badge);
  ELEMENT(SceneObject, _noticeSign);
  ELEMENT(SceneObject, _eventSign);
  ELEMENT(SceneObject, _bugSign);
};

}  // namespace Zorvan
