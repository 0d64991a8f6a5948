#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "app/api/client/Operation.h"
#include "app/api/client/RequestLevel.h"
#include "app/api/ops/EnumSupportLanguage.h"
#include "engine/core/Task.h"

namespace Zorvan {

class NetworkClient;

// How to add a call to the facade. Declare it in the header of its area, with forward declarations
// of its records, and define it in the area's source file. Features include only the areas that they
// call, so a new call reaches nobody else.
//
//   Task<KaraokeRoomReserveResponse> NetworkClientKaraoke::ReserveKaraokeRoomAsync(
//       int32_t masterKaraokeRoomId, int32_t amount, CancelToken token) {
//     return Call(KaraokeApi::KaraokeRoomReservePost,
//                 {.MasterKaraokeRoomId = masterKaraokeRoomId, .Amount = amount}, token);
//   }
//
// - The answer is tested for you: a response code other than 0 shows its error dialog and ends the
//   caller's flow as cancelled. `.OnError` and `.Accept` say where a call departs from that.
// - One field of the answer:
//     return Call<&AreaLiveRoomResponse::LiveRooms>(AreaApi::…, {…}, token);
// - Nothing of the answer:     return Run(MyroomApi::MyroomUpdateObjectPost, {…}, token);
// - An operation that takes no request gets `{}` in its place.
// - A list is taken as a std::vector: unlike that of a record it is never absent, so that an empty
//   one arrives as an empty one.
// - Options stand last:        {.Level = RequestLevel::Silent, .OnError = CodePolicy::Cancel}
// - What follows a success:    a coroutine, `auto response = co_await Call(…); …; co_return …;`
// - A code that the call handles itself: `.OnError = CodePolicy::Return`, then look at
//   `ResponseCode`; `ShowError(code)` opens the usual dialog, `throw Canceled()` stops the caller.
// - `Client()` is the whole facade, for a call of another area.
// - What an area keeps (a cached list, a stream of events) is a member of its class.

// What becomes of an answer whose response code is not 0. An optional code that is absent counts
// as a failure too.
enum class CodePolicy : std::uint8_t {
  Show,              // the error dialog, then the caller's flow ends as cancelled
  ShowToTitle,       // the same, and the dialog leads back to the title
  ShowUnlessSilent,  // as Show, but a call at level Silent is cancelled without a dialog
  Cancel,            // cancelled without a dialog
  ShowAndReturn,     // the dialog, and the answer goes back to the caller
  Return,            // the answer goes back as it is
};

// Codes besides 0 that count as a success.
class AcceptedCodes {
 public:
  constexpr AcceptedCodes() = default;
  template <class... TCode>
  requires(sizeof...(TCode) > 0 &&
           (std::is_enum_v<TCode> && ...)) constexpr AcceptedCodes(TCode... codes)
      : _codes{static_cast<std::int32_t>(codes)...} {}

  constexpr bool Has(std::int32_t code) const {
    for (const std::int32_t accepted : _codes) {
      if (accepted == code) return true;
    }
    return false;
  }

 private:
  std::array<std::int32_t, 6> _codes{};
};

struct CallOptions {
  RequestLevel Level = RequestLevel::Block;
  CodePolicy OnError = CodePolicy::Show;
  AcceptedCodes Accept = {};
  // 0 leaves the client's own limit in force.
  int TimeoutSeconds = 0;
  // No dialog and no retry question when the server can't be reached; the call is just cancelled.
  bool SuppressErrors = false;
  // The caller can go on without it: an HTTP error cancels the call, and leads nobody to the title.
  bool MayBeRefused = false;
};

// What the areas of the facade share. It holds nothing, so that every area can derive from it.
class NetworkClientCore {
 protected:
  template <class TRequest, class TResponse>
  static Task<TResponse> Call(const Operation<TRequest, TResponse>& operation,
                              const std::type_identity_t<TRequest>& request, CancelToken token = {},
                              CallOptions options = {}) {
    return Start<TResponse, TResponse>(operation, &request, std::move(token), options,
                                       [](TResponse& response) { return std::move(response); });
  }

  template <auto Field, class TRequest, class TResponse>
  static auto Call(const Operation<TRequest, TResponse>& operation,
                   const std::type_identity_t<TRequest>& request, CancelToken token = {},
                   CallOptions options = {}) {
    using TField = std::remove_reference_t<decltype(std::declval<TResponse&>().*Field)>;
    return Start<TField, TResponse>(operation, &request, std::move(token), options,
                                    [](TResponse& response) { return std::move(response.*Field); });
  }

  template <class TRequest, class TResponse>
  static Task<> Run(const Operation<TRequest, TResponse>& operation,
                    const std::type_identity_t<TRequest>& request, CancelToken token = {},
                    CallOptions options = {}) {
    return RunErased(operation, &request, operation.NewResponse(), std::move(token), options);
  }

  // Opens the error dialog of a response code and returns at once.
  template <class TCode>
  static void ShowError(TCode code, bool returnToTitle = false) {
    ShowCode(InfoOf(code), static_cast<std::int32_t>(code), returnToTitle);
  }

  static NetworkClient& Client();
  // The app's language, as the server knows it.
  static EnumSupportLanguage GetSupportLanguage();

 private:
  // The way of a call is compiled once for all operations; only the hand-over of the result is not.
  template <class TResult, class TResponse, class TTake>
  static Task<TResult> Start(const OperationInfo& operation, const void* request, CancelToken token,
                             const CallOptions& options, TTake) {
    const std::shared_ptr<void> response = operation.NewResponse();
    auto state = std::make_shared<TaskValue<TResult>>();
    Finish(
        RunErased(operation, request, response, std::move(token), options), state,
        [](TaskState& ended, void* from) {
          static_cast<TaskValue<TResult>&>(ended).Value.emplace(
              TTake{}(*static_cast<TResponse*>(from)));
        },
        response);
    return Task<TResult>(std::move(state));
  }

  static Task<> RunErased(const OperationInfo& operation, const void* request,
                          std::shared_ptr<void> response, CancelToken token, CallOptions options);
  static void Finish(const Task<>& run, std::shared_ptr<TaskState> state,
                     void (*take)(TaskState&, void*), std::shared_ptr<void> response);
  static void ShowCode(const EnumInfo& codes, std::int32_t code, bool returnToTitle);
};

}  // namespace Zorvan
