/*
 * Lets code report progress without knowing what displays it.
 */
#pragma once

namespace Zorvan {

class IProgressIndicator {
 public:
  virtual ~IProgressIndicator() = default;

  // From 0 to 1.
  virtual void SetProgress(float value) = 0;
  virtual void SetProgressMax() = 0;
};

}  // namespace Zorvan
