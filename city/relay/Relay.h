#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "city/relay/ModeratorOrders.h"
#include "city/relay/ReadingQueue.h"
#include "city/relay/RelayChat.h"
#include "city/relay/RelayLobbies.h"
#include "city/relay/RelayTickets.h"

namespace Zorvan {

// Where apps meet: sessions, voices and chat, over whatever transport brings it connections. It
// knows a user only by the ticket that the city gave. Any thread may call.
class Relay : public IRelayHost, public std::enable_shared_from_this<Relay> {
 public:
  explicit Relay(ChatRules rules) : _rules(std::move(rules)) {}

  std::string IssueTicket(Admission admission);
  // Of everybody who is connected, and then of those who have a ticket.
  std::vector<Admission> Admissions() const;
  // Each visit once, for the city thinks alike of all that a user has there. What somebody kept
  // since they came counts more than a new ticket, which knows nothing of it.
  std::vector<Admission> Visits() const;
  // What the city vouches for and allows has changed, for a user at a place.
  void Renew(const Admission& admission);
  // Ends a user's connections to a place, and takes back the tickets.
  void SendAway(const Admission& admission, SessionShutdownReason reason);
  // As an order to leave does, so that the moderator's app can tell them why.
  void Expel(const Admission& admission);
  // What the city says of a place holds there: its sessions go on under the new value, and those who
  // still ask for another one find them.
  void Declare(const std::string& place, const std::string& property, const SessionProperty& value);
  // Lets somebody who is connected tell the others of a gift, once.
  void ConfirmGift(const std::string& giverUserId, const std::string& receiverUserId,
                   std::int32_t masterItemId, std::int64_t giftId);
  // The same for how their song went. A song can be told again only while that has not been shown.
  void ConfirmSongResult(const std::string& userId, const std::string& singingId, bool isNew,
                         const SharedSongResult& result);
  // The city speaks on a channel, with all rights and without a sender.
  void Announce(const std::string& channel, const std::string& text);
  // For the relay that comes after a restart.
  RelayMemory Memory() const;
  void Restore(const RelayMemory& memory);
  // Ends every connection, as a restart does.
  void DropAll();
  std::size_t ConnectionCount() const;
  // A user's room, or on the way there. Closing the app does not close it, and a guest finds nobody to
  // join then.
  bool IsSomebodyIn(const std::string& roomId) const;
  // For whoever asks about many: each place where somebody is, or on the way in, with the number whom one
  // sees there.
  std::map<std::string, int> PeopleByPlace() const;
  // The characters whom others meet in the sessions there, each once.
  std::set<std::string> PeopleSeenAt(const std::string& place) const;
  // What this user wrote where the reader is.
  std::vector<std::string> LinesOf(const std::string& userId,
                                   const std::string& readerUserId) const;
  // In a session there, or out of it for less than a minute: the line may have been lost. A ticket
  // alone brings nobody anywhere.
  bool IsIn(const std::string& place, const std::string& characterId) const;
  // The place of the character's session, or of one that ended so few seconds ago: they may be on
  // their way, or have lost the line. Empty for nobody here.
  std::string PlaceOf(const std::string& characterId, double seconds) const;

  // The UDP port that apps are told; 0 while there is none.
  std::atomic<int> Port = 0;

  std::optional<std::string> WhoKnocks(std::uint32_t knock) override;
  std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink> link) override;
  void Advance(double seconds) override;

 private:
  class Listener;

  // A packet, or the end of the connection.
  void Hear(const std::shared_ptr<RelayMember>& member, std::optional<std::string_view> packet);
  void ReadOn();
  void Read(RelayMember& member, std::optional<std::string_view> packet);
  void Receive(RelayMember& member, std::string_view packet);
  bool IsWithinRate(RelayMember& member, const Messages::ToRelay& message, std::size_t bytes);
  void Dispatch(RelayMember& member, Messages::ToRelay& message);
  void Admit(RelayMember& member, const std::string& ticket, RelayService service);
  // Of this visit, each connection of the user's.
  std::vector<RelayMember*> MembersOf(const Admission& visit) const;
  std::vector<std::shared_ptr<RelayMember>> PeopleAround(const RelayMember& member) const;
  void Obey(const RelayMember& moderator, const ChatRules::Order& order);
  void TellWhoIsThere(const RelayMember& moderator, const std::string& channel,
                      const std::string& target) const;
  void EndVisit(const Admission& admission, SessionShutdownReason reason, double seconds);
  void Refuse(RelayMember& member, SessionShutdownReason reason);
  void Drop(RelayMember& member);
  void ListGameMasters();
  void DropWhoseTimeIsUp();

  void On(RelayMember& member, Messages::EnterLobby& request);
  void On(RelayMember& member, Messages::JoinSession& request);
  void On(RelayMember& member, Messages::JoinVoice& request);
  void On(RelayMember& member, Messages::ConnectChat& request);
  void On(RelayMember& member, Messages::ChatLine& line);

  mutable std::mutex _mutex;
  const ChatRules _rules;
  // Since the transport last had its turn.
  std::size_t _bytesToSend = 0;
  ReadingQueue _unread;
  std::vector<std::shared_ptr<RelayMember>> _members;
  std::map<std::string, std::shared_ptr<RelayAccount>> _accounts;
  // By character and place, when they have left.
  std::map<std::pair<std::string, std::string>, double> _departures;
  ModeratorOrders _orders;
  RelayTickets _tickets;
  RelayLobbies _lobbies{_rules};
  RelayChat _chat{_rules};
  double _now = 0;
  double _lastTick = 0;
  double _nextTick = 0;
};

}  // namespace Zorvan
