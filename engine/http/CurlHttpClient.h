#pragma once

#include "engine/http/HttpClient.h"

namespace Zorvan {

// The real network, on one background thread that keeps its connections alive.
class CurlHttpClient : public HttpClient {
 public:
  // It finds every host at the address, if there is one, whatever the host's name leads to.
  explicit CurlHttpClient(Post post, std::string everyHostAt = {});
  ~CurlHttpClient() override;

 protected:
  void Start(Exchange exchange) override;
  void Abort(std::uint64_t id) override;

 private:
  class Worker;
  std::unique_ptr<Worker> _worker;
};

}  // namespace Zorvan
