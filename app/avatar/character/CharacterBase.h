#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "app/avatar/motion/InteractableType.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/record/Box.h"

namespace Zorvan {

class Camera;
class CharacterAvatar;
class CharacterController;
class DefaultAvatarController;
class MotionController;
class Outline;
class PlaybackEmote;
enum class AnimatorCullingMode;
struct Avatar;
struct InputContext;
struct MasterAvatarEmoteRecord;

// At the root of everybody who stands in a scene: joins the capsule and the movement controller on
// its object with the model that is assembled from the avatar's parts.
//   auto character = Characters::Create<RoomCharacter>(parent);
//   co_await character->InitializeAsync(avatar, token);
//   character->SetUserControlCharacter(true);
class CharacterBase : public Component {
 public:
  // The player's own character. Set before the model is loaded.
  virtual bool IsLocal() const { return _isLocal; }
  virtual void SetIsLocal(bool isLocal) { _isLocal = isLocal; }

  // --- The model.
  // A character that has a model keeps it.
  Task<Ref<Zorvan::CharacterAvatar>> InitializeAsync(Box<Avatar> avatar, CancelToken token = {});
  // The old model shows until the new one is whole, and stays when there is none. What it was doing
  // the new one takes over.
  Task<Ref<Zorvan::CharacterAvatar>> ReplaceAvatarAsync(Box<Avatar> avatar, CancelToken token = {});
  void CleanUp();
  Stream<Ref<Zorvan::CharacterAvatar>>& AvatarSetUpObservable() { return _avatarSetUpSubject; }

  Ref<Zorvan::CharacterAvatar> CharacterAvatar;
  bool HasAvatar() const { return static_cast<bool>(CharacterAvatar); }
  // These three are none without a model.
  Ref<PlaybackEmote> EmoteController() const;
  Ref<Zorvan::MotionController> MotionController() const;
  Ref<Zorvan::Outline> Outline() const;

  bool IsAvatarVisible() const;
  void SetHiddenCharacter(bool isHidden);
  // While the camera is inside. Neither of the two shows whom the other hides.
  void SetHiddenByCamera(bool isHidden);
  void DisplayShadow(bool display);
  void SetAvatarAnimatorCullingMode(AnimatorCullingMode mode);

  // The nameplate floats this far above the head bone.
  Ref<SceneObject> HeadObjectTransform;
  float NameplateOffset = 0;
  bool IsFixedOffset = false;

  // --- Moving.
  Ref<DefaultAvatarController> AvatarController() const { return _defaultAvatarController; }
  Ref<CharacterController> Capsule() const { return _characterController; }
  Ref<SceneObject> CameraLookTarget() const;
  void SetMainCamera(Ref<Camera> camera);
  // Stops the walk, then lets the character move or not.
  void SetAvatarControllerActive(bool isEnable);
  // The middle of the capsule, moved under the hips; in the character's own space.
  Vector3 GetCharacterCenterPosition() const;
  void ResetCharacterControllerCenterZ();

  bool IsUserControl() const { return _isUserControl; }
  void SetUserControlCharacter(bool isUserControl);
  void BindInputEvents();
  void UnbindInputEvents();
  // While somebody has a PlayerHold, the player's character stands still and ignores the stick.
  bool IsPaused() const { return _isPaused; }

  // --- Emotes.
  bool CanPlayEmote(std::int32_t id) const;
  virtual void EmoteExecute(std::int32_t emoteId);
  virtual void TextEmoteExecute(const std::string& text);
  // For an emote that nothing follows: the avatar lets go of pose, prop and effect.
  virtual void BreakOffEmote();
  void StopEmote() { _emoteExecuteCts.Cancel(); }
  void StopSequentialEmote();
  // Keeps motions and lip sync from the face for so many seconds.
  Task<> FixMouth(float duration);

  // --- Seats, beds and the like.
  void BeginObjectInteract(InteractableType type) { _objectInteractType.Set(type); }
  void FinishObjectInteract() { _objectInteractType.Set(InteractableType::None); }
  bool IsObjectInteracting() const { return _objectInteractType.Value() != InteractableType::None; }
  ObservableValue<InteractableType>& ObjectInteractTypeObservable() { return _objectInteractType; }
  bool IsInBed() const { return _objectInteractType.Value() == InteractableType::Bed; }

 protected:
  explicit CharacterBase(bool isLocal = false) : _isLocal(isLocal) {}

  void OnCreate() override;
  void OnLateFrame() override;
  void OnDestroyed() override;

  // Tells the server every ten minutes that the player is there, until the character is gone.
  void SendRequestApiHeatBeatLoop();

 private:
  Task<> InitializeAvatarAsync(Box<Avatar> avatar, CancelToken token);
  void TakeModel(const Ref<Zorvan::CharacterAvatar>& model);
  std::optional<MasterAvatarEmoteRecord> EmoteOfOldBody() const;
  void GoOnWith(const MasterAvatarEmoteRecord& emote);
  void TakeShadowAndHips(SceneObject& model);
  void ApplyHidden();
  void MeasureNameplate(const Zorvan::CharacterAvatar& model);
  void CullWhenSmall(SceneObject& model);
  Task<> SetupTransparencyController(CancelToken token);
  // The pose of whatever they hold.
  Task<> SetupHandsAsync(Box<Avatar> avatar, CancelToken token);
  void SetShadowPos();
  // After a worn item was given away.
  Task<> TryUpdateAvatarAsync(std::int32_t masterItemId);
  void TakeOffWhatIsGone();
  void OnMove(const InputContext& context);
  void FollowHolds();

  Ref<CharacterController> _characterController;
  Ref<DefaultAvatarController> _defaultAvatarController;
  Ref<SceneObject> _shadow;
  Ref<SceneObject> _hips;
  Subject<Ref<Zorvan::CharacterAvatar>> _avatarSetUpSubject;
  ObservableValue<InteractableType> _objectInteractType{InteractableType::None};
  CancelSource _emoteExecuteCts;
  SubscriptionBag _bindDisposable;
  Subscription _presentSent;
  Subscription _itemsChanged;
  Vector2 _moveSincePause;
  // Others are not drawn once they cover less than this of the screen's height.
  float _lodCullRatio = 0.06f;
  bool _isLocal;
  bool _isUserControl = false;
  bool _isPaused = false;
  bool _isHidden = false;
  bool _isHiddenByCamera = false;
  bool _hasShadow = true;
};

}  // namespace Zorvan
