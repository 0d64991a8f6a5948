/*
 * Keeps headers in a plain list that is searched from the front, ignoring case. Set checks name
 * and value before it touches the list, so a rejected header changes nothing. It also keeps names
 * unique, which lets a lookup stop at the first match.
 */
#include "engine/http/HttpHeaders.h"

#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

bool IsNameCharacter(char c) {
  return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') ||
         std::string_view("!#$%&'*+-.^_`|~").find(c) != std::string_view::npos;
}

}  // namespace

HttpHeaders::HttpHeaders(std::initializer_list<Header> headers) {
  for (const auto& [name, value] : headers) Set(name, value);
}

void HttpHeaders::Set(std::string_view name, std::string_view value) {
  // The empty name needs its own test, since all_of is true for an empty range.
  if (name.empty() || !std::all_of(name.begin(), name.end(), IsNameCharacter)) {
    throw std::invalid_argument("Not a header name: " + std::string(name));
  }
  // The value may be a secret: it stays out of the message.
  if (value.find_first_of(std::string_view("\r\n\0", 3)) != std::string_view::npos) {
    throw std::invalid_argument("The value of header " + std::string(name) +
                                " holds a line break.");
  }
  // Replaced in place: the header keeps its position and the spelling of its first name.
  for (auto& header : _headers) {
    if (Ascii::IsSame(header.first, name)) {
      header.second = value;
      return;
    }
  }
  _headers.emplace_back(name, value);
}

void HttpHeaders::Remove(std::string_view name) {
  std::erase_if(_headers, [&](const Header& header) { return Ascii::IsSame(header.first, name); });
}

// The pointer leads into the list, so a later Set or Remove may invalidate it.
const std::string* HttpHeaders::Find(std::string_view name) const {
  for (const auto& header : _headers) {
    if (Ascii::IsSame(header.first, name)) return &header.second;
  }
  return nullptr;
}

std::string HttpHeaders::Get(std::string_view name) const {
  const std::string* value = Find(name);
  return value ? *value : std::string();
}

}  // namespace Zorvan
