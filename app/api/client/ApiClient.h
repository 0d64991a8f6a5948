#pragma once

#include <memory>
#include <vector>

#include "app/api/client/IAsynchronousClientComponent.h"
#include "app/api/client/WebRequestBuilder.h"

namespace Zorvan {

// Runs every request through the links of its chain, in the order in which they were added, sends
// it, and reads the answer.
class ApiClient {
 public:
  // Attempts in a row before the user is asked.
  static constexpr int RetryCount = 3;

  ApiClient();
  ~ApiClient();

  void AddComponent(std::shared_ptr<IAsynchronousClientComponent> component);
  void RemoveComponent(const IAsynchronousClientComponent* component);
  // The first link that is a T, or none.
  template <class T>
  T* GetComponent() const {
    for (const auto& component : _components) {
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }
  void SetRetryHandler(std::shared_ptr<IRetryHandler> retryHandler);
  void SetRequestBuilder(std::shared_ptr<WebRequestBuilder> requestBuilder);

  // A context is executed once; its response record holds the answer afterwards.
  Task<> ExecAsync(std::shared_ptr<RequestContext> context, CancelToken token);

 private:
  HttpRequest NewRequest(const RequestContext& context) const;
  Task<> SendAsync(std::shared_ptr<RequestContext> context, CancelToken token);
  static Task<> Deserialize(std::shared_ptr<RequestContext> context, CancelToken token);

  std::vector<std::shared_ptr<IAsynchronousClientComponent>> _components;
  std::shared_ptr<IRetryHandler> _retryHandler;
  std::shared_ptr<WebRequestBuilder> _requestBuilder;
};

}  // namespace Zorvan
