#pragma once

#include <memory>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>

#include "city/relay/Admission.h"
#include "city/relay/Allowance.h"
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
  void Refill(double seconds) {
    for (Allowance* allowance : {&ReliablePackets, &ReliableBytes, &UnreliableBytes, &ChatLines}) {
      allowance->Refill(seconds);
    }
  }

  std::shared_ptr<RelayLink> Link;
  double ConnectedAt = 0;
  bool IsGone = false;
  // None until it has shown a ticket.
  std::optional<Admission> Admitted;
  std::optional<std::string> Lobby;
  RelaySession* Session = nullptr;
  PlayerRef Player = NoPlayer;
  std::set<std::string> Channels;

  // Beyond the first two the connection ends, for leaving one out would break its order. Beyond the
  // others a message is dropped.
  Allowance ReliablePackets{300, 2000};
  Allowance ReliableBytes{64 * 1024, 1024 * 1024};
  Allowance UnreliableBytes{40 * 1024, 120 * 1024};
  Allowance ChatLines{5, 60};
};

}  // namespace Zorvan
