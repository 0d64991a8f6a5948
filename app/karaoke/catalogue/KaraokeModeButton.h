#pragma once

#include "app/karaoke/roomview/KaraokeSubViewBase.h"
#include "app/text/LocalizedText.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A large button on the first page of the song selection that says where it leads.
class KaraokeModeButton : public Component {
 public:
  struct Look {
    std::string Name, Icon;
    std::uint32_t Color;
    LocalizedText::CatalogueText Title, Info;
  };
  static KaraokeModeButton* Create(SceneObject* parent, const Look& look,
                                   std::function<void()> action);
  // Leads from this page to the recordings.
  static KaraokeModeButton* CreateForArchives(std::string name, SceneObject* parent,
                                              KaraokeSubViewBase& page);

 private:
  ELEMENT(Button, _modeButton);
  ELEMENT(Image, _modeDisc);
  ELEMENT(Image, _modeIcon);
  ELEMENT(Text, _modeTitle);
  ELEMENT(Text, _modeInfo);
};

}  // namespace Zorvan
