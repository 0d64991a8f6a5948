#pragma once

#include "app/events/halloween/player/MiniGamePlayerController.h"

namespace Zorvan {

class HalloweenItem;
struct ItemData;

// Who cleans up the street.
class HalloweenPlayer : public MiniGamePlayerController {
 public:
  // After a hit.
  bool Invincible = false;

  void Init(Ref<LiveCharacter> liveCharacter) override;
  void ChangeToIdleState() override;
  bool ActiveSkill(ESkillName skillName) override;
  std::string GetAssetAddress(std::int32_t itemId) override;

  bool CanCleanRubbish();
  bool CanAttackZombie();
  bool CanTakeDamage();
  bool IsAttackZombie();
  // The player came to a piece of rubbish, or left it.
  void TriggerItem(Ref<HalloweenItem> item, std::shared_ptr<ItemData> data);
};

}  // namespace Zorvan
