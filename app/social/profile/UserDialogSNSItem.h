#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct CharacterPublicProfileDetailExternalLinks;

// One link of a profile. It asks before it leaves the app.
class UserDialogSNSItem : public Component {
 public:
  void SetData(const CharacterPublicProfileDetailExternalLinks& data);
  // Right from the frame after SetData on.
  float Width() const;
  static Task<> OnClickLinkButton(CharacterPublicProfileDetailExternalLinks data);

 private:
  ELEMENT(Button, _linkButton);
  ELEMENT(Text, _snsNameText);
};

}  // namespace Zorvan
