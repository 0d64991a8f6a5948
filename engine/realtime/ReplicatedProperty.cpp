/*
 * Ties a declared property to its behaviour and, through that, to the state of the object. Store
 * goes through here: it checks spawn, size and authority, encodes into Scratch, and hands the
 * bytes to Commit.
 */
#include "engine/realtime/ReplicatedProperty.h"

#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedState.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

bool FitsCapacity(std::string_view text, std::size_t capacity) {
  return Utf8::Utf16Length(text) <= capacity;
}

ReplicatedProperty::ReplicatedProperty(ReplicatedBehaviour* owner, const char* name, int slotCount)
    : _owner(owner), _name(name), _slotCount(slotCount) {
  // Registration follows construction, which for members is the order of declaration.
  owner->_properties.push_back(this);
}

void ReplicatedProperty::RequireSpawned() const {
  if (_owner->IsSpawned()) return;
  throw std::logic_error(std::string("Error when accessing ") + _name +
                         ": networked properties exist only while their object is spawned.");
}

void ReplicatedProperty::RequireUnspawned() const {
  if (_owner->IsSpawned()) throw std::logic_error(std::string(_name) + " has its first value");
}

void ReplicatedProperty::RequireFit(bool fits) const {
  if (!fits) throw std::length_error(std::string("the value is too large for ") + _name);
}

bool ReplicatedProperty::HasAuthority() const {
  return _owner->HasStateAuthority();
}

double ReplicatedProperty::ShownTime() const {
  return _owner->_object->State().ShownTime();
}

// One buffer for the whole object: its content lasts only until the next call.
std::string& ReplicatedProperty::Scratch() const {
  return _owner->_object->State().Scratch();
}

// Turns the property's own slot number into the object's; _firstSlot is set by the ReplicatedState
// constructor.
bool ReplicatedProperty::Commit(int slot, const std::string& bytes) {
  return _owner->_object->State().Write(_firstSlot + slot, bytes);
}

}  // namespace Zorvan
