#pragma once

#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct Avatar;

// On every member. Whoever wears something else than at their arrival, because they have given it
// away for instance, is seen so by the others too.
class NetworkClothes : public ReplicatedBehaviour {
 public:
  RPC(Others, RPC_Changed);

 protected:
  void Spawned() override;

 private:
  Task<> PutOnAsync(CancelToken token);

  CancelSource _puttingOn;
  // Since their arrival.
  Box<Avatar> _putOn;
};

}  // namespace Zorvan
