/*
 * Runs the dialog that previews one shop item. Initialize looks the item up and fills in the
 * texts, then ShowAsync picks the way to show it by item type: a flat picture for gifts, otherwise
 * a ShopPreviewStage with a dressed avatar, an emote, a floor or wall style, or a piece of
 * furniture. Avatars on the stage are collected in _players, and PlayEmote plays on all of them.
 * Items that belong in a room also get a toggle to a second view, which is built when first asked
 * for. Much of this waits for loading while the user may close the dialog, so _hasClosed and the
 * tokens are checked along the way.
 */
#include "app/economy/shop/preview/ShopItemPreview.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/data/AvatarDetailsProvider.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/preview/PreviewSwipe.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterEmotesGroupController.h"
#include "app/masterdata/controllers/MasterFloorStyleController.h"
#include "app/masterdata/controllers/MasterGroupEmoteController.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterShopPreviewAdjustmentController.h"
#include "app/masterdata/controllers/MasterWallStyleController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/user/AvatarDataExtension.h"
#include "app/user/SignedIn.h"
#include "app/world/effects/FxCheersBalloonController.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

using ItemType = Constants::ItemType;

namespace {

constexpr double FirstEmoteAfter = 0.5;
constexpr float FieldOfView = 46, FieldOfViewForTwo = 70;
constexpr std::int32_t Sitting = 1;
constexpr float PictureCorners = 40;

// Values of the costume table's Category. They start at 1, which leaves 0 for parts that have no
// costume record.
enum CostumeCategory { AllInOne = 1, Set, Tops, Bottoms };

// Types that WearAsync puts on the avatar. CanShow uses the same list, so a type added here can be
// opened as well as worn.
bool IsWorn(ItemType type) {
  switch (type) {
    case ItemType::Avatar:
    case ItemType::Character:
    case ItemType::Parts:
    case ItemType::Clothes:
    case ItemType::Accessory:
      return true;
    default:
      return false;
  }
}

// Types that get the toggle to the user's own room.
bool IsOfRoom(ItemType type) {
  return type == ItemType::Interior || type == ItemType::Floor || type == ItemType::Wall;
}

}  // namespace

bool ShopItemPreview::CanShow(std::int32_t itemId) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(itemId);
  // Hair and eyes are tried on like clothes.
  return item && (MasterItemExtensions::IsShowDetail(*item) ||
                  IsWorn(static_cast<ItemType>(item->ItemType)));
}

void ShopItemPreview::Initialize(const Argument& argument) {
  _item = MasterDataManager::Current().Item->GetRecord(argument.ItemId);
  LocalizedText::Show(_cancelButton->Label(), Texts::ReturnText);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  // Whatever only some items need starts hidden, and the branch that needs it turns it on.
  for (Button* button : _emoteButton) button->SetActive(false);
  _giftImage->SetActive(false);
  _room->SetActive(false);
  _toggles->SetActive(false);
  // An unknown id still opens the dialog, with texts that say so. ShowAsync must not run then,
  // since it reads _item without checking.
  if (!_item) {
    _itemName->SetText(Texts::ShopNoModelText());
    _itemDescription->SetText(Texts::ShopNoModelDataText());
    return;
  }
  _itemName->SetText(MasterItemExtensions::LocalizedName(*_item));
  _itemDescription->SetText(MasterItemExtensions::LocalizedExplanation(*_item));
  ShowAsync().Forget();
}

