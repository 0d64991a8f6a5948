#pragma once

#include <climits>
#include <string>
#include <string_view>

namespace Zorvan {

// What the program says to whoever runs it. Strangers have a hand in much of it: it must not steer
// the terminal, nor pass for a line of the program's own.
namespace Terminal {

// Without controls, and as valid UTF-8. Each line break becomes `lineBreak`, and so does the place
// where a line would be wider than this.
std::string Harmless(std::string_view text, std::string_view lineBreak = "\n  ",
                     int width = INT_MAX);

// A line on the error output; further ones of the same text are indented.
void Tell(std::string_view text);

}  // namespace Terminal

}  // namespace Zorvan
