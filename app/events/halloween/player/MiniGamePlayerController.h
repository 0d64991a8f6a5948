#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/avatar/character/LiveCharacter.h"
#include "app/events/halloween/level/HalloweenGadget.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class SkillBase;

enum class ESkillName : std::int32_t { CleanRubbish, AttackZombie, TakeDamage };

// An avatar's part in a game: its skills and the gadget that it carries.
class MiniGamePlayerController : public Component {
 public:
  // The master item of the gadget.
  ObservableValue<std::int32_t> CurrentEquipItemId{0};
  // What the player did last. Each start is told, also the same one again.
  ObservableValue<std::int32_t> ActiveSkillId{0};

  virtual void Init(Ref<LiveCharacter> liveCharacter);
  virtual void ChangeToIdleState();
  virtual bool ActiveSkill(ESkillName skillName);
  virtual std::string GetAssetAddress(std::int32_t itemId) = 0;

  bool IsLocal() const;
  bool IsPlayingSkill(ESkillName skillName) const;
  Task<> WaitSkillFinish();
  void SetEquipItem(std::int32_t id);
  // How many of it the player owns; 0 for what is no gadget.
  static int CheckEquipCount(std::int32_t itemId);
  const Ref<HalloweenGadget>& Gadget() const { return _gadget; }

 protected:
  Ref<LiveCharacter> _liveCharacter;
  std::map<ESkillName, std::shared_ptr<SkillBase>> _skills;
  Ref<HalloweenGadget> _gadget;
};

}  // namespace Zorvan
