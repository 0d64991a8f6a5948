#pragma once

#include <string>
#include <vector>

namespace Zorvan {

class City;

// What a host has got wrong, each with its file and line: rows that the city can't read and leaves out,
// those that lead nowhere, by city/masterdata/references.txt, tables that nobody reads, and films and
// notices that apps can't show.
std::vector<std::string> MistakesInTables(const City& city);

}  // namespace Zorvan