Task<> ShopItemPreview::ShowAsync() {
  const auto type = static_cast<ItemType>(_item->ItemType);
  // A gift needs only its picture, so it leaves before a stage is made.
  if (type == ItemType::Gift) {
    _giftImage->SetActive(true);
    co_return PictureSlot::Show(_giftImage, PictureSource::Item(_item->Id));
  }
  // The picture takes the size that the layout gives it.
  co_await NextFrame(LifeToken());
  // OnClose may have run during that frame. A stage made after it would be left for nobody to
  // destroy.
  if (_hasClosed) co_return;
  _rawImage->SetCorners(PictureCorners);
  _stage = ShopPreviewStage::Create(*_rawImage);
  // The listener holds the stage, not the dialog, and checks it on each swipe: OnClose destroys
  // the stage while the picture can still be touched.
  _rawImage->Owner()->Add<PreviewSwipe>()->OnSwipe.AddListener(
      [stage = _stage](float way) {
        if (stage) stage->Turn(way);
      });

  // Has to come after the stage is made, because ShowRoom switches the stage's light.
  if (IsOfRoom(type)) SetUpRoom();
  if (IsWorn(type)) co_return co_await WearAsync();
  if (type == ItemType::Emote || type == ItemType::ItemUsableEmote) {
    co_return co_await ShowEmoteAsync();
  }
  if (type == ItemType::Floor) {
    const auto* style = MasterDataManager::Current().FloorStyle->GetRecordByItemId(_item->Id);
    if (style) co_await _stage->ShowStyleAsync(style->AssetAddress.Str(), true);
    co_return;
  }
  if (type == ItemType::Wall) {
    const auto* style = MasterDataManager::Current().WallStyle->GetRecordByItemId(_item->Id);
    if (style) co_await _stage->ShowStyleAsync(style->AssetAddress.Str(), false);
    co_return;
  }
  // What is left is shown as furniture, found by its item id. If there is no such record, the
  // stage stays empty.
  const MasterInterior* interior =
      MasterDataManager::Current().Interior->GetRecordByItemId(_item->Id);
  if (type == ItemType::LiverGift) {
    // A gift that looks like a piece of furniture names it.
    const auto* row = MasterDataManager::Current().ShopPreviewAdjustment->GetRecordById(_item->Id);
    // The adjustment row's ItemId is used here as the id of the interior record, unlike the search
    // by item id above. A missing row or an empty ItemId leaves nothing to show.
    interior = row && row->ItemId
                   ? MasterDataManager::Current().Interior->GetRecordById(*row->ItemId)
                   : nullptr;
  }
  if (!interior) co_return;
  const bool isCurtain =
      interior->PartsType == static_cast<std::int32_t>(InteriorPartType::Curtain);
  co_await _stage->ShowInteriorAsync(interior->FileName.Str(), _item->Id, isCurtain);
}

void ShopItemPreview::OnClose() {
  // Set first, so that work resumed from here on sees it and PlayEmote does nothing more.
  _hasClosed = true;
  _emote.Cancel();
  if (_stage) Destroy(_stage->Owner());
  if (_roomPreview) _roomPreview->FormatAsync().Forget();
  ShopDialog::OnClose();
}

// --- Worn, with the emotes that come with it.

Avatar ShopItemPreview::Dressed() const {
  // Changes are made to a clone, so trying something on leaves the signed-in character's avatar as
  // it is.
  Avatar avatar = AvatarDataExtension::Clone(*SignedIn::Character().Avatar);
  const auto categoryOf = [](std::int32_t itemId) {
    const auto* costume = MasterDataManager::Current().AvatarCostume->GetRecordById(itemId);
    return costume ? costume->Category : 0;
  };
  const int category = categoryOf(_item->Id);
  // An all-in-one that is worn comes off whatever is tried on. A set comes off only for a top or
  // bottoms: trying on a top removes a worn set but keeps worn bottoms, while an accessory leaves
  // the set on.
  const auto hides = [&](const AvatarPart& part) {
    const int worn = categoryOf(part.MasterItemId);
    return worn == AllInOne || (worn == Set && (category == Tops || category == Bottoms));
  };
  List<AvatarPart> parts;
  for (const AvatarPart& part : avatar.AvatarParts) {
    if (!hides(part)) parts.Add(part);
  }
  avatar.AvatarParts = std::move(parts);
  // Comes after the filter, so the item itself is not among the parts checked for removal.
  AvatarDataExtension::ReplacePart(avatar, _item->Id);
  return avatar;
}

