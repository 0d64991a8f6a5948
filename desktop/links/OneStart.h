#pragma once

#include <string>

namespace Zorvan {

class LinkInbox;

// Lets one app at a time use a phone's folder: two would each write what they know over what the
// other has learnt. A second start brings the first one's window to the front.
class OneStart {
 public:
  explicit OneStart(const std::string& phoneFolder);
  // Another start may have the folder from here on.
  ~OneStart();
  OneStart(const OneStart&) = delete;

  // False when another app runs in this folder.
  bool IsFirst() const { return _isFirst; }
  // For some seconds at most: until the first app listens, or has ended, and this one is the first.
  void WaitForFirst();
  // Killed, the first one still holds its folder for a moment: true when it has let go of it.
  bool OutlivesFirst();
  // Tells later starts where this app listens.
  void ListenAt(const LinkInbox& inbox) const;
  // Its window has closed.
  void StopListening() const;
  // False when the first app does not listen.
  bool RaiseFirst() const;

 private:
  void Claim();
  void ClaimLater();
  bool IsListening() const;

  int _file = -1;
  bool _isFirst = true;
};

}  // namespace Zorvan
