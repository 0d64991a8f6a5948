#pragma once

#include "app/social/profile/UserDialog.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A panel about a show's performer and those who watch. So far it opens profiles and no more.
class LiveInfoController : public Component {
 public:
  void UpdateLiveInfo() {
    if (!_participantsButton) return;
    _participantsButton->OnClick.AddListener(this, [this] { OnClickParticipantsButton(); });
  }
  void UpdateLiverInfo() {}
  void UpdateListenerInfo() {}
  void OnClickParticipantsButton() {}
  void OnSelectUser(const std::string& characterId) {
    UserDialog::Open({.CharacterId = characterId});
  }

 private:
  OPTIONAL_ELEMENT(Image, _profileIcon);
  OPTIONAL_ELEMENT(Text, _profileNameText);
  ELEMENT_LIST(Image, _listenerIcons, 0);
  OPTIONAL_ELEMENT(Text, _listenerCountText);
  OPTIONAL_ELEMENT(Button, _participantsButton);
};

}  // namespace Zorvan
