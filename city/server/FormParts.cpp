/*
 * Splits the body of a multipart form into parts whose data are views into that body, so it has to
 * outlive them. ReadFormParts takes the boundary from the content type, then eats the body from
 * the front: a boundary, header lines up to an empty one, and data up to the next boundary.
 */
#include "city/server/FormParts.h"

#include <strings.h>

#include "city/server/HttpError.h"

namespace Zorvan {

namespace {

constexpr std::size_t MostParts = 32;
// As the format has it. A longer one could be almost found again and again.
constexpr std::size_t LongestBoundary = 70;

bool StartsWith(std::string_view text, std::string_view start) {
  return text.size() >= start.size() && strncasecmp(text.data(), start.data(), start.size()) == 0;
}

// The value of `name="…"` or `name=…` in a header.
std::string Parameter(std::string_view header, std::string_view name) {
  // Each round cuts the header behind its next semicolon, and the name has to stand right there
  // with `=` after it. So in `form-data; filename="b"; name="a"`, a search for `name` passes over
  // `filename` and gives `a`.
  while (true) {
    const auto semicolon = header.find(';');
    if (semicolon == std::string_view::npos) return {};
    header.remove_prefix(semicolon + 1);
    while (!header.empty() && header[0] == ' ') header.remove_prefix(1);
    if (!StartsWith(header, name) || header.size() <= name.size() || header[name.size()] != '=') {
      continue;
    }
    std::string_view value = header.substr(name.size() + 1);
    if (!value.empty() && value[0] == '"') {
      value.remove_prefix(1);
      // Without a closing quote, find gives npos and the rest of the header is the value.
      return std::string(value.substr(0, value.find('"')));
    }
    return std::string(value.substr(0, value.find(';')));
  }
}

std::string_view TakeLine(std::string_view& text) {
  const auto end = text.find("\r\n");
  if (end == std::string_view::npos) throw HttpError(400, "the form breaks off");
  const auto line = text.substr(0, end);
  text.remove_prefix(end + 2);
  return line;
}

}  // namespace

std::vector<FormPart> ReadFormParts(std::string_view contentType, std::string_view body) {
  const std::string boundary = Parameter(contentType, "boundary");
  if (!StartsWith(contentType, "multipart/form-data") || boundary.empty() ||
      boundary.size() > LongestBoundary) {
    throw HttpError(400, "not a multipart form");
  }
  const std::string mark = "--" + boundary;
  const auto start = body.find(mark);
  if (start == std::string_view::npos) throw HttpError(400, "the form has no parts");
  body.remove_prefix(start + mark.size());

  std::vector<FormPart> parts;
  // The body now begins right behind a boundary: `--` ends the form, and an empty rest of the line
  // starts another part.
  while (!body.starts_with("--")) {
    if (parts.size() == MostParts) throw HttpError(400, "too many parts");
    if (!TakeLine(body).empty()) throw HttpError(400, "malformed boundary");
    FormPart part;
    for (auto line = TakeLine(body); !line.empty(); line = TakeLine(body)) {
      if (StartsWith(line, "Content-Disposition:")) {
        part.Name = Parameter(line, "name");
        part.FileName = Parameter(line, "filename");
      } else if (StartsWith(line, "Content-Type:")) {
        line.remove_prefix(13);
        // When only spaces follow, the position would be npos, at which substr throws; the size
        // gives an empty type instead.
        part.ContentType = line.substr(std::min(line.find_first_not_of(' '), line.size()));
      }
    }
    // The line break before a boundary belongs to it and not to the data, hence the 2 bytes more
    // that are cut below.
    const auto end = body.find("\r\n" + mark);
    if (end == std::string_view::npos) throw HttpError(400, "the form breaks off");
    part.Data = body.substr(0, end);
    body.remove_prefix(end + 2 + mark.size());
    parts.push_back(std::move(part));
  }
  return parts;
}

}  // namespace Zorvan
