#pragma once

#include "app/realtime/avatars/NetworkTransform.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class IInteractableProvider;
class NetworkAvatarModel;
struct InteractEvent;

// What a peer does for a member's model, by whose it is. The model owns it.
class ModelExecutor {
 public:
  explicit ModelExecutor(NetworkAvatarModel& model) : Model(model) {}
  virtual ~ModelExecutor() = default;

  virtual void OnSpawned() {}
  virtual void OnRender() {}
  virtual void OnDespawned() {}

  NetworkAvatarModel& Model;
};

// Publishes who the player is and what they use.
class LocalExecutor : public ModelExecutor {
 public:
  using ModelExecutor::ModelExecutor;

  void OnSpawned() override;
  void OnDespawned() override;
  void SetInteractableProvider(IInteractableProvider& provider);

 private:
  void PublishName(std::string name);
  void PublishUse(const InteractEvent& use, std::int32_t objectId);

  SubscriptionBag _user;
  SubscriptionBag _uses;
};

class BotExecutor : public ModelExecutor {
 public:
  using ModelExecutor::ModelExecutor;

  void OnSpawned() override;
};

class RemoteExecutor : public ModelExecutor {
 public:
  using ModelExecutor::ModelExecutor;

  // Once a frame: where the member is to be shown.
  Subject<NetworkTransform> OnSyncAvatarTransform;

  void OnSpawned() override;
  void OnRender() override;
};

}  // namespace Zorvan
