#pragma once

#include <cstdint>

#include "engine/core/Stream.h"

namespace Zorvan {

class CharacterBase;

struct InteractEvent {
  Ref<CharacterBase> Character;
  std::int32_t ObjectId = 0;
};

// A scene's seats, beds and switches as the session sees them: what the player uses is told to the
// others, and what they use is played here.
class IInteractableProvider {
 public:
  virtual ~IInteractableProvider() = default;

  virtual Stream<InteractEvent>& OnBeginInteract() = 0;
  virtual Stream<InteractEvent>& OnEndInteract() = 0;
  // The id is another peer's word and may name nothing.
  virtual void Execute(Ref<CharacterBase> character, std::int32_t objectId) = 0;
  virtual void TryFinish(Ref<CharacterBase> character) = 0;
};

}  // namespace Zorvan
