/*
 * Draws an item's picture and its marks for NFT, emote and music. Both forms of Show end in
 * ShowMarks and differ in the time that they give it: a copy brings its own CreatedAt, while a
 * bare master item is treated as if it were received now.
 */
#include "app/economy/itembox/ItemFace.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/icons/IconUtilities.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void ItemFace::OnCreate() {
  _thumbnail->SetPreserveAspect(true);
}

void ItemFace::Show(const ItemDetails& copy) {
  PictureSlot::Show(_thumbnail, PictureSource::Item(copy));
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(copy.MasterItemId);
  // An id without a master record gets the marks of a default MasterItem, so that those of the
  // item shown before don't stay.
  ShowMarks(item ? *item : MasterItem(), copy.CreatedAt);
}

void ItemFace::Show(const MasterItem& item) {
  PictureSlot::Show(_thumbnail, PictureSource::Item(item.Id));
  ShowMarks(item, ServerDateTime::Now());
}

void ItemFace::ShowMarks(const MasterItem& item, DateTime createdAt) {
  _nftIcon->SetActive(item.IsNft);
  IconUtilities::SetEmoteIcon(item, *_emoteIcon, *_groupEmoteIcon);
  _bgmIcon->SetActive(MasterItemExtensions::HasOpeningSound(item, createdAt).has_value());
}

}  // namespace Zorvan
