#include "engine/behaviour/BehaviourTree.h"

namespace Zorvan {

BehaviourSelector& BehaviourTree::Build() {
  _root = std::make_unique<BehaviourSelector>();
  return *_root;
}

void BehaviourTree::OnEachFrame() {
  if (!_root) return;
  _root->Tick();
  // A task may have switched off the tree that it belongs to.
  if (!IsActiveAndEnabled()) _root->BreakOff();
}

void BehaviourTree::OnDisabled() {
  if (_root) _root->BreakOff();
}

}  // namespace Zorvan
