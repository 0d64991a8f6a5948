#pragma once

#include <cstdint>
#include <vector>

// The items of the emotes that the user has seen in the list; all others show as new.
namespace Zorvan::EmoteDataLoader {

// The first call makes the file, with the emotes that every user has from the start. It needs the
// master data for that.
std::vector<std::int64_t> LoadLocalData();
void LocalDataSave(const std::vector<std::int64_t>& itemIds);
void ClearLocalData();
// Also before the master data is there.
void ForgetLocalData();

}  // namespace Zorvan::EmoteDataLoader
