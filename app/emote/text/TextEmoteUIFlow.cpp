/*
 * Runs each change of a phrase as a coroutine that asks the user, sends the request and hands back
 * the answer. Saving, overwriting and editing share StoreAsync, which turns the server's code into
 * a new list, a wish to retry, or an empty outcome. Saving and overwriting leave a retry to their
 * caller, while editing loops by itself.
 */
#include "app/emote/text/TextEmoteUIFlow.h"

#include "app/api/facade/NetworkClientContent.h"
#include "app/emote/text/TextEmoteDialogUtil.h"
#include "engine/core/Wait.h"
#include "engine/record/Decimal.h"

namespace Zorvan {

namespace TextEmoteUIFlow {

namespace {

using namespace TextEmoteDialogUtil;
using Outcome = Text2EmoteEditResult;

// The client has shown every failure but that of a banned word.
Task<Outcome> StoreAsync(std::string text, Decimal id) {
  const auto response = co_await NetworkClientContent::Current().RequestText2EmoteSave(text, id);
  if (response.ResponseCode == Text2EmoteResponseCode::_0) co_return Outcome::Result(response);
  // The dialog opens for this code alone, as && stops before it otherwise. Declining there falls
  // through to the empty outcome, just as other failures do.
  if (response.ResponseCode == Text2EmoteResponseCode::_900302 &&
      (co_await OpenTextEmoteRecordErrorAsync()).SelectOK) {
    co_return Outcome::RequireRetry();
  }
  co_return Outcome();
}

}  // namespace

Task<Outcome> TextEmoteSave(std::string text) {
  if (!(co_await OpenTextEmoteSaveConfirmAsync(text)).SelectOK) co_return Outcome::RequireRetry();
  // An id of 0 stands for a phrase that isn't stored yet; the other callers pass the id of the one
  // to replace.
  co_return co_await StoreAsync(text, 0);
}

Task<Outcome> TextEmoteOverrite(Text2EmoteDetail targetData, std::string text) {
  // Unlike in TextEmoteSave, declining here ends the flow with neither a list nor a retry.
  if (!(co_await OpenTextEmoteOverwriteConfirmAsync(targetData, text)).SelectOK)
    co_return Outcome();
  co_return co_await StoreAsync(text, targetData.Id);
}

Task<SavedList> TextEmoteEdit(Text2EmoteDetail data) {
  while (true) {
    const auto input = co_await OpenTextEmoteEditDialogAsync(data);
    if (!input.selectOK) co_return std::nullopt;
    co_await NextFrame();
    if (!(co_await OpenTextEmoteEditOverwriteConfirmDialogAsync(data, input.text)).SelectOK)
      co_return std::nullopt;
    const Outcome outcome = co_await StoreAsync(input.text, data.Id);
    // Only a wish to retry goes round again, and the dialog then starts from the stored data, not
    // from the rejected text. After another failure the response is empty, so the caller gets
    // none.
    if (!outcome.isRequiredRetry) co_return outcome.response;
    co_await NextFrame();
  }
}

Task<SavedList> TextEmoteDelete(Text2EmoteDetail data) {
  if (!(co_await OpenTextEmoteDeleteConfirmAsync(data)).SelectOK) co_return std::nullopt;
  const auto response = co_await NetworkClientContent::Current().RequestText2EmoteDelete(data.Id);
  co_await OpenTextEmoteDeleteCompletedAsync(data);
  co_return response;
}

}  // namespace TextEmoteUIFlow

}  // namespace Zorvan
