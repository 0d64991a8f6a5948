/*
 * Searches users by name and lists them, without the signed-in character. The end of typing, the
 * search button and a row's reload all come together in SearchAgain, which notes the time and
 * starts the request for the name kept in _characterName. The answer then decides whether the list
 * or the "not found" text shows.
 */
#include "app/social/search/NewFriendDialog.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterSearchRecords.h"
#include "app/social/SocialTexts.h"
#include "app/social/ownprofile/CreateUserController.h"
#include "app/social/rows/ToUserRow.h"
#include "app/text/LocalizedText.h"
#include "app/ui/fields/InputFieldEmojiCountExt.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

constexpr int MostResults = 100;
// In seconds. If typing ends at 10.0 and the click follows at 10.3, the button does not search
// again; a click at 12.0 does.
constexpr double LongestPress = 1;

double Now() { return App::Current().Time().UnscaledTime(); }

}  // namespace

void NewFriendDialog::Initialize() {
  LocalizedText::Show(_addNewFriendText, Texts::AddNewFriendText);
  LocalizedText::Show(_userNotFoundText, Texts::NoMatchingUserFoundText);
  LocalizedText::Show(_searchInputField->Placeholder(),
                      Texts::PleaseEnterTheFriendNameYouAreLookingForText);
  _userNotFoundText->SetActive(false);
  _results->SetActive(false);
  _userScroll->Spacing = 0;

  _searchInputField->Owner()->Add<InputFieldEmojiCountExt>()->MaxLength =
      CreateUserController::NameMax;
  _searchInputField->OnEndEdit.AddListener(
      [this](const std::string& text, EndEditReason) { SearchInput_OnEnd(text); });
  _searchButton->AddClickWithAnimation([this] {
    // A press ends the typing, which has searched already.
    if (Now() - _searchedAt > LongestPress) SearchInput_OnEnd(_searchInputField->GetText());
  });
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
  // The only field: one can type at once.
  _searchInputField->Activate();
}

void NewFriendDialog::SearchInput_OnEnd(const std::string& text) {
  if (text.empty()) return;
  _characterName = text;
  SearchAgain();
}

void NewFriendDialog::SearchAgain() {
  // Noted before the request starts, so a slow answer does not make the button's click count as a
  // new search.
  _searchedAt = Now();
  SearchCharacter().Forget();
}

Task<> NewFriendDialog::SearchCharacter() {
  // Closing ends the editing, too.
  if (!_isOpen) co_return;
  const auto found = co_await NetworkClientCharacter::Current().RequestCharacterSearchByName(
      _characterName, 0, MostResults, LifeToken());
  std::vector<UserScrollData> rows;
  for (const auto& user : found) {
    // The user's own character is left out before the rows are counted, so a search that finds
    // nobody else shows the "not found" text.
    if (user.CharacterId == SignedIn::Character().ID) continue;
    // The row carries SearchAgain as its reload, so a profile closed from it repeats the last
    // search.
    rows.push_back(ToUserRow(user, {this, &NewFriendDialog::SearchAgain}));
    if (user.IsFriend) rows.back().Data.ContactStatus = EnumContactStatus::FRIEND;
  }
  _beforeSearch->SetActive(false);
  _userNotFoundText->SetActive(rows.empty());
  _results->SetActive(!rows.empty());
  // With no rows the list keeps its old content, which stays hidden along with _results.
  if (!rows.empty()) _userScroll->Refill(std::move(rows));
}

void NewFriendDialog::OnClose() {
  // Cleared ahead of the base's part, so that an end of editing during the close sends no request.
  _isOpen = false;
  DialogBase::OnClose();
}

}  // namespace Zorvan
