#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Zorvan {

// How a link gets from the command line to an app that runs already: each app has a socket in a
// folder that only its user can enter.
class LinkInbox {
 public:
  LinkInbox(const std::string& folder, const std::string& cityUrl);
  ~LinkInbox();
  LinkInbox(const LinkInbox&) = delete;

  const std::string& Path() const { return _path; }
  // Does not wait. An empty link only wants to see the app.
  std::optional<std::string> Take() const;

  // To the first app whose city is the right one. False when none such is running.
  static bool HandOver(const std::string& folder, const std::string& link,
                       const std::function<bool(const std::string& cityUrl)>& isRightCity);
  // Where the running apps are.
  static std::vector<std::string> Cities(const std::string& folder);
  // Asks the app with this inbox to come to the front. False when it has ended.
  static bool Raise(const std::string& path);

 private:
  std::string _path;
  int _socket = -1;
};

}  // namespace Zorvan
