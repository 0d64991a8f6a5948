/*
 * Builds a list of rows from pages that features have registered in one map for the whole app. The
 * rows are made once, in InitAsync, so a page has to be added before that to get one. A click
 * looks its page up in the map again and opens it with the screen turned upright. Leaving turns
 * the screen back where that is forced, closes the view and then brings the side menu up.
 */
#include "app/ui/sidemenu/SideMenuManagementView.h"

#include <map>

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<SideMenuManagementView::Page, std::function<Task<>()>>> Pages;

// The function is taken by value, so the coroutine has its own copy even if AddPage replaces the
// one in the map meanwhile. The hold is a local and lasts until the page's task has ended, also
// when that fails.
Task<> OpenUprightAsync(std::function<Task<>()> open) {
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  co_await open();
}

}  // namespace

void SideMenuManagementView::AddPage(Page page, std::function<Task<>()> open) {
  (*Pages)[page] = std::move(open);
}

bool SideMenuManagementView::HasPages() {
  return !Pages->empty();
}

Task<> SideMenuManagementView::InitAsync(CancelToken token) {
  LocalizedText::Show(_titleText, Texts::ManagementButtonText);
  co_await NextFrame(token);
  co_await NetworkClientInventory::Current().RequestUpdateReceivedGiftInventory(token);
  const bool isLiver = (co_await NetworkClientAccount::Current().RequestIsLiver(token)).IsLiver;

  const CharacterData& character = SignedIn::Character();
  // The server's answer decides this row, while the gift row below goes by the signed-in
  // character, so one can appear without the other.
  if (isLiver)
    AddRow(Page::Liver, "liverManagementButton", "broadcast", Texts::LiverManagementText);
  AddRow(Page::KaraokeArchive, "karaokeManagementButton", "music", Texts::KaraokeManagementText);
  if (character.IsLiver()) {
    _giftManagementButton =
        AddRow(Page::Gift, "giftManagementButton", "gift", Texts::GiftManagementText);
  }
  if (character.IsGM()) {
    AddRow(Page::Event, "eventManagementButton", "calendar", Texts::EventManagementText);
  }
}

MenuRow* SideMenuManagementView::AddRow(Page page, std::string name, std::string icon,
                                        LocalizedText::CatalogueText label) {
  // Null here means that no feature added the page. For the gift row it is stored as it is, and
  // UpdateNotification then has no badge to set.
  if (!Pages->contains(page)) return nullptr;
  MenuRow* row = MenuRow::Create(_rows, std::move(name), std::move(icon), label);
  row->AddClickWithAnimation([page] { OpenUprightAsync(Pages->at(page)).Forget(); }, Se::Ok);
  return row;
}

void SideMenuManagementView::UpdateNotification() {
  if (!_giftManagementButton) return;
  _giftManagementButton->Badge().SetCount(
      SignedIn::Character().GiftInventory.NewReceivedGiftIds().size());
}

Task<> SideMenuManagementView::BackButtonActionAsync() {
  // Presses that would be ignored end here, before they can turn the screen.
  if (backButtonStandbyEnter || IsBackButtonEnter()) co_return;
  co_await GlobalUIManager::Current().TryApplyForceLandscapeAsync();
  // Another press during the turn would close the screen below too.
  if (IsDestroyed() || IsBackButtonEnter()) co_return;
  co_await UIViewBase::BackButtonActionAsync();
  GlobalUIManager::Current().ReturnToSideMenu();
}

}  // namespace Zorvan
