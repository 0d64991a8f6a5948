#include "app/live/plans/LandingEventDetailDialog.h"

#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/sound/Se.h"
#include "app/world/move/menu/MoveUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

namespace {

constexpr int DetailFontSize = 30;

}  // namespace

void LandingEventDetailDialog::Initialize(const Argument& argument) {
  const SystemInformationDetail& detail = argument.Data;
  _title->SetText(detail.Title.Str());
  const auto date = DateTime::ParseIso(detail.PublicationDate);
  _date->SetText(date ? DateTimeExtensions::ToLocalizedFullDateTime(*date) : "");
  _xmlPanel->SetXMLString(detail.Body, DetailFontSize);
  LocalizedText::Show(_backButton->Label(), Texts::CloseText);
  _backButton->AddClickWithAnimation([this] { Close(); }, Se::Close);

  const auto place = detail.SpawnPointId;
  _moveButton->SetActive(place && WarpParamsBuilder::TryBuildWarpParam(*place));
  LocalizedText::Show(_moveButton->Label(), Texts::MoveDoText);
  if (place) _moveButton->AddClickWithAnimation([place] { Move(*place); }, Se::Ok);
}

void LandingEventDetailDialog::Move(std::int32_t spawnPointId) {
  dialogManager().CloseDialogAll();
  if (RefuseClosedArea(spawnPointId)) return;
  if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(spawnPointId)) warp->Go();
}

}  // namespace Zorvan
