#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/behaviour/BehaviourComposite.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// What somebody does by themselves while nobody tells them otherwise.
//   auto& mind = tree->Build();
//   auto& chase = mind.Add<BehaviourSequence>();
//   chase.Add<SeesSomebody>(tree->Variable("Target"));
//   chase.Add<RunAfter>(tree->Variable("Target"));
//   mind.Add<WalkAround>();
// Switched off it stops at once; switched on it starts from the beginning.
class BehaviourTree final : public Component {
 public:
  // Anew, without a task.
  BehaviourSelector& Build();
  // What the tasks know together. It stays where it is as long as the tree lives.
  Ref<SceneObject>& Variable(const std::string& name) { return _variables[name]; }

 private:
  void OnEachFrame() override;
  void OnDisabled() override;

  std::unique_ptr<BehaviourSelector> _root;
  std::map<std::string, Ref<SceneObject>> _variables;
};

}  // namespace Zorvan
