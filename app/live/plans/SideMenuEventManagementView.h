#pragma once

#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// Where game masters begin: a new event for a forum, or one that is planned already.
class SideMenuEventManagementView : public UIViewBase {
 protected:
  Task<> InitAsync(CancelToken token);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _rows);
};

}  // namespace Zorvan
