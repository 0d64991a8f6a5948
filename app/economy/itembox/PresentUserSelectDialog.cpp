/*
 * Offers a paged list of people and hands the chosen one to the opener's callback without closing
 * itself. The list asks for a page at a time, and the loader turns contacts, or search results
 * when the dummy switch is on, into rows that carry that callback.
 */
#include "app/economy/itembox/PresentUserSelectDialog.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientContact.h"
#include "app/api/ops/character/CharacterSearchRecords.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/economy/EconomyTexts.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace {

// Of a friend, or of somebody found by name.
template <class TEntry>
PresentUserData DataOf(const TEntry& person) {
  // Works for both kinds of entry because they share these three field names.
  return {.CharacterId = person.CharacterId,
          .UserName = person.CharacterName,
          .UserThumbnailAddress = person.IconPath};
}

}  // namespace

void PresentUserSelectDialog::Initialize(const Argument& argument) {
  constexpr int pageSize = 100;
  // Must be stored before the list opens, as the loaders copy the callback from it into their
  // rows.
  _argument = argument;
  _userScroll->NothingHere = {Texts::IHaveNoFriendsText, "people"};
  _userScroll->Open(pageSize, [this](int count, int offset, CancelToken token) {
    // The switch is read at each page, so a change takes effect with the next one loaded.
    return *IsDummyList ? LoadDummiesAsync(count, offset, token)
                        : LoadFriendsAsync(count, offset, token);
  });
  LocalizedText::Show(_titleText, Texts::SelectPresentTargetText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

Task<std::vector<PresentUserScrollData>> PresentUserSelectDialog::LoadFriendsAsync(
    int count, int offset, CancelToken token) {
  constexpr int newestFirst = 0;
  std::vector<PresentUserScrollData> rows;
  // Mind the order: the list passes count before offset, the request takes offset first.
  for (const auto& entry : co_await NetworkClientContact::Current().RequestContactList(
           newestFirst, offset, count, token)) {
    rows.push_back({DataOf(entry), _argument.OnUserSelected});
  }
  co_return rows;
}

Task<std::vector<PresentUserScrollData>> PresentUserSelectDialog::LoadDummiesAsync(
    int count, int offset, CancelToken token) {
  constexpr int pages = 10;
  std::vector<PresentUserScrollData> rows;
  // Ends the repetition. With a count of 100, offsets 0 to 900 still load and 1000 gives an empty
  // page.
  if (offset >= pages * count) co_return rows;
  for (const auto& entry : co_await NetworkClientCharacter::Current().RequestCharacterSearchByName(
           "a", offset, count, token)) {
    rows.push_back({DataOf(entry), _argument.OnUserSelected});
  }
  // Fills a short page with its last person: 3 found and a count of 100 add 97 copies. An empty
  // page has no last one and stays empty.
  if (!rows.empty()) rows.resize(count, PresentUserScrollData(rows.back()));
  co_return rows;
}

}  // namespace Zorvan
