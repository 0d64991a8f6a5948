/*
 * Runs a character whose model can be exchanged while the character itself lives on.
 * InitializeAvatarAsync builds a model beside the old one, swaps it in through TakeModel, tells
 * the subscribers and then fills the hands; another set-up may overtake it during its waits.
 * Emotes, motions and the outline are reached through CharacterAvatar, so they are none until a
 * model has been taken. Visibility is kept as flags that ApplyHidden turns into a layer, which
 * lets a new model take over the state of the old. Move input passes through FollowHolds, which
 * silences it during a pause.
 */
#include "app/avatar/character/CharacterBase.h"

#include <algorithm>

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/audio/lipsync/LipSyncController.h"
#include "app/avatar/assembly/AvatarFactory.h"
#include "app/avatar/camera/CharacterTransparencyController.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/HoldThings.h"
#include "app/avatar/data/AvatarEquipData.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/input/InputManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/core/util/Bounds.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/core/util/TaskUtils.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "app/user/SignedIn.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/animation/Animator.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Layers.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/LODGroup.h"
#include "engine/render/Outline.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

using namespace SceneObjectExtensions;

constexpr float SpeakingSeconds = 5;

// A face that nothing finds by its name, for as long as the latest phrase takes.
struct FixedFace : Component {
  CancelSource Latest;
};

// No avatar at all counts as not wearing the item.
bool Wears(const Box<Avatar>& avatar, std::int32_t masterItemId) {
  return avatar && std::ranges::any_of(avatar->AvatarParts, [&](const AvatarPart& part) {
           return part.MasterItemId == masterItemId;
         });
}

// Of those whom only the camera hides, as in the first person: mirrors go on showing them.
int LayerOfUnseen() {
  return Layers::NameToLayer("OnlyInMirrors");
}

// Else a camera would look past who lies in bed, with half an arm of them at the picture's edge.
void KeepAboveChest(Ref<SceneObject> lookTarget, CharacterBase& character) {
  if (!lookTarget) return;
  const SceneObject* chest = character.IsInBed() && character.CharacterAvatar
                                 ? character.CharacterAvatar->Animator->Bone(HumanBone::Chest)
                                 : nullptr;
  const Vector3 place =
      chest ? character.Owner()->InverseTransformPoint(chest->Position()) : Vector3();
  // Only the level position follows the chest; the height stays. With the chest at (0.3, 0.6,
  // -0.8) and the target at a height of 1.4, it goes to (0.3, 1.4, -0.8). Out of bed it returns to
  // the middle.
  lookTarget->SetLocalPosition(place.WithY(lookTarget->LocalPosition().Y));
}

}  // namespace

void CharacterBase::OnCreate() {
  _characterController = Get<CharacterController>();
  _defaultAvatarController = Get<DefaultAvatarController>();
}

void CharacterBase::OnDestroyed() {
  StopEmote();
  StopSequentialEmote();
  UnbindInputEvents();
  // Comes before the stream is completed, so that whoever listens still learns that the use has
  // ended.
  FinishObjectInteract();
  _objectInteractType.Complete();
  if (MainSystem::IsInstance()) PlayerDataManager::Current().Unregister(this);
}

// --- The model.

Task<Ref<CharacterAvatar>> CharacterBase::InitializeAsync(Box<Avatar> avatar, CancelToken token) {
  // Only for the first model: with one in place, the given avatar is ignored and the present model
  // returned. ReplaceAvatarAsync always builds.
  if (!CharacterAvatar) co_await InitializeAvatarAsync(avatar, token);
  co_return CharacterAvatar;
}

Task<Ref<CharacterAvatar>> CharacterBase::ReplaceAvatarAsync(Box<Avatar> avatar,
                                                             CancelToken token) {
  co_await InitializeAvatarAsync(avatar, token);
  co_return CharacterAvatar;
}

