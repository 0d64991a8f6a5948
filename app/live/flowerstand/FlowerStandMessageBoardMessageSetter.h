#pragma once

#include <vector>

#include "app/api/ops/item/ItemDetails.h"
#include "engine/core/Component.h"

namespace Zorvan::UI {

// On a flower stand: puts a message on the boards below it. It can be written anew at any time.
class FlowerStandMessageBoardMessageSetter : public Component {
 public:
  void SetGiftMessageInfo(const GiftMessageInfo& giftMessageInfo);

 private:
  static constexpr const char* MessageBoardObjName = "MessageBoard";
};

}  // namespace Zorvan::UI
