#include "engine/realtime/RelayConnection.h"

#include <deque>
#include <mutex>

#include "engine/platform/Platform.h"
#include "engine/realtime/RelayTicket.h"
#include "engine/realtime/protocol/Knock.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// For an app that runs no frames. It can do without poses: each one's last comes reliably.
constexpr std::size_t MostBytesForPoses = 256 * 1024;
constexpr std::size_t MostBytes = 64 * 1024 * 1024;
constexpr std::size_t BytesOfEmptyMessage = sizeof(Messages::FromRelay);

}  // namespace

class RelayConnection::Inbox : public ILinkListener {
 public:
  void OnPacket(std::string_view packet) override {
    auto message = Messages::DecodeAnswer(packet);
    const std::lock_guard lock(Mutex);
    if (!message || Bytes > MostBytes) IsClosed = true;
    if (IsClosed) return;
    if (const auto* frame = std::get_if<Messages::VoiceFrame>(&*message)) {
      if (Sink) Sink(*frame);
    } else if (Bytes < MostBytesForPoses || !std::holds_alternative<Messages::Poses>(*message)) {
      Waiting.emplace_back(std::move(*message), packet.size() + BytesOfEmptyMessage);
      Bytes += Waiting.back().second;
    }
  }

  void OnClosed() override {
    const std::lock_guard lock(Mutex);
    IsClosed = true;
  }

  std::mutex Mutex;
  std::deque<std::pair<Messages::FromRelay, std::size_t>> Waiting;
  std::size_t Bytes = 0;
  VoiceSink Sink;
  bool IsClosed = false;
};

RelayConnection::RelayConnection(const RelayTicket& ticket)
    : _inbox(std::make_shared<Inbox>()),
      _link(Platform::Current().Realtime().Connect(ticket.Host, ticket.Port,
                                                   KnockOf(Sha256Hex(ticket.Code)), _inbox)) {}

RelayConnection::~RelayConnection() {
  Close();
}

void RelayConnection::Send(const Messages::ToRelay& message, Delivery delivery) {
  _link->Send(Messages::Encode(message), delivery);
}

std::optional<Messages::FromRelay> RelayConnection::Next() {
  const std::lock_guard lock(_inbox->Mutex);
  if (_inbox->Waiting.empty()) return std::nullopt;
  auto [message, bytes] = std::move(_inbox->Waiting.front());
  _inbox->Waiting.pop_front();
  _inbox->Bytes -= bytes;
  return std::move(message);
}

void RelayConnection::SetVoiceSink(VoiceSink sink) {
  const std::lock_guard lock(_inbox->Mutex);
  _inbox->Sink = std::move(sink);
}

void RelayConnection::Close() {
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