Task<> ShopItemPreview::WearAsync() {
  // The heading of 180 turns the avatar towards the camera, which stands on the negative Z side.
  _players.push_back(co_await _stage->AddPersonAsync(Dressed(), {}, 180));
  _stage->LookAtPeople(FieldOfView);

  std::vector<const MasterAvatarEmoteRecord*> emotes;
  int count = 0;
  for (const MasterEmotesGroup* row :
       MasterDataManager::Current().EmotesGroup->GetRecordsByUsableItemsId(_item->Id)) {
    // Counts every row, also those whose emote is missing or done sitting. The check below needs
    // both numbers.
    ++count;
    const auto* emote = MasterDataManager::Current().Emote->GetEmoteById(row->EmotesId);
    if (emote && emote->state != Sitting) emotes.push_back(emote);
  }
  // Two are one emote in two poses.
  if (count == 2 && emotes.size() == 2) emotes.pop_back();
  // Lowest priority value first; equal ones keep their table order. The first in this order is
  // also the one played at the start.
  std::ranges::stable_sort(emotes, {}, &MasterAvatarEmoteRecord::priority);
  for (const auto* emote : emotes) AddEmoteButton(*emote);
  if (!emotes.empty()) co_await PlayFirstEmoteAsync(emotes[0]->id);
}

// --- Emotes.

// Whatever the user could do in this place: here somebody stands and has room.
Task<> ShopItemPreview::ShowEmoteAsync() {
  const auto& all = MasterDataManager::Current().Emote->GetAllEmoteList();
  const auto found = std::ranges::find_if(all, [this](const MasterAvatarEmoteRecord& emote) {
    return emote.item_id == _item->Id && emote.state != Sitting;
  });
  // Without a matching emote this is false, and the user's avatar stands there alone with no
  // button.
  const bool isForTwo = found != all.end() && found->IsGroupEmote();
  // A copy, so that what follows the waits doesn't depend on the table's storage.
  const std::optional<MasterAvatarEmoteRecord> emote =
      found == all.end() ? std::nullopt : std::optional(*found);

  const Avatar own = AvatarDataExtension::Clone(*SignedIn::Character().Avatar);
  std::vector<Task<Ref<PlaybackEmote>>> people;
  if (isForTwo) {
    const Box<Avatar> partner = co_await AvatarDetailsProvider::CreateDefaultAvatarAsync();
    LifeToken().ThrowIfCanceled();
    // Closing destroys the stage, which the next lines use.
    if (_hasClosed) co_return;
    // The two stand 1.6 apart, each turned 90 degrees to the side so that they face each other.
    people.push_back(_stage->AddPersonAsync(*partner, {-0.8f, 0, 0}, 90));
    people.push_back(_stage->AddPersonAsync(own, {0.8f, 0, 0}, -90));
  } else {
    people.push_back(_stage->AddPersonAsync(own, {}, 180));
  }
  // PlayEmote goes through _players, so they must be complete before the first emote starts.
  _players = co_await WhenAll(std::move(people));
  _stage->LookAtPeople(isForTwo ? FieldOfViewForTwo : FieldOfView);
  if (!emote) co_return;
  AddEmoteButton(*emote);
  co_await PlayFirstEmoteAsync(emote->id);
}

void ShopItemPreview::AddEmoteButton(const MasterAvatarEmoteRecord& emote) {
  // There are four buttons. Emotes beyond that are dropped, which for clothes means those with the
  // highest priority values.
  if (_emoteCount == _emoteButton.size()) return;
  Button* button = _emoteButton[_emoteCount++];
  button->SetActive(true);
  PictureSlot::Show(button->Owner()->FindDescendant("emotePicture")->Get<Image>(),
                    PictureSource::Asset(emote.thumbnail_address));
  button->Owner()->FindDescendant("groupEmoteIcon")->SetActive(emote.IsGroupEmote());
  // The click keeps only the id, and PlayEmote looks the record up again.
  button->AddClickWithAnimation([this, id = emote.id] { PlayEmote(id); });
}

Task<> ShopItemPreview::PlayFirstEmoteAsync(std::int32_t emoteId) {
  co_await Delay(FirstEmoteAfter, LifeToken());
  PlayEmote(emoteId);
}

void ShopItemPreview::PlayEmote(std::int32_t emoteId) {
  // A click or the delayed first emote can still arrive while the closed dialog is on screen.
  if (_hasClosed) return;
  // _emote is restarted for each emote and canceled in OnClose. Sequential emotes and the balloon
  // follow this token; the plain PlayEmoteAsync call below doesn't take it.
  const CancelToken token = Restart(_emote, {LifeToken()});
  const auto* emote = MasterDataManager::Current().Emote->GetEmoteById(emoteId);
  if (!emote) return;
  for (const Ref<PlaybackEmote>& player : _players) {
    if (emote->IsSequentialEmote()) {
      SequentialEmoteController::PlaySequentialEmoteShopPreviewAsync(player, *emote, token)
          .Forget();
    } else {
      player->PlayEmoteAsync(emoteId, {}, true, true, false).Forget();
    }
  }
  // Started once for the whole group, outside the loop over the players. It relies on a group
  // emote having a group_emote_id.
  if (emote->IsGroupEmote()) PlayBalloonAsync(*emote->group_emote_id, token).Forget();
}

