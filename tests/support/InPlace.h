/*
 * Keeps a user in a relay session without running an app. InArea gets a ticket through TicketTo,
 * which asks the city's HTTP handler directly, then sends the join packet over a link of its own.
 * The link is reported closed when the object is destroyed, so the stay lasts as long as the
 * object.
 */
#pragma once

#include "app/realtime/session/PlaceName.h"
#include "city/relay/Relay.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/realtime/protocol/TicketRecords.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

// As an app that goes to a place.
inline std::string TicketTo(City& city, const TestCity::Client& user, const std::string& place) {
  RelayTicketRequest request{.Protocol = RelayLimits::ProtocolVersion};
  request.PostData.Add({"accessToken", user.Token});
  request.PostData.Add({"caller", "ROZIDA"});
  request.PostData.Add({"sessionName", place});
  const HttpResponse answer = city.Handle({.Method = "POST",
                                           .Url = std::string("http://city.test") + RelayTicketPath,
                                           .Body = ToJson(request)});
  EXPECT_EQ(answer.Status, 200) << answer.Body;
  // After a refusal the test has already failed but goes on with an empty ticket, as the body need
  // not be a ticket response.
  return answer.Status == 200 ? FromJson<RelayTicketResponse>(answer.Body).Ticket.Str() : "";
}

// Keeps somebody in an area, or in another place, as far as the relay can see.
class InArea {
 public:
  InArea(City& city, const TestCity::Client& user, std::int32_t area)
      : InArea(city, user, PlaceName(PlaceKind::Area, area).ToString()) {}
  InArea(City& city, const TestCity::Client& user, const std::string& place)
      : _listener(city.Relay().Accept(std::make_shared<Link>())) {
    _listener->OnPacket(Messages::Encode(
        Messages::JoinSession{.Ticket = TicketTo(city, user, place), .Name = place}));
  }
  ~InArea() { _listener->OnClosed(); }
  // A copy would report the same link closed a second time.
  InArea(const InArea&) = delete;

 private:
  // Drops whatever the relay sends, since these tests only need somebody to be there.
  struct Link : RelayLink {
    void Send(std::string, Delivery) override {}
    void Close() override {}
    double RoundTrip() const override { return 0; }
  };

  const std::shared_ptr<ILinkListener> _listener;
};

}  // namespace Zorvan
