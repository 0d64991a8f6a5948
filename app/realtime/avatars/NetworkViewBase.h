#pragma once

#include "app/realtime/avatars/NetworkModelBase.h"

namespace Zorvan {

// Starts and stops with the model on its object. An override calls these hooks first.
template <class TModel>
class NetworkViewBase : public Component {
 public:
  TModel* Model() {
    if (!_model) _model = Get<TModel>();
    return _model;
  }

 protected:
  void OnCreate() override {
    Model()->SpawnedObservable().Subscribe(this,
                                           [this](SessionRunner* runner) { OnSpawned(*runner); });
    // Not bound to the view: an object that is destroyed outright is despawned after that.
    _despawnNotice.Add(Model()->DespawnedObservable().Subscribe(
        [this](SessionRunner* runner) { OnDespawned(*runner); }));
  }
  virtual void OnSpawned(SessionRunner& runner) { _spawnedComposite.Clear(); }
  virtual void OnDespawned(SessionRunner& runner) { _spawnedComposite.Clear(); }

  SubscriptionBag _spawnedComposite;

 private:
  Ref<TModel> _model;
  SubscriptionBag _despawnNotice;
};

}  // namespace Zorvan
