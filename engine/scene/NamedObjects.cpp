/*
 * Finds objects of a tree by name without walking the tree for each search. The constructor
 * numbers the objects depth first, so that all those below one lie in one run of numbers, and
 * sorts the numbers by name. Nearest cuts that run out of the numbers of one name, and IsBelow
 * checks the rest of the path upwards. Names are read from the live objects, so the order holds
 * only while they keep their names.
 */
#include "engine/scene/NamedObjects.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

// Whether the objects between the two have these names, among others, from the outside in.
bool IsBelow(const SceneObject& object, const SceneObject* around, std::string_view path) {
  for (const SceneObject* above = object.Parent(); !path.empty(); above = above->Parent()) {
    if (above == around || !above) return false;
    // Without a slash, npos + 1 wraps to 0 and the whole path is the last name.
    const std::size_t slash = path.rfind('/');
    if (above->Name() == path.substr(slash + 1)) {
      path = path.substr(0, slash == path.npos ? 0 : slash);
    }
  }
  return true;
}

}  // namespace

NamedObjects::NamedObjects(SceneObject& root) {
  Add(root);
  std::ranges::sort(_byObject);
  _byName.resize(_places.size());
  std::iota(_byName.begin(), _byName.end(), 0);
  std::ranges::sort(_byName, {}, [this](std::size_t i) {
    // Equal names go by number, which the upper_bound in Nearest relies on.
    return std::pair(std::string_view(_places[i].Object->Name()), i);
  });
}

void NamedObjects::Add(SceneObject& object) {
  const std::size_t index = _places.size();
  _byObject.emplace_back(&object, index);
  _places.push_back({&object, 0});
  for (SceneObject* child : object.Children()) Add(*child);
  // With 2 and 3 below object 1, its End is 4. It is reached by index, as the recursion may have
  // moved the vector's contents.
  _places[index].End = _places.size();
}

std::vector<SceneObject*> NamedObjects::Nearest(SceneObject& from, std::string_view path,
                                                std::size_t& steps) const {
  const std::size_t slash = path.rfind('/');
  const std::string_view above = path.substr(0, slash == path.npos ? 0 : slash);
  const auto named = std::ranges::equal_range(
      _byName, path.substr(slash + 1), {},
      [this](std::size_t i) { return std::string_view(_places[i].Object->Name()); });
  std::vector<SceneObject*> found;
  for (const SceneObject* around = &from; around && found.empty(); around = around->Parent()) {
    const auto place = std::ranges::lower_bound(_byObject, around, {},
                                                &std::pair<const SceneObject*, std::size_t>::first);
    // The root's parent isn't in the list, which ends the way outwards.
    if (place == _byObject.end() || place->first != around) break;
    for (auto next = std::ranges::upper_bound(named, place->second);
         next != named.end() && *next < _places[place->second].End; ++next) {
      ++steps;
      SceneObject* object = _places[*next].Object;
      if (IsBelow(*object, around, above)) found.push_back(object);
    }
  }
  return found;
}

}  // namespace Zorvan
