/*
 * Shows the list of news, remembers which notices were read and opens the chosen one in a detail
 * dialog. The read marks live in the cache of NewsDataLoader, which the static methods and the
 * dialog share; a new mark is saved at once, and all are saved again on leaving. Selecting a row
 * marks it, fetches its detail and opens that, while _leaving cancels a fetch still under way when
 * the list goes.
 */
#include "app/social/news/NewsDialogController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/social/SocialTexts.h"
#include "app/social/news/NewsDetailDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewOpenCloseAnimationController.h"
#include "app/user/NewsDataLoader.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

// Outlives each dialog. It is set through the reference that its accessor returns, and may be
// empty, so GoBackAsync tests it before the call.
const AppStatic<Callback<void()>> UpdateSideMenu;

// Loads the marks on first need, so the static methods work before a news dialog has been opened.
NewsDataLoader::ReadMarks& Marks() {
  if (!NewsDataLoader::Cache()) NewsDialogController::LocalDataLoad();
  return *NewsDataLoader::Cache();
}

}  // namespace

void NewsDialogController::Open(bool isOpenBySideMenu, List<SystemInformations> informationList) {
  Open({.List = std::move(informationList), .IsOpenedBySidemenu = isOpenBySideMenu});
}

void NewsDialogController::LocalDataLoad() {
  // Replaces the whole cache with what is stored. AddNewsListData saves each mark as it adds it,
  // so none of those is lost here.
  NewsDataLoader::Cache() = NewsDataLoader::LoadLocalData();
}

bool NewsDialogController::CheckNewsLoadData(std::int64_t id) {
  return std::ranges::count(Marks(), id) > 0;
}

void NewsDialogController::AddNewsListData(std::int64_t id) {
  // Keeps the ids unique: marking 7 twice leaves one entry and saves once.
  if (CheckNewsLoadData(id)) return;
  Marks().push_back(id);
  NewsDataLoader::LocalDataSave(Marks());
}

Callback<void()>& NewsDialogController::OnUpdateSideMenuNewsNotificationIcon() {
  return *UpdateSideMenu;
}

void NewsDialogController::Initialize(const Argument& argument) {
  _isOpenedBySidemenu = argument.IsOpenedBySidemenu;
  _onClosedAction = argument.OnClosed;
  LocalizedText::Show(_newsText, Texts::NewsText);
  LocalizedText::Show(_allText, Texts::AllText);
  LocalizedText::Show(_eventText, Texts::EventText);
  LocalizedText::Show(_defectInformationText, Texts::DefectInformationText);

  // Before the first page, whose rows read and write the marks.
  LocalDataLoad();
  _newsScrollController->Initialize(argument.List);
  _newsScrollController->OnSelectNewsScrollItem.AddListener(
      [this](const NewsScrollData& data) { OnSelectNewsScrollItem(data).Forget(); });
  _backButton->AddClickWithAnimation([this] { GoBack(); });
}

void NewsDialogController::OnFirstFrame() {
  // Opened from elsewhere, the dialog gets no animation controller, and GoBackAsync then closes it
  // without an animation.
  if (!_isOpenedBySidemenu) return;
  _viewOpenCloseAnimationController = _panel->Add<ViewOpenCloseAnimationController>();
  _viewOpenCloseAnimationController->BackButton = _backButton.Get();
  _viewOpenCloseAnimationController->OpenAnimationAsync().Forget();
}

// Takes the row's data by value, because the listener's reference may end before this task does.
Task<> NewsDialogController::OnSelectNewsScrollItem(NewsScrollData data) {
  // Also when no detail comes.
  const AtEnd releaseRows([&data] { data.DialogCloseNotifier(); });
  // Marked before the fetch, so the notice counts as read even if its detail never comes.
  AddNewsListData(data.Id);
  const Box<SystemInformationDetail> detail = co_await FetchDetailAsync(data.Id);
  if (detail) co_await NewsDetailDialog::OpenAsync({.Data = *detail});
}

Task<Box<SystemInformationDetail>> NewsDialogController::FetchDetailAsync(std::int64_t id) {
  _backButton->SetEnabled(false);
  // Runs however the fetch ends, also by an exception. It holds a Ref to the button and tests it,
  // since the dialog may be gone by then.
  const AtEnd enable([button = Ref<Button>(_backButton.Get())] {
    if (button) button->SetEnabled(true);
  });
  // Either the end of the dialog's life or the start of leaving cancels the request.
  const CancelSource wanted = CancelSource::Linked({LifeToken(), _leaving.Token()});
  // The title scene uses a different request from the other scenes for the same id.
  if (App::Current().Scenes().Active()->Name() == SceneTransitionManager::TITLE_SCENE) {
    co_return co_await NetworkClientSystem::Current().RequestSystemInformationGet(id,
                                                                                  wanted.Token());
  }
  co_return co_await NetworkClientSystem::Current().RequestInformationGet(id, wanted.Token());
}

Task<> NewsDialogController::GoBackAsync() {
  // The canceled token doubles as the sign that leaving has begun, so a second call stops here.
  if (_leaving.Token().IsCanceled()) co_return;
  // A detail that came now would be closed in the list's place.
  _leaving.Cancel();
  NewsDataLoader::LocalDataSave(Marks());
  // Comes before the animation and the return, so the side menu's icon is told of the new marks
  // before the menu is back.
  if (const auto update = OnUpdateSideMenuNewsNotificationIcon()) update();
  if (_viewOpenCloseAnimationController) {
    co_await _viewOpenCloseAnimationController->CloseAnimationAsync();
  }
  Close();
  if (_isOpenedBySidemenu) GlobalUIManager::Current().ReturnToSideMenu();
}

void NewsDialogController::OnClose() {
  // Covers a close that didn't come through GoBackAsync; after one that did, the token is already
  // canceled.
  _leaving.Cancel();
  DialogBase::OnClose();
  if (_onClosedAction) _onClosedAction();
}

}  // namespace Zorvan
