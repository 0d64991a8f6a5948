#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/ComponentKinds.h"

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

  void SetValues(const Unfinished& component) const;
  bool SetElement(Component& component, const std::string& name, const std::string& text) const;
  // Leaves out what lacks a part, and then says false.
  bool LinkAll() const;
  // False when the component lacks what it needs because that was left out.
  bool LinkElements(const Unfinished& component) const;
  // From the object's own descendants outwards, up to the root.
  std::vector<SceneObject*> Nearest(SceneObject& from, std::string_view path) const;

  SceneObject* _root = nullptr;
  std::vector<Unfinished> _unfinished;
  std::vector<std::pair<std::string, SceneObject*>> _screens;
  std::size_t _count = 0;
  // An object was left out, and others may name it or what it held.
  bool _isIncomplete = false;
};

}  // namespace Zorvan
