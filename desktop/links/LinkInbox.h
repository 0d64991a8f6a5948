#pragma once

#include <optional>
#include <string>

namespace Zorvan {

// How a link gets from the command line to an app that runs already: each app has a socket in a
// folder that only its user can enter.
class LinkInbox {
 public:
  LinkInbox(const std::string& folder, const std::string& cityUrl);
  ~LinkInbox();
  LinkInbox(const LinkInbox&) = delete;

  // Does not wait.
  std::optional<std::string> Take() const;

  // To an app in that city, or with no city to any. False when none is running.
  static bool HandOver(const std::string& folder, const std::string& cityUrl,
                       const std::string& link);

 private:
  std::string _path;
  int _socket = -1;
};

}  // namespace Zorvan
