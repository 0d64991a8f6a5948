#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"

namespace Zorvan {

class UserDialogSNSItem;
struct CharacterPublicProfileDetailExternalLinks;

// The links of a profile as buttons that wrap like words, anew when the screen turns. Its template
// makes it a column.
class UserDialogExternalLinkUI : public Component {
 public:
  using Links = std::vector<CharacterPublicProfileDetailExternalLinks>;

  // Takes a frame for each button: only the layout knows how wide it is.
  Task<> SetDataAsync(Links externalLinks);
  // One row, which begins with the button that the row before had no room for, and those after it.
  Task<> CreateExternalLinksAsync(Links externalLinks, Ref<UserDialogSNSItem> createdLinkObj);
  // The button that reaches it begins the next row.
  float MaxWidth() const;

 protected:
  void OnCreate() override;

 private:
  SceneObject* CreateRow();

  Links _links;
  bool _isBuilding = false;
};

}  // namespace Zorvan
