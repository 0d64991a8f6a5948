/*
 * Runs an avatar's part in a mini game: it chooses the gadget, dresses each new body with it and
 * starts skills. Init restores the saved gadget and follows the avatar's bodies; each body
 * subscribes to CurrentEquipItemId, whose values load and attach a gadget after running skills
 * have ended. A local player's skill is published through ActiveSkillId before it starts. Derived
 * classes have to set their skills and attach categories before they call Init, because it may
 * dress a body at once.
 */
#include "app/events/halloween/player/MiniGamePlayerController.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/assembly/AccessoriesPartBuilder.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/core/PrefsX.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/events/halloween/HalloweenPrefs.h"
#include "app/events/halloween/player/SkillBase.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/masterdata/tables/AvatarPartTables.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "engine/animation/Animator.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/render/LODGroup.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

constexpr std::int32_t DefaultGadget = 1;
constexpr float FadeToIdleSeconds = 0.1f;

// Subscribers hear of next even if it is the value already held. ActiveSkillId starts at 0 and
// CleanRubbish is 0 too, so the very first cleaning already goes through ForceNotify.
void SetAndTell(ObservableValue<std::int32_t>& value, std::int32_t next) {
  value.Value() == next ? value.ForceNotify() : value.Set(next);
}

// Nobody's gadget may float where their body is too far away to be drawn.
void HideWithBody(const SceneObject& character, const SceneObject& gadget) {
  auto* group = character.Get<LODGroup>();
  if (!group || group->LODs().empty()) return;
  std::vector<LOD> levels = group->LODs();
  for (Renderer* renderer : gadget.AllInChildren<Renderer>(true))
    levels.back().Renderers.push_back(renderer);
  // The levels were changed in a copy, so the group learns of the gadget here.
  group->SetLODs(std::move(levels));
}

}  // namespace

void MiniGamePlayerController::Init(Ref<LiveCharacter> liveCharacter) {
  _liveCharacter = liveCharacter;
  const std::int32_t saved = PrefsX::GetInt(PreferenceKey(), DefaultGadget);
  // A saved gadget counts if the signed-in player still owns at least one; with a count of 0 item
  // 1 takes its place.
  CheckEquipCount(saved) < 1 ? SetEquipItem(DefaultGadget) : CurrentEquipItemId.Set(saved);
  liveCharacter->AvatarSetUpObservable().Subscribe(
      this, [this](const Ref<CharacterAvatar>& avatar) { OnAvatarSetUp(avatar); });
  // A member's body may be there before the game knows of them.
  OnAvatarSetUp(liveCharacter->CharacterAvatar);
}

std::string MiniGamePlayerController::PreferenceKey() const {
  // Each character has a saved gadget of its own; without a network avatar the key is the bare
  // prefix.
  const auto* member = _liveCharacter->Get<NetworkAvatarModel>();
  return Prefs::HalloweenEquipItemPrefix + (member ? member->characterIdValue() : "");
}

// --- The body.

void MiniGamePlayerController::OnAvatarSetUp(const Ref<CharacterAvatar>& avatar) {
  // Init calls this besides the stream, so the same body may come twice, and is set up once. A
  // body without a motion controller isn't remembered and can still be set up when it is announced
  // again.
  if (!avatar || !avatar->MotionController || avatar == _dressedAvatar) return;
  _dressedAvatar = avatar;
  // The last one goes with the old body.
  _gadget = nullptr;
  SetUpAvatar(*avatar);
}

void MiniGamePlayerController::SetUpAvatar(CharacterAvatar& avatar) {
  ChangeToIdleState();
  // Has to come before a gadget is attached, since the gadget's own point may be among those
  // emptied, as Back is for HalloweenPlayer.
  TemporaryRemoveAttachItems(avatar);
  CurrentEquipItemId.Subscribe(&avatar, [this](std::int32_t itemId) {
    if (itemId > 0) ApplyEquipItemAsync(itemId).Forget();
  });
}

void MiniGamePlayerController::ChangeToIdleState() {
  const Ref<CharacterAvatar> avatar = _liveCharacter->CharacterAvatar;
  if (avatar) avatar->Animator->CrossFadeInFixedTime(_idleState, FadeToIdleSeconds);
}

