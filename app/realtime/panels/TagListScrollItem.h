#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A hashtag, as wide as its text up to a limit.
class TagListScrollItem : public ScrollItemBase<std::string> {
 public:
  static constexpr float MaxWidth = 700;

 protected:
  void OnUpdateItemData(const std::string& tag) override {
    _tagText->SetPlainText(tag);
    _tagText->Owner()->GetOrAdd<LayoutElement>()->PreferredWidth =
        _tagText->PreferredWidth() > MaxWidth ? MaxWidth : -1;
  }

 private:
  ELEMENT(Text, _tagText);
};

}  // namespace Zorvan
