/*
 * Takes packets in on the transport's thread and hands them out decoded, in order, when a frame
 * asks; only voice frames go straight to a sink. The Inbox is where the threads meet, so its
 * fields are touched only under its mutex. On the way out, a reliable message goes at once if the
 * pace allows it and otherwise joins a queue that SendWaiting empties. That queue has no lock, so
 * reliable sends and SendWaiting belong to one thread.
 */
#include "engine/realtime/RelayConnection.h"

#include <deque>
#include <mutex>

#include "engine/platform/Platform.h"
#include "engine/realtime/RelayTicket.h"
#include "engine/realtime/SendingPace.h"
#include "engine/realtime/protocol/Knock.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// For an app that runs no frames. It can do without poses: each one's last comes reliably.
constexpr std::size_t MostBytesForPoses = 256 * 1024;
// If more than this waits when a packet comes, the connection counts as closed.
constexpr std::size_t MostBytes = 64 * 1024 * 1024;
// Counted for each packet on top of its text, so that many tiny ones reach the limits too.
constexpr std::size_t BytesOfEmptyPacket = 64;
// On the way out. Whoever makes an app call more than that would have it call about what is long
// over.
constexpr std::size_t MostWaitingMessages = 400;

}  // namespace

class RelayConnection::Inbox : public ILinkListener {
 public:
  void OnPacket(std::string_view packet) override {
    const auto message = Messages::DecodeAnswer(packet);
    const std::lock_guard lock(Mutex);
    // An unreadable packet ends the intake as well. What already waits can still be read.
    if (!message || Bytes > MostBytes) IsClosed = true;
    if (IsClosed) return;
    if (const auto* frame = std::get_if<Messages::VoiceFrame>(&*message)) {
      // Runs with the mutex held: once SetVoiceSink or Close has returned, the old sink runs no
      // more. A sink must not call back into Next, IsLost or Close, which take the same mutex.
      if (Sink) Sink(*frame);
    } else if (Bytes < MostBytesForPoses || !std::holds_alternative<Messages::Poses>(*message)) {
      Waiting.emplace_back(packet);
      Bytes += packet.size() + BytesOfEmptyPacket;
    }
  }

  void OnClosed() override {
    const std::lock_guard lock(Mutex);
    IsClosed = true;
  }

  std::mutex Mutex;
  // As they came: a message can take thirty times as much.
  std::deque<std::string> Waiting;
  std::size_t Bytes = 0;
  VoiceSink Sink;
  bool IsClosed = false;
};

RelayConnection::RelayConnection(const RelayTicket& ticket)
    : _inbox(std::make_shared<Inbox>()),
      _link(Platform::Current().Realtime().Connect(ticket.Host, ticket.Port,
                                                   KnockOf(Sha256Hex(ticket.Code)), _inbox)),
      _pace(SendingPace::Current()) {}

RelayConnection::~RelayConnection() {
  Close();
}

void RelayConnection::Send(const Messages::ToRelay& message, Delivery delivery) {
  std::string packet = Messages::Encode(message);
  // An app that says much is awake all the same.
  const bool isSign = std::holds_alternative<Messages::SignOfLife>(message);
  if (isSign) _pace.Take(packet.size());
  const bool mayWait = delivery == Delivery::Reliable && !isSign;
  // While one message waits, later reliable ones line up behind it even if the pace had room for
  // them, or they would overtake it.
  if (!mayWait || (!IsHeldUp() && _pace.TryTake(packet.size())))
    return _link->Send(std::move(packet), delivery);
  const bool isCall = std::holds_alternative<Messages::RemoteCall>(message);
  // Only calls are dropped at the limit, though all waiting messages count towards it. A state is
  // queued as the 401st too.
  if (!isCall || _waiting.size() < MostWaitingMessages) _waiting.push_back(std::move(packet));
}

void RelayConnection::SendWaiting() {
  for (; IsHeldUp() && _pace.TryTake(_waiting.front().size()); _waiting.pop_front())
    _link->Send(std::move(_waiting.front()), Delivery::Reliable);
}

std::optional<Messages::FromRelay> RelayConnection::Next() {
  if (!_reading.IsLeft()) return std::nullopt;
  const std::lock_guard lock(_inbox->Mutex);
  if (_inbox->Waiting.empty()) return std::nullopt;
  const std::string packet = std::move(_inbox->Waiting.front());
  _inbox->Waiting.pop_front();
  // Must take off exactly what OnPacket added, or the unsigned count drifts and may wrap.
  _inbox->Bytes -= packet.size() + BytesOfEmptyPacket;
  return Messages::DecodeAnswer(packet);
}

void RelayConnection::SetVoiceSink(VoiceSink sink) {
  const std::lock_guard lock(_inbox->Mutex);
  _inbox->Sink = std::move(sink);
}

void RelayConnection::Close() {
  // Closed before the mutex is taken, so that an OnClosed from within this call can't meet a held
  // lock.
  _link->Close();
  const std::lock_guard lock(_inbox->Mutex);
  _inbox->IsClosed = true;
  _inbox->Waiting.clear();
  _inbox->Sink = nullptr;
}

bool RelayConnection::IsLost() const {
  const std::lock_guard lock(_inbox->Mutex);
  return _inbox->IsClosed && _inbox->Waiting.empty();
}

}  // namespace Zorvan