// It swells and bursts as it does when enough people have joined in.
Task<> ShopItemPreview::PlayBalloonAsync(std::int32_t groupEmoteId, CancelToken token) {
  // The balloon of an earlier play goes first, so that repeated clicks don't pile them up.
  if (_balloon) Destroy(_balloon.Get());
  const MasterGroupEmote* row =
      MasterDataManager::Current().GroupEmote->GetRecordById(groupEmoteId);
  if (!row) co_return;
  _balloon = co_await assets().InstantiateAsync(row->StandByAssetId.Str(), _stage->People(), token);
  // In the middle between the two people, who stand at -0.8 and 0.8, and above them.
  _balloon->SetLocalPosition({0, 1.5f, 0});
  // Its words are seen from behind.
  _balloon->SetLocalScale({-1, 1, 1});
  const Ref balloon = _balloon->Get<FxCheersBalloonController>();
  co_await Delay(1, token);
  balloon->SetExpansionRatio(1, true);
  co_await Delay(0.8, token);
  balloon->StartBurstShopPreview();
}

// --- In the user's own room.

void ShopItemPreview::SetUpRoom() {
  LocalizedText::Show(_itemDetailToggle->GetInChildren<Text>(true), Texts::DetailText);
  LocalizedText::Show(_roomPreviewToggle->GetInChildren<Text>(true), Texts::PreviewText);
  _toggles->SetActive(true);
  auto* group = _toggles->GetOrAdd<ToggleGroup>();
  // Set without notifying and before the listener is added, so that setting up doesn't call
  // ShowRoom.
  _itemDetailToggle->SetIsOnWithoutNotify(true);
  for (Toggle* toggle : {_itemDetailToggle.Get(), _roomPreviewToggle.Get()}) {
    toggle->SetGroup(group);
    toggle->AddClickSeEvent(Se::Select);
  }
  // Only the room toggle is listened to. Both are in one group, so choosing the details turns this
  // one off and calls ShowRoom with false.
  _roomPreviewToggle->OnValueChanged.AddListener([this](bool isOn) { ShowRoom(isOn); });
}

void ShopItemPreview::ShowRoom(bool isShown) {
  _detail->SetActive(!isShown);
  _room->SetActive(isShown);
  _stage->SetLit(!isShown);
  // Until the room is ready there is nothing to switch: showing it starts the build, which makes
  // it visible itself at the end, and hiding it needs no more than the lines above.
  if (!_roomPreview || !_roomPreview->IsReady()) {
    if (isShown) BuildRoomAsync().Forget();
    return;
  }
  _roomPreview->SetActiveRoom(isShown);
  _roomPreview->SetVisible(isShown);
}

Task<> ShopItemPreview::BuildRoomAsync() {
  // Kept once made, so another attempt after a failed build uses the same controller.
  if (!_roomPreview)
    _roomPreview = Template::Instantiate<ShopItemRoomPreviewController>(_roomControls);
  const CancelToken token = LifeToken();
  co_await sceneTransition().ShowBackgroundCanvasAsync(true);
  const Task<> building = StartTask([this]() -> Task<> {
    // The dialog may have been closed while the cover was coming up.
    if (_hasClosed) throw Canceled();
    co_await _roomPreview->InitAsync(_item->Id, static_cast<ItemType>(_item->ItemType),
                                     _roomImage.Get());
  });
  // The cover goes also when the room does not come.
  co_await WhenAny({building});
  sceneTransition().ShowBackgroundCanvasAsync(false).Forget();
  // Checked before members are touched again, as the dialog may be gone by now.
  token.ThrowIfCanceled();
  // WhenAny only waits for the end. Awaiting the task itself brings out its failure, so the camera
  // is not set up for a room that didn't come.
  co_await Task<>(building);
  _roomPreview->InitCamera();
  _roomPreview->SetVisible(true);
}

}  // namespace Zorvan
