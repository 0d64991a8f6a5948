/*
 * Runs the form that creates, changes or deletes one forum event. An empty event id selects create
 * mode, which begins with default values; any other id loads that event first. _currentData is the
 * shared state: the edit dialogs' results are written into it, ShowData displays it, and the
 * create and update requests send it. Its times are city times, converted when an event is loaded
 * and converted back when it is sent. CloseSubject is published once a creation is confirmed with
 * OK or a deletion has succeeded.
 */
#include "app/live/plans/SideMenuEventController.h"

#include <algorithm>

#include "app/api/client/ApiErrorHandler.h"
#include "app/api/facade/NetworkClientEvent.h"
#include "app/api/ops/forumevent/ForumEventRecords.h"
#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/live/plans/SideMenuEventDialog.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

Task<> SideMenuEventController::InitializeAsync(std::string eventId) {
  const bool isCreate = eventId.empty();
  _forums = MasterDataManager::Current()
                .Area->Data()
                .Where(&MasterArea::Type, EnumAreaType::FORUM)
                .ToList();
  // The units must exist before the SetActive calls below and before ShowData fills them.
  AddUnits();
  LocalizedText::Show(_clockText, Texts::EventCityTimeText);
  _clockText->SetActive(!LiveSettingUtil::IsDeviceOnCityTime());

  LocalizedText::Show(_saveButton->Label(),
                      isCreate ? Texts::EventCreateText : Texts::EventUpdateText);
  _saveButton->AddClickWithAnimation(
      [this, isCreate] {
        (isCreate ? RequestForumEventCreateAsync() : RequestForumEventEditAsync()).Forget();
      },
      Se::Ok);
  LocalizedText::Show(_deleteButton->Label(), Texts::EventDeleteText);
  _deleteButton->AddClickWithAnimation([this] { EventDeleteAsync().Forget(); }, Se::Ok);

  // A new event has no id or movie to show and nothing to delete.
  _eventIdUnit->SetActive(!isCreate);
  _movieUnit->SetActive(!isCreate);
  _deleteButton->SetActive(!isCreate);
  if (!isCreate) co_return co_await EditViewAsync(eventId);
  CreateView();
}

void SideMenuEventController::AddUnits() {
  // Makes the click handler for one menu type. The inner lambda holds its own copy of type,
  // because the outer call has long returned when the click comes.
  const auto edit = [this](MenuType type) {
    return [this, type] { OpenEditDialogAsync(type).Forget(); };
  };
  // The id and the movie are added without clickEdit, so they get an empty handler and open no
  // dialog.
  const auto add = [this](std::string name, std::string icon, LocalizedText::CatalogueText caption,
                          std::function<void()> clickEdit = nullptr) {
    return SideMenuEventUnit::Create(_units, std::move(name), std::move(icon), caption, clickEdit);
  };
  _eventIdUnit = add("eventIdUnit", "info", Texts::EventIdText);
  _floorUnit = add("floorUnit", "pin", Texts::EventFloorText, edit(MenuType::Floor));
  _startUnit = add("startUnit", "clock", Texts::EventStartText, edit(MenuType::StartDate));
  _endUnit = add("endUnit", "clock", Texts::EventEndText, edit(MenuType::EndDate));
  _moderatorUnit =
      add("moderatorUnit", "people", Texts::EventModeratorText, edit(MenuType::Moderator));
  _movieUnit = add("movieUnit", "play", Texts::EventMovieText);
}

void SideMenuEventController::CreateView() {
  // At 14:35:20, the start of the day plus 14 * 60 + 35 = 875 minutes gives 14:35:00, which
  // becomes both start and end.
  const DateTime now = LiveSettingUtil::CityTime();
  // To the minute, as it shows.
  _currentData.startAt = _currentData.endAt = now.Date().AddMinutes(now.Hour() * 60 + now.Minute());
  // The first forum is the default; with no forums, masterArea and areaId keep the values they
  // have.
  if (!_forums.empty()) _currentData.masterArea = _forums.front();
  if (_currentData.masterArea) _currentData.areaId = _currentData.masterArea->Id;
  ShowData();
}

Task<> SideMenuEventController::EditViewAsync(std::string eventId) {
  const auto detail =
      co_await NetworkClientEvent::Current().RequestForumEventGetDetail(eventId, LifeToken());
  // Ends the loading as a cancellation, the kind of exception that EventManageDayEditView catches
  // in order to load its list again.
  if (!detail) throw Canceled();
  const auto forum =
      std::ranges::find(_forums, detail->AreaId, [](const MasterArea* area) { return area->Id; });
  // An area that isn't among the forums leaves masterArea null, while areaId still keeps the
  // event's own area for the requests. The whole struct is replaced, so the moderators added below
  // don't pile up on earlier ones.
  _currentData = {.forumEventIds = detail->ForumEventId,
                  .startAt = LiveSettingUtil::ToCityTime(detail->StartAt),
                  .endAt = LiveSettingUtil::ToCityTime(detail->EndAt),
                  .areaId = detail->AreaId,
                  .masterArea = forum == _forums.end() ? nullptr : *forum};
  for (const ForumEventDetailModerators& moderator : detail->Moderators) {
    _currentData.moderators.push_back({moderator.CharacterName, moderator.UserId});
  }
  // Id and movie are set here and not in ShowData, because no edit dialog changes them.
  _eventIdUnit->SetData(_currentData.forumEventIds);
  _movieUnit->SetData(detail->VideoResourceUrl.IsEmpty() ? Texts::EventNoMovieText()
                                                         : detail->VideoResourceUrl.Str());
  ShowData();
}

