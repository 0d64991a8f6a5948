#pragma once

#include "app/ui/rich/XMLPanel.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// What there is to know about a ticket, in the markup of news.
class ShopLiveTicketDetailObject : public Component {
 public:
  void Init(const std::string& xml) { _xmlPanel->SetXMLString(xml, 30); }

 private:
  ELEMENT(XMLPanel, _xmlPanel);
};

}  // namespace Zorvan
