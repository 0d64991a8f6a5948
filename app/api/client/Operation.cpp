/*
 * Keeps the list inside a function, so it is built before the first static Operation adds itself,
 * whatever the order of initialization.
 */
#include "app/api/client/Operation.h"

namespace Zorvan {

std::vector<const OperationInfo*>& OperationInfo::All() {
  static std::vector<const OperationInfo*> operations;
  return operations;
}

}  // namespace Zorvan
