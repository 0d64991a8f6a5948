#pragma once

// The components that scenes and things may name, and that a clone brings along.
//
//   ComponentKinds::Add<Portal>("Portal");   // its TUNED and ELEMENT members need no more
//   ComponentKinds::Add<Light>("Light").Field("range", &Light::Range);   // see Fields.h

#include <map>
#include <typeindex>

#include "engine/scene/Fields.h"

namespace Zorvan {

class ComponentKinds {
 public:
  struct Kind {
    std::string Name;
    Component* (*Make)(SceneObject& object);
    // The component as the class that the fields are of; none when it is no such one.
    void* (*Cast)(Component* component);
    std::shared_ptr<const FieldTable> Table;
  };

  // For the current app. A later kind of the same name wins.
  template <class T>
  static Fields<T> Add(std::string name) {
    const Fields<T> fields;
    Current().Add(typeid(T),
                  {std::move(name), [](SceneObject& object) { return AddPart<T>(object); },
                   [](Component* component) -> void* { return dynamic_cast<T*>(component); },
                   fields.Table()});
    return fields;
  }

  using ByName = std::map<std::string, Kind, std::less<>>;
  // Those of the engine are always there.
  static const ByName& All() { return Current()._byName; }
  static const Kind* Find(std::string_view name);
  static const Kind* Of(const Component& component);

 private:
  static ComponentKinds& Current();
  void Add(std::type_index type, Kind kind);

  ByName _byName;
  std::map<std::type_index, Kind> _byType;
  bool _hasEngineKinds = false;
};

}  // namespace Zorvan
