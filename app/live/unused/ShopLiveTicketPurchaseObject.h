/*
 * Holds the texts and images of a ticket form. Its one method runs the given callback before it
 * returns.
 */
#pragma once

#include <functional>

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The facts and the price of a ticket.
class ShopLiveTicketPurchaseObject : public Component {
 public:
  void Init(const std::function<void()>& callBack) {
    // An empty function is allowed here; calling one would throw std::bad_function_call.
    if (callBack) callBack();
  }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _ticketNameText);
  ELEMENT(Text, _locationText);
  ELEMENT(Text, _scheduleText);
  ELEMENT(Text, _limitedQuantityText);
  ELEMENT(Text, _priceText);
  ELEMENT(Image, _iconImage);
  ELEMENT(Image, _stateImage);
};

}  // namespace Zorvan
