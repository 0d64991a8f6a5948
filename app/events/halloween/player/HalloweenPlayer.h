/*
 * Fits the general mini game controller with three skills, an idle state and a default gadget.
 * Init has to run first: until then the skills are empty and the Can methods answer false. For the
 * local player ActiveSkill asks CanActivateSkill before it starts anything.
 */
#pragma once

#include "app/events/halloween/player/MiniGamePlayerController.h"

namespace Zorvan {

class HalloweenItem;
class SkillAttackZombie;
class SkillCleanRubbish;
class SkillTakeDamage;
class TwoHandsWeight;
struct ItemData;

// Who cleans up the street.
class HalloweenPlayer : public MiniGamePlayerController {
 public:
  static constexpr const char* DefaultEquipItem = "Ingame/Item/VaccumCleaner01";
  static constexpr const char* CLEAN = "Clean";

  // After a hit.
  bool Invincible = false;

  void Init(Ref<LiveCharacter> liveCharacter) override;
  void ChangeToIdleState() override;
  bool ActiveSkill(ESkillName skillName) override;
  std::string GetAssetAddress(std::int32_t itemId) override;

  bool CanActivateSkill(ESkillName skillName);
  bool CanCleanRubbish();
  bool CanAttackZombie();
  bool CanTakeDamage();
  bool IsAttackZombie();
  // The player came to a piece of rubbish, or left it.
  void TriggerItem(Ref<HalloweenItem> item, std::shared_ptr<ItemData> data);
  void ResetTwoHandsWeight() override;

  // Empty until Init. The type is written with its namespace because the method's name hides the
  // class in here.
  const std::shared_ptr<Zorvan::SkillCleanRubbish>& SkillCleanRubbish() const {
    return _skillCleanRubbish;
  }
  const std::shared_ptr<Zorvan::SkillAttackZombie>& SkillAttackZombie() const {
    return _skillAttackZombie;
  }
  const std::shared_ptr<Zorvan::SkillTakeDamage>& SkillTakeDamage() const {
    return _skillTakeDamage;
  }

 protected:
  void SetUpAvatar(CharacterAvatar& avatar) override;

 private:
  void ListenToMotions(CharacterAvatar& avatar);
  void SetLocalGadget();
  void SubscribeCharacterAnimatorState(CharacterAvatar& avatar);
  static bool IsSelphieMode();
  Task<> CancelSkillsAsync();
  void BreakOffEmote();
  void GetUp();

  // The animation handlers keep copies of these pointers, so a skill replaced here would still be
  // called there until the handlers are set again.
  std::shared_ptr<Zorvan::SkillCleanRubbish> _skillCleanRubbish;
  std::shared_ptr<Zorvan::SkillAttackZombie> _skillAttackZombie;
  std::shared_ptr<Zorvan::SkillTakeDamage> _skillTakeDamage;
  Ref<TwoHandsWeight> _twoHandsWeight;
};

}  // namespace Zorvan
