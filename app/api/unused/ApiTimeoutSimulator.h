#pragma once

#include <memory>

#include "app/api/client/WebRequestBuilder.h"

namespace Zorvan {

// A diagnostic switch that lets every request run into a timeout, to try out what follows.
class ApiTimeoutSimulator {
 public:
  ApiTimeoutSimulator();

  bool IsEnable() const { return _isEnable; }
  void SetEnable(bool isEnable);

 private:
  bool _isEnable = false;
  std::shared_ptr<WebRequestBuilder> _defaultRequestBuilder;
  std::shared_ptr<WebRequestBuilder> _timeOutRequestBuilder;
};

}  // namespace Zorvan
