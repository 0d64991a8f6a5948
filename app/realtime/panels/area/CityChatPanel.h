#pragma once

#include <string>

#include "app/realtime/panels/UnreadLines.h"
#include "app/ui/panels/IClosable.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Button;
class CanvasGroup;
class CityChatPanelBodyController;
class CityChatPanelFooterController;
class CityChatPanelHeaderController;
class SlidePanel;
class Text;
struct ChatPayload;

// The text chat of an area, with the button that opens it. It fills its parent.
//   _cityChatPanel = Template::Instantiate<CityChatPanel>(Owner());
class CityChatPanel : public Component, public IClosable {
 public:
  CityChatPanel();
  ~CityChatPanel() override;

  // For the view to hide while something else lies there.
  SceneObject* OpenButton() const { return _opener; }
  bool IsOpen() const;

  void OnClickOpenButton();
  void OpenByKey();
  void OnClickCloseButton() { Close(); }
  void OnClickAreaMemberButton() { ShowMembersAsync().Forget(); }
  CloseResult Close() override;
  bool IsCloseBlocked() const override;

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnDisabled() override;

 private:
  void SetUpSheet();
  void FitSheet();
  void CoverLeftButtons(bool isCovered);
  void OnBackKey();
  bool CheckCanChatAndUpdateUI();
  void OnTextChatReceived(const std::string& senderUserId, const ChatPayload& payload);
  // In a balloon over the speaker, for who has the panel closed.
  void SayAloud(const std::string& senderUserId, const std::string& line);
  Task<> ShowProfileAsync(std::string characterId);
  Task<> ShowMembersAsync();

  Ref<CanvasGroup> _covered;
  // Opened, and the channel is not there yet.
  bool _isTypingDue = false;
  UnreadLines _unread;

  ELEMENT(SceneObject, _opener);
  ELEMENT(Button, _openChatButton);
  ELEMENT(Text, _openChatCaption);
  ELEMENT(NoticeBadge, _noticeBadge);
  ELEMENT(SceneObject, _mentionNotice);
  ELEMENT(SlidePanel, _slidePanel);
  ELEMENT(SceneObject, _sheet);
  ELEMENT(CityChatPanelHeaderController, _cityChatHeader);
  ELEMENT(CityChatPanelBodyController, _cityChatBody);
  ELEMENT(CityChatPanelFooterController, _cityChatFooter);
  ELEMENT(Button, _areaMemberButton);
  ELEMENT(Button, _closeChatButton);
};

}  // namespace Zorvan
