#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

// What the chat panels have in common.
namespace ChatLines {

// As the player, past the city's banned words. The line shows when it comes back.
void Send(std::string message);
// To whoever wrote a line that the city keeps from the others.
void TellOfBannedWord();

inline constexpr char MentionMark = '@';
// Whether the line begins with the player's name, with or without the mark.
bool IsMentionForMe(std::string_view message);
// The line as plain text with its leading mention, wherever that occurs, in a tag: "<b>{0}</b>".
std::string ReplaceTag(std::string_view message, std::string_view tag,
                       std::string_view tagForPlayer);

}  // namespace ChatLines

}  // namespace Zorvan
