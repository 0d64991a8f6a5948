/*
 * Lets the user choose between singing alone and singing with others, and then takes them to the
 * room. Init turns the server's answer into sorted rows and shows the choice. A chosen row leads
 * over the participants' dialog to MoveRoomAsync, the other button over a question to
 * MoveSingleRoom. Both close the list before the journey starts, so they hold it by a Ref that may
 * turn false on the way.
 */
#include "app/karaoke/house/KaraokeRoomList.h"

#include <algorithm>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/Fader.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/house/KaraokeRoomParticipantDialog.h"
#include "app/karaoke/house/NPCKaraokeFrontAction.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "app/world/interactables/StandUp.h"
#include "app/world/livers/LiverNavigationTarget.h"
#include "app/world/maps/NavigationManager.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/Wait.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// Until the list and the camera are out of the way.
constexpr double LeaveSeconds = 0.5;
constexpr float FadeSeconds = 0.5f;

}  // namespace

void KaraokeRoomList::OnCreate() {
  auto* sheet = RectTransform::Of(_panel->Owner());
  const Vector2 place = sheet->AnchoredPosition();
  // Hidden, the sheet lies to the right of its place by its own width and 200 more: a width of 900
  // moves it by 1100.
  _panel->Initialize(place, place + Vector2{sheet->Width() + 200, 0});
  _aloneText->SetText(Texts::KaraokeAloneText());
  _aloneHintText->SetText(Texts::KaraokeAloneHintText());
  _groupText->SetText(Texts::KaraokeTogetherText());
  _groupHintText->SetText(Texts::KaraokeTogetherHintText());
  _backButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  _helpButton->AddClickWithAnimation(
      [this] {
        if (OnHelp) OnHelp();
      },
      Se::Ok);
  _groupButton->AddClickWithAnimation([this] { OnSingGroupButton(); }, Se::Ok);
  _aloneButton->AddClickWithAnimation([this] { OnSingAloneButtonAsync().Forget(); }, Se::Ok);
  _everyoneScroll->OnSelected().Subscribe(this, [this](const Row& row) {
    // CloseAsync clears the flag before the slide, so a row touched on the way out opens nothing.
    if (_selectEnable) OpenRoomParticipantAsync(row.Id, LifeToken()).Forget();
  });
}

Task<> KaraokeRoomList::OpenAsync() {
  return _panel->SlideInAsync(LifeToken());
}

Task<> KaraokeRoomList::CloseAsync() {
  _selectEnable = false;
  return _panel->SlideOutAsync(LifeToken());
}

void KaraokeRoomList::Close() const {
  // This only asks for the closing. The handler in OnBack calls CloseAsync and destroys the list
  // afterwards.
  if (OnBack) OnBack();
}

void KaraokeRoomList::Init(const KaraokeRoomGetInfoResponse& infoResponse) {
  // The screen is active while the rows are filled in, and ShowModeSelect hides it again at the
  // end.
  _roomSelectScreen->SetActive(true);
  _everyoneScrollDataList = RowsOf(infoResponse);
  UpdateListData(KaraokeRoomListType::Everyone);
  ShowModeSelect();
}

void KaraokeRoomList::UpdateListData(KaraokeRoomListType roomListType) {
  if (roomListType == KaraokeRoomListType::Everyone)
    _everyoneScroll->UpdateListData(_everyoneScrollDataList);
}

