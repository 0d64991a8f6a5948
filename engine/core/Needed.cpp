/*
 * Turns a missing part into an exception that names the types, and can first destroy the component
 * that needs it.
 */
#include "engine/core/Needed.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

#include "engine/core/Cancel.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

std::string NameOf(const std::type_info& type) {
  // The demangled name comes from malloc, hence free; on failure it is null and the raw name
  // serves.
  const std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  return name ? name.get() : type.name();
}

}  // namespace

void ThrowMissing(const std::type_info& part) {
  throw MissingPartError("there is no " + NameOf(part) + " where one is needed");
}

void LeaveOut(const Component& whoNeedsIt, const std::type_info& part) {
  // Its last hooks may ask again.
  if (whoNeedsIt.IsDestroyed()) throw Canceled();
  SceneObject& object = *whoNeedsIt.Owner();
  const std::string message =
      "\"" + object.Name() + "\" has no " + NameOf(part) + " for its " + NameOf(typeid(whoNeedsIt));
  // Walks a copy, as Destroy erases from the owner's list. The search also yields the non-const
  // pointer that Destroy takes.
  for (Component* component : std::vector(object.Components())) {
    if (component == &whoNeedsIt) Destroy(component);
  }
  throw MissingPartError(message);
}

}  // namespace Zorvan
