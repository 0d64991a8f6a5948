#pragma once

#include <string>

namespace Zorvan {

// The files of a city's database, looked through before it opens: a copy may have been taken or put
// back in the wrong way. Those that are as the last city has left them need only a short look.
class CityFiles {
 public:
  // What a host names: the database, or a folder where it gets its usual name.
  static std::string DatabaseAt(const std::string& fileOrFolder);

  // Empty for a database in memory. Throws std::runtime_error, which says what to do, when
  // something is wrong with them.
  explicit CityFiles(std::string database);
  // The database must be closed.
  ~CityFiles();
  CityFiles(const CityFiles&) = delete;

 private:
  std::string State() const;
  void Check(const std::string& file, bool isShort) const;

  const std::string _database;
};

}  // namespace Zorvan
