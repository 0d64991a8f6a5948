#include "app/economy/itembox/PresentUserSelectDialog.h"

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/economy/EconomyTexts.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

void PresentUserSelectDialog::Initialize(const Argument& argument) {
  constexpr int pageSize = 100;
  _argument = argument;
  _userScroll->NothingHere = {Texts::IHaveNoFriendsText, "people"};
  _userScroll->Open(pageSize, [this](int count, int offset, CancelToken token) {
    return LoadFriendsAsync(count, offset, token);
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
  for (const auto& entry : co_await NetworkClientContact::Current().RequestContactList(
           newestFirst, offset, count, token)) {
    rows.push_back({{.CharacterId = entry.CharacterId,
                     .UserName = entry.CharacterName,
                     .UserThumbnailAddress = entry.IconPath},
                    _argument.OnUserSelected});
  }
  co_return rows;
}

}  // namespace Zorvan
