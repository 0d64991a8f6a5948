#pragma once

#include <string>

namespace Zorvan {

// Where apps keep their files that have no folder of their own. Each is locked while its process lives.
namespace TemporaryFolders {

std::string Make();
void Remove(const std::string& path);
// What apps have left that were killed. The first Make of a process does it.
void RemoveAbandoned();

}  // namespace TemporaryFolders

}  // namespace Zorvan
