/*
 * Adds to the base menu what differs by category and, where there is a palette, shows one tile for
 * each style. Init connects the tiles and collects their colours; after that a non-empty _colors
 * is what marks a menu with a palette. A tap on a tile wears it and then follows its colour. A tap
 * on the palette looks for the worn style in that colour and switches its tile on, which takes the
 * same path. Both end in ShowStylesInColor, which picks the visible tiles.
 */
#include "app/avatar/editor/menus/PartsMenu.h"

#include <algorithm>
#include <map>

#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/menus/PartColors.h"
#include "app/avatar/editor/menus/PartsItemComponent.h"
#include "app/avatar/editor/menus/PartsMenuKinds.h"
#include "app/avatar/editor/menus/UnderSlideMenu.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

namespace {

std::optional<int> ColorOf(const PartsItemComponent& row) {
  return PartColors::IndexOf(row.MenuData().DataPath);
}

std::string StyleOf(const PartsItemComponent& row) {
  return PartColors::StyleOf(row.MenuData().DataPath,
                             CreateAvatarManager::Instance()->UserDataManager.BodyPrefix());
}

}  // namespace

const PartsMenuKind& PartsMenu::Kind() const {
  return PartsMenuKind::Of(MenuType());
}

void PartsMenu::Init() {
  // Leaves the menu without tiles, and as _colors stays empty too, the palette code does nothing
  // for it.
  if (Kind().Has(PartsMenuKind::NotAtFirstVisit) && CreateAvatarManager::Instance()->IsFirst())
    return;
  PartsMenuBase::Init();
  // Connected before Start, which may switch the first tile on: the listener has to be there to
  // put the item on.
  for (const Ref<PartsItemComponent>& row : ToggleList()) Connect(*row);
  if (!ToggleList().empty()) Start(*ToggleList().front());
  ShowStylesInColor();
}

void PartsMenu::Connect(PartsItemComponent& row) {
  row.PartsToggle().OnValueChanged.AddListener([this, &row](bool isOn) {
    OnClickToggle(isOn, row);
    if (isOn) FollowWornColor();
  });
  if (Kind().Has(PartsMenuKind::Detail)) {
    row.PartsToggle().OnLongTap = [&row] {
      if (const auto copy = row.MenuData().FirstCopy())
        SharedScreen<ItemDetailParam>::Open({*copy});
    };
  }
  const auto color = Kind().Has(PartsMenuKind::Palette) ? ColorOf(row) : std::nullopt;
  // Each colour once: tiles in pink, black and pink give 4, 1.
  if (color && !std::ranges::count(_colors, *color)) _colors.push_back(*color);
}

void PartsMenu::Start(PartsItemComponent& first) {
  using enum PartsMenuKind::Start;
  // Any start but Nothing makes the first item the selected one. FirstOn also switches its tile
  // on, and the listener wears it. FirstEquipped wears it directly and leaves the tile's toggle
  // alone.
  if (Kind().AtStart != Nothing) _selectData = first.MenuData();
  if (Kind().AtStart == FirstOn) first.PartsToggle().SetIsOn(true);
  if (Kind().AtStart != FirstEquipped) return;
  // This is also what lets WearFirstIfNeeded step in when the worn item is lost.
  ToggleGroup().AllowAllOff = false;
  SetEquipFirst();
}

void PartsMenu::SelectReset() {
  // Reset before the rest, because equipping the first item below reads it.
  SelectColor = 0;
  PartsMenuBase::SelectReset();
  // Has to follow the base's reset, since taking off a gift there stores that gift's entry in
  // _selectData.
  _selectData.Reset();
  if (Kind().Has(PartsMenuKind::ResetsToFirst)) SetEquipFirst();
}

// --- The palette.

void PartsMenu::Show() {
  PartsMenuBase::Show();
  if (_colors.empty()) return;
  // Runs parallel to _colors: the same place holds the paint here and its number there.
  std::vector<Color> colors;
  for (const std::int32_t index : _colors) colors.push_back(PartColors::ColorAt(index));
  CreateAvatarManager::Instance()->Palette().SetColor(
      colors, {this, &PartsMenu::OnClickSelectColor}, SelectColor, _colors);
  // The menu counts as active since the base's Show, so this also marks the worn colour in the new
  // palette.
  FollowWornColor();
}

void PartsMenu::Hide() {
  // Asked before the base clears the flag. A menu that was hidden already must not clear a palette
  // that another one has filled since.
  const bool wasShown = IsMenuActive();
  PartsMenuBase::Hide();
  if (wasShown && !_colors.empty()) CreateAvatarManager::Instance()->Palette().Clear();
}

