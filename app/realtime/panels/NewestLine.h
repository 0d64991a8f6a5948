#pragma once

#include "engine/core/Component.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class RecyclingScroll;

// On the list of a chat: shows the newest line, and keeps it in view when the window turns or a
// keyboard comes up. Whoever reads back then stays there.
class NewestLine : public Component {
 public:
  void ComeToView();

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  bool IsInView() const;

  Ref<RecyclingScroll> _list;
  Vector2 _view;
  int _moves = 0;
  bool _wasInView = true;
};

}  // namespace Zorvan
