/*
 * Keeps the table of routes and finds the one for a method and a path. The constructor gives each
 * operation a ready answer, which Replace swaps for a real handler; OnPage adds routes without an
 * operation. Paths without braces are looked up in a map, the others tried in the order they were
 * added. Both indexes hold positions in _routes and so survive its growth, but a Match points into
 * it and holds only until the next route is added.
 */
#include "city/server/Handlers.h"

#include "city/server/AllOperations.h"
#include "city/server/Call.h"
#include "city/server/DateWithoutZone.h"
#include "city/server/SmallestRecord.h"
#include "engine/http/Url.h"
#include "engine/json/Json.h"

namespace Zorvan {

namespace {

// Only lists make a record long; texts have limits of their own, far below the first.
constexpr std::size_t LargestPlainRecord = 32 << 10, LargestRecord = 256 << 10;
// What a form has around its file.
constexpr std::size_t RoomForFields = 64 << 10;

// Looks through boxes, optionals and nested records, but stops at a list without asking what is in
// it.
bool HasList(const FieldType& type) {
  switch (type.Kind) {
    case FieldKind::List:
    case FieldKind::TextMap:
      return true;
    case FieldKind::Box:
    case FieldKind::Optional:
      return HasList(*type.Element);
    case FieldKind::Record:
      return std::ranges::any_of(type.Record().Fields(), [](const RecordInfo::Field& field) {
        return HasList(*field.Info->Type);
      });
    default:
      return false;
  }
}

std::size_t LargestBodyOf(const OperationInfo& operation) {
  const auto& fields = operation.Request().Fields();
  // JsonBody is known by the address of its info and counts as long whatever its fields are.
  const bool isLong = &operation.Request() == &JsonBody::Info() ||
                      std::ranges::any_of(fields, [](const RecordInfo::Field& field) {
                        return HasList(*field.Info->Type);
                      });
  return isLong ? LargestRecord : LargestPlainRecord;
}

// Compares both texts part by part between slashes. Pattern `/a/{id}` and path `/a/7` agree in the
// empty part and in `a`, and then `7` is kept under `id`. A mismatch further on can leave values
// behind, so Find begins each route with a new list.
bool FitsPath(std::string_view pattern, std::string_view path, PathValues& values) {
  while (true) {
    const auto patternPart = pattern.substr(0, pattern.find('/'));
    const auto part = path.substr(0, path.find('/'));
    if (patternPart.starts_with('{')) {
      if (part.empty()) return false;
      values.emplace_back(patternPart.substr(1, patternPart.size() - 2), UnescapeUriData(part));
    } else if (patternPart != part) {
      return false;
    }
    // A part as long as all that is left has no slash behind it. Pattern and path must end in the
    // same round: `/a/7/b` doesn't fit `/a/{id}`, nor does `/a`.
    const bool isLast = patternPart.size() == pattern.size();
    if (isLast || part.size() == path.size()) return isLast && part.size() == path.size();
    pattern.remove_prefix(patternPart.size() + 1);
    path.remove_prefix(part.size() + 1);
  }
}

std::int32_t CodeOf(const RecordInfo& info, void* response) {
  const RecordInfo::Field* field = info.Find("ResponseCode");
  // A response without such a field counts as a success.
  if (!field) return 0;
  const FieldType& type = *field->Info->Type;
  void* code = field->In(response);
  if (type.Kind == FieldKind::Optional) {
    // An absent code would count as a failure.
    if (!type.Access->HasValue(code)) type.Access->Add(code);
    return *static_cast<const std::int32_t*>(type.Access->At(code, 0));
  }
  return *static_cast<const std::int32_t*>(code);
}

}  // namespace

Handlers::Handlers() {
  for (const OperationInfo* operation : AllOperations()) {
    // The smallest record is written once, here, and each call gets a copy of that text.
    Add({operation->Path, operation->Method, operation,
         [json = SmallestRecordJson(operation->Response())](
             Call&, const PathValues&, const void*) -> Outcome { return {JsonAnswer(json)}; },
         LargestBodyOf(*operation)});
  }
}

HttpResponse Handlers::JsonAnswer(std::string json) {
  return HttpResponse::Answer(200, std::move(json), {{"Content-Type", "application/json"}});
}

void Handlers::OnPage(ApiMethod method, std::string path,
                      std::function<HttpResponse(Call& call, const PathValues& path)> handler,
                      Effort effort, std::size_t largestBody, Right right) {
  Add({std::move(path), method, nullptr,
       [handler = std::move(handler)](Call& call, const PathValues& values,
                                      const void*) -> Outcome { return {handler(call, values)}; },
       largestBody, effort, std::move(right)});
}

// An exact path rules out those with braces, even when its method is another. Among routes that
// fit in both, the last one added wins, as each hit replaces the whole match and so clears
// IsOtherMethod too.
Handlers::Match Handlers::Find(std::string_view method, std::string_view path) const {
  Match match;
  const auto test = [&](std::size_t index, PathValues values) {
    const Route& route = _routes[index];
    if (method == (route.Method == ApiMethod::Get ? "GET" : "POST")) {
      match = {&route, std::move(values)};
    } else if (!match.Found) {
      match.IsOtherMethod = true;
    }
  };
  if (const auto found = _byPath.find(path); found != _byPath.end()) {
    for (const std::size_t index : found->second) test(index, {});
    return match;
  }
  for (const std::size_t index : _withBraces) {
    PathValues values;
    if (FitsPath(_routes[index].Path, path, values)) test(index, std::move(values));
  }
  return match;
}

Handlers::Outcome Handlers::Write(const RecordInfo& info, void* response) {
  FillRequiredFields(info, response);
  if (const std::string date = DateWithoutZone(info, response); !date.empty()) {
    throw std::logic_error(date + " has no time zone");
  }
  // Has to come before WriteJson, since CodeOf may add a code to the response that the JSON must
  // hold.
  const bool isRefused = CodeOf(info, response) != 0;
  return {JsonAnswer(WriteJson(info, response, JsonStyle::Compact)), isRefused};
}

// Changes the route in place, so its path and its entry in the indexes stay. The operation is
// known by its address and must be one of AllOperations; a second handler for it takes the place
// of the first.
void Handlers::Replace(const OperationInfo& operation, Answer handler, Effort effort,
                       std::size_t largestFile) {
  for (Route& route : _routes) {
    if (route.Operation == &operation) {
      route.Handler = std::move(handler);
      route.Takes = effort;
      // Zero keeps the limit that the constructor chose. A file of up to 1 MiB makes it 1 MiB + 64
      // KiB.
      if (largestFile) route.LargestBody = largestFile + RoomForFields;
      return;
    }
  }
  throw std::logic_error(std::string("unknown operation ") + operation.Id);
}

void Handlers::Add(Route route) {
  // Until push_back below, the size is the position that the new route will get. The path is read
  // before the route is moved away.
  if (route.Path.find('{') == std::string::npos) {
    _byPath[route.Path].push_back(_routes.size());
  } else {
    _withBraces.push_back(_routes.size());
  }
  _routes.push_back(std::move(route));
}

}  // namespace Zorvan
