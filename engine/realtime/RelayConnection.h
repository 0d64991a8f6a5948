#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>

#include "engine/core/FrameShare.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

class SendingPace;
struct RelayTicket;

// An app's connection to the relay. Messages wait here until a frame asks for them; only speech
// goes on at once. What is sent reliably keeps to the SendingPace, and waits here for its turn.
class RelayConnection {
 public:
  using VoiceSink = std::function<void(const Messages::VoiceFrame&)>;

  // To where the ticket is good.
  explicit RelayConnection(const RelayTicket& ticket);
  ~RelayConnection();
  RelayConnection(const RelayConnection&) = delete;

  // Any thread may send unreliably.
  void Send(const Messages::ToRelay& message, Delivery delivery = Delivery::Reliable);
  // In each frame: what may go by now.
  void SendWaiting();
  bool IsHeldUp() const { return !_waiting.empty(); }
  // In their order. None when there is none, or when this frame has read for long enough: the next
  // one goes on, however much comes.
  std::optional<Messages::FromRelay> Next();
  // Runs on the transport's thread.
  void SetVoiceSink(VoiceSink sink);
  void Close();

  // It has ended, and all that came before has been read.
  bool IsLost() const;
  double RoundTrip() const { return _link->RoundTrip(); }

 private:
  class Inbox;

  std::shared_ptr<Inbox> _inbox;
  std::shared_ptr<RelayLink> _link;
  // Of the app that has made it.
  SendingPace& _pace;
  std::deque<std::string> _waiting;
  // Some messages are quickly sent and take long to carry out, such as a body that comes.
  FrameShare _reading;
};

}  // namespace Zorvan
