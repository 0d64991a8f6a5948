/*
 * Hands out one-time tickets and turns each back into the admission it was issued for. The tickets
 * lie in one list in order of issue, and two indexes, by knock and by user, hold iterators into
 * it. Issue fills all three and Take empties all three, so a ticket must enter and leave through
 * them. Only Issue clears out old tickets, so the readers check the age themselves.
 */
#include "city/relay/RelayTickets.h"

#include <algorithm>

#include "city/relay/RelayMember.h"
#include "engine/realtime/protocol/Knock.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

constexpr double LifeSeconds = 30;
constexpr std::size_t MostOfOneUser = 8;

}  // namespace

std::string RelayTickets::Issue(Admission admission, double now) {
  DropExpired(now);
  // Copied first, because the admission is moved into the list below.
  const std::string user = admission.Who.UserId;
  const std::vector<Place> others = OfUser(user);
  // With eight out, a ninth pushes out the user's oldest.
  if (others.size() >= MostOfOneUser) Take(others.front());
  std::string ticket = Sha256Hex(RandomBytes(32));
  const std::string hash = Sha256Hex(ticket);
  const Place issued =
      _tickets.insert(_tickets.end(), {hash, KnockOf(hash), now, std::move(admission)});
  _knocks.emplace(issued->Knock, issued);
  _users[user].push_back(issued);
  return ticket;
}

Admission RelayTickets::Redeem(const std::string& ticket, RelayService service, double now) {
  const std::string hash = Sha256Hex(ticket);
  // Different hashes can share a knock, so it only narrows the search and the whole hash decides.
  const auto [first, end] = _knocks.equal_range(KnockOf(hash));
  const auto found =
      std::find_if(first, end, [&](const auto& entry) { return entry.second->Hash == hash; });
  if (found == end) throw RelayRefusal(SessionShutdownReason::InvalidAuthentication);
  // Taken before the checks, so a ticket that comes too late or to the wrong service is used up
  // too.
  const Ticket used = Take(found->second);
  if (now - used.IssuedAt > LifeSeconds) {
    throw RelayRefusal(SessionShutdownReason::AuthenticationTicketExpired);
  }
  if (used.Admitted.Service != service) {
    throw RelayRefusal(SessionShutdownReason::InvalidAuthentication);
  }
  return used.Admitted;
}

std::vector<const Admission*> RelayTickets::Admissions(double now) const {
  std::vector<const Admission*> admissions;
  for (const Ticket& ticket : _tickets) {
    if (now - ticket.IssuedAt <= LifeSeconds) admissions.push_back(&ticket.Admitted);
  }
  return admissions;
}

void RelayTickets::Renew(const Admission& admission) {
  for (const Place ticket : OfUser(admission.Who.UserId)) {
    if (ticket->Admitted.IsOfSameVisit(admission)) ticket->Admitted.Renew(admission);
  }
}

void RelayTickets::Revoke(const Admission& admission) {
  // OfUser returns a copy, so Take can shorten the user's own list during the loop.
  for (const Place ticket : OfUser(admission.Who.UserId)) {
    if (ticket->Admitted.IsOfSameVisit(admission)) Take(ticket);
  }
}

const Admission* RelayTickets::WhoKnocks(std::uint32_t knock, double now) const {
  const auto [first, end] = _knocks.equal_range(knock);
  const auto out = std::find_if(
      first, end, [&](const auto& entry) { return now - entry.second->IssuedAt <= LifeSeconds; });
  return out == end ? nullptr : &out->second->Admitted;
}

std::vector<RelayTickets::Place> RelayTickets::OfUser(const std::string& userId) const {
  const auto found = _users.find(userId);
  return found == _users.end() ? std::vector<Place>() : found->second;
}

// Stops at the first ticket still good, which relies on times that never run backwards. At exactly
// 30 seconds a ticket still counts.
void RelayTickets::DropExpired(double now) {
  while (!_tickets.empty() && now - _tickets.front().IssuedAt > LifeSeconds) Take(_tickets.begin());
}

RelayTickets::Ticket RelayTickets::Take(Place ticket) {
  const auto [first, end] = _knocks.equal_range(ticket->Knock);
  // Both index entries go while the ticket is still whole, since its knock and user id lead to
  // them.
  _knocks.erase(std::find_if(first, end, [&](const auto& one) { return one.second == ticket; }));
  const auto user = _users.find(ticket->Admitted.Who.UserId);
  std::erase(user->second, ticket);
  if (user->second.empty()) _users.erase(user);
  Ticket taken = std::move(*ticket);
  _tickets.erase(ticket);
  return taken;
}

}  // namespace Zorvan
