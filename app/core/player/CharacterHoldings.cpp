/*
 * Keeps track of the current CharacterHoldings: each new object puts its address into a shared
 * slot.
 */
#include "app/core/player/CharacterHoldings.h"

#include "engine/core/AppStatic.h"
#include "engine/core/Object.h"

namespace Zorvan {

namespace {

const AppStatic<std::shared_ptr<CharacterHoldings*>> Selected{
    [] { return std::make_shared<CharacterHoldings*>(nullptr); }};

}  // namespace

CharacterHoldings::CharacterHoldings() : _current(*Selected) {
  *_current = this;
}

CharacterHoldings::~CharacterHoldings() {
  // A newer object may have taken the slot already, and its entry must survive this one.
  if (*_current == this) *_current = nullptr;
}

CharacterHoldings& CharacterHoldings::Current() {
  CharacterHoldings* current = **Selected;
  // Callers get a reference, so having none is an exception rather than null.
  if (!current) throw MissingObjectError();
  return *current;
}

}  // namespace Zorvan
