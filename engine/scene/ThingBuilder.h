#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/ComponentKinds.h"
#include "engine/scene/NamedObjects.h"

namespace Zorvan {

class Thing;

// Makes the objects and components of a thing: first all of them, then their values, so that a line
// may name what comes later.
class ThingBuilder {
 public:
  // Into an object that is still inactive.
  static void Build(const Thing& thing, SceneObject& root);

 private:
  struct Unfinished {
    const Thing* From;
    const TemplateNode* Line;
    Component* Target;
    const ComponentKinds::Kind* Kind;
  };

  void AddThing(const Thing& thing, SceneObject& root);
  void AddLines(const Thing& thing, const TemplateNode& lines, SceneObject& object);
  void AddObject(const Thing& thing, const TemplateNode& line, SceneObject& object);
  void AddComponent(const Thing& thing, const TemplateNode& line, SceneObject& object);
  bool SetObjectValue(SceneObject& object, const std::string& name, const std::string& text) const;
  void Count(std::size_t objects);

  // The first node below the object that is there already.
  SceneObject* FirstBelow(SceneObject& object, std::string_view path);

  // Components go by their number in _unfinished. A fault is told, and ends this work alone.
  template <class F>
  void Guarded(std::size_t component, F work);
  void SetValues(std::size_t component);
  bool SetElement(std::size_t component, const std::string& name, const std::string& text);
  // Leaves out what lacks a part.
  void LinkAll();
  // False when the component lacks what it needs because that was left out.
  bool LinkElements(std::size_t component);
  bool Link(std::size_t component, ElementBase& element, SceneObject& part);
  std::vector<SceneObject*> Nearest(SceneObject& from, std::string_view path);

  SceneObject* _root = nullptr;
  std::vector<Unfinished> _unfinished;
  std::vector<std::pair<std::string, SceneObject*>> _screens;
  std::optional<NamedObjects> _names;
  // Whose parts lie on an object.
  std::unordered_map<const SceneObject*, std::vector<std::size_t>> _users;
  std::size_t _count = 0;
  std::size_t _steps = 0;
  // An object was left out, and others may name it or what it held.
  bool _isIncomplete = false;
};

}  // namespace Zorvan
