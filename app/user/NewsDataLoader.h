#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// The ids of the notices that the user has read, kept on this device. What can't be read is no
// marks.
namespace Zorvan::NewsDataLoader {

using ReadMarks = std::vector<std::int64_t>;

// Begins the file where there is none.
ReadMarks LoadLocalData();
// Empty without a file.
std::string LoadLocalRawData();
ReadMarks ParseData(const std::string& text);
ReadMarks InitData();
void LocalDataSave(const ReadMarks& marks);
// Also empties the cache.
void ClearLocalData();

// What the news dialog and its rows work on; none until they have loaded it.
std::optional<ReadMarks>& Cache();

}  // namespace Zorvan::NewsDataLoader
