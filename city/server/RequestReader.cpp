/*
 * Turns an HTTP request into the record that its operation describes. ReadRequest makes a new
 * record and fills it from one kind of source: the query and path, a form, or the body as JSON.
 * Fields are written through untyped pointers, so the RecordInfo must be that of the record.
 * Afterwards required fields that are still lacking are filled, and dates without a zone are
 * refused.
 */
#include "city/server/RequestReader.h"

#include "app/api/client/Operation.h"
#include "city/content/FieldText.h"
#include "city/server/DateWithoutZone.h"
#include "city/server/FormParts.h"
#include "city/server/HttpError.h"
#include "city/server/SmallestRecord.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/Url.h"
#include "engine/json/Json.h"

namespace Zorvan {

namespace {

// Goes by the record's fields, not by the parts: a part that no field names is ignored, and an
// optional field without a part keeps what the new record held.
void ReadForm(const RecordInfo& info, const HttpRequest& http, void* record) {
  const auto parts = ReadFormParts(http.Headers.Get("Content-Type"), *http.Body);
  for (const RecordInfo::Field& field : info.Fields()) {
    const auto part = std::find_if(parts.begin(), parts.end(),
                                   [&](const FormPart& each) { return each.Name == field.Key; });
    if (part == parts.end()) {
      if (field.Info->Marks.IsRequired) throw HttpError(400, "no form part " + field.Key);
    } else if (field.Info->Type->Kind == FieldKind::File) {
      *static_cast<FileData*>(field.In(record)) = {std::string(part->Data), part->FileName,
                                                   part->ContentType};
    } else if (!ReadFieldText(*field.Info->Type, part->Data, field.In(record))) {
      throw HttpError(400, "malformed form part " + field.Key);
    }
  }
}

void ReadJsonField(const RecordInfo::Field& field, const HttpRequest& http, void* record) {
  // No body and a literal null both leave the field as it was.
  if (!http.Body || *http.Body == "null") return;
  // The field holds its record indirectly, so Add has to make one before there is anything to read
  // into.
  void* body = field.Info->Type->Access->Add(field.In(record));
  ReadJson(*http.Body, field.Info->Type->Element->Record(), body);
}

void ReadParameters(const OperationInfo& operation, const HttpRequest& http, const PathValues& path,
                    void* record) {
  auto values = ParseQuery(Url::Parse(http.Url).Query);
  values.insert(values.end(), path.begin(), path.end());
  for (const RecordInfo::Field& field : operation.Request().Fields()) {
    // The field "body" comes from the request's body, so it must not be looked up among the
    // parameters, where it would count as missing.
    if (operation.Has(BodyField) && field.Key == "body") {
      ReadJsonField(field, http, record);
      continue;
    }
    const auto value = std::find_if(values.begin(), values.end(),
                                    [&](const auto& each) { return each.first == field.Key; });
    if (value == values.end()) {
      if (field.Info->Marks.IsRequired) throw HttpError(400, "no parameter " + field.Key);
    } else if (!ReadFieldText(*field.Info->Type, value->second, field.In(record))) {
      throw HttpError(400, "malformed parameter " + field.Key);
    }
  }
}

}  // namespace

std::shared_ptr<void> ReadRequest(const OperationInfo& operation, const HttpRequest& http,
                                  const PathValues& path) {
  std::shared_ptr<void> request = operation.NewRequest();
  if (!operation.HasRequest()) return request;
  void* record = request.get();
  const RecordInfo& info = operation.Request();
  try {
    // This comes before the check for a body, since these operations may come without one. It is
    // also the only branch that looks at `path`.
    if (operation.Method == ApiMethod::Get || operation.Has(BodyField)) {
      ReadParameters(operation, http, path, record);
    } else if (!http.Body) {
      // The branches below dereference http.Body, so its absence has to end here.
      throw HttpError(400, "the request has no body");
    } else if (operation.Has(Form)) {
      ReadForm(info, http, record);
    } else if (&info == &JsonBody::Info()) {
      // The text is passed on as it came, without being parsed.
      static_cast<JsonBody*>(record)->Json = *http.Body;
    } else if (!operation.Has(OptionalBody) || *http.Body != "null") {
      // With OptionalBody a literal null doesn't get here, and the record stays as it was made.
      ReadJson(*http.Body, info, record);
    }
  } catch (const JsonError& error) {
    // Text that can't be parsed is the caller's mistake, so it becomes a 400 too.
    throw HttpError(400, error.what());
  }
  // A key may be there and yet hold null: handlers meet "" and empty lists instead.
  FillRequiredFields(info, record);
  if (const std::string date = DateWithoutZone(info, record); !date.empty()) {
    throw HttpError(400, date + " has no time zone");
  }
  return request;
}

}  // namespace Zorvan
