#pragma once

#include <set>
#include <string>
#include <vector>

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct GiftSentEventArgs;

// On the player's avatar: shows the gifts that people around give, and those that the player gives.
// What is meant for the player shows only once the city has delivered it, whatever the giver's app
// says.
class SentGiftObserver : public Component {
 public:
  void OnGiftSent(const NetworkAvatarModel::GiftSent& gift);

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;

 private:
  struct PendingGift {
    std::int64_t UserGiftId = 0;
    Ref<NetworkAvatarModel> Sender;
    int Rounds = 0;
  };

  void Follow(NetworkAvatarModel& member);
  void Forget(const Ref<NetworkAvatarModel>& member);
  void ShowOwnGift(const GiftSentEventArgs& gift);
  Task<> ObserveAsync();
  Task<> ShowGivenGiftEffectAsync();

  Ref<NetworkAvatarModel> _myAvatarModel;
  std::vector<PendingGift> _pendingGifts;
  std::set<std::int64_t> _announced;
  // Members who have announced gifts that never came.
  std::vector<Ref<NetworkAvatarModel>> _doubtful;
};

}  // namespace Zorvan
