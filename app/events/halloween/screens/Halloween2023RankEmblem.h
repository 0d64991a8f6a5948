#pragma once

#include <memory>
#include <vector>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// The sign of a rank, from E to SSS. It turns over for each rank that a round has gained.
class Halloween2023RankEmblem : public Component {
 public:
  void Show(int rank);
  // A touch brings the last rank after the turn that it meets. Many still have a finger on the
  // screen when the round ends, so there is always one turn.
  Task<> RiseAsync(int from, int to);

 protected:
  void OnEachFrame() override;

 private:
  Task<> TurnOverAsync(int rank, bool isLast);

  bool _animationSkip = false;

  ELEMENT(Image, _rankIcon);
  TUNED(std::vector<std::shared_ptr<const Sprite>>, _rankIcons, {});
};

}  // namespace Zorvan
