#pragma once

#include <cstddef>
#include <cstdint>

namespace Zorvan {

// What apps and relay agree on. An app never goes beyond it (SendingPace); the relay drops whoever
// does.
struct RelayLimits {
  static constexpr std::int32_t ProtocolVersion = 7;
  static constexpr double TickSeconds = 0.05;
  // How long either end bears the other's silence.
  static constexpr double SilenceSeconds = 8;
  // How often an app's frames give a sign of life, and without how long a one it is away.
  static constexpr double SignSeconds = 0.5;
  static constexpr double AwaySeconds = 2;

  // Of one account in all sessions together: in a second, and at once. Others may have slow lines,
  // and apps need far less. Two of the largest objects fit.
  static constexpr std::size_t BytesPerSecond = 8 * 1024;
  static constexpr std::size_t BytesAtOnce = 72 * 1024;
  // What a message costs to pass on beside its own bytes.
  static constexpr std::size_t BytesOfDatagram = 100;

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
