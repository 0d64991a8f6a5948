#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/record/Enum.h"
#include "engine/record/Field.h"

namespace Zorvan {

struct RequestContext;

// How values travel outside of JSON: in paths, queries, headers and forms.
namespace ClientUtils {

using Parameters = std::vector<std::pair<std::string, std::string>>;

struct FilePart {
  std::string DataName;
  FileData File;
};

// The text of one value; the elements of a list are joined by commas, none is empty.
std::string ParameterToString(const FieldType& type, const void* value);

// The pairs of one query parameter. With "multi" each element of a list is one; each entry of a map
// is one, with "deepObject" under "name[key]".
Parameters ParameterToMultiMap(std::string_view collectionFormat, const std::string& name,
                               const FieldType& type, const void* value);

// Fills the parts in braces with escaped values and appends the query, if there is any.
std::string BuildUrl(std::string_view baseUrl, std::string_view path, const Parameters& pathValues,
                     const Parameters& query);

// The body of a multipart form: the texts first, then the files, in their order. A part without
// content is refused with std::invalid_argument. A context of the content type of a web form gets
// such a one; any other stays as it is.
void BuildFormData(RequestContext& context, const Parameters& texts,
                   const std::vector<FilePart>& files);

// The text that a member of an enumeration travels as; none for one that travels as its number.
template <class E>
std::optional<std::string> GetEnumMemberAttrValue(E value) {
  const EnumInfo& info = InfoOf(value);
  const auto number = static_cast<std::int32_t>(value);
  if (info.Form == EnumForm::Number || !info.Find(number)) return std::nullopt;
  return info.WireTextOf(number);
}
template <class E>
bool HasEnumMemberAttrValue(E value) {
  return GetEnumMemberAttrValue(value).has_value();
}

std::string Base64Encode(std::string_view text);

// Which of the offered types a request travels as: JSON before all others, none for none.
std::string SelectHeaderContentType(const std::vector<std::string>& contentTypes);
// Which types the answer may have.
std::string SelectHeaderAccept(const std::vector<std::string>& accepts);
bool IsJsonMime(const std::string& mime);

// The name behind the last slash of either kind.
std::string SanitizeFilename(const std::string& path);
// A file of the device as a part of a form. Throws std::runtime_error when it can't be read.
FilePart CreateFile(std::string dataName, const std::string& path);

}  // namespace ClientUtils

}  // namespace Zorvan
