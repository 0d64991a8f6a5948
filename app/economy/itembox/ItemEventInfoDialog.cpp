/*
 * Tells the holder of a ticket about the events that it is for. Initialize looks them up by the
 * item id and may find a live, a meegree, both or neither; each half of the dialog is switched and
 * filled on its own. The day of a meegree depends on the ticket and the server's time, so DayOf
 * works it out before ShowMeegree runs.
 */
#include "app/economy/itembox/ItemEventInfoDialog.h"

#include <algorithm>

#include "app/core/util/StringExtensions.h"
#include "app/economy/EconomyTexts.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/RowText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// Capital MM is the month; small mm in the next format is the minute.
constexpr const char* EventDay = "{0:yyyy/MM/dd}";
// HH counts to 23, so half past six in the evening reads 18:30.
constexpr const char* EventHour = "{0:HH:mm}";

// One that is open for a week takes place on many days: the ticket names today, or the day of the
// next part that it is for.
DateTime DayOf(const MasterMeegree& meegree, std::int32_t ticketId) {
  // Outside its term, before as well as after, the meegree is named by the day on which it opens.
  if (!MasterMeegreeExtensions::OpenTerm(meegree).IsOpen()) return meegree.OpensAt;
  // The earliest section for this very ticket that is not over: one that runs now or one still to
  // come.
  const MasterMeegreeSection* next =
      MasterDataManager::Current()
          .MeegreeSection->GetRecordsByMeegreeId(meegree.Id)
          .Where(&MasterMeegreeSection::TicketMasterItemId, ticketId)
          .Where([](const auto* part) {
            return !MasterMeegreeSectionExtensions::OpenTerm(*part).IsClose();
          })
          .OrderBy(&MasterMeegreeSection::BeginsAt)
          .FirstOrNone();
  const DateTime now = ServerDateTime::Now();
  // The later of the two keeps the day out of the past: a section that began yesterday gives
  // today, one that begins in three days gives that day. With no section left it is today.
  return next ? std::max(now, next->BeginsAt) : now;
}

}  // namespace

void ItemEventInfoDialog::Initialize(const Argument& argument) {
  ShowLabels();
  const auto event = MasterDataManager::Current().TryGetEventRecordByItemId(argument.ItemId);
  // A half without an event is hidden, and its texts are not filled.
  _mainTicket->SetActive(event.Live);
  _subTicket->SetActive(event.Meegree);
  if (event.Live) ShowLive(*event.Live);
  if (event.Meegree) ShowMeegree(*event.Meegree, DayOf(*event.Meegree, argument.ItemId));
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

void ItemEventInfoDialog::ShowLabels() {
  // The meet-and-greet half has elements of its own but shares the captions for performer, place
  // and date with the live.
  const std::pair<Text*, LocalizedText::CatalogueText> labels[] = {
      {_titleText, Texts::EventInfoDialogTitleText},
      {_livePerformerTagText, Texts::LivePerformerText},
      {_livePlaceTagText, Texts::LivePlaceText},
      {_liveDateTagText, Texts::LiveDateText},
      {_liveOpengingTagText, Texts::LiveOpengingText},
      {_liveStartTagText, Texts::LiveStartText},
      {_meetgreetPerformerTagText, Texts::LivePerformerText},
      {_meetgreetPlaceTagText, Texts::LivePlaceText},
      {_meetgreetDateTagText, Texts::LiveDateText},
      {_closeButton->Label(), Texts::CloseText}};
  for (const auto& [label, text] : labels) LocalizedText::Show(label, text);
}

void ItemEventInfoDialog::ShowLive(const MasterLive& live) {
  _mainTitle->SetText(RowText("LiveName", live.Id, live.Name));
  _mainDescription->SetText(RowText("LiveDescription", live.Id, live.Description));
  _mainPerformer->SetText(RowText("LivePerformerName", live.Id, live.PerformerName));
  _mainPlace->SetText(RowText("LiveLocationName", live.Id, live.LocationName));
  // The day is that of the start, not of the opening: with doors at 23:30 and a start at 00:30,
  // the later day shows.
  _mainDate->SetText(StringExtensions::Format(EventDay, {live.StartsAt}));
  _mainOpenAt->SetText(StringExtensions::Format(EventHour, {live.OpensAt}));
  _mainStartAt->SetText(StringExtensions::Format(EventHour, {live.StartsAt}));
}

void ItemEventInfoDialog::ShowMeegree(const MasterMeegree& meegree, DateTime day) {
  // A meegree brings its English texts in its own record, while those of a live are asked for by
  // its id.
  _subTitle->SetText(Localized(meegree.Name, meegree.NameEn));
  _subPerformer->SetText(Localized(meegree.PerformerName, meegree.PerformerNameEn));
  _subPlace->SetText(GetAreaName(meegree.AreaId));
  _subDate->SetText(StringExtensions::Format(EventDay, {day}));
}

std::string ItemEventInfoDialog::GetAreaName(std::int32_t areaId) {
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(areaId);
  if (area) return MasterAreaExtensions::LocalizedName(*area);
  // An area that the master data does not know still gets a place to show, so callers need not
  // check the id.
  return Texts::EventInShibuyaText();
}

}  // namespace Zorvan
