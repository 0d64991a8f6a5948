#pragma once

#include <string>

namespace Zorvan {

class Database;

// What a host asks of the city's database, also while the city is open.
class HostDesk {
 public:
  // Throws std::runtime_error when another version of the city has written it.
  explicit HostDesk(Database& db);

  // Those of a month, the latest last. Whatever members wrote stands behind a bar, so that nobody can
  // write a report that was never made; and who reports without end hides none of the others'.
  std::string Reports() const;
  // For somebody who has forgotten theirs, by the name as they say it. Tells the host. Throws
  // std::runtime_error when nobody has it.
  std::string GivePassword(const std::string& name) const;

 private:
  Database& _db;
};

}  // namespace Zorvan
