#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "app/realtime/avatars/NetworkModelBase.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/realtime/Interpolated.h"
#include "engine/realtime/ReplicatedArray.h"
#include "engine/realtime/Rpc.h"

namespace Zorvan {

class FxCheersBalloonController;
class IGroupEmoteSource;
struct MasterGroupEmote;

// The balloon over people who play the same emote. It swells with each who joins in, and bursts
// when there are enough of them or its time is up.
class NetworkGroupEmote : public NetworkModelBase {
 public:
  static constexpr const char* Key = "GroupEmote";
  static constexpr int CAPACITY = 20;
  static constexpr float SPAWN_HEIGHT = 2.2f;

  static void RegisterTemplate();

  // None while its id is unknown.
  const MasterGroupEmote* GroupEmote() const;
  // Before the spawn, so that it is known for what it is from its first moment on.
  void SetGroupEmote(std::int32_t groupEmoteId) { _groupEmoteId.SetInitial(groupEmoteId); }
  // For the peer that has spawned it. It shows from then on.
  void Initialize(std::int32_t groupEmoteId, const std::vector<std::string>& userIds);
  // For one that joins in.
  void SetTriggerUserId(const std::string& userId);
  RPC(Authority, SetUserIdRpc, std::int32_t userIdIndex, std::string userId);

  Stream<float>& lifeTimeObservable() { return _lifeTime.Values(); }
  Stream<std::int32_t>& playCountObservable() { return _playCount.Values(); }
  std::int32_t PlayCount() const { return _playCount; }

 protected:
  void Spawned() override;
  void OnNetworkTick() override;
  void OnDestroyed() override { RemoveGauge(); }

 private:
  // -1 when no slot holds it; a free slot holds the empty id.
  int SlotOf(const std::string& userId) const;
  void AddUser(int slot, const std::string& userId);
  float RatioOf(std::int32_t count) const;
  Task<> LoadBalloonAsync();
  Task<> SwellAsync(std::int32_t count);
  Task<> BurstAsync();
  void RemoveGauge();

  REPLICATED(std::int32_t, _groupEmoteId);
  INTERPOLATED(float, _lifeTime);
  REPLICATED(std::int32_t, _playCount);
  REPLICATED_ARRAY(ReplicatedString<64>, _triggerUserIds, CAPACITY);

  // By this peer's own clock: the other one is whatever its writer likes.
  float _seenFor = 0;
  std::shared_ptr<IGroupEmoteSource> _groupEmoteSource;
  Ref<FxCheersBalloonController> _fxBalloonController;
  bool _isLoadEmoteModel = false;
  bool _isFinish = false;
  bool _isBurstEffectFinish = false;
};

}  // namespace Zorvan