void MiniGamePlayerController::TemporaryRemoveAttachItems(CharacterAvatar& avatar) {
  for (const EnumAttachCategory category : HideAttachCategories) {
    SceneObject* point = AccessoriesPartBuilder::FindAttachPoint(*avatar.Owner(), category);
    if (point) point->DestroyChildren();
  }
  // Hands that hold nothing any more must be free for the skills.
  for (const SkillBase::Playlayer hand :
       {SkillBase::Playlayer::LeftHand, SkillBase::Playlayer::RightHand})
    avatar.Animator->SetLayerWeight(static_cast<int>(hand), 0);
}

// --- The gadget.

void MiniGamePlayerController::SetEquipItem(std::int32_t id) {
  SetAndTell(CurrentEquipItemId, id);
}

// Of two that are chosen quickly the last one stays.
Task<> MiniGamePlayerController::ApplyEquipItemAsync(std::int32_t itemId) {
  const CancelToken token = Restart(_equipping, {LifeToken()});
  co_await WaitSkillFinish();
  // The wait listens to LifeToken alone, so a run that was replaced gets through it and has to
  // stop here. If 5 and then 7 is chosen during a skill, the run for 5 ends before it can save 5
  // over 7.
  token.ThrowIfCanceled();
  PrefsX::SetInt(PreferenceKey(), itemId);
  // A load that fails must not end the run, because the default gadget is still to be tried.
  co_await OrNone(LoadAndAttachAssetAsync(GetAssetAddress(itemId), token), token);
  // Somebody without any gadget could not play at all.
  if (!_gadget) co_await LoadAndAttachAssetAsync(GetAssetAddress(DefaultGadget), token);
}

Task<> MiniGamePlayerController::LoadAndAttachAssetAsync(std::string assetId, CancelToken token) {
  if (!_liveCharacter->CharacterAvatar) co_return;
  const Ref<SceneObject> body = _liveCharacter->CharacterAvatar->Owner();
  SceneObject* point = AccessoriesPartBuilder::FindAttachPoint(*body, ItemAttachCategory);
  const Ref<SceneObject> gadget = co_await assets().InstantiateAsync(assetId, point, token);
  // The old gadget goes after the new one has loaded, so a failed load leaves it in place.
  if (_gadget) Destroy(_gadget->Owner());
  _gadget = gadget->GetInChildren<HalloweenGadget>(true);
  SceneObjectExtensions::Identify(*gadget);
  SceneObjectExtensions::SetLayerRecursively(*gadget, body->Layer);
  HideWithBody(*Owner(), *gadget);
}

int MiniGamePlayerController::CheckEquipCount(std::int32_t itemId) {
  if (!MasterDataManager::Current().Halloween2023GameStartItem->HasRecordByItemId(itemId)) return 0;
  const CharacterData& own = SignedIn::Character();
  for (const auto& group : own.ItemInventory.GroupUserItemDistinct()) {
    if (group.Master->Id == itemId) return static_cast<int>(group.Items.size());
  }
  return 0;
}

// --- Skills.

void MiniGamePlayerController::AddSkill(ESkillName skillName, std::shared_ptr<SkillBase> skill) {
  _skills.emplace(skillName, std::move(skill));
}

std::shared_ptr<SkillBase> MiniGamePlayerController::GetSkill(ESkillName skillName) const {
  const auto found = _skills.find(skillName);
  return found == _skills.end() ? nullptr : found->second;
}

bool MiniGamePlayerController::IsPlayingSkill(ESkillName skillName) const {
  const std::shared_ptr<SkillBase> skill = GetSkill(skillName);
  return skill && skill->IsPlaying();
}

Task<> MiniGamePlayerController::WaitSkillFinish() {
  // Walks over a copy, because other code may change the skills during a wait.
  for (const auto& [name, skill] : std::map(_skills)) {
    if (skill->IsPlaying())
      co_await WaitUntil([skill] { return !skill->IsPlaying(); }, LifeToken());
  }
}

bool MiniGamePlayerController::ActiveSkill(ESkillName skillName) {
  const std::shared_ptr<SkillBase> skill = GetSkill(skillName);
  if (!skill) return false;
  // Other players' avatars start a skill because they were told of it, and must not tell it again.
  if (IsLocal()) SetAndTell(ActiveSkillId, static_cast<std::int32_t>(skillName));
  // Nobody waits for the skill here, so true doesn't mean that it played: an attack without a
  // target returns at once.
  skill->Active(LifeToken()).Forget();
  return true;
}

}  // namespace Zorvan
