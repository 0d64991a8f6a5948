#pragma once

#include <cstdint>
#include <vector>

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct GiftSentEventArgs;

// On the player's avatar: shows the gifts that people around give, and those that the player gives.
// What is meant for the player shows once the city has delivered it, over whom the city names:
// somebody's word only prompts a look.
class SentGiftObserver : public Component {
 public:
  void OnGiftSent(const NetworkAvatarModel::GiftSent& gift);

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;

 private:
  void Follow(NetworkAvatarModel& member);
  Task<> ShowOwnGiftAsync(std::int32_t masterItemId);
  Task<> ObserveAsync();
  Task<> ShowGivenGiftEffectAsync();

  Ref<NetworkAvatarModel> _myAvatarModel;
  // Their ids, until the city was asked about them.
  std::vector<std::int64_t> _pendingGifts;
  bool _hasNews = false;
};

}  // namespace Zorvan
