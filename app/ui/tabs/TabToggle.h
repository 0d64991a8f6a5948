#pragma once

#include <string>

#include "app/text/LocalizedText.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// A tab. Its look is in the template below it, which has of these what it wants: "mark" shows while
// the tab is on, the first text and "icon" take the colour of the choice, "notification" says that
// there is something new.
class TabToggle : public Toggle {
 public:
  // With an icon over a word.
  static TabToggle* Create(std::string name, std::string icon, LocalizedText::CatalogueText caption,
                           SceneObject* parent);

  void SetLook(std::string icon, LocalizedText::CatalogueText caption);
  void SetCaption(LocalizedText::CatalogueText caption);
  void SetUsable(bool isUsable);
  SceneObject* GetNotification() const;
  void SetNotificationShowState(bool isShown);

  void BuildParts() override;

 protected:
  void OnCreate() override;
  void ShowValue() override;
};

}  // namespace Zorvan
