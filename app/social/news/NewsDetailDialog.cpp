/*
 * Fills the dialog from the notice it is given, without fetching anything itself. The move button
 * is left to ShowWayToNotice, which gets the notice's spawn point id.
 */
#include "app/social/news/NewsDetailDialog.h"

#include "app/social/news/WayToNotice.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {
constexpr int BodyFontSize = 30;
}

void NewsDetailDialog::Initialize(const Argument& argument) {
  _title->SetText(argument.Data.Title.Str());
  const auto date = DateTime::ParseIso(argument.Data.PublicationDate);
  // A publication date that can't be parsed leaves the date blank; the rest of the notice is still
  // shown.
  _date->SetText(date ? DateTimeExtensions::ToLocalizedFullDateTime(*date) : "");
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _xmlPanel->SetXMLString(argument.Data.Body, BodyFontSize);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  ShowWayToNotice(*_moveButton, argument.Data.SpawnPointId);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
