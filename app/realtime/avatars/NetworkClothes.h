#pragma once

#include "engine/realtime/ReplicatedBehaviour.h"

namespace Zorvan {

// On every member. Whoever wears something else than at their arrival, because they have given it
// away for instance, is seen so by the others too.
class NetworkClothes : public ReplicatedBehaviour {
 public:
  RPC(Others, RPC_Changed);

 protected:
  void Spawned() override;

 private:
  Task<> TellViewAsync(CancelToken token);

  CancelSource _telling;
};

}  // namespace Zorvan
