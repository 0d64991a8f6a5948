#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "app/api/client/Operation.h"
#include "city/server/Effort.h"
#include "city/server/RequestReader.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

struct Call;

// Who answers which address. Operations that nobody took answer success with the smallest record.
class Handlers {
 public:
  struct Outcome {
    HttpResponse Response;
    // A refused call leaves no trace in the database.
    bool IsRefused = false;
  };
  using Answer = std::function<Outcome(Call& call, const PathValues& path)>;
  struct Route {
    std::string Path;
    ApiMethod Method;
    const OperationInfo* Operation = nullptr;  // none for web pages
    Answer Handler;
    Effort Takes = Effort::Little;
  };
  struct Match {
    const Route* Found = nullptr;
    PathValues Path;
    // The address exists, but not for this method.
    bool IsOtherMethod = false;
  };

  // Knows every operation of the web API.
  Handlers();

  // The handler takes (Call&, const TRequest&) or just (Call&). It returns the response record, or
  // an HttpResponse where the answer is no record. Whoever works aside says how much.
  template <class TRequest, class TResponse, class F>
  void On(const Operation<TRequest, TResponse>& operation, F handler,
          Effort effort = Effort::Little) {
    const auto answer = [&operation, handler](Call& call, const PathValues& path) -> Outcome {
      TRequest request;
      Read(operation, call, path, &request);
      auto response = [&] {
        if constexpr (std::is_invocable_v<F, Call&, const TRequest&>) {
          return handler(call, request);
        } else {
          return handler(call);
        }
      }();
      if constexpr (std::is_same_v<decltype(response), HttpResponse>) {
        return {std::move(response)};
      } else {
        static_assert(std::is_same_v<decltype(response), TResponse>);
        return Write(TResponse::Info(), &response);
      }
    };
    Replace(operation, answer, effort);
  }

  // A web page or file; the path may hold parts in braces.
  void OnPage(ApiMethod method, std::string path,
              std::function<HttpResponse(Call& call, const PathValues& path)> handler,
              Effort effort = Effort::Little);

  Match Find(std::string_view method, std::string_view path) const;

  static HttpResponse JsonAnswer(std::string json);

 private:
  static void Read(const OperationInfo& operation, const Call& call, const PathValues& path,
                   void* request);
  static Outcome Write(const RecordInfo& info, void* response);
  void Replace(const OperationInfo& operation, Answer handler, Effort effort);

  std::vector<Route> _routes;
  std::map<std::string, std::vector<std::size_t>, std::less<>> _byPath;
  std::vector<std::size_t> _withBraces;
  void Add(Route route);
};

}  // namespace Zorvan
