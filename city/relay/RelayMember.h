#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <utility>

#include "city/relay/Admission.h"
#include "city/relay/RelayAccount.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

class RelaySession;

// Something that no app of ours sends, or may not have. It ends that connection and nothing else.
struct RelayRefusal : std::exception {
  explicit RelayRefusal(SessionShutdownReason reason = SessionShutdownReason::InvalidArguments)
      : Reason(reason) {}

  SessionShutdownReason Reason;
};

inline void RefuseUnless(bool isSound) {
  if (!isSound) throw RelayRefusal();
}

// One connection, as the relay sees it.
struct RelayMember {
  void Send(const Messages::FromRelay& message) const {
    Link->Send(Messages::EncodeAnswer(message), Delivery::Reliable);
  }
  // By a moderator, the place's performer or the operator.
  bool IsMuted() const { return IsMutedHere || Admitted->IsMuted; }
  // Neither their voice nor their words reach anybody.
  bool IsSilenced() const { return IsMuted() || Departure; }
  // Everybody else is seen by those whom they hear.
  bool MayHide() const { return Admitted->IsGameMaster || IsSilenced(); }
  // One who is told why, and goes by then.
  void SendAway(double at, SessionShutdownReason reason) {
    if (!Departure || at < Departure->first) Departure = {at, reason};
  }

  std::shared_ptr<RelayLink> Link;
  double ConnectedAt = 0;
  // The relay asks for it again and again.
  std::string Address = Link->Address();
  bool IsGone = false;
  // None until it has shown a ticket.
  std::optional<Admission> Admitted;
  std::optional<std::string> Lobby;
  RelaySession* Session = nullptr;
  PlayerRef Player = NoPlayer;
  std::set<std::string> Channels;
  // Of whom the channels tell nobody.
  bool IsUnlisted = false;
  // By a moderator's order.
  bool IsMutedHere = false;
  // When the relay ends this connection, and why.
  std::optional<std::pair<double, SessionShutdownReason>> Departure;
  // See ReadingQueue.
  std::deque<std::optional<std::string>> Unread = {};
  std::size_t UnreadBytes = 0;
  // Shared with the user's other connections from the ticket on.
  std::shared_ptr<RelayAccount> Account = std::make_shared<RelayAccount>();
};

}  // namespace Zorvan
