/*
 * Keeps the app's component kinds in two maps, one searched by name and one by the component's
 * dynamic type.
 */
#include "engine/scene/ComponentKinds.h"

#include "engine/core/AppStatic.h"
#include "engine/scene/EngineKinds.h"

namespace Zorvan {

ComponentKinds& ComponentKinds::Current() {
  static AppStatic<ComponentKinds> kinds;
  // The flag is set before the engine's kinds are added, because adding them comes back through
  // here and would otherwise never end.
  if (!std::exchange(kinds->_hasEngineKinds, true)) AddEngineKinds();
  return *kinds;
}

void ComponentKinds::Add(std::type_index type, Kind kind) {
  _byName.insert_or_assign(kind.Name, kind);
  _byType.insert_or_assign(type, std::move(kind));
}

const ComponentKinds::Kind* ComponentKinds::Find(std::string_view name) {
  const auto& kinds = Current()._byName;
  const auto found = kinds.find(name);
  return found == kinds.end() ? nullptr : &found->second;
}

const ComponentKinds::Kind* ComponentKinds::Of(const Component& component) {
  const auto& kinds = Current()._byType;
  const auto found = kinds.find(typeid(component));
  return found == kinds.end() ? nullptr : &found->second;
}

}  // namespace Zorvan
