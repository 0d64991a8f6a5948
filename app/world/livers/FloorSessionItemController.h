/*
 * Shows a performer's icon and name in a row that is filled anew with each session it is given.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/world/livers/LiverSession.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One performer under a floor of the guide.
class FloorSessionItemController : public ScrollItemBase<LiverSession> {
  void OnUpdateItemData(const LiverSession& session) override {
    // The name comes with the session, so it is set as plain text.
    _nameText->SetPlainText(session.CharacterName());
    PictureSlot::Show(_iconImage, session.Icon());
  }

  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _nameText);
};

}  // namespace Zorvan
