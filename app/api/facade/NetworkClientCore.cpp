/*
 * Carries a call of the facade from sending to its end, in code that needs no templates. RunErased
 * sends the request, drops an answer that belongs to another session, and turns a refused response
 * code into a dialog, a cancellation or a normal return, as the call's options ask. Finish then
 * passes the outcome on to the typed task that the caller awaits.
 */
#include "app/api/facade/NetworkClientCore.h"

#include "app/api/client/ApiErrorHandler.h"
#include "app/api/client/ApiManager.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/facade/NetworkClient.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// What an answer says of its success, when its record has a response code at all.
struct Outcome {
  // Null goes only with code 0, and RunErased returns on 0 before it would read this.
  const EnumInfo* Codes = nullptr;
  std::int32_t Code = 0;
};

Outcome OutcomeOf(const RecordInfo& info, const void* response) {
  const RecordInfo::Field* field = info.Find("ResponseCode");
  if (!field) return {};
  const FieldType& type = *field->Info->Type;
  const void* value = field->In(response);
  if (type.Kind == FieldKind::Enum) {
    return {&type.Enum(), *static_cast<const std::int32_t*>(value)};
  }
  // An absent code is shown as -1.
  const bool hasCode = type.Access->HasValue(value);
  // An optional code wraps its enum, so the list of codes comes from the element type. Since -1 is
  // not 0, an absent code shows the dialog and cancels under the default options.
  return {&type.Element->Enum(),
          hasCode ? *static_cast<const std::int32_t*>(type.Access->At(value, 0)) : -1};
}

bool IsShown(const CallOptions& options) {
  switch (options.OnError) {
    case CodePolicy::Show:
    case CodePolicy::ShowToTitle:
    case CodePolicy::ShowAndReturn: return true;
    case CodePolicy::ShowUnlessSilent: return options.Level != RequestLevel::Silent;
    case CodePolicy::Cancel:
    case CodePolicy::Return: return false;
  }
  return false;
}

}  // namespace

NetworkClient& NetworkClientCore::Client() { return NetworkClient::Current(); }

EnumSupportLanguage NetworkClientCore::GetSupportLanguage() {
  return ClientHost::Current().State->IsJapanese() ? EnumSupportLanguage::ja
                                                   : EnumSupportLanguage::en;
}

Task<> NetworkClientCore::RunErased(const OperationInfo& operation, const void* request,
                                    std::shared_ptr<void> response, CancelToken token,
                                    CallOptions options) {
  // A copy, because the token may change while the request is under way; a reference would be
  // compared with itself below.
  const std::string session = ApiManager::Settings().AccessToken;
  co_await ApiManager::SendAsync(operation, request, response,
                                 {.ClientVersion = Platform::Current().Device().Info.AppVersion,
                                  .Level = options.Level,
                                  .TimeoutSeconds = options.TimeoutSeconds,
                                  .SuppressErrorHandle = options.SuppressErrors,
                                  .MayBeRefused = options.MayBeRefused},
                                 token);
  // It tells of the user before, and must not become the next one's.
  if (operation.Has(Secured) && session != ApiManager::Settings().AccessToken) throw Canceled();
  const Outcome outcome = OutcomeOf(operation.Response(), response.get());
  // A record without a response code arrives here as 0 and so counts as a success.
  if (outcome.Code == 0 || options.Accept.Has(outcome.Code)) co_return;
  if (IsShown(options)) {
    ShowCode(*outcome.Codes, outcome.Code, options.OnError == CodePolicy::ShowToTitle);
  }
  const bool isReturned =
      options.OnError == CodePolicy::Return || options.OnError == CodePolicy::ShowAndReturn;
  // The two returning policies end normally, so that Finish sees a success and hands the answer
  // over.
  if (!isReturned) throw Canceled();
}

void NetworkClientCore::Finish(const Task<>& run, std::shared_ptr<TaskState> state,
                               void (*take)(TaskState&, void*), std::shared_ptr<void> response) {
  // A raw pointer, because a shared one in the state's own callback would make the state keep
  // itself alive.
  TaskState* ended = run.State().get();
  ended->OnEnd([ended, state = std::move(state), take, response = std::move(response)] {
    // The result goes in before End, since whoever waits may read it as soon as the state has
    // ended.
    if (ended->Status() == TaskStatus::Succeeded) take(*state, response.get());
    ended->MarkObserved();
    state->End(ended->Status(), ended->Failure());
  });
}

void NetworkClientCore::ShowCode(const EnumInfo& codes, std::int32_t code, bool returnToTitle) {
  ApiErrorHandler::ProcessFailure(codes, code, returnToTitle);
}

}  // namespace Zorvan
