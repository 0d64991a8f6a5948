#pragma once

#include <string>

namespace Zorvan {

enum class ChatRole { User, Assistant };

// A line of a talk with somebody whom the city speaks for.
struct RivoziChatData {
  ChatRole Role = ChatRole::User;
  std::string Message;

  bool operator==(const RivoziChatData&) const = default;
};

}  // namespace Zorvan