Task<> CharacterBase::InitializeAvatarAsync(Box<Avatar> avatar, CancelToken callerToken) {
  // Either the caller or the end of this character stops the set-up.
  const CancelSource settingUp = CancelSource::Linked({callerToken, LifeToken()});
  const CancelToken token = settingUp.Token();
  const auto object = co_await AvatarFactory::CreateAvatarAsync(*avatar, Owner(), token);
  // The old model hasn't been touched yet, so it simply stays.
  if (!object) co_return;
  // A model whose set-up ends early would stand in the character for good, arms spread.
  bool isTaken = false;
  // Runs on every way out of this method, also when a wait is cancelled, and destroys the model
  // unless it has been taken.
  const AtEnd abandoned([&isTaken, object] {
    if (!isTaken) Destroy(object);
  });
  SetLayerRecursively(*object, ZorvanLayers::Player);
  const Ref<Zorvan::CharacterAvatar> model = object->GetOrAdd<Zorvan::CharacterAvatar>();
  co_await model->InitializeAsync(token);

  // From here on the character owns the model, and the guard above must leave it alone.
  isTaken = true;
  // Has to be read before TakeModel, which destroys the old body together with the emote player
  // that knows the answer.
  const std::optional<MasterAvatarEmoteRecord> emote = EmoteOfOldBody();
  TakeModel(model);
  co_await SetupTransparencyController(token);
  // Overtaken, or cleaned up.
  if (!model) co_return;
  // Listeners such as the first-person view measure the head at once, so the head bone must have
  // been found by now.
  _avatarSetUpSubject.Publish(model);
  if (emote) GoOnWith(*emote);
  // Last, because the character can already be seen and moved while the things for its hands are
  // loading.
  co_await SetupHandsAsync(avatar, token);
}

// Whatever shows by now goes, also when it came from another set-up that overtook this one.
void CharacterBase::TakeModel(const Ref<Zorvan::CharacterAvatar>& model) {
  // Captures the old parts now but runs at the end of the method, when the members already point
  // to the new model. The shadow is destroyed by itself, since TakeShadowAndHips moved it out of
  // its model and it wouldn't go along.
  const AtEnd replaced([motions = MotionController(), old = CharacterAvatar, shadow = _shadow] {
    if (motions) motions->LetGoOfCharacter();
    if (old) Destroy(old->Owner());
    Destroy(shadow);
  });
  TakeShadowAndHips(*model->Owner());
  MeasureNameplate(*model);
  _defaultAvatarController->SetCharacterAvatar(model);
  if (!IsLocal()) CullWhenSmall(*model->Owner());
  // MotionController() and EmoteController() lead to the new model from this line on, so the calls
  // below must stay below.
  CharacterAvatar = model;
  // A character hidden during the loading must not reappear with its new model, which was put on
  // the visible layer.
  ApplyHidden();
  if (IsLocal()) MotionController()->SetAnimatorCullingMode(AnimatorCullingMode::AlwaysAnimate);
  EmoteController()->SetDefaultAvatarController(_defaultAvatarController);
  MotionController()->SetDefaultAvatarController(_defaultAvatarController);
}

// Tells what to resume on the next body; nothing if there was no body, or if it stood in its
// default state or played no emote.
std::optional<MasterAvatarEmoteRecord> CharacterBase::EmoteOfOldBody() const {
  const Ref<Zorvan::MotionController> motions = MotionController();
  if (!motions || motions->IsDefaultState() || !EmoteController()->IsPlaying()) return std::nullopt;
  return EmoteController()->PlayingMasterEmote();
}

// All see it begin anew, or end. A seat looks after its user itself.
void CharacterBase::GoOnWith(const MasterAvatarEmoteRecord& emote) {
  // CanPlayEmote asks the new body here. During the use of an object, or in a sequence, the emote
  // isn't started again by itself.
  const bool canRepeat =
      !IsObjectInteracting() && !emote.IsSequentialEmote() && CanPlayEmote(emote.id);
  canRepeat ? EmoteExecute(emote.id) : BreakOffEmote();
}

void CharacterBase::TakeShadowAndHips(SceneObject& model) {
  // Either may be lost with its file.
  _hips = FindChildName(model, "hips", true);
  _shadow = FindChildName(model, "Shadow(Clone)", true);
  // Under the character instead of the model, the shadow survives when the model is switched off,
  // and SetShadowPos can place it.
  if (_shadow) _shadow->SetParent(Owner());
}

void CharacterBase::MeasureNameplate(const Zorvan::CharacterAvatar& model) {
  HeadObjectTransform = model.Animator->Bone(HumanBone::Head);
  IsFixedOffset = MainSystem::IsFixedOffset(model.Name());
  NameplateOffset = MainSystem::GetCharacterNameOffsetFactor(model.Name());
  if (IsFixedOffset || !HeadObjectTransform) return;
  const float top = BoundsUtils::CalculateBounds(*model.Owner()).Max().Y;
  // The offset was a factor until here and becomes a distance: with a factor of 1.2, a top at 1.75
  // and the head bone at 1.5, it is 1.2 * 0.25 = 0.3. A fixed offset is used as it came.
  NameplateOffset *= top - HeadObjectTransform->Position().Y;
}

