/*
 * Pairs a member's row data with the list item that shows it. The data carries the actions as
 * callbacks beside the ids, so whoever fills the list decides what kick, mute and move do.
 */
#pragma once

#include <functional>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Callback.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct GMUserScrollData {
  using Action = Callback<void(const std::string& userId)>;

  std::string UserId;
  std::string UserName;
  std::string LastSubmitSpawnPointId;
  Action OnKick;
  // A move needs a session name and a numeric spawn point besides the member's id, so it cannot
  // share the Action type.
  Callback<void(const std::string& userId, const std::string& sessionName, int spawnPointId)>
      OnMove;
  Action OnMuteOn;
  Action OnMuteOff;

  // Compares the callbacks too, so Callback must itself be comparable or this operator is deleted.
  bool operator==(const GMUserScrollData&) const = default;
};

// A member, and what a moderator can do to them. Everything asks first.
class GMUserScrollItem : public ScrollItemBase<GMUserScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const GMUserScrollData& data) override;

 private:
  using Deed = std::function<void(const GMUserScrollData& row)>;

  // The pointer to member names which of the Action fields the button stands for without tying it
  // to one row's data; OnMove has another type and cannot be passed.
  void Offer(Button& button, std::string label, std::string question,
             GMUserScrollData::Action GMUserScrollData::*action);
  void OnInputValueChanged(const std::string& text);
  void OnSuggestionChanged(int index);
  void OnMove();
  Task<> ConfirmAsync(std::string question, std::string okLabel, Deed deed);

  ELEMENT(Text, _name);
  ELEMENT(Text, _userIdLbl);
  ELEMENT(Button, _muteOnButton);
  ELEMENT(Button, _muteOffButton);
  ELEMENT(Button, _kickButton);
  ELEMENT(InputField, _spawnPointInput);
  ELEMENT(Dropdown, _spawnPointSuggestion);
  ELEMENT(Button, _moveButton);
};

}  // namespace Zorvan
