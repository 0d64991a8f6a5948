#pragma once

#include <cstdint>
#include <vector>

// The notices that the user has read.
namespace Zorvan::NewsDataLoader {

std::vector<std::int64_t> LoadLocalData();
void LocalDataSave(const std::vector<std::int64_t>& noticeIds);
void ClearLocalData();

}  // namespace Zorvan::NewsDataLoader
