#include "engine/realtime/transport/MemoryHub.h"

#include "engine/realtime/transport/MemoryWire.h"

namespace Zorvan {

namespace {

// An app that has stood still joins the others here, or its frames would move nothing for long.
constexpr double LongestLag = 0.1;

}  // namespace

double MemoryHub::Advance(double reached, double seconds) {
  reached = std::max(reached, _now - LongestLag) + seconds;
  if (reached <= _now) return reached;
  const double passed = reached - std::exchange(_now, reached);
  std::erase_if(_wires, [](const auto& wire) { return wire.expired(); });
  for (const auto& wire : _wires) wire.lock()->AdvanceRelayEnd(passed);
  _host->Advance(passed);
  return reached;
}

}  // namespace Zorvan
