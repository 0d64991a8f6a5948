#pragma once

#include <set>

#include "app/world/moderation/console/GMUserScrollItem.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// The moderator's console: lists the session's members and carries out what is chosen there. Its
// button is a row of the settings. For anybody else it does nothing.
class GMKickMoveButton : public Component {
 public:
  void OnOpenChatPanel();
  std::vector<GMUserScrollData> GetUserDataList();
  void TriggerUpdateList() { _listSubject.Publish(GetUserDataList()); }

  void OnKick(const std::string& targetUserId);
  void OnMove(const std::string& targetUserId, const std::string& sessionName, int spawnPointId);
  void OnMuteOn(const std::string& targetUserId);
  void OnMuteOff(const std::string& targetUserId);

 protected:
  void OnCreate() override;

 private:
  Subject<std::vector<GMUserScrollData>> _listSubject;
  std::string _lastSubmitSpawnPointId;
  // Only their leaving renews the list: others come and go all the time, and each new list would
  // take the rows from under the moderator's finger.
  std::set<std::string> _sentAway;
};

}  // namespace Zorvan
