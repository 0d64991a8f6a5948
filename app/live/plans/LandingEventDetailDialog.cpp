/*
 * Fills a dialog with one announcement: its title, its localized date, its body as XML text, a
 * close button, and a move button that ShowWayToNotice sets up from the spawn point id.
 */
#include "app/live/plans/LandingEventDetailDialog.h"

#include "app/social/news/WayToNotice.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

constexpr int DetailFontSize = 30;

}  // namespace

void LandingEventDetailDialog::Initialize(const Argument& argument) {
  const SystemInformationDetail& detail = argument.Data;
  _title->SetText(detail.Title.Str());
  const auto date = DateTime::ParseIso(detail.PublicationDate);
  // A publication date that can't be parsed leaves the field empty instead of showing the raw
  // text.
  _date->SetText(date ? DateTimeExtensions::ToLocalizedFullDateTime(*date) : "");
  _xmlPanel->SetXMLString(detail.Body, DetailFontSize);
  LocalizedText::Show(_backButton->Label(), Texts::CloseText);
  _backButton->AddClickWithAnimation([this] { Close(); }, Se::Close);

  ShowWayToNotice(*_moveButton, detail.SpawnPointId);
}

}  // namespace Zorvan
