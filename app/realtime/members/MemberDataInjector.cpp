/*
 * Asks the server who is muted and writes the answers to the avatars, or to the signed-in user for
 * the player. The player is checked at the start, others one by one as they register, and
 * everybody in one request when a refresh is due. The area and building classes differ in the id
 * they send along. ShutDown clears the member manager, which late answers use to tell that the
 * session is over.
 */
#include "app/realtime/members/MemberDataInjector.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/building/BuildingArea.h"
#include "app/api/ops/character/CharacterSearchRecords.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/members/MuteReminder.h"
#include "app/user/SignedIn.h"
#include "engine/core/Wait.h"

namespace Zorvan {

using Row = CharacterCheckIsMuteResponseCharacters;

Task<> DefaultMemberDataInjector::InjectAsync(Ref<NetworkAvatarModel>, CancelToken) { co_return; }

// Constructor and destructor are defined here because the header merely declares MuteReminder, and
// unique_ptr needs the full type to delete it.
MemberDataInjector::MemberDataInjector() = default;
MemberDataInjector::~MemberDataInjector() = default;

Task<> MemberDataInjector::StartAsync(LiveSessionMemberManager& members, CancelToken token) {
  // Set before the player's check starts, since that check discards its answer when there is no
  // manager.
  _memberManager = &members;
  if (SignedIn::Character().IsLiver()) _muteReminder = std::make_unique<MuteReminder>(members);
  return CheckPlayerAsync(token);
}

Task<> MemberDataInjector::CheckPlayerAsync(CancelToken token) {
  const bool isMute = co_await IsMuteAsync(SignedIn::Character().ID, token);
  // ShutDown may have run during the request. Its reset to false must then stand, not be
  // overwritten by the old session's answer.
  if (_memberManager) SignedIn::User().IsMute.Set(isMute);
}

void MemberDataInjector::ShutDown() {
  SignedIn::User().IsMute.Set(false);
  _muteReminder = nullptr;
  _memberManager = nullptr;
}

Task<> MemberDataInjector::InjectAsync(Ref<NetworkAvatarModel> model, CancelToken token) {
  // The player's own state is kept in SignedIn and was asked for by CheckPlayerAsync.
  if (model->HasStateAuthority()) co_return;
  co_await DefaultMemberDataInjector::InjectAsync(model, token);
  const bool isMute = co_await IsMuteAsync(model->characterIdValue(), token);
  // The avatar may be gone by the time the answer is in.
  if (model) model->SetAvatarMute(isMute);
}

Task<bool> MemberDataInjector::IsMuteAsync(std::string characterId, CancelToken token) {
  try {
    co_return (co_await RequestAsync(String(characterId), token)).IsMute;
  } catch (const Canceled&) {
    // A request that ends as cancelled counts as not muted, so the registration can go on. Other
    // exceptions pass through.
    co_return false;
  }
}

Task<> MemberDataInjector::InjectAllAsync(CancelToken token) {
  // The event may be faster than the request that it tells of.
  co_await Delay(1, token);
  std::vector<String> characterIds;
  for (const auto& member : _memberManager->AllMembers()) {
    characterIds.emplace_back(member->characterIdValue());
  }
  List<Row> rows;
  try {
    rows = co_await RequestAsync(std::move(characterIds), token);
  } catch (const Canceled&) {
    // Unlike the single check, a failed refresh changes nothing: whoever was muted before stays
    // muted.
    co_return;
  }
  // The session's token is cancelled before ShutDown clears _memberManager, so this must come
  // before the pointer is used again.
  token.ThrowIfCanceled();
  for (const Row& row : rows) {
    NetworkAvatarModel* member = _memberManager->TryGetMember(row.CharacterId.Str());
    // Somebody may have left between the request and its answer.
    if (!member) continue;
    member->HasStateAuthority() ? SignedIn::User().IsMute.Set(row.IsMute)
                                : member->SetAvatarMute(row.IsMute);
  }
}

AreaMemberDataInjector::AreaMemberDataInjector(const MasterArea& area) : _masterAreaId(area.Id) {}

Task<Row> AreaMemberDataInjector::RequestAsync(String characterId, CancelToken token) {
  return NetworkClientCharacter::Current().RequestCharacterCheckIsMute(_masterAreaId, characterId,
                                                                       token);
}

Task<List<Row>> AreaMemberDataInjector::RequestAsync(std::vector<String> characterIds,
                                                     CancelToken token) {
  return NetworkClientCharacter::Current().RequestCharactersCheckIsMute(_masterAreaId, characterIds,
                                                                        token);
}

BuildingMemberDataInjector::BuildingMemberDataInjector(const BuildingArea& area)
    : _buildingAreaId(area.Id) {}

Task<Row> BuildingMemberDataInjector::RequestAsync(String characterId, CancelToken token) {
  return NetworkClientCharacter::Current().RequestCharacterCheckIsMute(_buildingAreaId, characterId,
                                                                       token);
}

Task<List<Row>> BuildingMemberDataInjector::RequestAsync(std::vector<String> characterIds,
                                                         CancelToken token) {
  return NetworkClientCharacter::Current().RequestCharactersCheckIsMute(_buildingAreaId,
                                                                        characterIds, token);
}

}  // namespace Zorvan
