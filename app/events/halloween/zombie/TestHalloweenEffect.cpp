/*
 * Polls three keys each frame and plays or resets the effects; V goes before D and D before R, so
 * one frame handles one key.
 */
#include "app/events/halloween/zombie/TestHalloweenEffect.h"

#include "engine/input/Input.h"

namespace Zorvan {

void TestHalloweenEffect::OnEachFrame() {
  const Input& input = Input::Current();
  if (input.WentDown(Key::V)) {
    _vaccum->Play(_vaccumEntry, _rubbishTrans, _rubbisFxhRenderer);
  } else if (input.WentDown(Key::D)) {
    _vanish->Play(_devAvatarRoot, nullptr);
  } else if (input.WentDown(Key::R)) {
    _vaccum->Stop();
    _vanish->Reset(_devAvatarRoot);
  }
}

}  // namespace Zorvan
