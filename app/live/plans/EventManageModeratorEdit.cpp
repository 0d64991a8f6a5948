/*
 * Edits a working copy of an event's moderators and publishes it only when the decide button is
 * pressed. A search goes by character name first; if that finds nobody, the same text is tried as
 * a user id. Name matches go to a dialog whose chosen row is added, whereas an id that exists is
 * added at once. Every change to the list ends in RegisterModerator, which shows the count and the
 * rows again.
 */
#include "app/live/plans/EventManageModeratorEdit.h"

#include <algorithm>

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterSearchRecords.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

// One input takes names as well as ids, so this limit holds for both.
constexpr int ID_MAX = 15;
constexpr int MostFound = 100;

void TellModeratorFault(std::string message) {
  OkCancelDialog::Open({.Message = std::move(message), .OKButtonText = Texts::CloseText()});
}

}  // namespace

void UserNameSearchDialog::OnCreate() {
  LocalizedText::Show(_foundText, Texts::ModeratorFoundText);
  LocalizedText::Show(_closeButton->Label(), Texts::CancelText);
  _closeButton->AddClickWithAnimation([this] { SetActive(false); }, Se::Close);
}

void UserNameSearchDialog::Show(std::vector<ModeratorSearchScrollData> users) {
  SetActive(true);
  _searchScroll->Refill(std::move(users));
}

void EventManageModeratorEdit::OnCreate() {
  _bodyInput->CharacterLimit = ID_MAX;
  _bodyInput->SetPlaceholderText(Texts::ModeratorHintText());
  _bodyInput->OnSubmit.AddListener([this](const std::string&) { UserNameSearchAsync().Forget(); });
  _searchButton->AddClickWithAnimation([this] { UserNameSearchAsync().Forget(); }, Se::Ok);
  LocalizedText::Show(_decideButton->Label(), Texts::DecisionText);
  _decideButton->AddClickWithAnimation([this] { DecideSubject.Publish(_moderators); }, Se::Ok);
  _moderatorScroll->ModeratorDeleteSubject().Subscribe(
      this, [this](const auto& moderator) { AskToDeleteAsync(moderator).Forget(); });
  _userNameSearchDialog->DecideSubject().Subscribe(this,
                                                   [this](const ModeratorSearchScrollData& user) {
                                                     _userNameSearchDialog->SetActive(false);
                                                     AddModerator(user.characterName, user.userId);
                                                   });
}

void EventManageModeratorEdit::Initialize(std::vector<EventManageModeratorScrollData> moderators,
                                          int maxModerator) {
  _moderators = std::move(moderators);
  _registerModeratorCount = maxModerator;
  RegisterModerator();
}

void EventManageModeratorEdit::RegisterModerator() {
  _countText->SetText(Texts::ModeratorCountText({_moderators.size(), _registerModeratorCount}));
  // Passed without a move, since _moderators is still needed for later edits and for
  // DecideSubject.
  _moderatorScroll->Refill(_moderators);
}

void EventManageModeratorEdit::AddModerator(std::string name, std::string id) {
  _moderators.push_back({std::move(name), std::move(id)});
  RegisterModerator();
}

Task<> EventManageModeratorEdit::UserNameSearchAsync() {
  // A full list is refused before the server is asked: with 3 of 3 listed, 3 >= 3 shows the limit
  // message. The size is unsigned and the limit signed; std::cmp_greater_equal compares their true
  // values.
  if (std::cmp_greater_equal(_moderators.size(), _registerModeratorCount))
    co_return TellModeratorFault(Texts::ModeratorLimitText());
  // Copied before the wait, so that the id lookup gets the text that the name search had, even if
  // the field is edited meanwhile.
  const std::string keyword = _bodyInput->GetText();
  const auto found = co_await NetworkClientCharacter::Current().RequestCharacterSearchByName(
      keyword, 0, MostFound, LifeToken());
  if (found.empty()) co_return co_await UserSearchAsync(keyword);
  std::vector<ModeratorSearchScrollData> users;
  // This row takes the id first and the name second, the reverse of AddModerator.
  for (const auto& user : found) users.push_back({user.UserId, user.CharacterName});
  _userNameSearchDialog->Show(std::move(users));
}

Task<> EventManageModeratorEdit::UserSearchAsync(std::string id) {
  const auto users =
      co_await NetworkClientAccount::Current().RequestUserCheckExists({id}, LifeToken());
  // No record at all and a record that says the user doesn't exist both count as not found.
  if (!users.empty() && users[0].IsExists) {
    AddModerator(users[0].CharacterName, users[0].UserId);
  } else {
    TellModeratorFault(Texts::ModeratorNotFoundText());
  }
}

Task<> EventManageModeratorEdit::AskToDeleteAsync(EventManageModeratorScrollData moderator) {
  // Fetched before the wait, because the editor may be gone when the answer comes; the check after
  // it then stops before _moderators is touched.
  const CancelToken token = LifeToken();
  const auto answer = co_await CarefulQuestion::AskAsync(
      {.Title = Texts::ModeratorRemoveText(),
       .Message = Texts::ModeratorRemoveQuestionText(
           {Plain(moderator.moderatorName), Plain(moderator.moderatorId)}),
       .OKButtonText = Texts::RemoveText(),
       .CancelButtonText = Texts::CancelText()},
      token);
  token.ThrowIfCanceled();
  // Looked up only after the answer, as the list may have changed while the question was open. If
  // equal entries exist, just the first one goes.
  const auto gone = std::ranges::find(_moderators, moderator);
  if (!answer.SelectOK || gone == _moderators.end()) co_return;
  _moderators.erase(gone);
  RegisterModerator();
}

}  // namespace Zorvan
