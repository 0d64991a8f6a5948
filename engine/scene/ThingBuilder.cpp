/*
 * Builds a thing into an inactive root in several passes. AddThing makes the objects and
 * components, nested things included, and notes the components in _unfinished. Build then indexes
 * the names, sets values, builds the screens, indexes again and links what the components need. A
 * fault that leaves AddThing ends the whole build, while one in a later pass is told and ends only
 * its own piece of work. Once _isIncomplete is set, a name that can't be found may be the result
 * of an omission and is treated more mildly. _count and _steps limit size and work over all
 * passes.
 */
#include "engine/scene/ThingBuilder.h"

#include <algorithm>
#include <deque>
#include <numeric>

#include "engine/assets/Template.h"
#include "engine/core/Guard.h"
#include "engine/core/Layers.h"
#include "engine/core/LivingObjects.h"
#include "engine/model/Model.h"
#include "engine/scene/Thing.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// A few small files that name each other many times would fill any memory.
constexpr std::size_t MostObjects = 200000;
// Who looks for whom among how many: ours take a hundredth of it. A hostile file may be made to
// take hours.
constexpr std::size_t MostSteps = 10000000;

// The file and line of a fault are told once, by the innermost thing.
struct PlacedError : TemplateError {
  using TemplateError::TemplateError;
};

// If thing A contains B, a fault in B names B alone, since the outer InFile lets a PlacedError
// through. An invalid_argument is no runtime_error and needs a handler of its own.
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
  builder._names.emplace(root);
  for (std::size_t i = 0; i < builder._unfinished.size(); ++i) {
    builder.Guarded(i, [&] { builder.SetValues(i); });
  }
  for (const auto& [key, object] : builder._screens) {
    const bool isWhole =
        RunGuarded([&] { InFile(thing._key, [&] { Template::Build(key, object); }); });
    if (!isWhole) builder._isIncomplete = true;
  }
  // The index shows the tree as it stood when made, so objects that the screens have added need a
  // new one.
  builder._names.emplace(root);
  builder.LinkAll();
}

template <class F>
void ThingBuilder::Guarded(std::size_t component, F work) {
  const std::string& key = _unfinished[component].From->_key;
  RunGuarded([&] { InFile(key, work); });
  // Checked outside the guard, so that going over the limit ends the whole build and not just this
  // work.
  if (_steps > MostSteps) throw PlacedError("\"" + key + "\": too much of it depends on the rest");
}

// What is left out may be a part of others: they look for another one, or go too.
void ThingBuilder::LinkAll() {
  // A queue of component numbers, in which isOpen keeps a number from waiting twice. Say component
  // 0 uses a part on object X, and component 1 on X is destroyed: _users[X] brings 0 back, and
  // LinkElements checks its links again. This comes to an end because numbers are added only after
  // a destruction, and destroyed components are passed over.
  std::deque<std::size_t> open(_unfinished.size());
  std::iota(open.begin(), open.end(), 0);
  std::vector<bool> isOpen(_unfinished.size(), true);
  for (; !open.empty(); open.pop_front()) {
    const std::size_t next = open.front();
    isOpen[next] = false;
    Component* component = _unfinished[next].Target;
    if (component->IsDestroyed()) continue;
    // Stays false when the work throws, so a component with a fault is destroyed as well.
    bool isWhole = false;
    Guarded(next, [&] { isWhole = LinkElements(next); });
    if (isWhole) continue;
    _steps += component->Owner()->Components().size();
    Destroy(component);
    for (const std::size_t user : _users[component->Owner()]) {
      if (isOpen[user]) continue;
      isOpen[user] = true;
      open.push_back(user);
    }
  }
}

void ThingBuilder::AddThing(const Thing& thing, SceneObject& root) {
  InFile(thing._key, [&] {
    Count(thing._ownModel ? thing._ownModel->NodeCount() : 1);
    if (thing._ownModel) thing._ownModel->Build(root);
    AddLines(thing, thing._lines, root);
  });
}

void ThingBuilder::Count(std::size_t objects) {
  // Runs over all nested things of one Build. Lines for components count too, and a model's nodes
  // are counted before they are made.
  _count += objects;
  if (_count > MostObjects || !LivingObjects->HasRoomInPlace(objects))
    throw TemplateError("there are too many objects");
}

void ThingBuilder::AddLines(const Thing& thing, const TemplateNode& lines, SceneObject& object) {
  for (const TemplateNode& line : lines.Children) {
    Count(1);
    const auto part = thing._parts.find(line.Line);
    if (part != thing._parts.end() && !part->second) {
      // The line is left out with all below it.
      _isIncomplete = true;
    } else if (line.Kind == "root") {
      AddObject(thing, line, object);
    } else if (line.Kind == "object") {
      SceneObject* child = SceneObject::Create(line.Name.empty() ? line.Kind : line.Name, &object);
      // Comes before the line's own values, so that a layer given there replaces it.
      child->Layer = object.Layer;
      AddObject(thing, line, *child);
    } else if (line.Kind == "node") {
      SceneObject* node = FirstBelow(object, line.Name);
      // An error only while nothing has been left out; otherwise the node may have gone with that,
      // and the line is skipped.
      if (!node && !_isIncomplete) throw line.Error("there is no node \"" + line.Name + "\"");
      if (node) AddObject(thing, line, *node);
    } else {
      AddComponent(thing, line, object);
    }
  }
}

