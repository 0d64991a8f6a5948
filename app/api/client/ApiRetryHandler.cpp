/*
 * Decides whether a call that has used up its attempts may go on. The first such call opens the
 * question and looks for the server meanwhile; others wait for _isAsking to fall and take over
 * _confirmed.
 */
#include "app/api/client/ApiRetryHandler.h"

#include "app/api/client/ApiManager.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IErrorDialogs.h"
#include "app/api/client/RequestContext.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/http/Url.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr double SecondsBetweenLooks = 3;
constexpr int LookSeconds = 10;
constexpr double SecondsBetweenTries = 60;

}  // namespace

Task<bool> ApiRetryHandler::CanRetryAsync(std::shared_ptr<RequestContext> context,
                                          CancelToken token) {
  if (context->SuppressErrorHandle) co_return false;
  while (_isAsking) {
    co_await WaitUntil([this] { return !_isAsking; }, token);
    // An empty result means that the asking call was cancelled. The loop then looks again, and the
    // first waiter to find nobody asking asks itself.
    if (_confirmed == true) co_return true;
    if (_confirmed == false) throw Canceled();
  }
  co_await AskAsync(token);
  if (!*_confirmed) {
    ClientHost::Current().Dialogs->GoToTitle();
    throw Canceled();
  }
  co_return true;
}

Task<> ApiRetryHandler::AskAsync(CancelToken token) {
  _confirmed.reset();
  _isAsking = true;
  CancelSource settled = CancelSource::Linked({token});
  // Also runs on cancellation, or the waiting calls would never wake. It stops whichever of dialog
  // and looks is still going.
  const AtEnd asked([this, &settled] {
    _isAsking = false;
    settled.Cancel();
  });
  const Task<bool> answer = ClientHost::Current().Dialogs->AskAsync(
      {.Title = Texts::ErrorText(),
       // Whoever has mistyped a city's address sees it here.
       .Message = Texts::CommunicationErrorOccurrenceErrorText() + "\n\n" +
                  Url::Parse(ZorvanServiceSettings::Current().APIUrl).Authority,
       .OkText = Texts::RetryText(),
       .CancelText = Texts::ReturnToTitleText()},
      settled.Token());
  const auto given = [](Task<bool> one) -> Task<> { co_await one; };
  const bool isAnswered =
      co_await WhenAny({given(answer), WaitForReturnAsync(settled.Token())}) == 0;
  // Must come before _confirmed is set, so that it stays empty for the waiters.
  token.ThrowIfCanceled();
  // A returned server counts as a yes.
  _confirmed = !isAnswered || co_await answer;
}

Task<> ApiRetryHandler::WaitForReturnAsync(CancelToken token) {
  const auto now = [] { return App::Current().Time().UnscaledTime(); };
  for (bool wasAway = false;;) {
    co_await Delay(SecondsBetweenLooks, token);
    const HttpResponse look = co_await SendHttp(
        {.Url = ApiManager::Settings().BasePath,
         .TimeoutSeconds = LookSeconds,
         .FollowsRedirects = false,
         .LargestAnswer = 64 << 20},
        token);
    const bool isAway = look.Result == HttpResult::ConnectionError || look.Status == 502;
    wasAway |= isAway;
    // After one failed look, the next answer ends the wait, even a 500. Without one, _nextTry
    // decides: 0 lets the first look through, later ones wait 60 seconds.
    if (isAway || (!wasAway && now() < _nextTry)) continue;
    _nextTry = now() + SecondsBetweenTries;
    co_return;
  }
}

}  // namespace Zorvan