// The group that an earlier model had knows nothing of this one's meshes.
void CharacterBase::CullWhenSmall(SceneObject& model) {
  // The group has this single level, so below that share of the screen height the character isn't
  // drawn.
  LOD level{.ScreenHeight = _lodCullRatio};
  // The shadow has to be named separately, as it no longer hangs below the model.
  for (SceneObject* shown : {&model, _shadow.Get()}) {
    if (!shown) continue;
    for (Renderer* renderer : shown->AllInChildren<Renderer>()) level.Renderers.push_back(renderer);
  }
  if (!level.Renderers.empty()) Owner()->GetOrAdd<LODGroup>()->SetLODs({std::move(level)});
}

Task<> CharacterBase::SetupTransparencyController(CancelToken token) {
  if (!IsLocal()) co_return;
  // Spans heights from 1.3 to 1.7 above the root. It sits on the object that carries the
  // CharacterBase, which is what LiveCharacterCameraCollider looks for when the camera comes close
  // to the player's head.
  auto* head = Owner()->GetOrAdd<SphereCollider>();
  head->Radius = 0.2f;
  head->Center = {0, 1.5f, 0};
  // This one sits on the model, so each new model gets its own, while the sphere above is used
  // again.
  co_await CharacterAvatar->Owner()->GetOrAdd<CharacterTransparencyController>()->StartAsync(token);
}

// A whole-body model shows nothing in the hands, whatever else is worn.
Task<> CharacterBase::SetupHandsAsync(Box<Avatar> avatar, CancelToken token) {
  return HoldThingsAsync(MotionController(), AvatarEquipData(*avatar), token);
}

void CharacterBase::CleanUp() {
  // A set-up that is still waiting finds its model gone and ends without telling the subscribers.
  if (CharacterAvatar) Destroy(CharacterAvatar->Owner());
}

Ref<PlaybackEmote> CharacterBase::EmoteController() const {
  return CharacterAvatar ? CharacterAvatar->PlaybackEmote : nullptr;
}

Ref<MotionController> CharacterBase::MotionController() const {
  return CharacterAvatar ? CharacterAvatar->MotionController : nullptr;
}

Ref<Outline> CharacterBase::Outline() const {
  return CharacterAvatar ? CharacterAvatar->Outline : nullptr;
}

// Someone whom only the camera hides counts as not visible here, though mirrors still show them.
bool CharacterBase::IsAvatarVisible() const {
  if (!CharacterAvatar || !CharacterAvatar->Owner()->IsActiveSelf()) return false;
  const int layer = CharacterAvatar->Owner()->Layer;
  return layer != ZorvanLayers::Hidden && layer != LayerOfUnseen();
}

void CharacterBase::SetHiddenCharacter(bool isHidden) {
  _isHidden = isHidden;
  ApplyHidden();
}

void CharacterBase::SetHiddenByCamera(bool isHidden) {
  // Repeated calls with the same value stop here and spare the walk through the whole model.
  if (std::exchange(_isHiddenByCamera, isHidden) != isHidden) ApplyHidden();
}

void CharacterBase::ApplyHidden() {
  // Being hidden outright wins over being hidden by the camera, so the camera's return can't
  // reveal a character that is meant to be unseen.
  const int layer = _isHidden           ? ZorvanLayers::Hidden
                    : _isHiddenByCamera ? LayerOfUnseen()
                                        : ZorvanLayers::Player;
  if (CharacterAvatar) SetLayerRecursively(*CharacterAvatar->Owner(), layer);
  // The shadow is switched off in both hidden cases, so it is missing in mirrors too. A wish for
  // no shadow holds even while the model is visible.
  if (_shadow) _shadow->SetActive(_hasShadow && layer == ZorvanLayers::Player);
}

void CharacterBase::DisplayShadow(bool display) {
  _hasShadow = display;
  ApplyHidden();
}

void CharacterBase::SetAvatarAnimatorCullingMode(AnimatorCullingMode mode) {
  if (CharacterAvatar) CharacterAvatar->Animator->CullingMode = mode;
}

void CharacterBase::OnLateFrame() {
  // A pause can begin or end without any key event, so it is checked here in each frame as well as
  // in OnMove.
  FollowHolds();
  SetShadowPos();
  KeepAboveChest(CameraLookTarget(), *this);
}

