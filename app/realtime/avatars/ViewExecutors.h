#pragma once

#include <memory>

#include "engine/core/Stream.h"
#include "engine/record/Box.h"

namespace Zorvan {

class LiveCharacter;
class NetworkAvatarController;
class NetworkAvatarModel;
class NetworkAvatarView;
struct Avatar;

// What a peer does with a member's character, by whose it is. The view owns it.
class ViewExecutor {
 public:
  static std::unique_ptr<ViewExecutor> For(NetworkAvatarView& view);
  virtual ~ViewExecutor() = default;

  // None when the server does not tell it.
  Task<Box<Avatar>> PrepareAvatarDataAsync(CancelToken token);
  // Once, when the character has its first body.
  virtual void Begin() = 0;
  virtual void End() { _subscriptions.Clear(); }

 protected:
  explicit ViewExecutor(NetworkAvatarView& view);

  // For the member's owner.
  void SendEmotes();

  const Ref<NetworkAvatarView> _view;
  const Ref<NetworkAvatarModel> _model;
  const Ref<LiveCharacter> _character;
  const Ref<NetworkAvatarController> _controller;
  SubscriptionBag _subscriptions;

 private:
  void SendLoopEnds();
};

}  // namespace Zorvan
