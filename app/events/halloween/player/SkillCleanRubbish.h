#pragma once

#include <vector>

#include "app/events/halloween/player/SkillBase.h"

namespace Zorvan {

class HalloweenItem;
struct ItemData;

// Sucks up the piece of rubbish that the player came to last.
class SkillCleanRubbish : public SkillBase {
 public:
  explicit SkillCleanRubbish(MiniGamePlayerController& controller);

  Task<> Active(CancelToken token) override;

  // The player came to a piece, or left it.
  void SetTarget(Ref<HalloweenItem> item, std::shared_ptr<ItemData> data);
  bool HasTarget() const { return static_cast<bool>(GetLastTarget()); }
  Ref<HalloweenItem> GetLastTarget() const;
  void ResetTarget() { _targets.clear(); }
  // However far away it is; none on a clean street.
  Ref<HalloweenItem> GetNearestRubbish() const;
  float CalDistanceToTarget(const HalloweenItem& target) const;

  // At their moments in the motion.
  void OnCheckCleanRubbish();
  void OnPlayCleanRubbishSound();
  void OnPlayCleanRubbishFx(bool active);

 private:
  struct Target {
    Ref<HalloweenItem> Item;
    std::shared_ptr<ItemData> Data;
  };

  std::vector<Target> _targets;
};

}  // namespace Zorvan
