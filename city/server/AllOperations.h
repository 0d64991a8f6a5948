#pragma once

#include <vector>

namespace Zorvan {

struct OperationInfo;

// Every operation of the web API. OperationInfo::All() alone holds only those whose headers some
// linked file includes; this sees to it that they all are.
const std::vector<const OperationInfo*>& AllOperations();

}  // namespace Zorvan
