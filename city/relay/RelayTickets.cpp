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
    _tickets.erase(std::ranges::find_if(_tickets, isOfUser));
  }
  std::string ticket = Sha256Hex(RandomBytes(32));
  const std::string hash = Sha256Hex(ticket);
  _tickets.push_back({hash, KnockOf(hash), now, std::move(admission)});
  return ticket;
}

Admission RelayTickets::Redeem(const std::string& ticket, RelayService service, double now) {
  const auto found = std::ranges::find(_tickets, Sha256Hex(ticket), &Ticket::Hash);
  if (found == _tickets.end()) throw RelayRefusal(SessionShutdownReason::InvalidAuthentication);
  const Ticket used = std::move(*found);
  _tickets.erase(found);
  if (now - used.IssuedAt > LifeSeconds) {
    throw RelayRefusal(SessionShutdownReason::AuthenticationTicketExpired);
  }
  if (used.Admitted.Service != service) {
    throw RelayRefusal(SessionShutdownReason::InvalidAuthentication);
  }
  return used.Admitted;
}

std::vector<Admission> RelayTickets::Admissions(double now) const {
  std::vector<Admission> admissions;
  for (const Ticket& ticket : _tickets) {
    if (now - ticket.IssuedAt <= LifeSeconds) admissions.push_back(ticket.Admitted);
  }
  return admissions;
}

void RelayTickets::Renew(const Admission& admission) {
  for (Ticket& ticket : _tickets) {
    if (ticket.Admitted.IsOfSameVisit(admission)) ticket.Admitted = admission;
  }
}

void RelayTickets::Revoke(const Admission& admission) {
  _tickets.remove_if(
      [&](const Ticket& ticket) { return ticket.Admitted.IsOfSameVisit(admission); });
}

bool RelayTickets::IsOut(std::uint32_t knock, double now) const {
  return std::ranges::any_of(_tickets, [&](const Ticket& ticket) {
    return ticket.Knock == knock && now - ticket.IssuedAt <= LifeSeconds;
  });
}

void RelayTickets::DropExpired(double now) {
  while (!_tickets.empty() && now - _tickets.front().IssuedAt > LifeSeconds) _tickets.pop_front();
}

}  // namespace Zorvan
