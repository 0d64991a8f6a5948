#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/record/Record.h"

namespace Zorvan {

enum class ApiMethod : std::uint8_t { Get, Post };

// What an operation of the web API departs in from a plain JSON call.
enum OperationTraits : std::uint8_t {
  Open = 0,
  Secured = 1,          // carries the signed-in user's token; without one nothing is sent
  Form = 2,             // the request's fields travel as form parts, its files as file parts
  OptionalBody = 4,     // a request left out travels as the JSON literal null
  NoClientVersion = 8,  // the server's own entry points, which ask for no client version
  BodyField = 16,       // the field named Body is the body, the others travel as the query
};
constexpr OperationTraits operator|(OperationTraits a, OperationTraits b) {
  return static_cast<OperationTraits>(static_cast<int>(a) | static_cast<int>(b));
}

// The request of an operation that takes none.
struct NoRequest {
  EMPTY_RECORD(NoRequest);
};
// The request of an operation that wants a JSON object without reading anything in it.
struct EmptyRequest {
  EMPTY_RECORD(EmptyRequest);
};
// The response of an operation whose answer nobody reads.
struct NoResponse {
  EMPTY_RECORD(NoResponse);
};
// A body of any shape: its JSON text travels as it is, without a record around it.
struct JsonBody {
  RECORD(JsonBody, (String, Json, Required));
};

// An empty record of a type that its owner only knows at run time.
template <class T>
std::shared_ptr<void> MakeRecord() {
  void* record = new T();
  return {record, +[](void* made) { delete static_cast<T*>(made); }};
}

struct OperationInfo {
  const char* Group;
  const char* Id;
  ApiMethod Method;
  // Parts in braces are filled from the request's fields of those names; the other fields of a GET
  // travel as its query.
  const char* Path;
  OperationTraits Traits;
  const RecordInfo& (*Request)();
  const RecordInfo& (*Response)();
  std::shared_ptr<void> (*NewRequest)();
  std::shared_ptr<void> (*NewResponse)();

  bool Has(OperationTraits trait) const { return (Traits & trait) != 0; }
  bool HasRequest() const { return &Request() != &NoRequest::Info(); }

  // Every operation of the web API, for the city and for tests over all of them.
  static std::vector<const OperationInfo*>& All();
};

template <class TRequest, class TResponse>
struct Operation : OperationInfo {
  Operation(const char* group, const char* id, ApiMethod method, const char* path,
            OperationTraits traits)
      : OperationInfo{group,
                      id,
                      method,
                      path,
                      traits,
                      &TRequest::Info,
                      &TResponse::Info,
                      &MakeRecord<TRequest>,
                      &MakeRecord<TResponse>} {
    All().push_back(this);
  }
  Operation(const Operation&) = delete;
};

}  // namespace Zorvan

// An operation of the group whose class it stands in:
//   struct InformationApi {
//     API_GROUP(InformationApi);
//     OPERATION(InformationGetPost, Post, "/information/get", Secured, InformationGetRequest,
//               InformationGetResponse);
//   };
#define API_GROUP(name) static constexpr const char* GroupName = #name
#define OPERATION(id, method, path, traits, request, response)    \
  static inline const ::Zorvan::Operation<request, response> id { \
    GroupName, #id, ::Zorvan::ApiMethod::method, path, (traits)   \
  }
