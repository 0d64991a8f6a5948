#pragma once

#include <string>
#include <string_view>

// What users write for others to read. Lengths count characters as people see them.
namespace Zorvan {

// One line with something to see, and nothing that would disturb the text around it.
bool IsName(std::string_view text, std::size_t longest);
// May be empty.
bool IsLine(std::string_view text, std::size_t longest);
// May be empty, and may have several lines.
bool IsParagraph(std::string_view text, std::size_t longest);
// Without the tags and the invisible characters that a banned word could be broken up with.
std::string WithoutDisguise(std::string_view text);

}  // namespace Zorvan
