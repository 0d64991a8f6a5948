#pragma once

#include <vector>

#include "app/world/moderation/EventModeratorLists.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

struct CharacterSearchByNameResponseResult;

// Who was found, over the editor.
class UserNameSearchDialog : public Component {
 public:
  Stream<ModeratorSearchScrollData>& DecideSubject() { return _searchScroll->EditDataSubject(); }
  void Show(std::vector<ModeratorSearchScrollData> users);

 protected:
  void OnCreate() override;

 private:
  ELEMENT(Text, _foundText);
  ELEMENT(ModeratorSearchScroll, _searchScroll);
  ELEMENT(Button, _closeButton);
};

// Who moderates an event. People are found by a part of their name, or by their whole user id.
class EventManageModeratorEdit : public Component {
 public:
  // Nothing changes before.
  Subject<std::vector<EventManageModeratorScrollData>> DecideSubject;

  void Initialize(std::vector<EventManageModeratorScrollData> moderators, int maxModerator);

 protected:
  void OnCreate() override;

 private:
  void RegisterModerator();
  void AddModerator(std::string name, std::string id);
  Task<> UserNameSearchAsync();
  Task<> UserSearchAsync(std::string id);
  Task<> AskToDeleteAsync(EventManageModeratorScrollData moderator);

  std::vector<EventManageModeratorScrollData> _moderators;
  int _registerModeratorCount = 0;

  ELEMENT(InputField, _bodyInput);
  ELEMENT(Button, _searchButton);
  ELEMENT(Text, _countText);
  ELEMENT(EventManageModeratorScroll, _moderatorScroll);
  ELEMENT(Button, _decideButton);
  ELEMENT(UserNameSearchDialog, _userNameSearchDialog);
};

}  // namespace Zorvan
