#pragma once

#include <cstdint>
#include <list>
#include <string>
#include <unordered_map>
#include <vector>

#include "city/relay/Admission.h"

namespace Zorvan {

// The tickets that are out. Each is good once, for half a minute.
class RelayTickets {
 public:
  std::string Issue(Admission admission, double now);
  // Throws RelayRefusal for one that is unknown, used, too old or for another service.
  Admission Redeem(const std::string& ticket, RelayService service, double now);
  // Those that the tickets stand for. What the city thinks of them by now holds, not what it
  // thought when it gave the ticket. One that has run out stands for nobody. They hold until the tickets
  // change: there may be thousands, too many to copy for each question.
  std::vector<const Admission*> Admissions(double now) const;
  void Renew(const Admission& admission);
  void Revoke(const Admission& admission);
  // Who knocks like this; none if nobody can have a ticket for it.
  const Admission* WhoKnocks(std::uint32_t knock, double now) const;

 private:
  struct Ticket {
    // Only its hash is kept and compared, so the time of a comparison gives nothing away.
    std::string Hash;
    std::uint32_t Knock;
    double IssuedAt;
    Admission Admitted;
  };

  using Place = std::list<Ticket>::iterator;

  // A few at most, oldest first.
  std::vector<Place> OfUser(const std::string& userId) const;
  void DropExpired(double now);
  Ticket Take(Place ticket);

  // Oldest first. There may be thousands, and each call and each knock asks for one of them.
  std::list<Ticket> _tickets;
  std::unordered_multimap<std::uint32_t, Place> _knocks;
  std::unordered_map<std::string, std::vector<Place>> _users;
};

}  // namespace Zorvan
