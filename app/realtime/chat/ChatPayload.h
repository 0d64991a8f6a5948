#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// One line of text chat.
struct ChatPayload {
  // Comes in place of a line that the city withholds.
  static constexpr std::string_view MaskedText = "******";
  // Of the Message, in UTF-16 units. The city drops longer ones.
  static constexpr int LongestMessage = 140;

  static std::string Serialize(const ChatPayload& payload);
  // None for a text that is neither a payload nor the masked one.
  static std::optional<ChatPayload> Deserialize(std::string_view text);

  // The character's name and id; the user's id comes with the message.
  std::string Sender;
  std::string SenderId;
  std::string Message;
  std::string IconPath;
  // Ticks of 100 ns since the year 1, on the sender's local clock.
  std::int64_t TimestampEpoch = 0;
  // Made from the masked text; never sent.
  bool InvalidChat = false;

  friend bool operator==(const ChatPayload&, const ChatPayload&) = default;
};

}  // namespace Zorvan
