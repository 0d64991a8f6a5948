#pragma once

#include "app/masterdata/tables/DisplayTables.h"
#include "app/text/RowText.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Callback.h"
#include "engine/ui/Button.h"
#include "engine/ui/ButtonOver.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What the display of an event room can be set to.
struct EventDisplayScrollData {
  MasterEventRoomDisplaySetting Record;
  Callback<void(const EventDisplayScrollData&)> OnSelected;

  bool operator==(const EventDisplayScrollData&) const = default;
};

// One of them in the list that a game master picks from.
class DisplayScrollItem : public ScrollItemBase<EventDisplayScrollData> {
 public:
  void OnClickButton() {
    if (Row()) Row()->OnSelected(*Row());
  }

 protected:
  void OnCreate() override {
    ButtonOver(Owner())->OnClick.AddListener([this] { OnClickButton(); });
  }
  void OnUpdateItemData(const EventDisplayScrollData& data) override {
    _name->SetText(RowText("EventRoomDisplay", data.Record.Id, data.Record.Name));
    _videoIcon->SetEnabled(data.Record.Type != 0);
  }

 private:
  ELEMENT(Image, _videoIcon);
  ELEMENT(Text, _name);
};

}  // namespace Zorvan
