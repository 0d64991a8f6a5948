#include "city/relay/RelayTickets.h"

#include "city/relay/RelayMember.h"
#include "engine/realtime/protocol/Knock.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

constexpr double LifeSeconds = 30;
constexpr int MostOfOneUser = 8;

}  // namespace

std::string RelayTickets::Issue(Admission admission, double now) {
  DropExpired(now);
  const auto isOfUser = [&](const Ticket& other) {
    return other.Admitted.Who.UserId == admission.Who.UserId;
  };
  if (std::ranges::count_if(_tickets, isOfUser) >= MostOfOneUser) {
    Take(std::ranges::find_if(_tickets, isOfUser));
  }
  std::string ticket = Sha256Hex(RandomBytes(32));
  const std::string hash = Sha256Hex(ticket);
  _tickets.push_back({hash, KnockOf(hash), now, std::move(admission)});
  _knocks[KnockOf(hash)] = &_tickets.back();
  return ticket;
}

Admission RelayTickets::Redeem(const std::string& ticket, RelayService service, double now) {
  const auto found = std::ranges::find(_tickets, Sha256Hex(ticket), &Ticket::Hash);
  if (found == _tickets.end()) throw RelayRefusal(SessionShutdownReason::InvalidAuthentication);
  const Ticket used = Take(found);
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
  for (Ticket& ticket : _tickets) {
    if (ticket.Admitted.IsOfSameVisit(admission)) ticket.Admitted.Renew(admission);
  }
}

void RelayTickets::Revoke(const Admission& admission) {
  for (auto ticket = _tickets.begin(); ticket != _tickets.end();) {
    const auto one = ticket++;
    if (one->Admitted.IsOfSameVisit(admission)) Take(one);
  }
}

const Admission* RelayTickets::WhoKnocks(std::uint32_t knock, double now) const {
  const auto issued = _knocks.find(knock);
  const bool isOut = issued != _knocks.end() && now - issued->second->IssuedAt <= LifeSeconds;
  return isOut ? &issued->second->Admitted : nullptr;
}

void RelayTickets::DropExpired(double now) {
  while (!_tickets.empty() && now - _tickets.front().IssuedAt > LifeSeconds) Take(_tickets.begin());
}

RelayTickets::Ticket RelayTickets::Take(std::list<Ticket>::iterator ticket) {
  Ticket taken = std::move(*ticket);
  _tickets.erase(ticket);
  _knocks.erase(taken.Knock);
  return taken;
}

}  // namespace Zorvan
