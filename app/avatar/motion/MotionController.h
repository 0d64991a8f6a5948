#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/avatar/motion/InteractableType.h"
#include "app/avatar/motion/MotionTurn.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class AnimationClip;
class Animator;
class AnimatorName;
class EquipItemAnimatorController;
class IKPositionFitter;
class NetworkAvatarController;
enum class AnimatorCullingMode;
enum class EnumMenuCategory : std::int32_t;
struct InputContext;
struct MasterAvatarEmoteRecord;
struct MasterAvatarMotion;
struct MasterSequentialEmote;

// On an avatar's model: plays motions and emotes, and holds the character still meanwhile.
//   co_await character->MotionController()->PlayMotionAsync(sitDown, false, nullptr, token);
// A looping motion goes on until the player moves or TriggerLoopEnd is called.
class MotionController : public Component {
 public:
  // From 0 on also the animator's layers.
  enum class MotionState : std::int32_t { None = -1, Stand, Sit, LeftHand, RightHand };
  enum class EMotionMode { DefaultMode, CleanMode };
  using Action = std::function<void()>;
  using Clip = std::shared_ptr<const AnimationClip>;
  using Addresses = std::vector<std::string>;
  // Hears of every motion's end, so that an emote's effect can go with it.
  using EffectSubject = std::shared_ptr<Subject<>>;

  Subject<> OnTriggerLoopEnd;
  Subject<> OnStartPlayMotion;
  Subject<> OnEndMotion;

  void SetAnimator(Ref<Animator> animator);
  void SetAnimatorCullingMode(AnimatorCullingMode mode);
  void SetDefaultAvatarController(Ref<Component> controller);

  MotionState CurrentMotionState() const { return _currentMotionState; }
  bool IsSit() const { return _currentMotionState == MotionState::Sit; }
  bool IsNone() const { return _currentMotionState == MotionState::None; }
  bool IsStand() const { return _currentMotionState == MotionState::Stand; }
  bool IsDefaultState() const;
  static bool IsMyRoomScene();

  // --- Motions. Each task lasts as long as its motion; a cancelled one leaves out the end step.
  // With empty hands, as for a seat or a bed.
  Task<> PlayMotionAsync(const MasterAvatarMotion* motionData, bool isMirror,
                         Action endMotionCallback, CancelToken token = {});
  Task<> PlayAvatarMotionAsync(const MasterAvatarMotion* motionData, bool isMirror,
                               Action endMotionCallback, CancelToken token = {},
                               const MasterSequentialEmote* sequentialEmoteMaster = nullptr);
  // One clip, or three for a loop. Releases the addresses, however it ends.
  Task<> PlayMotionWithClipsAsync(const MasterAvatarMotion* motionData, std::vector<Clip> clips,
                                  bool isLoop, bool isMirror, bool isEmote,
                                  Addresses useClipAddressList, Action endMotionCallback,
                                  CancelToken token = {},
                                  const MasterSequentialEmote* sequentialEmoteMaster = nullptr);
  void MotionEnd(const Action& endMotionCallback, const Addresses& useClipAddressList);
  // Passed over while an emote begins or ends, and while the screen turns.
  void TriggerLoopEnd();
  void ResetLoopParameter(const InputContext& context);
  // Cuts whatever plays.
  void ChangeDefaultState();

  // --- The pose of a hand that holds something.
  Task<> PlayEquipMotion(const MasterAvatarMotion* motionData, CancelToken token = {});
  void RemoveEquipMotion(EnumMenuCategory category);

