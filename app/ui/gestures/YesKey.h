#pragma once

#include "engine/core/Component.h"
#include "engine/input/Input.h"

namespace Zorvan {

// On a question to which a key of the world led: the hand is there already, so the same key says
// yes, and so does the enter key while it is not on another button.
class YesKey : public Component {
 public:
  explicit YesKey(Key key) : _key(key) {}

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  const Key _key;
};

}  // namespace Zorvan
