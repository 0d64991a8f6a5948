#pragma once

#include <map>

#include "app/realtime/panels/live/LiveChatScrollItem.h"
#include "app/ui/global/GlobalControlBase.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

class ChatSessionManager;
class GlobalUIManager;
class NewestLine;
struct ChatPayload;

// The comments of a stream room or a hall, over the scene.
class LiveChatPanelController : public GlobalControlBase {
 public:
  // With its toggle. It listens from then on: what was said before comes during the join, before
  // any scene has shown the panel.
  static void AddTo(GlobalUIManager& ui, ChatSessionManager& chat);

  void Activate(SceneMainBase* sceneBase) override;
  void SetVisible(bool isVisible) { SetDisplayed(nullptr, isVisible); }
  void SetInteractable(bool isInteractable) override {
    _chatInput->SetInteractable(isInteractable);
  }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  struct SenderInfo {
    decltype(LiveChatScrollData::SenderNameObservable) SenderName =
        std::make_shared<ObservableValue<std::string>>();
    decltype(LiveChatScrollData::SenderIconObservable) SenderIcon =
        std::make_shared<ObservableValue<PictureSource>>();
  };

  void OnToggle(bool isOn);
  Task<> CheckAndSendAsync(std::string text, Task<> lineBefore, CancelToken token);
  void OnReceived(const ChatPayload& payload);
  void ShowRows();
  void Forget();

  std::vector<LiveChatScrollData> _rows;
  std::map<std::string, SenderInfo> _senders;
  Ref<NewestLine> _newest;
  // Lines that are still being checked go with it.
  CancelSource _visit;
  Task<> _lastLine;

  ELEMENT(SceneObject, _chatRoot);
  ELEMENT(LoopList<LiveChatScrollItem>, _chatList);
  ELEMENT(InputField, _chatInput);
};

}  // namespace Zorvan
