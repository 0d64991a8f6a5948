#pragma once

#include <memory>

#include "app/npc/script/NPCAction.h"

namespace Zorvan {

// Who carries out which rows of the scripts.
class NPCActionDict {
 public:
  template <class T>
  static void Add() {
    Add(std::make_unique<T>());
  }
  // None when nobody does.
  static NPCAction* TryGetNPCAction(NPCActionType actionType);

 private:
  static void Add(std::unique_ptr<NPCAction> action);
};

}  // namespace Zorvan