// Keeps each room together with its priority, which the row does not carry, until the sorting is
// done, and then moves the rows out in that order. An answer without usable rooms gives an empty
// list.
KaraokeRoomListScrollController::Rows KaraokeRoomList::RowsOf(
    const KaraokeRoomGetInfoResponse& response) {
  const auto target = NavigationManager::Current().navigationTarget;
  // Null when there is no target or when it is of another kind; then no row gets a Liver, and the
  // first sort key is the same for all.
  const auto* liver = dynamic_cast<const LiverNavigationTarget*>(target.get());
  struct Ordered {
    std::int32_t Priority;
    Row Room;
  };
  std::vector<Ordered> rooms;
  for (const KaraokeRoomGetInfoResponseRooms& entry : response.Rooms) {
    const auto* room =
        MasterDataManager::Current().KaraokeRoom->GetRecordById(entry.MasterKaraokeRoomId);
    const MasterArea* area = room ? MasterKaraokeRoomExtensions::GetMasterArea(*room) : nullptr;
    // A room that the master data does not know, or whose area is not found there, is left out.
    if (!area) continue;
    Row row{.Id = room->Id,
            .AreaId = room->AreaId,
            .Name = MasterKaraokeRoomExtensions::LocalizedName(*room).Str(),
            .AssetId = room->AssetId.Str(),
            .UserLimit = area->ParticipaintLimit,
            .RoomGroupId = room->RoomGroupId};
    // Without a status the row keeps its defaults for friends, streaming and the number of users.
    if (entry.Status) {
      row.HasFriend = entry.Status->HasFriend;
      row.HasStreaming = entry.Status->HasStreaming;
      row.UserCount = entry.Status->UserCount;
    }
    if (liver && liver->data.MasterAreaId == room->AreaId) row.Liver = liver->data;
    rooms.push_back({room->Priority, std::move(row)});
  }
  std::ranges::stable_sort(rooms, {}, [](const Ordered& one) {
    // False sorts before true, so the room with the Liver comes first; then the lower group, then
    // the lower priority. Take A with group 2 and priority 1, B with 1 and 5, C with 1 and 3: if A
    // has the Liver, the order is A, C, B. The sort is stable, so equal rooms stay in the server's
    // order.
    return std::tuple(!one.Room.Liver.has_value(), one.Room.RoomGroupId, one.Priority);
  });
  KaraokeRoomListScrollController::Rows rows;
  for (Ordered& one : rooms) rows.push_back(std::move(one.Room));
  return rows;
}

void KaraokeRoomList::ShowModeSelect() {
  _roomSelectScreen->SetActive(false);
  _modeSelectScreen->SetActive(true);
  _fukidashi->SetText(Texts::KaraokeWhichWayText());
}

void KaraokeRoomList::OnSingGroupButton() {
  _fukidashi->SetText(Texts::KaraokeRoomsNowText());
  _modeSelectScreen->SetActive(false);
  _roomSelectScreen->SetActive(true);
}

Task<> KaraokeRoomList::OpenRoomParticipantAsync(std::int32_t roomId, CancelToken token) {
  const auto members = co_await NetworkClientKaraoke::Current().GetKaraokeRoomMembersAsync(
      roomId, RequestLevel::Block, token);
  // The dialog may outlast the list, so MoveRoom holds a Ref and not the bare pointer.
  KaraokeRoomParticipantDialog::Open(
      {.DialogType = KaraokeRoomParticipantDialog::Kind::Front,
       .RoomId = roomId,
       .Members = members,
       .MoveRoom = [roomId, list = Ref(this)] { MoveRoomAsync(roomId, list).Forget(); }});
}

Task<> KaraokeRoomList::MoveRoomAsync(std::int32_t roomId, Ref<KaraokeRoomList> list) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterKaraokeRoom* room = master.KaraokeRoom->GetRecordById(roomId);
  const auto warp = room ? WarpParamsBuilder::TryBuildWarpParam(room->SpawnPointId) : std::nullopt;
  const MasterArea* area = room ? MasterKaraokeRoomExtensions::GetMasterArea(*room) : nullptr;
  // A closed area keeps the list open, and the dialog's callback fetches the rooms anew if the
  // list is still there. This has to come before Close.
  if (warp && area && !MasterAreaExtensions::IsOpen(*area)) {
    OkCancelDialog::ShowAreaClosedDialog(false, [list] {
      if (list) list->RefreshAsync().Forget();
    });
    co_return;
  }
  // Close does not wait for the slide; the delay at the start of either journey leaves time for
  // it. Without a warp the list closes and nothing more happens.
  if (list) list->Close();
  if (!warp) co_return;
  // Within the same area no scene has to change, so the character is moved under a dark screen
  // instead.
  if (area && area->Id == PlayerDataManager::Current().CurrentAreaId())
    co_return co_await MoveWithinAreaAsync(room->SpawnPointId);
  co_await GoAsync(*warp);
}

