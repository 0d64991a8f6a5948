/*
 * Holds a request against the description of its operation and throws HttpError 400 at the first
 * thing that doesn't fit, without building a record. CheckRequest chooses where to look: in the
 * query and path, in the parts of a form, or in JSON. For the first two only the presence of
 * required names is tested. JSON values are tested too, with CheckRecord and Fits calling each
 * other down through nested records and lists.
 */
#include "city/RequestCheck.h"

#include <simdjson.h>

#include "app/api/client/Operation.h"
#include "city/FormParts.h"
#include "city/HttpError.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace {

using Json = simdjson::dom::element;

void CheckRecord(const RecordInfo& info, Json json);

// A misfit shows in two ways: as false, which CheckRecord turns into "malformed" with the key, or,
// inside a nested record, as the exception of the inner CheckRecord, which names the inner key.
bool Fits(const FieldType& type, Json json) {
  if (json.is_null()) return type.CanBeAbsent();
  switch (type.Kind) {
    case FieldKind::Int32: {
      // INT64_MAX stands for whatever is no integer, such as 1.5 or a text. It lies outside the
      // range, so the next line refuses it just as it does 2147483648.
      const std::int64_t value = json.is_int64() ? json.get_int64().value() : INT64_MAX;
      return value >= INT32_MIN && value <= INT32_MAX;
    }
    case FieldKind::Int64: return json.is_int64();
    case FieldKind::Float:
    case FieldKind::Double:
    case FieldKind::Decimal: return json.is_number();
    case FieldKind::Bool: return json.is_bool();
    case FieldKind::String: return json.is_string();
    case FieldKind::DateTime:
      return json.is_string() && DateTime::ParseIso(json.get_string().value()).has_value();
    case FieldKind::Uuid:
      return json.is_string() && Uuid::Parse(json.get_string().value()).has_value();
    case FieldKind::Enum: {
      std::int32_t value = 0;
      // Any integer passes, even one that has no name in the enum; a text must be one that Read
      // knows.
      return json.is_int64() ||
             (json.is_string() && type.Enum().Read(json.get_string().value(), value));
    }
    case FieldKind::Record: CheckRecord(type.Record(), json); return true;
    case FieldKind::Box:
    // Null was answered above, so only the element's own kind is left to test.
    case FieldKind::Optional: return Fits(*type.Element, json);
    case FieldKind::List:
      if (!json.is_array()) return false;
      for (const Json element : json.get_array()) {
        if (!Fits(*type.Element, element)) return false;
      }
      return true;
    case FieldKind::TextMap: return json.is_object();
    case FieldKind::File: break;
  }
  return false;
}

void CheckRecord(const RecordInfo& info, Json json) {
  if (!json.is_object()) throw HttpError(400, std::string("no object for ") + info.Name());
  for (const RecordInfo::Field& field : info.Fields()) {
    Json value;
    if (json.at_key_case_insensitive(field.Key).get(value) != simdjson::SUCCESS) {
      // An absent key matters only when it is required, but one that is there must fit either way.
      // Keys that the record doesn't know are not looked at.
      if (field.Info->Marks.IsRequired) throw HttpError(400, "no key " + field.Key);
    } else if (!Fits(*field.Info->Type, value)) {
      throw HttpError(400, "malformed " + field.Key);
    }
  }
}

void CheckJson(const OperationInfo& operation, const std::string& body) {
  if (operation.Has(OptionalBody) && body == "null") return;
  simdjson::dom::parser parser;
  Json json;
  if (const auto error = parser.parse(body).get(json)) {
    throw HttpError(400, simdjson::error_message(error));
  }
  // An operation that takes JsonBody accepts whatever parses.
  if (&operation.Request() != &JsonBody::Info()) CheckRecord(operation.Request(), json);
}

template <class T>
void CheckNames(const OperationInfo& operation, const T& isThere) {
  for (const RecordInfo::Field& field : operation.Request().Fields()) {
    if (field.Info->Marks.IsRequired && !isThere(field.Key)) {
      throw HttpError(400, "no parameter " + field.Key);
    }
  }
}

}  // namespace

void CheckRequest(const OperationInfo& operation, const HttpRequest& http, const PathValues& path) {
  if (!operation.HasRequest()) return;
  if (operation.Method == ApiMethod::Get || operation.Has(BodyField)) {
    auto values = ParseQuery(Url::Parse(http.Url).Query);
    // A required name may come from the query or from the path.
    values.insert(values.end(), path.begin(), path.end());
    CheckNames(operation, [&](const std::string& key) {
      return std::any_of(values.begin(), values.end(),
                         [&](const auto& value) { return value.first == key; });
    });
  } else if (!http.Body) {
    throw HttpError(400, "the request has no body");
  } else if (operation.Has(Form)) {
    const auto parts = ReadFormParts(http.Headers.Get("Content-Type"), *http.Body);
    CheckNames(operation, [&](const std::string& key) {
      return std::any_of(parts.begin(), parts.end(),
                         [&](const FormPart& part) { return part.Name == key; });
    });
  } else {
    CheckJson(operation, *http.Body);
  }
}

}  // namespace Zorvan
