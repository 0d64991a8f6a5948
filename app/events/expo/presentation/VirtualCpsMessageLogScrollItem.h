/*
 * Two nested kinds of rows make up the message log. The outer one takes an entry, shows the
 * speaker's picture and name and passes the messages on to a plain list, in which each inner row
 * sets the text of one message.
 */
#pragma once

#include "app/events/expo/presentation/VirtualCpsMessageLog.h"
#include "app/ui/lists/PlainList.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One line in the log.
class VirtualCpsMessageLogBalloonText : public ScrollItemBase<std::string> {
 private:
  void OnUpdateItemData(const std::string& line) override { _text->SetText(line); }

  ELEMENT(Text, _text);
};

// A speaker with their lines.
class VirtualCpsMessageLogScrollItem : public ScrollItemBase<VirtualCpsMessageLog> {
 private:
  void OnUpdateItemData(const VirtualCpsMessageLog& log) override;

  ELEMENT(Image, _avatarImage);
  ELEMENT(Text, _avatarNameText);
  ELEMENT(PlainList<VirtualCpsMessageLogBalloonText>, _balloonTexts);
};

}  // namespace Zorvan