void CharacterBase::SetShadowPos() {
  if (!_shadow || !_hips) return;
  const Vector3& hips = _hips->LocalPosition();
  // Follows the hips sideways, as animations may carry the body off its root, but keeps its own
  // height when they rise or sink.
  _shadow->SetLocalPosition({hips.X, _shadow->LocalPosition().Y, hips.Z});
}

Task<> CharacterBase::TryUpdateAvatarAsync(std::int32_t masterItemId) {
  // Spares the request when the item isn't worn according to the data at hand.
  if (!Wears(SignedIn::Character().Avatar, masterItemId)) co_return;
  const auto detail =
      co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
          SignedIn::Character().ID, RequestLevel::Silent, LifeToken());
  SignedIn::Character().UpdateAvatarData(detail->Avatar);
  // The new data is kept in either case; the model is rebuilt only if the item is really no longer
  // worn. The character may have been destroyed during the request.
  if (!IsDestroyed() && !Wears(detail->Avatar, masterItemId))
    co_await ReplaceAvatarAsync(detail->Avatar);
}

// It may have gone from another phone, or the player have travelled on before the server told what
// is left to wear.
void CharacterBase::TakeOffWhatIsGone() {
  const CharacterData& me = SignedIn::Character();
  // An empty inventory isn't taken as a sign that everything worn is gone.
  if (!me.Avatar || me.ItemInventory.AllItems().empty()) return;
  for (const AvatarPart& part : me.Avatar->AvatarParts) {
    if (!part.ItemDetails || me.ItemInventory.HaveItem(part.ItemDetails->ItemId.View())) continue;
    // One missing part is enough, because the answer brings the whole avatar and not just this
    // part.
    return TryUpdateAvatarAsync(part.MasterItemId).Forget();
  }
}

// --- Moving.

Ref<SceneObject> CharacterBase::CameraLookTarget() const {
  return _defaultAvatarController->CameraLookTarget();
}

void CharacterBase::SetMainCamera(Ref<Camera> camera) {
  _defaultAvatarController->SetMainCamera(camera);
}

void CharacterBase::SetAvatarControllerActive(bool isEnable) {
  if (CharacterAvatar) {
    // Without a speed of zero and the idle state, a character stopped in mid-walk could go on
    // walking on the spot.
    _defaultAvatarController->SetSpeedParam(0);
    CharacterAvatar->Animator->Play("Idle Walk Run Blend");
  }
  _defaultAvatarController->SetEnabled(isEnable);
}

Vector3 CharacterBase::GetCharacterCenterPosition() const {
  const Vector3 center = _characterController->Center;
  // Animations may move the body away from the root, so the level position comes from the hips and
  // only the height from the controller.
  return _hips ? Vector3{_hips->LocalPosition().X, center.Y, _hips->LocalPosition().Z} : center;
}

void CharacterBase::ResetCharacterControllerCenterZ() {
  _characterController->Center.Z = 0;
}

void CharacterBase::SetUserControlCharacter(bool isUserControl) {
  // A repeated call must not bind or subscribe again.
  if (isUserControl == _isUserControl) return;
  _isUserControl = isUserControl;
  if (!isUserControl) return UnbindInputEvents();
  BindInputEvents();
  _presentSent.Dispose();
  _presentSent = NetworkClientPresent::Current().PresentSentObservable().Subscribe(
      this, [this](const PresentSentEventArgs& present) {
        TryUpdateAvatarAsync(present.ItemDetails.MasterItemId).Forget();
      });
  _itemsChanged.Dispose();
  _itemsChanged = SignedIn::Character().ItemInventory.InventoryUpdatedObservable().Subscribe(
      this, [this] { TakeOffWhatIsGone(); });
  TakeOffWhatIsGone();
}

void CharacterBase::BindInputEvents() {
  // Keeps a second call from delivering each input twice.
  UnbindInputEvents();
  InputManager& input = *MainSystem::Instance()->InputManager;
  _bindDisposable.Add(input.OnMoveInputObservable().Subscribe(
      this, [this](const InputContext& context) { OnMove(context); }));
  _bindDisposable.Add(input.OnLookInputObservable().Subscribe(
      this, [this] { _defaultAvatarController->RefreshDirection(); }));
}

void CharacterBase::UnbindInputEvents() {
  _bindDisposable.Clear();
  _moveSincePause = {};
}

