#pragma once

#include "app/economy/rewards/StampCardProgressController.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct MasterStampCard;

// What a card is printed on. Each card names a template of its own for it.
class StampCardBackgroundController : public Component {
 public:
  // Behind everything else in the parent. None when the card's template can't be had.
  static Task<Ref<StampCardBackgroundController>> CreateAsync(const MasterStampCard& card,
                                                              SceneObject* parent,
                                                              CancelToken token);

  void Initialize(const StampCard& stampCard) { _progressController->Init(stampCard); }
  void SetProgressVisible(bool visible) { _progressController->SetActive(visible); }

 private:
  ELEMENT(Image, _backgroundImage);
  ELEMENT(StampCardProgressController, _progressController);
};

}  // namespace Zorvan
