/*
 * Percent-encodes and decodes text, splits queries and addresses into parts, and resolves
 * references against a base address. Parse cuts its text from the front, each TakeUntil leaving
 * the rest for the next step. Queries are split before they are decoded, so an escaped "&" stays
 * data. Resolve parses the reference and then fills what it lacks from the base.
 */
#include "engine/http/Url.h"

#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

using Ascii::HexDigit;

bool IsUnreserved(char c) {
  return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '-' ||
         c == '.' || c == '_' || c == '~';
}

std::string Escape(std::string_view text, bool isForm) {
  constexpr char digits[] = "0123456789ABCDEF";
  std::string result;
  result.reserve(text.size());
  for (char c : text) {
    if (IsUnreserved(c)) {
      result += c;
    } else if (isForm && c == ' ') {
      result += '+';
    } else {
      const auto byte = static_cast<unsigned char>(c);
      // The unsigned byte keeps both indexes within 0 to 15: 0xC3 gives digits 12 and 3, so "%C3".
      result += {'%', digits[byte >> 4], digits[byte & 15]};
    }
  }
  return result;
}

std::string Unescape(std::string_view text, bool isForm) {
  std::string result;
  result.reserve(text.size());
  for (std::size_t i = 0; i < text.size(); ++i) {
    // Both digits must lie within the text: "%41" gives 4 * 16 + 1 = 65, an "A", while a closing
    // "%4" is copied as it is.
    if (text[i] == '%' && i + 2 < text.size() && HexDigit(text[i + 1]) >= 0 &&
        HexDigit(text[i + 2]) >= 0) {
      result += static_cast<char>(HexDigit(text[i + 1]) * 16 + HexDigit(text[i + 2]));
      i += 2;
    } else {
      result += isForm && text[i] == '+' ? ' ' : text[i];
    }
  }
  return result;
}

// Takes the text up to the first of the ends, or all of it.
std::string_view TakeUntil(std::string_view& text, std::string_view ends) {
  // When none of the ends occurs, npos is cut down to the whole length. The end character itself
  // stays in the text, for the caller to test or drop.
  const auto length = std::min(text.find_first_of(ends), text.size());
  const auto taken = text.substr(0, length);
  text.remove_prefix(length);
  return taken;
}

std::string RemoveDotSegments(std::string_view path) {
  std::vector<std::string_view> segments;
  const bool isRooted = path.starts_with('/');
  if (isRooted) path.remove_prefix(1);
  while (true) {
    const auto slash = path.find('/');
    const bool isLast = slash == std::string_view::npos;
    const auto segment = path.substr(0, slash);
    const bool isDots = segment == "." || segment == "..";
    // A ".." above the top is dropped: "/../a" becomes "/a", and "/a/b/../c" becomes "/a/c".
    if (segment == ".." && !segments.empty()) segments.pop_back();
    if (!isDots) segments.push_back(segment);
    // "a/b/.." names the folder: its closing slash stays.
    if (isLast && isDots) segments.push_back("");
    if (isLast) break;
    path.remove_prefix(slash + 1);
  }
  std::string result;
  for (std::size_t i = 0; i < segments.size(); ++i) {
    if (i > 0 || isRooted) result += '/';
    result += segments[i];
  }
  return result;
}

}  // namespace

std::string EscapeUriData(std::string_view text) {
  return Escape(text, false);
}
std::string UnescapeUriData(std::string_view text) {
  return Unescape(text, false);
}
std::string EscapeFormData(std::string_view text) {
  return Escape(text, true);
}
std::string UnescapeFormData(std::string_view text) {
  return Unescape(text, true);
}

QueryParameters ParseQuery(std::string_view query) {
  if (query.starts_with('?')) query.remove_prefix(1);
  QueryParameters parameters;
  while (!query.empty()) {
    std::string_view pair = TakeUntil(query, "&");
    // Dropping the "&" also gets the loop past empty pairs: "a=1&&b" gives a with "1" and b with
    // an empty value.
    if (!query.empty()) query.remove_prefix(1);
    if (pair.empty()) continue;
    const auto name = TakeUntil(pair, "=");
    if (!pair.empty()) pair.remove_prefix(1);
    parameters.emplace_back(UnescapeFormData(name), UnescapeFormData(pair));
  }
  return parameters;
}