void SideMenuEventController::ShowData() {
  // Looked up by areaId rather than read from masterArea, so that the name of an area outside
  // _forums can still be shown.
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(_currentData.areaId);
  _floorUnit->SetData(area ? Localized(area->Name, area->NameEn).Str() : "");
  _startUnit->SetData(Texts::EventDateTimeText({_currentData.startAt}));
  _endUnit->SetData(Texts::EventDateTimeText({_currentData.endAt}));
  _moderatorUnit->SetData(Texts::EventNoModeratorText());
  _moderatorUnit->SetModerators(_currentData.moderators);
}

Task<> SideMenuEventController::OpenEditDialogAsync(MenuType menuType) {
  // Taken before the wait, so that the check after the dialog doesn't have to ask a controller
  // that may be gone. If it is gone, the check throws before _currentData is written.
  const CancelToken token = LifeToken();
  const auto result =
      co_await SideMenuEventDialog::OpenAsync({.MenuType = menuType,
                                               .DefaultStartAt = _currentData.startAt,
                                               .DefaultEndAt = _currentData.endAt,
                                               .ForumEventMasterArea = _forums,
                                               .DefaultMasterArea = _currentData.masterArea,
                                               .ModeratorList = _currentData.moderators},
                                              token);
  token.ThrowIfCanceled();
  // Each menu type takes over only its own part of the result; the rest of _currentData stays as
  // it is.
  if (menuType == MenuType::StartDate) _currentData.startAt = result.SelectDate;
  if (menuType == MenuType::EndDate) _currentData.endAt = result.SelectDate;
  if (menuType == MenuType::Moderator) _currentData.moderators = result.ModeratorList;
  // Without a chosen floor the old one stays. masterArea and areaId have to change together, since
  // the dialog starts from the one and the requests send the other.
  if (menuType == MenuType::Floor && result.FloorMaster) {
    _currentData.masterArea = result.FloorMaster;
    _currentData.areaId = result.FloorMaster->Id;
  }
  ShowData();
}

// The requests take only the ids, in the order of the list; the names are for display.
std::vector<String> SideMenuEventController::ModeratorIds() const {
  std::vector<String> ids;
  for (const auto& moderator : _currentData.moderators) ids.emplace_back(moderator.moderatorId);
  return ids;
}

Task<> SideMenuEventController::RequestForumEventCreateAsync() {
  const CancelToken token = LifeToken();
  // Unlike the loading in EditViewAsync, this call isn't given the life token. The token is
  // checked once the answer is here, before any member is written.
  const auto response = co_await NetworkClientEvent::Current().RequestForumEventCreate(
      _currentData.areaId, LiveSettingUtil::FromCityTime(_currentData.startAt),
      LiveSettingUtil::FromCityTime(_currentData.endAt), ModeratorIds());
  token.ThrowIfCanceled();
  // Set as soon as the event has been created and before the message opens, so it doesn't depend
  // on how the message is answered.
  _isCreateComplete = true;
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::EventCreatedText(),
       .Message = Texts::EventCreatedIdText({response.Result->ForumEventId}),
       .OKButtonText = Texts::OKText()},
      token);
  if (answer.SelectOK) CloseSubject.Publish();
}

Task<> SideMenuEventController::RequestForumEventEditAsync() {
  const CancelToken token = LifeToken();
  co_await NetworkClientEvent::Current().RequestForumEventUpdate(
      _currentData.forumEventIds, _currentData.areaId,
      LiveSettingUtil::FromCityTime(_currentData.startAt),
      LiveSettingUtil::FromCityTime(_currentData.endAt), ModeratorIds());
  // An update doesn't publish CloseSubject, so the form can be used for further changes.
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::EventUpdatedText(), .OKButtonText = Texts::OKText()}, token);
}

Task<> SideMenuEventController::EventDeleteAsync() {
  const CancelToken token = LifeToken();
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::EventDeleteText(),
                                          .Message = Texts::EventDeleteQuestionText(),
                                          .OKButtonText = Texts::DeleteText(),
                                          .CancelButtonText = Texts::CancelText(),
                                          .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red},
                                         token);
  // Any answer other than OK leaves the event as it is.
  if (answer.SelectOK) co_await RequestForumEventDeleteAsync();
}

Task<> SideMenuEventController::RequestForumEventDeleteAsync() {
  const auto code =
      co_await NetworkClientEvent::Current().RequestForumEventDelete(_currentData.forumEventIds);
  // The call answers with a code: success closes the form, and any other code goes to the error
  // handler without CloseSubject being published.
  if (code == ForumEventDeleteResponseCode::SUCCESS) co_return CloseSubject.Publish();
  ApiErrorHandler::ProcessFailure(code, false);
}

}  // namespace Zorvan
