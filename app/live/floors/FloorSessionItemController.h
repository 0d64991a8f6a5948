/*
 * Shows the name and user icon of one streaming performer in a list row. OnUpdateItemData sets
 * both from the session it is given and keeps no copy of it.
 */
#pragma once

#include "app/live/LiverSession.h"
#include "app/ui/graphics/RemotePicture.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One performer under a floor of the guide.
class FloorSessionItemController : public ScrollItemBase<LiverSession> {
  void OnUpdateItemData(const LiverSession& session) override {
    _nameText->SetPlainText(session.CharacterName());
    RemotePicture::ShowUserIcon(_iconImage, session.Raw().IconPath);
  }

  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _nameText);
};

}  // namespace Zorvan
