#pragma once

#include "app/ui/sidemenu/SideMenuViewBase.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class MoveScrollController;

// The screen from which the player goes straight to the city's places and events.
class MoveMenuView : public SideMenuViewBase {
 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);

 private:
  void BuildLists();
  Task<> OnSelectMoveScroll(std::int32_t spawnPointId, bool needsTickets);
  bool TryMove(std::int32_t spawnPointId);

  ELEMENT(Text, _titleText);
  ELEMENT(ScrollView, _nestedScrollRect);
  ELEMENT(SceneObject, _lists);
  Ref<MoveScrollController> _moveScrollController;
};

}  // namespace Zorvan
