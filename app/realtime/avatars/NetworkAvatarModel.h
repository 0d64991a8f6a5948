#pragma once

#include <memory>
#include <string>

#include "app/realtime/avatars/AvatarSlots.h"
#include "app/realtime/avatars/NetworkModelBase.h"
#include "app/realtime/avatars/NetworkTransform.h"
#include "app/user/SystemAuthority.h"
#include "engine/realtime/ReplicatedSlots.h"

namespace Zorvan {

class IInteractableProvider;
class LiveCharacter;
class ModelExecutor;
class NetworkAvatarController;

// One member of a session, as every peer knows it. The streams of its properties tell their latest
// value at once, which is empty until the first state has come.
class NetworkAvatarModel : public NetworkModelBase {
 public:
  struct GiftSent {
    Ref<NetworkAvatarModel> Model;
    std::string ReceiverUserId;
    std::int32_t MasterItemId = 0;
    std::int64_t UserGiftId = 0;
  };

  NetworkAvatarModel();
  ~NetworkAvatarModel() override;

  // Of every model on this peer, bots too.
  static Stream<Ref<NetworkAvatarModel>>& OnSpawned();
  static Stream<Ref<NetworkAvatarModel>>& OnDespawned();

  // Who the member is, and with which marks, is the city's word, whatever they say themselves.
  const std::string& userNameValue() const { return _userNameRx.Value(); }
  const std::string& characterIdValue() const { return _characterIdRx.Value(); }
  const std::string& userIdValue() const { return _who.UserId; }
  SystemAuthority Authorities() const;
  bool IsPerformer() const;
  const std::string& BadgeIdsValue() const { return _badgeIds; }
  const std::string& focusCharacterIdValue() const { return _focusCharacterId; }
  // Streaming, which only performers do.
  bool IsLive() const { return _isLiveRx.Value(); }
  // 0 is none.
  std::int32_t GetInteractingObjectId() const { return _slots.InteractingObjectId; }
  // The emote that goes on until its player moves; 0 is none.
  std::int32_t GetLoopedEmoteId() const { return _loopedEmoteId; }

  Stream<std::string>& userNameObservable() { return _userNameRx; }
  Stream<std::string>& characterIdObservable() { return _characterIdRx; }
  Stream<std::string>& BadgeIdsObservable() { return _badgeIds.Values(); }
  Stream<std::string>& focusCharacterIdObservable() { return _focusCharacterId.Values(); }
  Stream<SystemAuthority>& AuthoritiesObservable() { return _authoritiesRx; }
  Stream<bool>& IsLiveObservable() { return _isLiveRx; }

  // Whom a performer is thanking; empty for nobody.
  void SetFocusing(const std::string& characterId) { _focusCharacterId = characterId; }
  void LocalSetInteracting(std::int32_t interactingId);
  // Tells the others what the player uses. Does nothing on any model but the player's own.
  void SetInteractableProvider(IInteractableProvider& provider);

  // --- This peer's own view of the member.
  bool IsMute() const { return _isMute.Value(); }
  Stream<bool>& IsMuteObservable() { return _isMute; }
  void SetAvatarMute(bool isMute);
  ObservableValue<bool> ShowName{true};

  bool IsBot() const { return _isBot; }
  LiveCharacter* Character() const;
  NetworkAvatarController* AvatarController() const;
  // None before the spawn.
  ModelExecutor* Executor() const { return _executor.get(); }

  // --- What the member does: the calls go to the others, where the streams tell of them.
  RPC(Others, RPC_SetInteracting, std::int32_t interactingId);
  RPC(Others, RPC_PlayEmote, std::int32_t emoteId);
  RPC(Others, RPC_PlayTextEmote, SpokenText text, std::string characterId);
  RPC(Others, RPC_MotionLoopEnd);
  RPC(Others, RPC_GiftSent, std::string receiverUserId, std::int32_t masterItemId,
      std::int64_t userGiftId);

  Stream<std::int32_t>& InteractingObservable() { return _interacting; }
  Stream<std::int32_t>& EmoteIdObservable() { return _emoteId; }
  Stream<std::string>& TextEmoteObservable() { return _textEmote; }
  Stream<Unit>& OnMotionLoopEnd() { return _motionLoopEnd; }
  Stream<GiftSent>& OnGiftSent() { return _giftSent; }

 protected:
  void BeforeSpawn() override;
  void Spawned() override;
  void OnNetworkTick() override;
  void OnRender() override;
  void Despawned(SessionRunner& runner) override;
  void AuthorityIdentityChanged() override { UpdateIdentity(); }

 private:
  friend class BotExecutor;
  friend class LocalExecutor;
  friend class RemoteExecutor;
  static constexpr std::size_t NameCapacity = 32;
  static constexpr const char* StealthName = "透明化中";

  void FollowIdentity();
  void UpdateIdentity();
  NetworkTransform Snapshot() const;

  AvatarSlots<ReplicatedSlots> _slots{this};
  INTERPOLATED(NetworkTransform, _transform);
  REPLICATED(ReplicatedString<NameCapacity>, _userName);
  REPLICATED(ReplicatedString<256>, _characterId);
  REPLICATED(SystemAuthority, _authorities);
  REPLICATED(bool, _isLive);
  REPLICATED(ReplicatedString<256>, _badgeIds);
  REPLICATED(std::int32_t, _loopedEmoteId);
  REPLICATED(ReplicatedString<256>, _focusCharacterId);

  std::unique_ptr<ModelExecutor> _executor;
  ObservableValue<bool> _isMute;
  Subject<std::int32_t> _interacting;
  Subject<std::int32_t> _emoteId;
  Subject<std::string> _textEmote;
  Subject<> _motionLoopEnd;
  Subject<GiftSent> _giftSent;
  ObservableValue<std::string> _characterIdRx;
  ObservableValue<std::string> _userNameRx;
  ObservableValue<SystemAuthority> _authoritiesRx;
  ObservableValue<bool> _isLiveRx;
  Messages::Identity _who;
  bool _isBot = false;
};

}  // namespace Zorvan
