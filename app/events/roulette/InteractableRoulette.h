/*
 * Declares the roulette as an interactable object whose state is the index of a slot.
 * RouletteFactory places it and hands it its row, the base class drives it through the overrides,
 * and the private tasks split a use into the spinner's side and the watchers' side. Members who
 * join later are served by a request and a response that carry the wheel's angle.
 */
#pragma once

#include "app/events/roulette/InteractableRouletteCameraController.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/room/items/IStreamItemPart.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

class LiveSessionMemberManager;
class NetworkAvatarModel;
class NetworkRouletteModel;
struct MasterTalkTheme;

// A wheel of things to talk about. Whoever spins it turns the wheels of all others along, and where
// it stops, everybody reads the same theme. Its origin is the wheel's middle, its front faces +z.
class InteractableRoulette : public InteractableObject, public IStreamItemPart {
 public:
  static void AddKind();

  using InteractableObject::Initialize;
  // Needed before anything that writes texts, since those methods read the row without a check.
  void Initialize(const MasterTalkTheme& masterTalkTheme);
  // Who comes later learns from the session's master how the wheel stands.
  void InitializeSync(LiveSessionMemberManager& memberManager);
  void OnStateRequest(const RouletteStateRequestEventArgs& eventArgs);
  void OnStateResponse(const RouletteStateResponseEventArgs& eventArgs);

  // The slot at the pointer; -1 without slots.
  std::int32_t GetSelectedTalkThemeIndex() const;
  void JudgeTalkTheme(const std::string& talkTheme);
  void ChangeTalkThemeTextSortingOrder(int sortingOrder);
  void SetTalkThemeTextEnabled(bool isEnable);

  InteractableType Type() const override { return InteractableType::Roulette; }
  Objects InteractColliders() const override { return {_interactCollider}; }
  bool AllowPlayMotion() const override { return false; }
  std::string ConfirmMessage() const override { return _confirmMessage; }

  void SetRenderOrder(int order) override;
  // The chosen theme is hidden while the roulette is selected and comes back when it no longer is.
  void OnSelected(bool isSelected) override { SetTalkThemeTextEnabled(!isSelected); }

 protected:
  void OnInitialized() override;
  SceneObject* RangeObject() const override { return _activateCollider->Owner(); }
  // The collider to interact with is active only while the player is in range. A running use
  // disables the Collider on it instead, so the two switches do not undo each other.
  void OnPlayerTriggerEnter() override { _interactCollider->SetActive(true); }
  void OnPlayerTriggerExit() override { _interactCollider->SetActive(false); }
  // The slot at the pointer.
  std::vector<std::int32_t> GetAllStateIds() const override;
  // Brings in a result that was set elsewhere; if the wheel already shows it, only the words are
  // written.
  void OnFollowedSwitch() override { ShowState(); }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;

 private:
  Task<> LocalInteractAsync(Ref<NetworkRouletteModel> rouletteModel, Ref<CharacterBase> player,
                            CancelToken token);
  Task<> RemoteInteractAsync(Ref<NetworkRouletteModel> rouletteModel, CancelToken token);
  Task<> FollowSpinAsync(Ref<NetworkRouletteModel> rouletteModel, CancelToken token);
  Task<> RotateRouletteAsync(CancelToken token);
  Task<> PlayRotateSEAsync(CancelToken token);
  // Shows the theme to the spinner in a dialog, and plays the star after it only if State is still
  // that index.
  Task<> ShowResultAsync(std::int32_t index, CancelToken token);
  Task<> FollowThemesAsync();
  void WriteTexts();
  bool IsMasterClient() const;
  void AskForState();
  void ShowState();
  void WriteTheme();
  // Puts the middle of a slot at the pointer. Takes valid slots only.
  void TurnTo(std::int32_t index);
  bool IsSlot(std::int32_t index) const;

  ELEMENT(WorldText, _judgedTalkTheme);
  ELEMENT(ParticleSystem, _fxRouletteStar);
  ELEMENT(SceneObject, _interactCollider);
  ELEMENT(SceneObject, _rotatableObject);
  ELEMENT(SceneObject, _pointerObject);
  ELEMENT(Collider, _activateCollider);
  ELEMENT(InteractableRouletteCameraController, _interactableRouletteCameraController);
  // The order matters: a position in this list is the state's id and the index sent to other
  // members, so it must be the same on all clients.
  std::vector<Ref<WorldText>> _talkThemeTextList;

  const MasterTalkTheme* _row = nullptr;
  std::string _confirmMessage;
  // This client's own member; none until it has joined.
  Ref<NetworkAvatarModel> _localAvatarModel;
  // True from the request to the master until its response, so that a new master can be asked
  // again.
  bool _isAskingForState = false;
};

}  // namespace Zorvan
