/*
 * Builds a world's map as a stack of stretched images, one for each row of the world map table,
 * and loads the settings that go with layer 1. The rows are handled one after the other, so their
 * order in the table is the order of drawing.
 */
#include "app/world/maps/MapLayers.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterWorldMapController.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Tasks.h"
#include "engine/ui/Image.h"

namespace Zorvan {

Task<MapLayers> MapLayers::BuildAsync(std::int32_t worldId, Ref<RectTransform> content,
                                      CancelToken token) {
  MapLayers layers;
  int place = 0;
  const auto rows = MasterDataManager::Current().WorldMap->GetRecordsByWorldId(worldId);
  for (const MasterWorldMap* row : rows) {
    const Ref<Image> image =
        CreateUi("layer" + std::to_string(row->Layer), content->Owner())->Add<Image>();
    // Counting from 0 puts the pictures ahead of the content's earlier children, so markers among
    // those are drawn over them.
    image->Owner()->SetSiblingIndex(place++);
    image->Rect()->Stretch();
    // The other layers let touches through.
    image->RaycastTarget = row->Layer == 1;
    co_await PictureSlot::Of(image).ShowAsync(
        PictureSource::Asset(MasterWorldMapExtensions::LocalizedAssetId(*row)));
    token.ThrowIfCanceled();
    if (row->Layer != 1) continue;
    layers.Base = row;
    layers.BaseObject = image->Owner();
    const std::string settings = MasterWorldMapExtensions::GetSettingAssetId(*row);
    // If loading fails, Settings stays none and the pictures are still returned.
    layers.Settings =
        co_await OrNone(MapSettings::LoadAsync(settings, image->Owner(), token), token);
  }
  co_return layers;
}

}  // namespace Zorvan
