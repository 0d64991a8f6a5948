/*
 * Writes the wire layout as text: for messages by unfolding both variants, for templates by
 * walking the behaviours of an instance of each. Order is part of the text, so moving a member
 * changes it just as a new type does.
 */
#include "engine/realtime/SharedLayout.h"

#include <typeinfo>

#include "engine/core/SceneObject.h"
#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/realtime/protocol/WireType.h"

namespace Zorvan {

namespace {

// The pointer only carries the variant's type and is never read, so null will do. What typeid
// names a type is up to the compiler, so texts from different compilers may differ for the same
// layout.
template <class... T>
std::string LinesOf(const std::variant<T...>*) {
  // Two messages of one kind must not change places unnoticed either.
  return (("  " + std::string(typeid(T).name()) + WireType<T>::Name() + "\n") + ...);
}

}  // namespace

std::string SharedLayout::OfMessages() {
  return "To the relay\n" + LinesOf(static_cast<const Messages::ToRelay*>(nullptr)) +
         "From the relay\n" + LinesOf(static_cast<const Messages::FromRelay*>(nullptr));
}

std::string SharedLayout::OfTemplates() {
  std::string layout;
  for (const std::string& key : ReplicatedTemplates::Keys()) {
    // Properties and calls are listed by live behaviours, so each template is instantiated for its
    // listing and destroyed afterwards.
    SceneObject* object = ReplicatedTemplates::Instantiate(key)->Owner();
    layout += key + "\n";
    for (const ReplicatedBehaviour* behaviour : object->AllInChildren<ReplicatedBehaviour>(true)) {
      for (const ReplicatedProperty* property : behaviour->_properties) {
        layout += "  " + std::string(property->_name) + " " + property->TypeOfSlots();
        // A property of 3 slots ends in " x3", one of a single slot has no suffix.
        if (property->_slotCount != 1) layout += " x" + std::to_string(property->_slotCount);
        layout += "\n";
      }
      layout += Of(*behaviour);
    }
    Destroy(object);
  }
  return layout;
}

std::string SharedLayout::Of(const SessionBehaviour& behaviour) {
  std::string layout;
  for (const RpcBase* call : behaviour._calls)
    layout += "  " + std::string(call->Name()) + call->TypeOfArguments() + "\n";
  return layout;
}

}  // namespace Zorvan
