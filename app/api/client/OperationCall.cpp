/*
 * Builds the RequestContext of one call from the operation's description and a request record.
 * MakeRequest chooses by traits and method between form parts, path and query parameters, and a
 * JSON body, then adds the headers. Field values are reached through the record's RecordInfo, so
 * the untyped request pointer must lead to a record of the type that operation.Request()
 * describes. A missing parameter ends in an ApiException with code 400, a gap inside a JSON record
 * in std::invalid_argument.
 */
#include "app/api/client/OperationCall.h"

#include <stdexcept>

#include "app/api/client/ApiExceptions.h"
#include "app/api/client/ClientUtils.h"
#include "app/api/client/Configuration.h"
#include "app/api/client/Operation.h"
#include "app/api/client/RequestContext.h"
#include "engine/core/Cancel.h"
#include "engine/json/Json.h"

namespace Zorvan {

namespace {

using ClientUtils::Parameters;
using ClientUtils::ParameterToString;

[[noreturn]] void FailMissing(const OperationInfo& operation, const std::string& parameter) {
  throw ApiException(400, "Missing required parameter '" + parameter + "' when calling " +
                              operation.Group + "->" + operation.Id);
}

bool IsAbsent(const RecordInfo::Field& field, const void* record) {
  const FieldType& type = *field.Info->Type;
  const void* value = field.In(record);
  // Strings know by themselves whether they hold a value, so they are asked before Access.
  if (type.Kind == FieldKind::String) return !static_cast<const String*>(value)->HasValue();
  // A kind without Access can't be absent, so a plain number travels even when it is 0.
  return type.Access && !type.Access->HasValue(value);
}

// The request of an operation whose fields are parameters of their own.
void CheckParameters(const OperationInfo& operation, const void* request) {
  for (const RecordInfo::Field& field : operation.Request().Fields()) {
    if (!field.Info->Marks.IsRequired) continue;
    // A request that is null fails at the first required field, but passes when no field is
    // required.
    if (!request || IsAbsent(field, request)) FailMissing(operation, field.Key);
  }
}

std::string BodyName(const RecordInfo& request) {
  // Records are compared by the address of their Info, which works because each record type has a
  // single one.
  if (&request == &JsonBody::Info()) return "body";
  std::string name = request.Name();
  // Turns InformationGetRequest into informationGetRequest: 'I' is 8 behind 'A', and 8 behind 'a'
  // is 'i'. The name has to begin with a capital from A to Z.
  name[0] = static_cast<char>(name[0] - 'A' + 'a');
  return name;
}

std::string CheckedJson(const RecordInfo& info, const void* record) {
  const std::string missing = info.MissingField(record);
  if (!missing.empty()) throw std::invalid_argument(missing);
  return WriteJson(info, record, JsonStyle::Compact);
}

std::string JsonOf(const OperationInfo& operation, const void* request) {
  const RecordInfo& info = operation.Request();
  if (!request) {
    if (!operation.Has(OptionalBody)) FailMissing(operation, BodyName(info));
    // The JSON literal, which differs from sending no body.
    return "null";
  }
  if (&info == &JsonBody::Info()) {
    const String& json = static_cast<const JsonBody*>(request)->Json;
    if (!json.HasValue()) FailMissing(operation, BodyName(info));
    // The text goes out as it stands, without being parsed or checked for missing fields.
    return json;
  }
  return CheckedJson(info, request);
}

// A record that stands in a field and is the whole body, or the literal null.
std::string JsonOfField(const RecordInfo::Field& field, const void* request) {
  // Access is used without a test, so the body field must be of a kind that holds another record.
  const HolderAccess& box = *field.Info->Type->Access;
  const void* holder = field.In(request);
  return box.HasValue(holder)
             ? CheckedJson(field.Info->Type->Element->Record(), box.At(holder, 0))
             : "null";
}

void SetJson(RequestContext& context, std::string json) {
  context.ContentType = "application/json";
  context.Data = std::move(json);
}

void SetForm(RequestContext& context, const RecordInfo& info, const void* request) {
  Parameters texts;
  std::vector<ClientUtils::FilePart> files;
  for (const RecordInfo::Field& field : info.Fields()) {
    const FieldType& type = *field.Info->Type;
    if (type.Kind == FieldKind::File) {
      // Files are added without asking whether they are absent, so one without data is refused by
      // BuildFormData, while absent texts are just left out.
      files.push_back({field.Key, *static_cast<const FileData*>(field.In(request))});
    } else if (!IsAbsent(field, request)) {
      texts.emplace_back(field.Key, ParameterToString(type, field.In(request)));
    }
  }
  // Must be set before the call, since BuildFormData acts only on this exact type; it then adds
  // the boundary and sets the method.
  context.ContentType = "multipart/form-data";
  ClientUtils::BuildFormData(context, texts, files);
}

// Fields that the path names fill it; the others travel as the query or, by its name, as the body.
void SetParameters(RequestContext& context, const OperationInfo& operation, const void* request,
                   const Configuration& configuration) {
  const std::string_view path = operation.Path;
  Parameters pathValues;
  Parameters query;
  for (const RecordInfo::Field& field : operation.Request().Fields()) {
    // Comes before the test for absence, so that a body left out still travels as null and never
    // lands in the query.
    if (operation.Has(BodyField) && field.Key == "body") {
      SetJson(context, JsonOfField(field, request));
    } else if (!IsAbsent(field, request)) {
      // The braces belong to the search: a field id matches "/user/{id}" but not "/userid".
      const bool isInPath = path.find("{" + field.Key + "}") != std::string_view::npos;
      (isInPath ? pathValues : query)
          .emplace_back(field.Key, ParameterToString(*field.Info->Type, field.In(request)));
    }
  }
  context.Uri = ClientUtils::BuildUrl(configuration.BasePath, path, pathValues, query);
}

}  // namespace

std::shared_ptr<RequestContext> MakeRequest(const OperationInfo& operation, const void* request,
                                            const CallSettings& settings,
                                            const Configuration& configuration) {
  const bool hasVersion = !operation.Has(NoClientVersion);
  // Checked before the request's own fields, so a missing version is the one reported when both
  // are missing.
  if (hasVersion && !settings.ClientVersion.HasValue()) FailMissing(operation, "xClientVersion");

  auto context = std::make_shared<RequestContext>();
  context->Level = settings.Level;
  context->TimeoutSeconds = settings.TimeoutSeconds;
  context->SuppressErrorHandle = settings.SuppressErrorHandle;
  context->MayBeRefused = settings.MayBeRefused;
  context->OperationId = operation.Id;
  context->HttpMethod = operation.Method == ApiMethod::Get ? "Get" : "Post";
  // The plain address stays for forms and JSON bodies; SetParameters replaces it with one that has
  // its values filled in.
  context->Uri = configuration.BasePath + operation.Path;

  if (operation.Has(Form)) {
    CheckParameters(operation, request);
    SetForm(*context, operation.Request(), request);
  } else if (operation.Method == ApiMethod::Get || operation.Has(BodyField)) {
    CheckParameters(operation, request);
    // A null request gets this far only when nothing is required, and then the address goes
    // without a query.
    if (request) SetParameters(*context, operation, request, configuration);
  } else if (operation.HasRequest()) {
    // An operation of NoRequest doesn't come here and keeps the context without JSON content.
    SetJson(*context, JsonOf(operation, request));
  }

  if (hasVersion) context->Headers.emplace_back("X-Client-Version", settings.ClientVersion);
  if (operation.Has(Secured)) {
    // Ends as Canceled and not as ApiException, so a caller can tell a signed-out user from a
    // missing parameter.
    if (configuration.AccessToken.empty()) throw Canceled();
    context->Headers.emplace_back("Authorization", "Bearer " + configuration.AccessToken);
  }
  // Default headers are appended behind those above and replace none of them.
  for (const auto& header : configuration.DefaultHeaders) context->Headers.push_back(header);
  if (!configuration.UserAgent.empty()) {
    context->Headers.emplace_back("User-Agent", configuration.UserAgent);
  }
  return context;
}

}  // namespace Zorvan