std::string JoinQuery(const QueryParameters& parameters) {
  std::string query;
  for (const auto& [name, value] : parameters) {
    if (!query.empty()) query += '&';
    // A "+" leaves as %2B and a blank as %20, so ParseQuery, which reads a bare "+" as a blank,
    // gets both back.
    query += EscapeUriData(name) + '=' + EscapeUriData(value);
  }
  return query;
}

Url Url::Parse(std::string_view text) {
  Url url;
  const auto end = text.find_first_of(":/?#");
  // A scheme needs its colon before any of "/?#", so "a/b:c" is all path.
  if (end != std::string_view::npos && end > 0 && text[end] == ':') {
    url.Scheme = Ascii::Lower(text.substr(0, end));
    text.remove_prefix(end + 1);
  }
  if (text.starts_with("//")) {
    text.remove_prefix(2);
    url.Authority = TakeUntil(text, "/?#");
  }
  url.Path = TakeUntil(text, "?#");
  if (text.starts_with('?')) url.Query = TakeUntil(text, "#").substr(1);
  if (text.starts_with('#')) url.Fragment = text.substr(1);
  return url;
}

std::string Url::ToString() const {
  std::string text;
  if (!Scheme.empty()) text += Scheme + ':';
  if (!Authority.empty()) text += "//" + Authority;
  text += Path;
  if (!Query.empty()) text += '?' + Query;
  if (!Fragment.empty()) text += '#' + Fragment;
  return text;
}

std::string Url::Host() const {
  std::string_view host = Authority;
  if (const auto at = host.rfind('@'); at != std::string_view::npos) host.remove_prefix(at + 1);
  const auto port = host.rfind(':');
  // The colons of [::1] belong to the host.
  if (port != std::string_view::npos && host.find(']', port) == std::string_view::npos) {
    host = host.substr(0, port);
  }
  return Ascii::Lower(host);
}

std::string Url::Site() const {
  std::string host = Host();
  // Host() keeps the length of the host as written, which tells where the port starts. Without
  // "@", rfind gives npos, and npos + 1 wraps to 0.
  std::string port =
      Authority.substr(std::min(Authority.size(), Authority.rfind('@') + 1 + host.size()));
  // ":0080" becomes "80". Nothing, or only zeros, becomes empty and counts as the usual port.
  port.erase(0, port.find_first_not_of(":0"));
  // This must wait until the port is cut out, which needs the host's full length.
  if (host.ends_with('.')) host.pop_back();
  const bool isUsual = port.empty() || port == (Scheme == "https" ? "443" : "80");
  return Scheme + "://" + host + (isUsual ? "" : ":" + port);
}

std::string Url::Parameter(std::string_view name) const {
  for (const auto& [key, value] : ParseQuery(Query)) {
    if (key == name) return value;
  }
  return {};
}

Url Url::Resolve(std::string_view text) const {
  Url target = Parse(text);
  if (!target.Scheme.empty()) {
    target.Path = RemoveDotSegments(target.Path);
    return target;
  }
  target.Scheme = Scheme;
  // A reference such as "//host/x" takes only the scheme from the base.
  if (!target.Authority.empty()) {
    target.Path = RemoveDotSegments(target.Path);
    return target;
  }
  target.Authority = Authority;
  if (target.Path.empty()) {
    target.Path = Path;
    if (target.Query.empty()) target.Query = Query;
    return target;
  }
  if (!target.Path.starts_with('/')) {
    // From "/a/b" the folder is "/a/", so "c" leads to "/a/c". A path without a slash gives npos +
    // 1 = 0 and an empty folder; behind a host, "/" takes its place.
    const auto folder = Path.substr(0, Path.rfind('/') + 1);
    target.Path = (folder.empty() && !Authority.empty() ? "/" : folder) + target.Path;
  }
  target.Path = RemoveDotSegments(target.Path);
  return target;
}

}  // namespace Zorvan
