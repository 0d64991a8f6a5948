/*
 * Lays a profile's links out as rows of buttons and rebuilds them when the screen turns.
 * SetDataAsync keeps the links in _links, clears the children and starts CreateExternalLinksAsync,
 * which fills one row and calls itself for the next when a button does not fit. _isBuilding keeps
 * the orientation handler from starting a second build while one runs; the running build compares
 * the orientation itself at its end.
 */
#include "app/social/profile/UserDialogExternalLinkUI.h"

#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/social/profile/UserDialogSNSItem.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/assets/Template.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

namespace {
constexpr float LandscapeWidth = 400;
constexpr float RightMargin = 30;
}  // namespace

void UserDialogExternalLinkUI::OnCreate() {
  GlobalUIManager::Current().orientation.Subscribe(this, [this] {
    if (!_isBuilding && !_links.empty()) SetDataAsync(_links).Forget();
  });
}

Task<> UserDialogExternalLinkUI::SetDataAsync(Links externalLinks) {
  _links = std::move(externalLinks);
  _isBuilding = true;
  // Runs also when the build ends by an exception; a flag left true would make the handler ignore
  // later turns.
  const AtEnd built([this] { _isBuilding = false; });
  // MaxWidth depends on the orientation, so a turn during the build spoils the rows. The loop then
  // clears and builds again until start and end agree.
  for (bool isBuilt = false; !isBuilt;) {
    const bool isLying = GlobalUIManager::IsScreenLandscape();
    Owner()->DestroyChildren();
    co_await CreateExternalLinksAsync(_links, nullptr);
    isBuilt = isLying == GlobalUIManager::IsScreenLandscape();
  }
}

Task<> UserDialogExternalLinkUI::CreateExternalLinksAsync(Links externalLinks,
                                                          Ref<UserDialogSNSItem> createdLinkObj) {
  const Ref<SceneObject> row = CreateRow();
  float width = 0;
  if (createdLinkObj) {
    createdLinkObj->Owner()->SetParent(row.Get(), false);
    co_await NextFrame(LifeToken());
    width += createdLinkObj->Width();
  }
  while (!externalLinks.empty()) {
    const Ref<UserDialogSNSItem> item = Template::Instantiate<UserDialogSNSItem>(row.Get());
    item->SetData(externalLinks.front());
    externalLinks.erase(externalLinks.begin());
    co_await NextFrame(LifeToken());
    width += item->Width();
    // In landscape the limit is 400: buttons of 150, 150 and 120 add up to 150, 300 and 420, so
    // the third moves to a new row, where the count starts at 120. The links still left go with
    // it.
    if (width >= MaxWidth()) co_return co_await CreateExternalLinksAsync(externalLinks, item);
  }
}

float UserDialogExternalLinkUI::MaxWidth() const {
  if (GlobalUIManager::IsScreenLandscape()) return LandscapeWidth;
  return RectTransform::Of(Owner())->Width() - Get<LayoutGroup>()->Padding.Left - RightMargin;
}

// A button brings the gap to its neighbour along, so that the widths add up to the row's.
SceneObject* UserDialogExternalLinkUI::CreateRow() {
  SceneObject* row = CreateUi("linkRow", Owner());
  row->Add<HorizontalLayoutGroup>()->ControlWidth = false;
  return row;
}

}  // namespace Zorvan
