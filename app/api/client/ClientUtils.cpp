/*
 * Turns typed values into the text of paths, queries and forms. ParameterToString is the base: it
 * reads the value behind a void pointer as its FieldType says, and ParameterToMultiMap calls it
 * for single values and for list elements. BuildUrl and BuildFormData take the finished pairs and
 * escape them as their format needs, so values have to arrive unescaped. The remaining functions
 * choose content types and make file parts.
 */
#include "app/api/client/ClientUtils.h"

#include <strings.h>

#include <algorithm>
#include <optional>
#include <random>
#include <stdexcept>

#include "app/api/client/ApiManager.h"
#include "app/api/client/RequestContext.h"
#include "app/core/util/StringExtensions.h"
#include "engine/core/App.h"
#include "engine/http/Url.h"
#include "engine/record/Number.h"
#include "engine/store/Base64.h"
#include "engine/store/ReadFile.h"
#include "engine/text/Ascii.h"

namespace Zorvan::ClientUtils {

namespace {

// The cast is unchecked, so the Kind of the FieldType must match the object that the pointer leads
// to.
template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

std::string NewBoundary() {
  constexpr std::string_view letters =
      "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
  // The distribution includes both ends: with 62 letters the highest index is 61.
  std::uniform_int_distribution<std::size_t> pick(0, letters.size() - 1);
  std::string boundary(40, ' ');
  for (char& letter : boundary) letter = letters[pick(App::Current().Random())];
  return boundary;
}

// A name must not end its quotes or its line.
std::string Quoted(std::string_view name) {
  // The name my"file becomes "my%22file", with only the outer quotes left as quotes.
  std::string text = "\"";
  for (const char c : name) {
    switch (c) {
      case '"': text += "%22"; break;
      case '\r': text += "%0D"; break;
      case '\n': text += "%0A"; break;
      default: text += c;
    }
  }
  return text + '"';
}

void RefuseEmpty(const std::string& name, std::string_view content) {
  if (content.empty()) throw std::invalid_argument("the form field " + name + " is empty");
}

}  // namespace

std::string ParameterToString(const FieldType& type, const void* value) {
  switch (type.Kind) {
    case FieldKind::Int32: return std::to_string(As<std::int32_t>(value));
    case FieldKind::Int64: return std::to_string(As<std::int64_t>(value));
    case FieldKind::Float: return ShortestText(As<float>(value));
    case FieldKind::Double: return ShortestText(As<double>(value));
    case FieldKind::Decimal: return As<Decimal>(value).ToString();
    case FieldKind::Bool: return As<bool>(value) ? "true" : "false";
    case FieldKind::String: return As<String>(value);
    case FieldKind::DateTime:
      return As<DateTime>(value).Format(ApiManager::Settings().DateTimeFormat);
    case FieldKind::Uuid: return As<Uuid>(value).ToString();
    case FieldKind::Enum: return type.Enum().WireTextOf(As<std::int32_t>(value));
    case FieldKind::Optional:
      // An absent value and an empty string give the same text, so a caller that must tell them
      // apart has to check before.
      return type.Access->HasValue(value)
                 ? ParameterToString(*type.Element, type.Access->At(value, 0))
                 : std::string();
    case FieldKind::List: {
      std::string text;
      for (std::size_t i = 0; i < type.Access->Count(value); ++i) {
        if (i > 0) text += ',';
        // Elements go through the whole switch again. A list of optionals 1, none, 3 gives "1,,3",
        // so the absent one keeps its place.
        text += ParameterToString(*type.Element, type.Access->At(value, i));
      }
      return text;
    }
    // These kinds leave the switch and reach the throw. Naming them instead of using a default
    // lets the compiler warn when a new kind is not handled.
    case FieldKind::Record:
    case FieldKind::Box:
    case FieldKind::TextMap:
    case FieldKind::File: break;
  }
  throw std::logic_error("this kind of value has no parameter text");
}

std::string BuildUrl(std::string_view baseUrl, std::string_view path, const Parameters& pathValues,
                     const Parameters& query) {
  std::string url = std::string(baseUrl).append(path);
  for (const auto& [name, value] : pathValues) {
    // Replaces the name with its braces throughout the address built so far, base included; a name
    // that doesn't occur changes nothing.
    url = StringExtensions::ReplaceAll(std::move(url), "{" + name + "}", EscapeUriData(value));
  }
  // The pairs a=1 and b=2 give "?a=1&b=2"; without pairs not even the question mark is added.
  char mark = '?';
  for (const auto& [name, value] : query) {
    url += mark + name + "=" + EscapeUriData(value);
    mark = '&';
  }
  return url;
}

Parameters ParameterToMultiMap(std::string_view collectionFormat, const std::string& name,
                               const FieldType& type, const void* value) {
  Parameters pairs;
  if (type.Kind == FieldKind::TextMap) {
    for (const auto& [key, text] : As<TextMap>(value)) {
      // Without "deepObject" an entry travels under its own key and the name of the parameter is
      // dropped.
      pairs.emplace_back(collectionFormat == "deepObject" ? name + "[" + key + "]" : key, text);
    }
  } else if (type.Kind == FieldKind::List && collectionFormat == "multi") {
    // An empty list gives no pair at all here, while in any other format it gives one pair with an
    // empty value.
    for (std::size_t i = 0; i < type.Access->Count(value); ++i) {
      pairs.emplace_back(name, ParameterToString(*type.Element, type.Access->At(value, i)));
    }
  } else {
    pairs.emplace_back(name, ParameterToString(type, value));
  }
  return pairs;
}

static std::string WebForm(Parameters fields, const std::vector<FilePart>& files) {
  // The fields are a copy, so files can join them as ordinary pairs; their file names and content
  // types don't travel in this format.
  for (const auto& [name, file] : files) fields.emplace_back(name, file.Data);
  std::string body;
  for (const auto& [name, value] : fields) {
    // Each pair adds at least its "=", so the body is empty only before the first one and no "&"
    // is left over.
    body += (body.empty() ? "" : "&") + EscapeFormData(name) + "=" + EscapeFormData(value);
  }
  return body;
}

void BuildFormData(RequestContext& context, const Parameters& texts,
                   const std::vector<FilePart>& files) {
  const bool isWebForm = context.ContentType == "application/x-www-form-urlencoded";
  // Returns before anything has changed, the HTTP method included.
  if (!isWebForm && context.ContentType != "multipart/form-data") return;
  context.HttpMethod = "POST";
  if (isWebForm) {
    // Empty values are allowed in a web form and travel as "name="; only multipart parts go
    // through RefuseEmpty.
    context.Data = WebForm(texts, files);
    return;
  }
  const std::string boundary = NewBoundary();
  std::string body;
  const auto append = [&](const std::string& disposition, const std::string& contentType,
                          std::string_view content) {
    // The blank line ends the headers of the part; without it the content would be read as more of
    // them.
    body += "--" + boundary + "\r\nContent-Disposition: form-data; name=" + disposition +
            "\r\nContent-Type: " + contentType + "\r\n\r\n";
    body += content;
    body += "\r\n";
  };
  for (const auto& [name, value] : texts) {
    RefuseEmpty(name, value);
    append(Quoted(name), "text/plain; encoding=utf-8", value);
  }
  for (const auto& [name, file] : files) {
    RefuseEmpty(name, file.Data);
    // A receiver knows a file part by its filename, so there has to be one even when the file
    // brings none.
    const std::string fileName = file.FileName.empty() ? "file.dat" : file.FileName;
    append(Quoted(name) + "; filename=" + Quoted(fileName),
           file.ContentType.empty() ? "application/octet-stream" : file.ContentType, file.Data);
  }
  // The two dashes behind the last boundary mark the end of the form.
  context.Data = body + "--" + boundary + "--\r\n";
  // The receiver splits the body by this boundary. A second call with the same context does
  // nothing, as its type is no longer the bare "multipart/form-data".
  context.ContentType = "multipart/form-data; boundary=" + boundary;
}

std::string Base64Encode(std::string_view text) { return EncodeBase64(text); }

std::string SelectHeaderContentType(const std::vector<std::string>& contentTypes) {
  if (contentTypes.empty()) return {};
  const auto json = std::ranges::find_if(contentTypes, IsJsonMime);
  return json == contentTypes.end() ? contentTypes[0] : *json;
}

std::string SelectHeaderAccept(const std::vector<std::string>& accepts) {
  std::string all;
  for (const std::string& type : accepts) {
    // The early return drops what was collected: "text/plain" and "application/json" give only the
    // latter. A type with parameters, such as "application/json; charset=utf-8", doesn't match and
    // joins the list.
    if (strcasecmp(type.c_str(), "application/json") == 0) return "application/json";
    all += (all.empty() ? "" : ",") + type;
  }
  return all;
}

bool IsJsonMime(const std::string& mime) {
  // The type ends at the first semicolon, space or tab, so "Application/JSON ; charset=utf-8"
  // leaves "application/json".
  const std::string type = Ascii::Lower(mime.substr(0, mime.find_first_of("; \t")));
  const std::size_t rest = mime.find_first_not_of(" \t", type.size());
  // Only parameters may follow the type: "application/json x" is refused.
  if (rest != mime.npos && mime[rest] != ';') return false;
  if (type == "application/json") return true;
  const std::size_t slash = type.find('/');
  // Exactly one slash is allowed, and not at the start.
  if (slash == 0 || slash == type.npos || slash != type.rfind('/')) return false;
  const std::string_view kind = std::string_view(type).substr(slash + 1), ending = "+json";
  // "application/problem+json" passes, but "application/+json" fails, as its 5 characters after
  // the slash are nothing but the ending.
  return kind.size() > ending.size() && kind.ends_with(ending);
}

std::string SanitizeFilename(const std::string& path) {
  // Without a slash npos + 1 wraps to 0 and the whole path is the name; a path that ends in a
  // slash gives an empty one.
  return path.substr(path.find_last_of("/\\") + 1);
}

FilePart CreateFile(std::string dataName, const std::string& path) {
  std::optional<std::string> bytes = ReadFile(path);
  if (!bytes) throw std::runtime_error("can't read " + path);
  return {std::move(dataName), {.Data = *std::move(bytes), .FileName = SanitizeFilename(path)}};
}

}  // namespace Zorvan::ClientUtils