void CharacterBase::OnMove(const InputContext& context) {
  // Must come before the value is stored: noticing a new pause clears _moveSincePause and would
  // wipe out this input.
  FollowHolds();
  // Stored even during a pause, so the latest value is at hand when it ends.
  _moveSincePause = context.Value;
  if (!_isPaused) _defaultAvatarController->SetMoveInput(context.Value);
}

// A key tells only when it goes down or up, so one that went down during the pause counts after it.
void CharacterBase::FollowHolds() {
  const bool isPaused = _isUserControl && PlayerHold::IsAny();
  if (isPaused == std::exchange(_isPaused, isPaused) || !_defaultAvatarController) return;
  // A key held since before the pause is forgotten: the character stops and, after the pause,
  // waits for a new event. If (0, 1) arrives during the pause, it is stored and takes effect at
  // the end.
  if (isPaused) _moveSincePause = {};
  // Serves both changes: it sends zero when the pause begins and the stored input when it ends.
  _defaultAvatarController->SetMoveInput(_moveSincePause);
}

void CharacterBase::SendRequestApiHeatBeatLoop() {
  const auto beat = [](CancelToken token) -> Task<> {
    co_await WithoutCancel(NetworkClientAccount::Current().RequestHeartBeat(token));
  };
  // Tied to the character's life token, so the loop doesn't outlive it.
  TaskUtils::Loop(beat, TimeSpan::FromMinutes(10), LifeToken());
}

// --- Emotes.

bool CharacterBase::CanPlayEmote(std::int32_t id) const {
  // Also false without a model, which is why EmoteExecute may use the controller unchecked after
  // asking.
  return EmoteController() && EmoteController()->CanPlayEmote(id);
}

void CharacterBase::EmoteExecute(std::int32_t emoteId) {
  // A running emote that is stopped leaves it to the next one to let go of the character.
  if (!CanPlayEmote(emoteId)) return;
  // Any other takes the place of a sequence, whose next step would wait for good.
  if (!PlaybackEmote::GetEmoteRecord(emoteId)->IsSequentialEmote()) StopSequentialEmote();
  StopEmote();
  // A fresh source for each emote, so that a cancel meant for the previous one can't reach this
  // one.
  _emoteExecuteCts = CancelSource();
  EmoteController()->PlayEmoteAsync(emoteId, _emoteExecuteCts.Token(), false, true, true).Forget();
}

void CharacterBase::TextEmoteExecute(const std::string& text) {
  StopEmote();
  StopSequentialEmote();
  // Whatever was running has been stopped by now, even if there is no model to show the text.
  if (!EmoteController()) return;
  const auto& quality = MainSystem::Instance()->QualityManager;
  if (quality && quality->LipSyncSetting.IsOn()) {
    TextEmoteUtil::Speak(SpeakingSeconds);
    if (auto* lips = GetInChildren<LipSyncController>()) lips->FollowTextEmoteAsync().Forget();
  } else {
    // Without lip sync, or without a quality manager to ask, the face is held still for the same
    // five seconds.
    FixMouth(SpeakingSeconds).Forget();
  }
  _emoteExecuteCts = CancelSource();
  // Someone in bed shows the text but goes on lying there.
  const bool isPlayMotion = !IsInBed();
  EmoteController()->PlayTextEmoteAsync(text, isPlayMotion, _emoteExecuteCts.Token()).Forget();
}

void CharacterBase::BreakOffEmote() {
  StopEmote();
  // No next emote follows that would let go of the character, as one does in EmoteExecute, so the
  // motions are told here.
  if (const auto motions = MotionController()) motions->BreakOffEmote();
}

void CharacterBase::StopSequentialEmote() {
  // The sequence controller belongs to the user interface and so to the player. Without this
  // check, another character's emote or departure would end the player's own sequence.
  if (!IsLocal() || !MainSystem::IsInstance()) return;
  const Ref<GlobalUIManager> ui = MainSystem::Instance()->GlobalUIManager;
  if (ui && ui->SequentialEmoteController) ui->SequentialEmoteController->StopSequentialEmote();
}

Task<> CharacterBase::FixMouth(float duration) {
  const Ref<SceneObject> face = GetChildRecursive(*Owner(), "head_GP");
  // A body without a child of that name is left as it is.
  if (!face) co_return;
  face->SetName("head_GP_");
  co_await Delay(duration, Restart(face->GetOrAdd<FixedFace>()->Latest, {face->LifeToken()}));
  face->SetName("head_GP");
}

}  // namespace Zorvan
