/*
 * Takes a request context through the chain of components and then over the network. Each
 * component gets a next function that leads to the one after it; behind the last, SendAsync builds
 * the request, repeats it on connection trouble and has the answer read into the context's record.
 * Failures are thrown and so travel back through the components, which may handle them. Progress
 * is kept in the context, not in the client, so several requests can be under way together.
 */
#include "app/api/client/ApiClient.h"

#include "app/api/client/ApiExceptions.h"
#include "app/api/client/Operation.h"
#include "app/api/client/RequestContext.h"
#include "app/api/client/RequestId.h"
#include "engine/core/Tasks.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/record/Uuid.h"

namespace Zorvan {

ApiClient::ApiClient() : _requestBuilder(std::make_shared<DefaultWebRequestBuilder>()) {}
ApiClient::~ApiClient() = default;

void ApiClient::AddComponent(std::shared_ptr<IAsynchronousClientComponent> component) {
  _components.push_back(std::move(component));
}

void ApiClient::RemoveComponent(const IAsynchronousClientComponent* component) {
  // Compares addresses; an unknown component changes nothing. Removing one while a request is in
  // the chain shifts the positions that its index counts on.
  std::erase_if(_components, [&](const auto& link) { return link.get() == component; });
}

void ApiClient::SetRetryHandler(std::shared_ptr<IRetryHandler> retryHandler) {
  _retryHandler = std::move(retryHandler);
}

void ApiClient::SetRequestBuilder(std::shared_ptr<WebRequestBuilder> requestBuilder) {
  _requestBuilder = std::move(requestBuilder);
}

Task<> ApiClient::ExecAsync(std::shared_ptr<RequestContext> context, CancelToken token) {
  // With two components, the indexes 0 and 1 reach them and 2 sends. The counter never goes back,
  // so a component that calls next twice doesn't run the later ones again.
  const std::size_t index = context->ComponentIndex++;
  if (index >= _components.size()) return SendAsync(std::move(context), std::move(token));
  const auto next = [this](std::shared_ptr<RequestContext> passed, CancelToken passedToken) {
    return ExecAsync(std::move(passed), std::move(passedToken));
  };
  return _components[index]->ExecAsync(std::move(context), next, std::move(token));
}

HttpRequest ApiClient::NewRequest(const RequestContext& context) const {
  HttpRequest request = _requestBuilder->Build(context);
  if (context.Data) {
    request.Headers.Set("Content-Type", context.ContentType);
    request.Body = context.Data;
  }
  for (const auto& [name, value] : context.Headers) request.Headers.Set(name, value);
  if (context.Cookie) request.Headers.Set("Cookie", *context.Cookie);
  return request;
}

Task<> ApiClient::SendAsync(std::shared_ptr<RequestContext> context, CancelToken token) {
  // Made once outside the loop, so every repeat of this request carries the same id.
  const std::string id = Uuid::Random().ToString();
  for (int attempts = RetryCount; attempts > 0;) {
    HttpRequest request = NewRequest(*context);
    request.Headers.Set(RequestIdHeader, id);
    context->Response = co_await SendHttp(std::move(request), token);
    const HttpResponse& response = context->Response;
    if (response.IsSuccess()) {
      co_await Deserialize(context, token);
      co_return;
    }
    if (response.Result == HttpResult::ConnectionError || response.Status == 502) {
      // Three failures in a row take attempts from 3 to 0, and only then is the handler asked. A
      // yes starts three more; a no, or no handler, ends the loop and throws the last response.
      // Other errors, such as 404, end it at once.
      if (--attempts == 0 && _retryHandler &&
          co_await _retryHandler->CanRetryAsync(context, token)) {
        attempts = RetryCount;
      }
    } else if (response.Status == 503) {
      throw MaintenanceInProgressException();
    } else {
      break;
    }
  }
  throw WebRequestException(context->Response);
}

Task<> ApiClient::Deserialize(std::shared_ptr<RequestContext> context, CancelToken token) {
  if (!context->ResponseInfo) co_return;
  // Here the caller wants the raw text, so it is copied unparsed.
  if (context->ResponseInfo == &JsonBody::Info()) {
    static_cast<JsonBody*>(context->ResponseRecord.get())->Json = context->Response.Body;
    co_return;
  }
  // Most answers are read sooner than another thread could be asked to.
  constexpr std::size_t ShortAnswer = 16 << 10;
  // The limit is 16384 bytes, and an answer of just that size is still read here.
  if (context->Response.Body.size() <= ShortAnswer) {
    token.ThrowIfCanceled();
    ReadJson(context->Response.Body, *context->ResponseInfo, context->ResponseRecord.get());
    co_return;
  }
  // The body is moved out of the context, and the lambda shares ownership of the record, so both
  // outlast a caller that goes away.
  co_await OnWorker([json = std::move(context->Response.Body), info = context->ResponseInfo,
                     record = context->ResponseRecord] { ReadJson(json, *info, record.get()); });
  token.ThrowIfCanceled();
}

}  // namespace Zorvan
