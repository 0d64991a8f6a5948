/*
 * Holds the one set of subjects that publishers and listeners share.
 */
#include "app/api/facade/AnsweredState.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

AnsweredState& AnsweredState::Current() {
  static const AppStatic<AnsweredState> state;
  return *state;
}

}  // namespace Zorvan
