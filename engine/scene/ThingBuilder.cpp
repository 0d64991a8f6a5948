#include "engine/scene/ThingBuilder.h"

#include <algorithm>

#include "engine/assets/AmountLimit.h"
#include "engine/assets/Template.h"
#include "engine/core/Guard.h"
#include "engine/core/Layers.h"
#include "engine/model/Model.h"
#include "engine/scene/Thing.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// A few small files that name each other many times would fill any memory.
constexpr std::size_t MostObjects = 200000;
// Of fish, particles or whatever else one value asks for.
constexpr std::int64_t LargestAmount = 10000;
constexpr int MostRounds = 10;

// The file and line of a fault are told once, by the innermost thing.
struct PlacedError : TemplateError {
  using TemplateError::TemplateError;
};

template <class F>
void InFile(const std::string& key, F work) {
  try {
    work();
  } catch (const PlacedError&) {
    throw;
  } catch (const std::runtime_error& error) {
    throw PlacedError("\"" + key + "\", " + error.what());
  } catch (const std::invalid_argument& error) {
    throw PlacedError("\"" + key + "\", " + error.what());
  }
}

void Collect(SceneObject& object, std::string_view path, std::vector<SceneObject*>& found) {
  const std::size_t slash = path.find('/');
  const bool isNamed = object.Name() == path.substr(0, slash);
  if (isNamed && slash == path.npos) found.push_back(&object);
  if (isNamed && slash != path.npos) path.remove_prefix(slash + 1);
  for (SceneObject* child : object.Children()) Collect(*child, path, found);
}

std::vector<SceneObject*> Below(SceneObject& object, std::string_view path) {
  std::vector<SceneObject*> found;
  for (SceneObject* child : object.Children()) Collect(*child, path, found);
  return found;
}

bool IsValue(const ElementBase& element) {
  return element.DefaultCount() == 0 && element.IsLinked();
}

}  // namespace

// A city shows its things to apps of earlier versions too. What these don't know is reported and
// left out, and the rest of the place stands.
void ThingBuilder::Build(const Thing& thing, SceneObject& root) {
  ThingBuilder builder;
  builder._root = &root;
  builder.AddThing(thing, root);
  for (const Unfinished& component : builder._unfinished) {
    RunGuarded([&] { InFile(component.From->_key, [&] { builder.SetValues(component); }); });
  }
  for (const auto& [key, object] : builder._screens) {
    const bool isWhole =
        RunGuarded([&] { InFile(thing._key, [&] { Template::Build(key, object); }); });
    if (!isWhole) builder._isIncomplete = true;
  }
  // What is left out takes those along that need it.
  for (int round = 0; round < MostRounds && !builder.LinkAll(); ++round) {
  }
}

bool ThingBuilder::LinkAll() const {
  bool areWhole = true;
  for (const Unfinished& component : _unfinished) {
    if (component.Target->IsDestroyed()) continue;
    bool isWhole = false;
    RunGuarded([&] { InFile(component.From->_key, [&] { isWhole = LinkElements(component); }); });
    if (!isWhole) Destroy(component.Target);
    areWhole &= isWhole;
  }
  return areWhole;
}

void ThingBuilder::AddThing(const Thing& thing, SceneObject& root) {
  InFile(thing._key, [&] {
    Count(thing._ownModel ? thing._ownModel->NodeCount() : 1);
    if (thing._ownModel) thing._ownModel->Build(root);
    AddLines(thing, thing._lines, root);
  });
}

void ThingBuilder::Count(std::size_t objects) {
  _count += objects;
  if (_count > MostObjects) throw TemplateError("there are too many objects");
}

void ThingBuilder::AddLines(const Thing& thing, const TemplateNode& lines, SceneObject& object) {
  for (const TemplateNode& line : lines.Children) {
    Count(1);
    const auto part = thing._parts.find(line.Line);
    if (part != thing._parts.end() && !part->second) {
      _isIncomplete = true;
    } else if (line.Kind == "root") {
      AddObject(thing, line, object);
    } else if (line.Kind == "object") {
      SceneObject* child = SceneObject::Create(line.Name.empty() ? line.Kind : line.Name, &object);
      child->Layer = object.Layer;
      AddObject(thing, line, *child);
    } else if (line.Kind == "node") {
      const std::vector<SceneObject*> nodes = Below(object, line.Name);
      if (nodes.empty() && !_isIncomplete) {
        throw line.Error("there is no node \"" + line.Name + "\"");
      }
      if (!nodes.empty()) AddObject(thing, line, *nodes[0]);
    } else {
      AddComponent(thing, line, object);
    }
  }
}

