#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Zorvan {

// Makes an open form that one template has drawn into what another one draws. A part is known by
// its name: it goes where the other template has it, with all that it shows. Rows, columns and
// ornaments that only one of them has come and go.
class FormChange {
 public:
  // The templates as drawn, below an inactive object. What comes is taken from the second.
  FormChange(SceneObject* before, SceneObject* after);
  void Apply(SceneObject* form);

 private:
  struct Part {
    SceneObject* After;
    SceneObject* Parent;
    // None for what comes.
    SceneObject* Before;
  };

  SceneObject* FindBefore(const SceneObject* after) const;
  void FindShown(SceneObject* before, SceneObject* shown);
  void Put(const Part& part);
  void PutInOrder(SceneObject* shown, const SceneObject* parent, bool isNewThere);

  SceneObject* _after;
  // Each with those below it behind it.
  std::vector<SceneObject*> _allBefore;
  std::vector<Part> _parts;
  std::unordered_map<const SceneObject*, SceneObject*> _afterOf;
  // What stands on the open form for a part of either template.
  std::unordered_map<const SceneObject*, SceneObject*> _shown;
  // By what it lies in.
  std::unordered_map<const SceneObject*, SceneObject*> _lastPut;
};

}  // namespace Zorvan
