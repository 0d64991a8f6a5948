#pragma once

// What an object's triggers notice, for somebody on another object.
//
//   zone->GetOrAdd<TriggerEvents>()->Entered.Subscribe(…);

#include "engine/core/Stream.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

class TriggerEvents : public Component, public ITriggerListener {
 public:
  Subject<Collider*> Entered;
  Subject<Collider*> Stayed;
  Subject<Collider*> Exited;

  void OnTriggerEnter(Collider& other) override { Entered.Publish(&other); }
  void OnTriggerStay(Collider& other) override { Stayed.Publish(&other); }
  void OnTriggerExit(Collider& other) override { Exited.Publish(&other); }
};

}  // namespace Zorvan
