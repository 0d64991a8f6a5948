/*
 * Shows the badge that the user wears as a picture with a name, or a star outline while none is
 * worn. EquipBadgeViewAsync asks the server for the owned badges and decides what to show; SetName
 * and SetIconAsync then look the item up in the master data, and ShowNone draws the empty state.
 * The name, the new mark and the button are optional in the template, so each is tested before
 * use.
 */
#include "app/ui/widgets/GlobalBadge.h"

#include "app/api/facade/NetworkClientContent.h"
#include "app/api/ops/badge/BadgeRecords.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBadgeController.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/UiTexts.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/widgets/BadgePrefs.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

const MasterBadge* BadgeOf(std::int32_t masterItemId) {
  return MasterDataManager::Current()
      .Badge->Data()
      .Where(&MasterBadge::ItemId, masterItemId)
      .FirstOrNone();
}

}  // namespace

Task<> GlobalBadge::SetIconAsync(std::int32_t masterItemId) {
  const MasterBadge* badge = BadgeOf(masterItemId);
  if (!badge) co_return;
  co_await PictureSlot::Of(_badgeIcon).ShowAsync(PictureSource::Asset(badge->AssetId.Str()));
  // The star and the soft tint that ShowNone may have left are undone only once the picture has
  // been awaited.
  _badgeIcon->SetIcon("");
  _badgeIcon->SetColor(Color::White());
  SetActive(true);
}

void GlobalBadge::SetName(std::int32_t masterItemId) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterItem* item = master.Item->GetRecordById(masterItemId);
  if (!item || !_badgeNameText) return;

  std::string name = Localized(item->Name, item->NameEn).Str();
  const auto length = static_cast<std::int32_t>(Utf8::Utf16Length(name));
  // With the setting at 12, a name of 7 to 12 UTF-16 units is left-aligned and stays whole; one of
  // 13 or more becomes its first 11 units and three dots. The lower bound of 1 keeps the length of
  // the substring from falling below 0.
  const std::int32_t most =
      std::max(1, master.Basic->GetValueInt("BADGE_ITEM_NAME_WORD_COUNT", 12));
  if (length > most / 2) _badgeNameText->SetAlignment(HorizontalAlignment::Left);
  if (length > most) name = std::string(Utf8::Utf16Substring(name, 0, most - 1)) + "...";
  _badgeNameText->SetText(name);
}

Task<> GlobalBadge::EquipBadgeViewAsync(BadgeViewOption option) {
  SetActive(true);
  if (_badgeButton) _badgeButton->SetEnabled(option.IsButton);
  // It is only looked at, on screens that are used meanwhile.
  const List<BadgeDetail> owned = co_await NetworkClientContent::Current().RequestBadgeListAsync(
      nullptr, LifeToken(), RequestLevel::Notice);

  const std::vector<std::int32_t> seen = Prefs::BadgePackageIsDisplayed.Get();
  bool hasUnseen = false;
  std::optional<std::int32_t> worn;
  for (const BadgeDetail& badge : owned) {
    // One owned badge whose id is missing from the stored list is enough for the mark.
    hasUnseen |= std::ranges::count(seen, badge.Id) == 0;
    if (badge.IsActive && !worn) worn = badge.MasterItemId;
  }
  if (_newBadge) _newBadge->SetActive(option.IsNewBadge && hasUnseen);

  if (!worn) {
    ShowNone();
    SetActive(option.IsActive);
  } else if (BadgeOf(*worn)) {
    SetName(*worn);
    co_await SetIconAsync(*worn);
  } else {
    // Worn, but unknown to the master data: there is neither a picture nor a name to show.
    SetActive(false);
  }
}

void GlobalBadge::ShowNone() {
  PictureSlot::Clear(_badgeIcon);
  _badgeIcon->SetEnabled(true);
  _badgeIcon->SetIcon("star-outline");
  _badgeIcon->SetColor(Theme::Current().InkSoft);
  if (_badgeNameText) {
    _badgeNameText->SetText(Texts::BadgeNotSetText());
  }
}

}  // namespace Zorvan
