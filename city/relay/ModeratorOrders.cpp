/*
 * Keeps what moderators' orders leave behind, by visit and user. Note records an order and sweeps
 * out entries that no longer matter, while the questions look up without adding any. Note and
 * IsBarred must be given times of the same clock.
 */
#include "city/relay/ModeratorOrders.h"

#include "app/realtime/chat/CommandCodes.h"

namespace Zorvan {

namespace {

constexpr double BarSeconds = 60;

}  // namespace

void ModeratorOrders::Note(const std::string& visit, const std::string& userId,
                           ChatRules::Order::Kind order, double now) {
  // The sweep has to come before the new entry, which begins unmuted with BarredUntil at 0 and
  // could be swept at once.
  std::erase_if(_standings, [now](const auto& entry) {
    return !entry.second.IsMuted && entry.second.BarredUntil < now;
  });
  Standing& standing = _standings[{visit, userId}];
  if (order == ChatRules::Order::Kind::Kick) {
    // A kick at 100 bars until 160, and at 160 the user may come back. A mute stays beside it.
    standing.BarredUntil = now + BarSeconds;
  } else {
    // Whatever is neither a kick nor a mute ends the mute, so a Find must not be passed here.
    standing.IsMuted = order == ChatRules::Order::Kind::Mute;
  }
}

void ModeratorOrders::EndMutes(const std::string& visit, const std::string& target) {
  for (auto& [who, standing] : _standings) {
    if (who.first == visit && (target == CommandCodes::Everybody || target == who.second))
      standing.IsMuted = false;
  }
}

// Bars are left out, so they don't outlast a restart.
std::vector<RelayMemory::Mute> ModeratorOrders::Mutes() const {
  std::vector<RelayMemory::Mute> mutes;
  for (const auto& [who, standing] : _standings) {
    if (standing.IsMuted) mutes.push_back({who.first, who.second});
  }
  return mutes;
}

bool ModeratorOrders::IsMuted(const std::string& visit, const std::string& userId) const {
  const Standing* standing = Find(visit, userId);
  return standing && standing->IsMuted;
}

bool ModeratorOrders::IsBarred(const std::string& visit, const std::string& userId,
                               double now) const {
  const Standing* standing = Find(visit, userId);
  return standing && now < standing->BarredUntil;
}

const ModeratorOrders::Standing* ModeratorOrders::Find(const std::string& visit,
                                                       const std::string& userId) const {
  const auto found = _standings.find({visit, userId});
  return found == _standings.end() ? nullptr : &found->second;
}

}  // namespace Zorvan
