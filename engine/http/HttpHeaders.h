#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Zorvan {

// Headers in the order in which they were first set. Names match regardless of case, and a later
// value replaces an earlier one.
class HttpHeaders {
 public:
  using Header = std::pair<std::string, std::string>;

  HttpHeaders() = default;
  HttpHeaders(std::initializer_list<Header> headers);

  // Throws std::invalid_argument when the name or the value could break out of its line.
  void Set(std::string_view name, std::string_view value);
  void Remove(std::string_view name);

  const std::string* Find(std::string_view name) const;
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  // Empty when there is no such header.
  std::string Get(std::string_view name) const;

  std::size_t size() const { return _headers.size(); }
  auto begin() const { return _headers.begin(); }
  auto end() const { return _headers.end(); }

 private:
  std::vector<Header> _headers;
};

}  // namespace Zorvan
