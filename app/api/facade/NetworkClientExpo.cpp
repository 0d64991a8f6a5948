/*
 * Sends the requests of the expo (items, tutorial progress and the virtual CPS) and of the
 * Halloween 2023 game. The expo calls leave the response code to the shared handling of Call and
 * Run; positions and angles are turned into whole thousandths before they are sent. The Halloween
 * calls all pass through CallHalloween, which takes the code back from the shared handling, picks
 * a dialog of its own for each kind of refusal and then cancels the caller's flow.
 */
#include "app/api/facade/NetworkClientExpo.h"

#include <algorithm>

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/expo/ZivazExpoApi.h"
#include "app/api/ops/halloween2023/Halloween2023Api.h"
#include "app/core/util/StringExtensions.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace {

// The server counts places and angles in thousandths.
std::int32_t Thousandths(float value) {
  // The cast drops the rest towards zero: 12.3456 becomes 12345. Converting a float outside the
  // int32 range is undefined, hence the clamp. Its upper bound is 2^31 - 128, the largest float
  // below 2^31; the int32 maximum itself would round up to 2^31 and no longer fit.
  return static_cast<std::int32_t>(std::clamp(value * 1000.0f, -2147483648.0f, 2147483520.0f));
}

// The text's "{0}" stands for the name of the code, "{0:D}" for its number.
std::string EventError(const std::string& name, std::int32_t code) {
  // Format gets the name as {0} and the number as {1}, so the number's placeholder is renamed
  // first. For name CLOSED and code 7, "{0} ({0:D})" becomes "{0} ({1})" and then "CLOSED (7)".
  const std::string text =
      StringExtensions::ReplaceAll(Texts::EventErrorMsgText(), "{0:D}", "{1}");
  return StringExtensions::Format(text, {name, std::to_string(code)});
}

}  // namespace

NetworkClientExpo& NetworkClientExpo::Current() { return Client(); }

Task<List<ItemDetails>> NetworkClientExpo::RequestExpoItemAdd(std::vector<std::int32_t> itemIds,
                                                              CancelToken token) {
  return Call<&ZivazExpoItemAddResponse::Items>(ZivazExpoApi::ZivazExpoItemAddPost,
                                                {.MasterItemIds = itemIds}, token);
}

Task<> NetworkClientExpo::RequestSaveExpoTutorialProgress(std::int32_t masterExpoTutorialTextId,
                                                          Vector3 position, Vector3 eulerRotation,
                                                          RequestLevel requestLevel,
                                                          CancelToken token) {
  // Angles are scaled just like places: a rotation of 90 is sent as 90000.
  const ZivazExpoTutorialProgressSaveRequestLocationPoint place{
      .X = Thousandths(position.X),
      .Y = Thousandths(position.Y),
      .Z = Thousandths(position.Z),
      .ViewX = Thousandths(eulerRotation.X),
      .ViewY = Thousandths(eulerRotation.Y),
      .ViewZ = Thousandths(eulerRotation.Z)};
  // Nothing of the answer is returned, yet a refused code still shows its dialog and cancels the
  // caller.
  return Run(ZivazExpoApi::ZivazExpoTutorialProgressSave,
             {.MasterExpoTutorialTextId = masterExpoTutorialTextId, .LocationPoint = place}, token,
             {.Level = requestLevel});
}

Task<ZivazExpoTutorialProgressShowResponse> NetworkClientExpo::RequestShowExpoTutorialProgress(
    RequestLevel requestLevel, CancelToken token) {
  return Call(ZivazExpoApi::ZivazExpoTutorialProgressShow, {}, token, {.Level = requestLevel});
}

Task<> NetworkClientExpo::RequestCompleteExpoTutorial(CancelToken token) {
  return Run(ZivazExpoApi::ZivazExpoTutorialProgressComplete, {}, token);
}

Task<std::int32_t> NetworkClientExpo::RequestVirtualCpsGetCount(CancelToken token) {
  return Call<&ZivazExpoVirtualCpsGetCountResponse::Count>(
      ZivazExpoApi::ZivazExpoVirtualCpsGetCount, {}, token);
}