  // --- Emotes and their props.
  Task<> PlayEmoteAsync(MasterAvatarEmoteRecord avatarEmote,
                        EffectSubject cancelledEmoteEffectSubject, CancelToken token,
                        bool isPosNotReset, bool isPlayInit = false,
                        bool isEnableTriggerLoopEnd = true);
  Task<> PlayTextEmoteAsync(EffectSubject cancelledEmoteEffectSubject, CancelToken token,
                            bool isPosNotReset, bool isPlayInit = false);
  // Ends an emote whose task was cancelled, or a sequence that stands between two steps.
  void BreakOffEmote();
  // What the right hand holds, with its pose.
  void DisplayHandHeldItem(bool isDisplay);
  // What had to make room for a prop.
  void DisplayExistingItem(bool isDisplay);
  // An end of 0 leaves the prop shown.
  Task<> DisplayAttachItemAsync(float startDisplayItemSeconds, float endDisplayItemSeconds,
                                Ref<SceneObject> attachObj);
  Task<> DestroyAttachObjAsync();

  // --- The character around the model.
  void SetEnableCharacterControllers(bool enable);
  // For a model that is replaced in the middle of a motion: the character outlives it.
  void LetGoOfCharacter();
  void SetNetworkAvatarMove(bool canMove);
  void ResetPosRotation();
  void SetEnableIK(InteractableType type, bool enable, Vector3 defaultCharacterPos = {},
                   Vector3 interactCharacterPos = {});
  float InteractSeatPositionHeightOffset() const;
  float InteractSeatPositionForwardOffset() const;
  float InteractSleepPositionHeightOffset() const;
  float InteractSleepPositionForwardOffset() const;

  // --- The animator's slots.
  void OverrideMotionClip(Clip clip);
  void OverrideEmoteClip(Clip clip);
  void OverrideMotionClipWithLoop(Clip in, Clip loop, Clip out);
  void OverrideEmoteClipWithLoop(Clip in, Clip loop, Clip out);
  void OverrideRightHandMotionClip(Clip clip);
  void OverrideLeftHandMotionClip(Clip clip);
  static void ReleaseAssets(const Addresses& assetAddressList);

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  Addresses ClipAddressesOf(const MasterAvatarMotion& motion) const;
  Task<Clip> LoadClipAsync(std::string address, CancelToken token);
  void EndWithoutPlaying(const Action& endMotionCallback, const Addresses& loaded,
                         const MotionTurn::Token& turn = nullptr);
  void PrepareAnimator(const MasterAvatarMotion& motion, const std::vector<Clip>& clips,
                       bool isLoop, bool isEmote);
  void StartState(int layer, bool isLoop, bool isEmote, bool isMirror);
  bool CanMoveEndLoop() const { return _isEnableTriggerLoopEnd && !IsRemote(); }
  void EndLoopOnMove();
  Task<> EndLoopOfHeldKeyAsync(int layer, CancelToken token);
  Task<> WaitForStateAsync(int layer, AnimatorName name, float normalizedTime, CancelToken token);
  Task<bool> PlaySequentialStepAsync(const MasterSequentialEmote* step, int layer,
                                     CancelToken token);
  void EndMotion(const Action& endMotionCallback, bool standsUp);
  bool IsRemote() const;

  Task<> HideHandHeldItemSoonAsync(CancelToken token);
  Task<> AttachItemAsync(MasterAvatarEmoteRecord emote, CancelToken wanted);
  Action RemovingAttachObj();

  Ref<Animator> _animator;
  Ref<Component> _defaultAvatarController;
  Ref<NetworkAvatarController> _networkAvatarController;
  Ref<IKPositionFitter> _ikPositionFitter;
  MotionState _currentMotionState = MotionState::Stand;
  // On the standing layer, where one sits down too. An emote in a seat never takes it.
  MotionTurn _turn;
  // The character can't walk because of us.
  bool _holdsCharacter = false;
  Subscription _moveInputDisposable;
  Addresses _releaseAssets;

  Ref<SceneObject> _emoteAttachObj;
  Ref<EquipItemAnimatorController> _attachObjController;
  std::vector<Ref<SceneObject>> _existingItemList;
  Tween _holdPoseFade;
  EffectSubject _cancelledEmoteEffectSubject;
  bool _nextMotionIsNotResetPos = false;
  bool _isMotionPlayInit = false;
  bool _isEnableTriggerLoopEnd = true;
};

}  // namespace Zorvan
