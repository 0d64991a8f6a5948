#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/text/LocalizedText.h"
#include "app/ui/lists/PlainList.h"
#include "app/world/moderation/EventModeratorLists.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

class ModeratorNameUnit : public ScrollItemBase<EventManageModeratorScrollData> {
  void OnUpdateItemData(const EventManageModeratorScrollData& data) override {
    _nameText->SetPlainText(data.moderatorName);
    _idText->SetPlainText("ID:" + data.moderatorId);
  }

  ELEMENT(Text, _nameText);
  ELEMENT(Text, _idText);
};

// A value of an event, and the way to change it if there is one.
class SideMenuEventUnit : public Component {
 public:
  static SideMenuEventUnit* Create(SceneObject* parent, std::string name, std::string icon,
                                   LocalizedText::CatalogueText caption,
                                   std::function<void()> clickEdit = nullptr);

  void SetData(const std::string& info) { _infoText->SetPlainText(info); }
  // They take the place of the text, unless there are none.
  void SetModerators(const std::vector<EventManageModeratorScrollData>& moderators);

 private:
  ELEMENT(Image, _sign);
  ELEMENT(Text, _captionText);
  ELEMENT(Text, _infoText);
  ELEMENT(PlainList<ModeratorNameUnit>, _moderatorList);
  ELEMENT(Button, _editButton);
};

}  // namespace Zorvan
