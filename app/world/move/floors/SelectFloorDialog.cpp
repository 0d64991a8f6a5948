/*
 * Offers a portal's destinations, remembers one and warps there on request. Initialize sorts the
 * options and picks a start, which the floor list can replace. Both go through
 * SetLiverIconBySelectedSpawnPoint, which keeps the chosen spawn point, the dialog's result, the
 * icon and the floor name in step.
 */
#include "app/world/move/floors/SelectFloorDialog.h"

#include <algorithm>

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/world/WorldTexts.h"
#include "app/world/move/floors/SelectFloorOptionDialog.h"
#include "app/world/move/menu/MoveUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

void SelectFloorDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_messageText, Texts::SelectTheFloorYouWantToMoveToText);
  LocalizedText::Show(_selectedButton->Label(), Texts::MoveDoText);
  LocalizedText::Show(_exitButton->Label(), Texts::CloseText);
  _selectedButton->AddClickWithAnimation({this, &SelectFloorDialog::Go}, Se::Ok);
  _exitButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _selectFloorDropdown->OnClick.AddListener([this] { OpenFloorListAsync().Forget(); });

  _options = argument.SelectFloorOptionDatas;
  // Stable, so options of equal priority keep the caller's order and the default floor is
  // predictable.
  std::ranges::stable_sort(_options, {}, &SelectFloorOptionData::Priority);
  _selectFloorDropdown->SetInteractable(!_options.empty());
  // With no options nothing gets chosen, and Go would run with None.
  _selectedButton->SetInteractable(!_options.empty());
  _liverIcon->SetActive(false);
  if (!_options.empty()) SetLiverIconBySelectedSpawnPoint(std::nullopt);
  PlaySe(Se::Popup);
}

void SelectFloorDialog::SetLiverIconBySelectedSpawnPoint(
    std::optional<std::int32_t> selectedSpawnPoint) {
  const auto sought = std::ranges::find_if(_options, &SelectFloorOptionData::SoughtLiver);
  const bool isFound = sought != _options.end();
  // With floors 11, 12 and 13 and the performer on 12, the start is 12; with her on none of them
  // it is 11. The fallback is worked out even when a floor was passed in, so _options must not be
  // empty here.
  _selectedSpawnPoint =
      selectedSpawnPoint.value_or((isFound ? *sought : _options.front()).SpawnPoint());
  SetResult({_selectedSpawnPoint});

  const bool isHerFloor = isFound && sought->SpawnPoint() == _selectedSpawnPoint;
  _liverIcon->SetActive(isHerFloor);
  if (isHerFloor) _liverIcon->SetData(*sought->SoughtLiver());
  const auto shown =
      std::ranges::find(_options, _selectedSpawnPoint, &SelectFloorOptionData::SpawnPoint);
  _floorText->SetText((shown == _options.end() ? _options.front() : *shown).Name());
}

Task<> SelectFloorDialog::OpenFloorListAsync() {
  const auto answer = co_await SelectFloorOptionDialog::OpenAsync({_selectedSpawnPoint, _options});
  // The dialog may be destroyed during the wait. A negative answer is None and leaves the current
  // floor as it is.
  if (!IsDestroyed() && answer.SelectSpawnPoint >= 0)
    SetLiverIconBySelectedSpawnPoint(answer.SelectSpawnPoint);
}

void SelectFloorDialog::Go() {
  // A refused area or a spawn point without a warp leaves the dialog open for another choice.
  if (RefuseClosedArea(_selectedSpawnPoint)) return;
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(_selectedSpawnPoint);
  if (!warp) return;
  Close();
  warp->Go();
}

}  // namespace Zorvan
