/*
 * Works out which motions of an area the player's character can perform and lists them in a
 * sliding panel. Initialize only stores the provider and the group; the list is made when it is
 * asked for, both on showing the panel and by AreaMotionMenuControl, which needs it without
 * opening the panel. So Initialize has to come before either.
 */
#include "app/emote/area/AreaMotionPanel.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/EmoteTexts.h"
#include "app/emote/area/AreaMotionController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaMotionController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/text/LocalizedText.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"

namespace Zorvan {

void AreaMotionPanel::OnCreate() {
  SlidingPanel::OnCreate();
  _scroll->Items.Template = "Emote/AreaMotionTile";
  _scroll->CellWidth = 236;
  LocalizedText::Show(_titleText, Texts::AreaMotionTitleText);
  LocalizedText::Show(_emptyText, Texts::EmoteNoneHereText);
}

void AreaMotionPanel::Initialize(Ref<Component> provider, std::int32_t motionGroupId,
                                 Callback<void()> onSelect) {
  _provider = provider;
  _motionGroupId = motionGroupId;
  _onSelect = std::move(onSelect);
}

const AreaMotionPanel::Controllers& AreaMotionPanel::PlayableMotionList() {
  // The reference returned stays valid, but its contents are replaced at the next call, so callers
  // that wait in between need a copy.
  UpdateCanPlayMotions();
  return _playableMotionList;
}

void AreaMotionPanel::UpdateCanPlayMotions() {
  // Cleared before the checks, so a missing provider or character gives an empty list and not the
  // former one.
  _playableMotionList.clear();
  // Null both when the component is gone and when it is no IAreaMotionValidatorProvider.
  auto* provider = dynamic_cast<IAreaMotionValidatorProvider*>(_provider.Get());
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!provider || !player) return;
  for (const MasterAreaMotion* motion : MasterDataManager::Current()
                                            .AreaMotion->GetRecordsByGroup(_motionGroupId)
                                            .OrderBy(&MasterAreaMotion::Priority)) {
    // Motions the character cannot perform are left out altogether, so they count neither as rows
    // nor towards the menu's choice of button.
    if (!player->CanPlayEmote(motion->MotionId)) continue;
    // Shared, because rows and a running PlayAsync may hold a controller after this list has been
    // cleared.
    _playableMotionList.push_back(
        std::make_shared<AreaMotionController>(motion, provider->GetValidator()));
  }
}

Task<> AreaMotionPanel::ShowInternalAsync(CancelToken token) {
  std::vector<AreaMotionScrollData> rows;
  for (const auto& controller : PlayableMotionList())
    rows.push_back({controller, {this, &AreaMotionPanel::OnClickRow}});
  // Read before the rows are moved into the scroll, after which the vector can no longer be relied
  // on to tell.
  _emptyText->SetActive(rows.empty());
  _scroll->Refill(std::move(rows));
  HideWithPose();
  co_await SlideInAsync(token);
}

void AreaMotionPanel::OnClickRow() {
  _onSelect();
  // Not awaited: the click handler returns while the panel is still sliding out.
  if (IsCloseAfterPlayEmote) HideAsync().Forget();
}

}  // namespace Zorvan
