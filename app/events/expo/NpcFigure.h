#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Animator;

// Somebody with the looks of a row of masterNpcAvatars, but with no script: whoever plays them has
// a controller of their own. Beside an NPCAvatarGenerator; see NPC/zenmai.thing.
//   node doctor_1
//     object professor thing=NPC/zenmai.thing
class NpcFigure : public Component {
 public:
  // The body is there.
  bool IsDressed() const { return _isDressed; }
  // Its switches are those of NPC/Habits.controller. None before it is dressed.
  Zorvan::Animator* Animator() const;

 protected:
  void OnCreate() override { DressAsync().Forget(); }

 private:
  Task<> DressAsync();

  bool _isDressed = false;
  TUNED(std::int64_t, _avatarId, 0);
};

}  // namespace Zorvan