void PartsMenu::OnEnabled() {
  PartsMenuBase::OnEnabled();
  if (_colors.empty()) return;
  CreateAvatarManager::Instance()->Palette().ColorButtonShow(true);
  CreateAvatarManager::Instance()->Palette().ShowAsync().Forget();
}

void PartsMenu::OnDisabled() {
  if (_colors.empty() || IsDestroyed()) return;
  CreateAvatarManager::Instance()->Palette().ColorButtonShow(false);
  CreateAvatarManager::Instance()->Palette().HideAsync().Forget();
}

void PartsMenu::OnClickSelectColor(bool flag, std::int32_t color) {
  if (!flag) return;
  if (const PartsItemComponent* worn = WornRow()) {
    for (const Ref<PartsItemComponent>& row : ToggleList()) {
      // Looks for the worn style in the new colour. Switching that tile on runs its listener,
      // which wears the item and follows its colour.
      if (ColorOf(*row) != color || StyleOf(*row) != StyleOf(*worn)) continue;
      row->PartsToggle().SetIsOn(true);
      break;
    }
  }
  // Needed even if no tile was switched: with nothing worn, or the style not to be had in this
  // colour, the choice still decides which tiles show.
  SelectColor = color;
  CreateAvatarManager::Instance()->UserDataManager.SetColorData(MenuType(), color);
  ShowStylesInColor();
}

PartsItemComponent* PartsMenu::WornRow() const {
  // AddGiftRow puts no tile into this group, so a worn gift gives null here.
  const Toggle* on = ToggleGroup().FirstOn();
  return on ? on->GetInParents<PartsItemComponent>() : nullptr;
}

// Not everybody owns a style in all colours that the menu has.
std::vector<std::int32_t> PartsMenu::ColorsOfWornStyle() const {
  std::vector<std::int32_t> colors;
  for (const Ref<PartsItemComponent>& row : ToggleList()) {
    const auto color = ColorOf(*row);
    // WornRow can't be null here, as FollowWornColor, the only caller, has tested it.
    if (color && StyleOf(*row) == StyleOf(*WornRow())) colors.push_back(*color);
  }
  return colors;
}

// The server keeps items and no colours, so the worn item is what tells.
void PartsMenu::FollowWornColor() {
  if (_colors.empty() || !WornRow()) return;
  // An item whose path ends in no colour keeps the present choice.
  SelectColor = ColorOf(*WornRow()).value_or(SelectColor);
  CreateAvatarManager::Instance()->UserDataManager.SetColorData(MenuType(), SelectColor);
  if (IsMenuActive()) {
    CreateAvatarManager::Instance()->Palette().ShowChosen(SelectColor, ColorsOfWornStyle());
  }
  ShowStylesInColor();
}

void PartsMenu::ShowStylesInColor() {
  if (_colors.empty()) return;
  // A worn tile ranks 2, one in the chosen colour 1, any other 0. If bob comes in black and then
  // pink, and pink is chosen, black (0) gives way to pink (1); but if black is worn, its 2 holds.
  // A style that lacks the chosen colour shows its first tile, because equal ranks don't replace.
  const auto rank = [&](const PartsItemComponent& row) {
    return row.PartsToggle().IsOn() ? 2 : ColorOf(row) == SelectColor;
  };
  // A style keeps its place, whichever of its tiles shows.
  std::vector<PartsItemComponent*> shown;
  std::map<std::string, std::size_t> placeOf;
  for (const Ref<PartsItemComponent>& row : ToggleList()) {
    // For a new style the stored index is the one that push_back is about to fill.
    const auto [place, isNew] = placeOf.try_emplace(StyleOf(*row), shown.size());
    if (isNew) shown.push_back(row);
    if (rank(*row) > rank(*shown[place->second])) shown[place->second] = row;
  }
  for (const auto& row : ToggleList()) row->SetActive(std::ranges::count(shown, row.Get()));
  // Numbers the visible tiles from 0, so the hidden ones end up behind them.
  for (int i = 0; i < std::ssize(shown); ++i) shown[i]->Owner()->SetSiblingIndex(i);
}

std::vector<CreateMenuData> CollaboPartsMenu::RegistItems() const {
  std::vector<CreateMenuData> entries = CreateAvatarManager::Instance()->MenuItems;
  std::erase_if(entries, [&](const CreateMenuData& entry) {
    // Entries of no collaboration carry 0 as well, so without this test an id of 0 would match
    // them.
    return CollaboId == 0 || entry.CollaboId != CollaboId ||
           entry.ItemCategory != EnumItemCategory::AllInOne;
  });
  return entries;
}

}  // namespace Zorvan