void ThingBuilder::AddObject(const Thing& thing, const TemplateNode& line, SceneObject& object) {
  if (const auto part = thing._parts.find(line.Line); part != thing._parts.end()) {
    AddThing(*part->second, object);
  }
  for (const auto& [name, text] : line.Values) {
    if (name == "model" || name == "thing") continue;
    if (name == "ui" && Template::IsAuthored(text)) {
      RectTransform::Of(&object);
      _screens.emplace_back(text, &object);
    } else if (!SetObjectValue(object, name, text)) {
      _isIncomplete |= name == "ui";
      RunGuarded([&] {
        InFile(thing._key, [&] {
          throw line.Error("\"" + name + "\" of an object can't be set to \"" + text + "\"");
        });
      });
    }
  }
  AddLines(thing, line, object);
}

bool ThingBuilder::SetObjectValue(SceneObject& object, const std::string& name,
                                  const std::string& text) const {
  Vector3 vector;
  Quaternion turn;
  bool flag = false;
  const int layer = Layers::NameToLayer(text);
  if (name == "at" && ReadTuned(text, vector)) {
    object.SetLocalPosition(vector);
  } else if (name == "turn" && ReadTuned(text, turn)) {
    object.SetLocalRotation(turn);
  } else if (name == "scale" && ReadTuned(text, vector)) {
    object.SetLocalScale(vector);
  } else if (name == "tag") {
    object.Tag = text;
  } else if (name == "active" && ReadTuned(text, flag)) {
    // The root stays inactive until all is built.
    if (&object != _root) object.SetActive(flag);
  } else if (name == "own-layer" && layer >= 0) {
    object.Layer = layer;
  } else if (name == "layer" && layer >= 0) {
    // What was given a layer of its own keeps it.
    const int former = object.Layer;
    for (SceneObject* each : object.Descendants(true)) {
      if (each->Layer == former || each->Layer == 0) each->Layer = layer;
    }
  } else {
    return false;
  }
  return true;
}

void ThingBuilder::AddComponent(const Thing& thing, const TemplateNode& line, SceneObject& object) {
  const bool isThere = line.Kind == "set";
  const std::string& name = isThere ? line.Name : line.Kind;
  const ComponentKinds::Kind* kind = ComponentKinds::Find(name);
  if (!kind) {
    _isIncomplete = true;
    return;
  }
  if (!isThere && !line.Name.empty()) throw line.Error("\"" + line.Name + "\" means nothing here");
  const auto found = std::ranges::find_if(object.Components(), kind->Cast);
  Component* component =
      isThere ? (found == object.Components().end() ? nullptr : *found) : kind->Make(object);
  if (!component) throw line.Error("\"" + object.Name() + "\" has no " + name);
  _unfinished.push_back({&thing, &line, component, kind});
}

std::vector<SceneObject*> ThingBuilder::Nearest(SceneObject& from, std::string_view path) const {
  if (path == ".") return {&from};
  if (path == "..") return {&from == _root ? _root : from.Parent()};
  for (SceneObject* around = &from;; around = around->Parent()) {
    std::vector<SceneObject*> found = Below(*around, path);
    if (!found.empty() || around == _root) return found;
  }
}

void ThingBuilder::SetValues(const Unfinished& component) const {
  const AmountLimit limit(LargestAmount);
  Component& target = *component.Target;
  component.Kind->Table->Read(
      component.Kind->Cast(&target), *component.Line,
      [&](std::string_view path) {
        const std::vector<SceneObject*> found = Nearest(*target.Owner(), path);
        if (found.empty() && _isIncomplete) throw LeftOut();
        return found.empty() ? nullptr : found[0];
      },
      [&](const std::string& name, const std::string& text) {
        if (name != "enabled") return SetElement(target, name, text);
        bool isEnabled = true;
        if (!ReadTuned(text, isEnabled)) return false;
        target.SetEnabled(isEnabled);
        return true;
      });
}

bool ThingBuilder::SetElement(Component& component, const std::string& name,
                              const std::string& text) const {
  const auto found = std::ranges::find(component.Elements(), name, &ElementBase::Name);
  if (found == component.Elements().end()) return false;
  ElementBase& element = **found;
  if (IsValue(element)) return element.SetValue(text);
  return std::ranges::all_of(SplitTuned(text, ';'), [&](std::string_view path) {
    const std::vector<SceneObject*> found = Nearest(*component.Owner(), path);
    if (found.empty() && _isIncomplete) return true;
    return std::ranges::any_of(found, [&](SceneObject* object) { return element.Link(*object); });
  });
}

bool ThingBuilder::LinkElements(const Unfinished& component) const {
  for (ElementBase* element : component.Target->Elements()) {
    if (element->IsLinked()) continue;
    const std::vector<SceneObject*> named = Nearest(*component.Target->Owner(), element->Name());
    // A list takes all that fit, a single element the last.
    SceneObject* fitting = nullptr;
    for (SceneObject* object : named) {
      if (element->Link(*object)) fitting = object;
    }
    if (fitting && !element->IsLinked()) element->Link(*fitting);
    if (element->IsLinked() || element->IsOptional()) continue;
    if (_isIncomplete) return false;
    throw component.Line->Error(component.Kind->Name + " has no part \"" + element->Name() +
                                "\" of the right kind");
  }
  return true;
}

}  // namespace Zorvan
