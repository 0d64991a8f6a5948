#pragma once

#include <string>
#include <thread>

namespace Zorvan {

class OperatorLog;

// Brings what SQLite has noted in its log into the database's files, each second until it is
// destroyed. Otherwise some call has to wait for the disk.
std::jthread BeginCheckpoints(const std::string& databasePath, OperatorLog& log);

}  // namespace Zorvan
