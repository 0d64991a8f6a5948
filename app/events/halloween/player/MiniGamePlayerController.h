#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/avatar/character/LiveCharacter.h"
#include "app/events/halloween/level/HalloweenGadget.h"
#include "app/ui/MainServices.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class SkillBase;
enum class EnumAttachCategory : std::int32_t;

enum class ESkillName : std::int32_t { CleanRubbish, AttackZombie, TakeDamage };

// An avatar's part in a game: its skills and the gadget that it carries.
class MiniGamePlayerController : public Component, protected MainServices {
 public:
  // The master item of the gadget.
  ObservableValue<std::int32_t> CurrentEquipItemId{0};
  // What the player did last. Each start is told, also the same one again.
  ObservableValue<std::int32_t> ActiveSkillId{0};

  virtual void Init(Ref<LiveCharacter> liveCharacter);
  virtual void ChangeToIdleState();
  // False when the avatar can't do that, or not now.
  virtual bool ActiveSkill(ESkillName skillName);
  virtual std::string GetAssetAddress(std::int32_t itemId) = 0;

  bool IsLocal() const { return _liveCharacter && _liveCharacter->IsLocal(); }
  const Ref<LiveCharacter>& Character() const { return _liveCharacter; }
  const std::string& IdleState() const { return _idleState; }
  const Ref<HalloweenGadget>& Gadget() const { return _gadget; }

  // None for one that the avatar lacks.
  std::shared_ptr<SkillBase> GetSkill(ESkillName skillName) const;
  bool IsPlayingSkill(ESkillName skillName) const;
  Task<> WaitSkillFinish();
  // Lets go of the gadget.
  virtual void ResetTwoHandsWeight() {}
  // Also puts on anew what is there already.
  void SetEquipItem(std::int32_t id);
  // How many of it the player owns; 0 for what is no gadget.
  static int CheckEquipCount(std::int32_t itemId);

 protected:
  // The first of a name stays.
  void AddSkill(ESkillName skillName, std::shared_ptr<SkillBase> skill);
  // Once for each body.
  virtual void SetUpAvatar(CharacterAvatar& avatar);

  // What hangs there makes room for the gadget until the next body comes.
  std::vector<EnumAttachCategory> HideAttachCategories;
  EnumAttachCategory ItemAttachCategory{};
  std::string _idleState = "Idle Walk Run Blend";
  Ref<LiveCharacter> _liveCharacter;
  std::map<ESkillName, std::shared_ptr<SkillBase>> _skills;
  Ref<HalloweenGadget> _gadget;

 private:
  std::string PreferenceKey() const;
  void OnAvatarSetUp(const Ref<CharacterAvatar>& avatar);
  void TemporaryRemoveAttachItems(CharacterAvatar& avatar);
  Task<> ApplyEquipItemAsync(std::int32_t itemId);
  Task<> LoadAndAttachAssetAsync(std::string assetId, CancelToken token);

  Ref<CharacterAvatar> _dressedAvatar;
  CancelSource _equipping;
};

}  // namespace Zorvan
