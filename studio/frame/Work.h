#pragma once

#include <functional>
#include <map>
#include <source_location>
#include <string>
#include <vector>

#include "studio/frame/Dice.h"

namespace Zorvan::Studio {

// One piece of art while it is being made. Paths begin with the bundle:
// "Room/interior/chair.model".
//
//   const Commission chair("room/chair", [](Work& work) {
//     work.Write("Room/interior/chair.model", ...);
//   });
class Work {
 public:
  Work(std::string name, std::string folder);

  const std::string& Name() const { return _name; }
  // The files reach the folder together, once the work has succeeded.
  void Write(const std::string& path, std::string bytes);
  // A file of this work, or of one that it comes after. Throws when there is none.
  std::string Read(const std::string& path) const;
  const std::map<std::string, std::string>& Files() const { return _files; }
  const std::string& Folder() const { return _folder; }

  Dice Roll;  // seeded by the name, so that no other work's edit reshuffles this one

 private:
  std::string _name;
  std::string _folder;
  std::map<std::string, std::string> _files;
};

struct WorkOrder {
  std::string Name;
  std::function<void(Work&)> Make;
  std::vector<std::string> After;  // the names of the works whose files it reads
  std::string SourceFile;          // it is made again when this, or what this includes, changes
};

// A constant of this type in any source file of the studio puts a work on the studio's list.
struct Commission {
  Commission(std::string name, std::function<void(Work&)> make, std::vector<std::string> after = {},
             std::source_location where = std::source_location::current())
      : Commission(std::move(name), std::move(make), std::move(after), where.file_name()) {}
  Commission(std::string name, std::function<void(Work&)> make, std::vector<std::string> after,
             std::string sourceFile);

  static const std::vector<WorkOrder>& All();
};

}  // namespace Zorvan::Studio
