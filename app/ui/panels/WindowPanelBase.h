#pragma once

#include <functional>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class CanvasGroup;
class RectTransform;

// The frame of a window: opens and closes it with an animation and tells before and after. Takes no
// input while it closes.
class WindowPanelBase : public Component {
 public:
  using Action = std::function<void()>;

  UiEvent<> OnPreOpen;
  UiEvent<> OnOpened;
  UiEvent<> OnPreClose;
  UiEvent<> OnClosed;

  // The first action runs when the animation is about to start, the second when it has ended. A
  // close stops an open under way, whose end then never comes.
  void Open(Action onPrepared = nullptr, Action onCompleted = nullptr);
  void Close(Action onPrepared = nullptr, Action onCompleted = nullptr);
  void Switch(bool isOn) { isOn ? Open() : Close(); }
  void OpenImmediately();
  void CloseImmediately();

  // What moves inside the panel: the child of that name, which is made when there is none.
  RectTransform* Window() const;
  // Made when the template has none.
  CanvasGroup* Group() const;

 protected:
  // The animations.
  virtual Task<> DoOpen(CancelToken token);
  virtual Task<> DoClose(CancelToken token);
  void OnDisabled() override { _process.Cancel(); }

 private:
  Task<> RunAsync(bool opens, Action onPrepared, Action onCompleted);

  CancelSource _process;
  bool _isOpen = false;
};

}  // namespace Zorvan
