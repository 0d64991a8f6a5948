#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

namespace Zorvan {

class City;
struct Call;
struct GiftedItemInfo;

// Somebody whom the city knows: a visitor, a client of a test, or a resident without an app.
struct Resident {
  Resident(std::string userId, std::string characterId)
      : UserId(std::move(userId)), CharacterId(std::move(characterId)) {}
  template <class T>
    requires requires(const T& somebody) { somebody.UserId; }
  Resident(const T& somebody) : UserId(somebody.UserId) {
    if constexpr (requires { somebody.CharacterId; }) CharacterId = somebody.CharacterId;
    if constexpr (requires { somebody.Id; }) CharacterId = somebody.Id;
  }

  std::string UserId;
  std::string CharacterId;
};

struct GivenItem {
  // Now, unless it was given earlier.
  std::optional<DateTime> At = std::nullopt;
  // Of its own when empty.
  std::string ItemId = {};
  const GiftedItemInfo* Gift = nullptr;
};

struct KeptRecording {
  std::string Id;
  std::int32_t SongId = 0;
  // Without one it is not rated.
  std::optional<double> Score = std::nullopt;
  std::int32_t Privacy = 1;
  std::optional<DateTime> At = std::nullopt;
  std::int32_t Views = 0, Likes = 0;
};

// Brings a city into the state that a test or a chapter begins with, so that these need not know its
// tables:
//   Out.Give(mio, Candy);
//   Out.HoldRoom(sora, Lounge);
// No app is told: one that runs learns of it when it asks next.
class CityOperator {
 public:
  explicit CityOperator(City& town) : _town(town) {}

  // Gives the item's id.
  std::string Give(const Resident& owner, std::int32_t masterItemId, const GivenItem& item = {});
  // From everybody.
  void TakeAway(std::initializer_list<std::int32_t> masterItemIds);
  // Into the box where presents wait.
  void LeavePresent(const Resident& owner, std::int32_t masterItemId, const std::string& title = {});
  void SetBalance(const Resident& owner, std::int64_t amount);

  void MakePerformer(const Resident& who);
  void MakeGameMaster(const Resident& who);
  void SetMuted(const Resident& who, bool isMuted = true);
  void WriteProfile(const Resident& who, const std::string& text);

  // Somebody who has an account and is not about.
  Resident AddResident(const std::string& name);
  void AskForFriendship(const Resident& from, const Resident& to);
  void MakeFriends(const Resident& one, const Resident& other);

  // For the evening: an area, or a room of a building.
  void HoldRoom(const Resident& performer, std::int32_t areaId, const std::string& portalText = {});
  void HoldStudio(const Resident& performer, std::int32_t buildingId, std::int32_t roomNumber);
  // One who hears of her streams.
  void AddFan(const Resident& performer, const Resident& fan);
  void AddVisit(const Resident& performer, const Resident& visitor, DateTime at);
  void AddStream(const Resident& performer, const std::string& portalText, DateTime start,
                 int minutes);
  void AddRecording(const Resident& singer, const KeptRecording& recording);
  // With so many tickets.
  void SupportRecording(const Resident& fan, const std::string& recordingId, int tickets,
                        DateTime at);
  // Gives the event's id.
  std::string PlanEvent(std::int32_t areaId, DateTime start, DateTime end,
                        const std::vector<Resident>& moderators = {});

 private:
  void Act(const std::function<void(Call& call)>& act);

  City& _town;
};

}  // namespace Zorvan
