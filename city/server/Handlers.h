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
  // The request is the operation's record, as ReadRequest has read it; none for pages.
  using Answer = std::function<Outcome(Call& call, const PathValues& path, const void* request)>;
  // Throws for who may not call a page, before anything large comes in.
  using Right = std::function<void(Call& call, const PathValues& path)>;
  struct Route {
    std::string Path;
    ApiMethod Method;
    const OperationInfo* Operation = nullptr;  // none for web pages
    Answer Handler;
    // More than the largest request of an app.
    std::size_t LargestBody;
    Effort Takes = Effort::Little;
    Right May = nullptr;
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
  // an HttpResponse where the answer is no record. Whoever works aside says how much, and whoever
  // takes a file how large it may be.
  template <class TRequest, class TResponse, class F>
  void On(const Operation<TRequest, TResponse>& operation, F handler,
          Effort effort = Effort::Little, std::size_t largestFile = 0) {
    const auto answer = [handler](Call& call, const PathValues&, const void* request) -> Outcome {
      auto response = [&] {
        if constexpr (std::is_invocable_v<F, Call&, const TRequest&>) {
          return handler(call, *static_cast<const TRequest*>(request));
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
    Replace(operation, answer, effort, largestFile);
  }

  // A web page or file; the path may hold parts in braces.
  void OnPage(ApiMethod method, std::string path,
              std::function<HttpResponse(Call& call, const PathValues& path)> handler,
              Effort effort = Effort::Little, std::size_t largestBody = 8 << 10,
              Right right = nullptr);

  Match Find(std::string_view method, std::string_view path) const;

  static HttpResponse JsonAnswer(std::string json);

 private:
  static Outcome Write(const RecordInfo& info, void* response);
  void Replace(const OperationInfo& operation, Answer handler, Effort effort,
               std::size_t largestFile);

  std::vector<Route> _routes;
  std::map<std::string, std::vector<std::size_t>, std::less<>> _byPath;
  std::vector<std::size_t> _withBraces;
  void Add(Route route);
};

}  // namespace Zorvan