// Without a spawn point or a local member it ends before the screen goes dark. The members are
// asked for again after the waits, because the earlier answer may no longer hold by then.
Task<> KaraokeRoomList::MoveWithinAreaAsync(std::int32_t spawnPointId) {
  const auto* point = MasterDataManager::Current().SpawnPoint->GetRecordById(spawnPointId);
  const auto members = [] {
    return LiveSessionManager::Instance()->MemberManager().LocalMembers();
  };
  if (!point || members().empty()) co_return;
  const TransformPoint pose = MasterSpawnPointExtensions::TransformPoint(*point);
  const Ref<Fader> fader = sceneTransition().SceneFader();
  // The character moves about 1.5 seconds after the call: this delay, the fade and the delay in
  // the dark take 0.5 seconds each.
  co_await Delay(LeaveSeconds);
  // Whoever has been led away meanwhile is on a journey, which has the cover for itself.
  if (sceneTransition().IsChangingScene()) co_return;
  co_await fader->FadeOutAsync(FadeSeconds);
  co_await Delay(LeaveSeconds);
  // The body may have gone with a lost line; the screen must not stay dark.
  if (const auto here = members(); !here.empty()) {
    // A seated character has to leave the seat before it is put elsewhere.
    StandUp();
    here.front()->Character()->AvatarController()->Warp(pose.Position, pose.Rotation);
    MainSystem::Instance()->CharacterCameraManager->ResetThirdPersonView();
  }
  // Outside the block above, so the light returns even when nobody was moved. If a scene change
  // has begun meanwhile, the cover is left to it.
  if (!sceneTransition().IsChangingScene()) co_await fader->FadeInAsync(FadeSeconds);
}

// Takes the target by value, since MoveSingleRoom does not wait and its own copy is gone before
// the delay ends.
Task<> KaraokeRoomList::GoAsync(WarpTarget target) {
  co_await Delay(LeaveSeconds);
  target.Go();
}

Task<> KaraokeRoomList::OnSingAloneButtonAsync() {
  // Taken before the question, so that MoveSingleRoom can test whether the list is still there.
  const Ref<KaraokeRoomList> list = this;
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = MasterDataManager::Current().BasicText->KaraokeSingleRoomMoveText(),
       .OKButtonText = Texts::KaraokeMoveText()},
      LifeToken());
  if (answer.SelectOK) MoveSingleRoom(list);
}

void KaraokeRoomList::MoveSingleRoom(Ref<KaraokeRoomList> list) {
  const MasterDataManager& master = MasterDataManager::Current();
  const auto* room = master.KaraokeRoom->GetRecordById(master.Basic->KaraokeSingleRoomId());
  const MasterArea* area = room ? MasterKaraokeRoomExtensions::GetMasterArea(*room) : nullptr;
  // An area is found only through a room, so the room is not null where the area is not. The warp
  // stays empty when the room, its area or the warp itself cannot be had, or when the area is
  // closed.
  const auto warp = area && MasterAreaExtensions::IsOpen(*area)
                        ? WarpParamsBuilder::TryBuildWarpParam(room->SpawnPointId)
                        : std::nullopt;
  // Whatever the reason, the user gets the same message, and the list closes with or without a
  // journey.
  if (!warp) OkCancelDialog::Open({.Message = Texts::KaraokeCannotMoveText()});
  if (list) list->Close();
  if (warp) GoAsync(*warp).Forget();
}

Task<> KaraokeRoomList::RefreshAsync() {
  // Going through Init also brings the user back to the choice between alone and together.
  Init(co_await NPCKaraokeFrontAction::RequestOpenRoomsAsync(LifeToken()));
}

}  // namespace Zorvan
