#pragma once

#include "app/live/unused/ShopLiveTicketDetailObject.h"
#include "app/live/unused/ShopLiveTicketPurchaseObject.h"

namespace Zorvan {

// The shop's panel for a ticket to a show. Nothing is sold with it yet: it shows a notice, and an
// empty form.
class ShopLiveTicketDialog : public Component {
 public:
  static constexpr const char* REMAINING_NUMBER_TEXT = "限定数 {0}";

  void Init();

 private:
  Ref<ShopLiveTicketDetailObject> _detail;
  Ref<ShopLiveTicketPurchaseObject> _purchase;

  ELEMENT(Button, _backButton);
  ELEMENT(SceneObject, _content);
};

}  // namespace Zorvan
