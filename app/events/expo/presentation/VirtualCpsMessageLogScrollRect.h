#pragma once

#include "app/events/expo/presentation/VirtualCpsMessageLogScrollItem.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

// Everything that was said so far, the latest at the end.
class VirtualCpsMessageLogScrollRect : public Component {
 public:
  using Logs = ObservableValue<std::vector<VirtualCpsMessageLog>>;

  void Initialize(Logs& itemSource);
  Task<> ShowAsync(CancelToken token);
  Task<> HideAsync(CancelToken token);

 protected:
  void OnCreate() override;

 private:
  Ref<CanvasGroup> _canvasGroup;
  std::vector<VirtualCpsMessageLog> _rows;
  bool _isShown = false;

  ELEMENT(LoopList<VirtualCpsMessageLogScrollItem>, _messageList);
};

}  // namespace Zorvan
