#pragma once

#include <map>
#include <string>
#include <utility>

#include "city/relay/ChatRules.h"
#include "city/relay/RelayMemory.h"

namespace Zorvan {

// Whom the moderators of a place have muted or sent out of it, also when they come back. The visit
// is that of the Admission.
class ModeratorOrders {
 public:
  void Note(const std::string& visit, const std::string& userId, ChatRules::Order::Kind order,
            double now);
  // Of a user or of everybody, also of those who are not there.
  void EndMutes(const std::string& visit, const std::string& target);
  std::vector<RelayMemory::Mute> Mutes() const;
  bool IsMuted(const std::string& visit, const std::string& userId) const;
  // For a while after having been sent out.
  bool IsBarred(const std::string& visit, const std::string& userId, double now) const;

 private:
  struct Standing {
    bool IsMuted = false;
    double BarredUntil = 0;
  };

  const Standing* Find(const std::string& visit, const std::string& userId) const;

  // By visit and user.
  std::map<std::pair<std::string, std::string>, Standing> _standings;
};

}  // namespace Zorvan
