#pragma once

#include <functional>

#include "engine/core/Component.h"

namespace Zorvan {

class CanvasMenuBase : public Component {};

// A menu that is in one of the modes of an enumeration.
template <class TModeType>
class CanvasMenu : public CanvasMenuBase {
 public:
  TModeType Mode() const { return _mode; }
  void SetMode(TModeType mode, std::function<void()> callback = nullptr) {
    if (mode == _mode) return;
    OnModeChanged(mode, std::move(callback));
    _mode = mode;
  }

 protected:
  // Mode still tells the old one.
  virtual void OnModeChanged(TModeType mode, std::function<void()> callback) = 0;

 private:
  TModeType _mode{};
};

// For a menu without modes.
enum class DummyMenu {};
class DummyCanvasMenu : public CanvasMenu<DummyMenu> {
  void OnModeChanged(DummyMenu mode, std::function<void()> callback) override {}
};

}  // namespace Zorvan