Task<ZivazExpoVirtualCpsResultResponse> NetworkClientExpo::RequestVirtualCpsResult(
    EnumZivazExpoVirtualCpsQuestion1Choice question1Choice,
    EnumZivazExpoVirtualCpsQuestion2Choice question2Choice, CancelToken token) {
  const ZivazExpoVirtualCpsResultRequestChoices choices{.Question1 = question1Choice,
                                                        .Question2 = question2Choice};
  return Call(ZivazExpoApi::ZivazExpoVirtualCpsResult, {.Choices = choices}, token,
              {.Level = RequestLevel::Transparent});
}

Task<ZivazExpoVirtualCpsShowAggregateResponse> NetworkClientExpo::RequestVirtualCpsShowAggregate(
    CancelToken token) {
  return Call(ZivazExpoApi::ZivazExpoVirtualCpsShowAggregate, {}, token,
              {.Level = RequestLevel::Transparent});
}

// Codes that the operation names are refusals of the game itself.
template <class TRequest, class TResponse>
Task<TResponse> NetworkClientExpo::CallHalloween(const Operation<TRequest, TResponse>& operation,
                                                 TRequest request, CancelToken token) {
  // The request is a by-value parameter, so it lives in this coroutine's frame while Call works
  // with a pointer to it. Return keeps Call from showing its own dialog and throwing before the
  // tests below.
  const TResponse response =
      co_await Call(operation, request, token, {.OnError = CodePolicy::Return});
  using Code = decltype(response.ResponseCode);
  const auto code = static_cast<std::int32_t>(response.ResponseCode);
  if (response.ResponseCode == Code::SUCCESS) co_return response;
  // Each operation passed to this template needs SUCCESS and NOT_IN_EVENT_TERM in its enum, or it
  // doesn't compile.
  if (response.ResponseCode == Code::NOT_IN_EVENT_TERM) {
    Client().OpenApiErrorDialog(Texts::OutsideEventPeriodText(), true);
  } else if (!InfoOf(response.ResponseCode).Find(code)) {
    // A number that the enum doesn't list goes to the usual error dialog. This test has to precede
    // the next two branches, which would otherwise report an unlisted code as a missing user or
    // look for a name it doesn't have.
    ShowError(response.ResponseCode, true);
  } else if constexpr (requires { Code::NOT_EXIST_USER; }) {
    // Chosen at compile time by whether the enum has this name, not by the code received. In such
    // an operation each listed code that gets this far shows this text, and so would a code added
    // to the enum later.
    Client().OpenApiErrorDialog(Texts::UserNotExistText(), false);
  } else {
    Client().OpenApiErrorDialog(EventError(NameOf(response.ResponseCode), code), true);
  }
  // Every refusal ends here, so what a caller receives from this function is an answer with
  // SUCCESS.
  throw Canceled();
}

Task<Halloween2023GameStartResponse> NetworkClientExpo::Halloween2023GameStartAsync(
    CancelToken token) {
  // Empty braces work because the request type is deduced from the operation alone; a braced
  // argument takes no part in the deduction.
  return CallHalloween(Halloween2023Api::Halloween2023GameStartPost, {}, token);
}

Task<Halloween2023GameUseItemResponse> NetworkClientExpo::Halloween2023GameUseItemAsync(
    String itemId, CancelToken token) {
  return CallHalloween(Halloween2023Api::Halloween2023GameUseItemPost, {.ItemId = itemId}, token);
}

Task<Halloween2023GameEndResponse> NetworkClientExpo::Halloween2023GameEndAsync(
    String gameSessionId, std::int32_t eventPoint, CancelToken token) {
  return CallHalloween(Halloween2023Api::Halloween2023GameEndPost,
                       {.GameSessionId = gameSessionId, .EventPoint = eventPoint}, token);
}

Task<Halloween2023GameNotifySnsSharedResponse>
NetworkClientExpo::Halloween2023GameNotifySnsSharedAsync(String gameSessionId, CancelToken token) {
  return CallHalloween(Halloween2023Api::Halloween2023GameNotifySnsSharedPost,
                       {.GameSessionId = gameSessionId}, token);
}

Task<Halloween2023GetUserInfoResponse> NetworkClientExpo::Halloween2023GetUserInfoAsync(
    std::vector<String> userIds, CancelToken token) {
  return CallHalloween(Halloween2023Api::Halloween2023GetUserInfoPost, {.UserIds = userIds}, token);
}

}  // namespace Zorvan
