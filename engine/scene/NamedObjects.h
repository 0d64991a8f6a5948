#pragma once

#include <cstddef>
#include <string_view>
#include <utility>
#include <vector>

namespace Zorvan {

class SceneObject;

// The objects of a tree by their names, as it stands when this is made. A place asks for thousands
// of names, and a search through the whole tree for each would take minutes.
class NamedObjects {
 public:
  explicit NamedObjects(SceneObject& root);

  // Those of the name below the object; if there are none, below the next one outwards, up to the
  // root. In their order in the tree. "a/b" is a b somewhere below an a. Counts those it looks at.
  std::vector<SceneObject*> Nearest(SceneObject& from, std::string_view path,
                                    std::size_t& steps) const;

 private:
  struct Place {
    SceneObject* Object;
    // Behind the last of those below it.
    std::size_t End;
  };

  void Add(SceneObject& object);

  // The tree, depth first.
  std::vector<Place> _places;
  std::vector<std::pair<const SceneObject*, std::size_t>> _byObject;
  std::vector<std::size_t> _byName;
};

}  // namespace Zorvan
