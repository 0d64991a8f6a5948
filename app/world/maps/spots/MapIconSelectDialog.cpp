/*
 * Fills the dialog for one spot of a map and connects its buttons. The text decides between a
 * description and a plain question, while the spawn point and the guide callback decide which ways
 * of getting there are offered. Moving warps to the spawn point unless its area is refused as
 * closed.
 */
#include "app/world/maps/spots/MapIconSelectDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/world/WorldTexts.h"
#include "app/world/move/menu/MoveUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

void MapIconSelectDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  _areaTitleText->SetText(argument.title);
  _scrollTextParent->SetActive(!argument.text.empty());
  _scrollText->SetText(argument.text);
  _noTextDescriptionText->SetActive(argument.text.empty());
  _noTextDescriptionText->SetText(Texts::MoveToText({argument.title}));
  PictureSlot& banner = PictureSlot::Of(_bannerImage);
  // Subscribed before the loading starts, so that its first states aren't missed. In a state other
  // than Loading or Shown the banner is hidden and leaves no empty frame.
  banner.StateObservable().Subscribe(this, [this](PictureState state) {
    _bannerImage->SetActive(state == PictureState::Loading || state == PictureState::Shown);
  });
  banner.ShowAsync(PictureSource::Asset(argument.assetId)).Forget();

  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  LocalizedText::Show(_moveButton->Label(), Texts::MoveText);
  LocalizedText::Show(_guideButton->Label(), Texts::ShowTheWayText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _moveButton->SetInteractable(argument.spawnId != 0);
  _moveButton->AddClickWithAnimation([spawnId = argument.spawnId] { Move(spawnId); }, Se::Ok);
  // Showing the way needs both a spawn point and a callback. Without a spawn point the move button
  // stays visible but can't be pressed, whereas this one disappears.
  _guideButton->SetActive(argument.spawnId != 0 && argument.onGuide);
  // The callback is copied into the handler, because the argument is only a reference and the
  // press comes long after Initialize has returned.
  _guideButton->AddClickWithAnimation(
      [this, onGuide = argument.onGuide] {
        Close();
        onGuide();
      },
      Se::Ok);
}

// The change of scene takes the dialog away.
void MapIconSelectDialog::Move(std::int32_t spawnId) {
  if (RefuseClosedArea(spawnId)) return;
  if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(spawnId)) warp->Go();
}

}  // namespace Zorvan
