/*
 * Places an icon on a map for each spot of a world and keeps it in step with the spot's term.
 * PlaceAll creates and positions the icons, and each then runs its own loop that shows or hides
 * it. A tap opens a dialog about the spot, and if the map gave a guide callback, the dialog can
 * hand it a SpotNavigationTarget.
 */
#include "app/world/maps/spots/MiniMapSpotIcon.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterMiniMapObjectController.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/world/maps/MapSettings.h"
#include "app/world/maps/spots/MapIconSelectDialog.h"
#include "app/world/maps/spots/SpotNavigationTarget.h"
#include "engine/core/Wait.h"

namespace Zorvan {

using Spot = MasterMiniMapObjectExtensions;

std::vector<Ref<MiniMapSpotIcon>> MiniMapSpotIcon::PlaceAll(std::int32_t worldId,
                                                            SceneObject* parent,
                                                            const MapSettings& settings,
                                                            Vector2 imageSize, bool isNavigation,
                                                            const Guide& onGuide) {
  std::vector<Ref<MiniMapSpotIcon>> icons;
  for (const MasterMiniMapObject* spot : MasterDataManager::Current().MiniMapObject->Data()) {
    // Closed spots get no icon at all. One that is neither closed nor open yet does get one, which
    // stays hidden until its time comes.
    if (spot->CityId != worldId || Spot::IsClosed(*spot)) continue;
    auto* icon = Template::Instantiate<MiniMapSpotIcon>("Maps/Spot", parent);
    icon->Owner()->SetName("spot" + std::to_string(spot->Id));
    icon->OnGuide = onGuide;
    // Has to come before FollowTermAsync, which reads the spot's data as soon as it runs.
    icon->SetData(spot, isNavigation);
    icon->FollowTermAsync().Forget();
    RectTransform::Of(icon->Owner())
        ->SetAnchoredPosition(settings.Project(Spot::GetPosition(*spot), imageSize));
    icons.push_back(icon);
  }
  return icons;
}

void MiniMapSpotIcon::OnCreate() {
  _iconButton->OnClick.AddListener([this] { OpenDialog(); });
}

void MiniMapSpotIcon::SetData(const MasterMiniMapObject* data, bool isNavigation) {
  _data = data;
  PictureSlot::Show(_iconImage, PictureSource::Asset(data->IconAddress));
  // The image must stop catching taps as well; disabling the button alone would leave the picture
  // in the way of what lies beneath.
  const bool takesTaps = data->DetailViewAllowed && !isNavigation;
  _iconButton->SetEnabled(takesTaps);
  _iconImage->RaycastTarget = takesTaps;
}

// A map may stay on the screen for hours.
Task<> MiniMapSpotIcon::FollowTermAsync() {
  while (true) {
    const bool isOpen = Spot::IsOpen(*_data);
    SetActive(isOpen);
    // Waits for the opposite of what was just shown, so the icon is switched only when the state
    // really changes, in either direction.
    co_await WaitUntil([this, isOpen] { return Spot::IsOpen(*_data) != isOpen; }, LifeToken());
  }
}

void MiniMapSpotIcon::OpenDialog() const {
  // Past this time the description is left empty, which makes the dialog ask only whether to go. A
  // spot without such a time keeps its description.
  const bool isUnpublished = _data->UnpublisheAt && ServerDateTime::Now() > *_data->UnpublisheAt;
  MapIconSelectDialog::Argument argument{
      .title = Spot::LocalizedName(*_data),
      .text = isUnpublished ? "" : Spot::LocalizedDescription(*_data).Str(),
      .assetId = _data->AssetId,
      .spawnId = _data->SpawnPointId.value_or(0)};
  if (OnGuide) {
    // The dialog may outlast the map, so the icon is checked again when the user chooses, and
    // nothing happens if it has gone.
    argument.onGuide = [icon = Ref<const MiniMapSpotIcon>(this)] {
      if (icon) icon->OnGuide(std::make_shared<SpotNavigationTarget>(icon->_data));
    };
  }
  MapIconSelectDialog::Open(std::move(argument));
}

}  // namespace Zorvan