// Walks the tree itself, as _names is made only later. For "Arm/Hand" it looks for "Hand" below
// the first Arm and, failing that, goes on to the next child. It needn't look for another Arm
// inside the first, since a Hand below the inner one is also below the outer one.
SceneObject* ThingBuilder::FirstBelow(SceneObject& object, std::string_view path) {
  _steps += object.Children().size();
  if (_steps > MostSteps) throw TemplateError("there are too many nodes");
  const std::size_t slash = path.find('/');
  for (SceneObject* child : object.Children()) {
    const bool isNamed = child->Name() == path.substr(0, slash);
    if (isNamed && slash == path.npos) return child;
    if (SceneObject* found = FirstBelow(*child, isNamed ? path.substr(slash + 1) : path)) {
      return found;
    }
  }
  return nullptr;
}

void ThingBuilder::AddObject(const Thing& thing, const TemplateNode& line, SceneObject& object) {
  // The part is built first, so that the line's values apply on top of it and the lines below can
  // find its nodes. AddLines has already sorted out empty entries.
  if (const auto part = thing._parts.find(line.Line); part != thing._parts.end()) {
    AddThing(*part->second, object);
  }
  for (const auto& [name, text] : line.Values) {
    if (name == "model" || name == "thing") continue;
    if (name == "ui" && Template::IsAuthored(text)) {
      RectTransform::Of(&object);
      _screens.emplace_back(text, &object);
    } else if (!SetObjectValue(object, name, text)) {
      // Others may name what the screen would have held.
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
    // When an object goes from layer 3 to 8, those at 3 or 0 change to 8 and one at 5 stays.
    // Children from the lines below don't exist yet; they take the new layer in AddLines.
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
    // Not an error here, as unknown kinds are reported when the file is read.
    _isIncomplete = true;
    return;
  }
  if (!isThere && !line.Name.empty()) throw line.Error("\"" + line.Name + "\" means nothing here");
  if (isThere) _steps += object.Components().size();
  const auto found = std::ranges::find_if(object.Components(), kind->Cast);
  Component* component =
      isThere ? (found == object.Components().end() ? nullptr : *found) : kind->Make(object);
  if (!component) throw line.Error("\"" + object.Name() + "\" has no " + name);
  // A component that a part made and a "set" line changes has two entries. Values are read in this
  // order, so those of the outer file come last.
  _unfinished.push_back({&thing, &line, component, kind});
}

std::vector<SceneObject*> ThingBuilder::Nearest(SceneObject& from, std::string_view path) {
  if (path == ".") return {&from};
  // The root counts as its own parent, so this path can't lead out of the tree being built.
  if (path == "..") return {&from == _root ? _root : from.Parent()};
  // Lets the work run out without more searching; Guarded then throws because of the same count.
  if (_steps > MostSteps) return {};
  std::vector<SceneObject*> found = _names->Nearest(from, path, _steps);
  for (const SceneObject* object : found) _steps += object->Components().size();
  return found;
}

void ThingBuilder::SetValues(std::size_t component) {
  const auto& [from, line, target, kind] = _unfinished[component];
  kind->Table->Read(
      kind->Cast(target), *line,
      [&](std::string_view path) {
        const std::vector<SceneObject*> found = Nearest(*target->Owner(), path);
        // After an omission the missing name need not be a mistake in the file. Otherwise the
        // table receives null.
        if (found.empty() && _isIncomplete) throw LeftOut();
        return found.empty() ? nullptr : found[0];
      },
      [&](const std::string& name, const std::string& text) {
        if (name != "enabled") return SetElement(component, name, text);
        bool isEnabled = true;
        if (!ReadTuned(text, isEnabled)) return false;
        target->SetEnabled(isEnabled);
        return true;
      });
}

bool ThingBuilder::SetElement(std::size_t component, const std::string& name,
                              const std::string& text) {
  Component& target = *_unfinished[component].Target;
  const auto found = std::ranges::find(target.Elements(), name, &ElementBase::Name);
  if (found == target.Elements().end()) return false;
  ElementBase& element = **found;
  if (IsValue(element)) return element.SetValue(text);
  // For "a;b" both paths have to link, each to the first object in tree order that fits.
  return std::ranges::all_of(SplitTuned(text, ';'), [&](std::string_view path) {
    const std::vector<SceneObject*> named = Nearest(*target.Owner(), path);
    // Passed over for now; if the element stays unlinked, LinkElements searches by the element's
    // own name.
    if (named.empty() && _isIncomplete) return true;
    return std::ranges::any_of(
        named, [&](SceneObject* object) { return Link(component, element, *object); });
  });
}

bool ThingBuilder::Link(std::size_t component, ElementBase& element, SceneObject& part) {
  const bool isTaken = element.Link(part);
  // Lets LinkAll come back to this component when another on that object is destroyed.
  if (isTaken) _users[&part].push_back(component);
  return isTaken;
}

bool ThingBuilder::LinkElements(std::size_t component) {
  const auto& [from, line, target, kind] = _unfinished[component];
  _steps += target->Elements().size();
  for (ElementBase* element : target->Elements()) {
    // On a later visit a linked part may be gone. Dropping it first lets the element look for
    // another.
    element->DropGone();
    if (element->IsLinked()) continue;
    // A list takes all that fit, a single element the last.
    SceneObject* fitting = nullptr;
    for (SceneObject* object : Nearest(*target->Owner(), element->Name())) {
      if (Link(component, *element, *object)) fitting = object;
    }
    // An object may have been taken without the element counting as linked; the last that fitted
    // is then given once more. The loop has already entered it in _users.
    if (fitting && !element->IsLinked()) element->Link(*fitting);
    if (element->IsLinked() || element->IsOptional()) continue;
    // LinkAll destroys the component either way, but only without an omission is the lack told as
    // a fault.
    if (_isIncomplete) return false;
    throw line->Error(kind->Name + " has no part \"" + element->Name() + "\" of the right kind");
  }
  return true;
}

}  // namespace Zorvan
