#include "app/api/client/ApiRetryHandler.h"

#include "app/api/client/ClientHost.h"
#include "app/api/client/IErrorDialogs.h"
#include "app/api/client/RequestContext.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/http/Url.h"

namespace Zorvan {

Task<bool> ApiRetryHandler::CanRetryAsync(std::shared_ptr<RequestContext> context,
                                          CancelToken token) {
  if (context->SuppressErrorHandle) co_return false;
  if (_isAsking) {
    co_await WaitUntil([this] { return !_isAsking; }, token);
    if (!_confirmed) throw Canceled();
    co_return true;
  }
  _confirmed = co_await AskAsync(token);
  if (!_confirmed) {
    ClientHost::Current().Dialogs->GoToTitle();
    throw Canceled();
  }
  co_return true;
}

Task<bool> ApiRetryHandler::AskAsync(CancelToken token) {
  _confirmed = false;
  _isAsking = true;
  const AtEnd asked([this] { _isAsking = false; });
  co_return co_await ClientHost::Current().Dialogs->AskAsync(
      {.Title = Texts::ErrorText(),
       // Whoever has mistyped a city's address sees it here.
       .Message = Texts::CommunicationErrorOccurrenceErrorText() + "\n\n" +
                  Url::Parse(ZorvanServiceSettings::Current().APIUrl).Authority,
       .OkText = Texts::RetryText(),
       .CancelText = Texts::ReturnToTitleText()},
      token);
}

}  // namespace Zorvan
