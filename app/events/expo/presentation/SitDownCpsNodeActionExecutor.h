#pragma once

#include <vector>

#include "app/events/expo/presentation/CpsNodeExecutors.h"
#include "engine/core/Object.h"

namespace Zorvan {

class CharacterBase;
class InteractableSeat;

// The player walks to the nearest free seat around and sits down. Who can't get there takes it anyway.
class SitDownCpsNodeActionExecutor : public CpsNodeExecutorOf<CpsNodeActionType::SitDown> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;

 private:
  using Seats = std::vector<Ref<InteractableSeat>>;

  static InteractableSeat* NearestSeat(Vector3 place, Vector3 start, const Seats& tried);
  static Task<> WalkToAsync(Ref<CharacterBase> player, Ref<InteractableSeat> seat,
                            CancelToken token);
};

}  // namespace Zorvan
