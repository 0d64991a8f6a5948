#pragma once

namespace Zorvan {

struct MasterNpc;

// A part of an NPC's thing that wants to know whose it is, once the NPC is set up.
struct INPCComponent {
  virtual void Init(const MasterNpc& masterNpc) = 0;
};

}  // namespace Zorvan
