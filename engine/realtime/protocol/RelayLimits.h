#pragma once

#include <cstddef>
#include <cstdint>

namespace Zorvan {

// What apps and relay agree on. An app never goes beyond it; the relay drops whoever does.
struct RelayLimits {
  static constexpr std::int32_t ProtocolVersion = 4;
  static constexpr double TickSeconds = 0.05;
  // How long either end bears the other's silence.
  static constexpr double SilenceSeconds = 8;
  // How often an app's frames give a sign of life, and without how long a one it is away.
  static constexpr double SignSeconds = 0.5;
  static constexpr double AwaySeconds = 2;

  static constexpr std::size_t PacketBytes = 256 * 1024;
  // Fits one datagram.
  static constexpr std::size_t UnreliableBytes = 1200;
  static constexpr std::size_t NameBytes = 256;
  static constexpr std::size_t PropertyBytes = 512;
  static constexpr std::size_t SlotsOfObject = 1024;
  static constexpr std::size_t ObjectBytes = 32 * 1024;
  static constexpr std::size_t CallBytes = 8 * 1024;
  static constexpr std::size_t ChatBytes = 16 * 1024;
  static constexpr std::size_t VoiceFrameBytes = 400;
  static constexpr std::int32_t PlayersOfSession = 200;
};

}  // namespace Zorvan
