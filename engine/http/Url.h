#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Zorvan {

// URI data: everything but A-Z a-z 0-9 - . _ ~ is percent-encoded from its UTF-8 bytes.
std::string EscapeUriData(std::string_view text);
// Malformed escapes stay as they are; "+" stays "+".
std::string UnescapeUriData(std::string_view text);

// Web form fields: as above, but a blank travels as "+".
std::string EscapeFormData(std::string_view text);
std::string UnescapeFormData(std::string_view text);

using QueryParameters = std::vector<std::pair<std::string, std::string>>;

// In document order, decoded as form data; accepts a leading "?".
QueryParameters ParseQuery(std::string_view query);
// name=value joined by "&", both encoded as URI data.
std::string JoinQuery(const QueryParameters& parameters);

// A URI reference in its parts, none of them decoded.
struct Url {
  std::string Scheme;     // lower case, without ":"
  std::string Authority;  // user, host and port, without "//"
  std::string Path;
  std::string Query;     // without "?"
  std::string Fragment;  // without "#"

  static Url Parse(std::string_view text);
  std::string ToString() const;

  // Lower case, without user and port.
  std::string Host() const;
  // Scheme, host and port in the one form that all spellings of an address share.
  std::string Site() const;
  // The decoded value of the first query parameter of this name, empty when there is none.
  std::string Parameter(std::string_view name) const;
  // The address that a reference found in this document leads to.
  Url Resolve(std::string_view reference) const;
};

}  // namespace Zorvan
