/*
 * Holds one live comment and the view that draws it. The text is set once for a row, while name
 * and icon are subscribed to and so can change under a row already shown.
 */
#pragma once

#include <memory>

#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Stream.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Name and icon are shared by all rows of a sender, and follow the latest.
struct LiveChatScrollData {
  std::string SenderId;
  std::shared_ptr<ObservableValue<std::string>> SenderNameObservable;
  std::shared_ptr<ObservableValue<PictureSource>> SenderIconObservable;
  std::string Message;

  // The shared pointers are compared, not what they hold, so a new name leaves a row equal to its
  // copy.
  bool operator==(const LiveChatScrollData&) const = default;
};

class LiveChatScrollItem : public ScrollItemBase<LiveChatScrollData> {
 protected:
  void OnUpdateItemData(const LiveChatScrollData& row) override {
    _messageText->SetPlainText(row.Message);
    row.SenderNameObservable->Subscribe(
        RowToken(), [this](const std::string& name) { _nameText->SetPlainText(name); });
    row.SenderIconObservable->Subscribe(
        RowToken(), [this](const PictureSource& icon) { PictureSlot::Show(_iconImage, icon); });
  }

 private:
  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _messageText);
};

}  // namespace Zorvan
