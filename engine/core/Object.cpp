/*
 * Frees an object at its last keep, its life record after the last watcher.
 */
#include "engine/core/Object.h"

namespace Zorvan {

void ObjectLife::Release() {
  if (--Keeps == 0) delete Target;
}

Object::~Object() {
  _life->IsAlive = false;
  _life->Target = nullptr;
  if (_life->Watchers == 0) delete _life;
}

}  // namespace Zorvan
