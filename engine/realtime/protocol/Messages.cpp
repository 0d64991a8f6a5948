/*
 * Turns relay messages into packets and back by way of the two variants, and packs states into
 * batches.
 */
#include "engine/realtime/protocol/Messages.h"

#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace Messages {

namespace {

// Leaves room for the batch's own head, and for the writer that the relay fills in.
constexpr std::size_t BatchBytes = RelayLimits::UnreliableBytes - 16;

}  // namespace

std::string Encode(const ToRelay& message) {
  return ToWire(message);
}

std::string EncodeAnswer(const FromRelay& message) {
  return ToWire(message);
}

std::optional<ToRelay> Decode(std::string_view packet) {
  return FromWire<ToRelay>(packet);
}

std::optional<FromRelay> DecodeAnswer(std::string_view packet) {
  return FromWire<FromRelay>(packet);
}

std::vector<Poses> InBatches(std::vector<State> states) {
  std::vector<Poses> batches;
  std::size_t used = 0;
  for (State& state : states) {
    const std::size_t size = ToWire(state).size();
    // Filled in order: after states of 500 and 600 bytes, one of 200 opens a second batch, since
    // 1300 is over the 1184 allowed. A state that is over the limit by itself still gets a batch
    // of its own, which FitsBatch can tell beforehand.
    if (batches.empty() || used + size > BatchBytes) {
      batches.emplace_back();
      used = 0;
    }
    used += size;
    batches.back().States.push_back(std::move(state));
  }
  return batches;
}

bool FitsBatch(const State& state) {
  return ToWire(state).size() <= BatchBytes;
}

}  // namespace Messages

}  // namespace Zorvan
