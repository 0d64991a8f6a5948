/*
 * Both overloads share one template, so a float gets only the digits its own type needs: 0.1f
 * gives "0.1".
 */
#include "engine/record/Number.h"

#include <charconv>

namespace Zorvan {

namespace {

template <class T>
std::string Shortest(T value) {
  char text[64];
  const auto result = std::to_chars(text, text + sizeof text, value);
  return {text, result.ptr};
}

}  // namespace

std::string ShortestText(float value) { return Shortest(value); }
std::string ShortestText(double value) { return Shortest(value); }

}  // namespace Zorvan
