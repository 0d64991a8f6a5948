#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/system/SystemInformation.h"
#include "app/ui/screens/SharedScreen.h"

namespace Zorvan {

// What the shared screens are opened with; Result is what the opener learns.

enum class ItemBoxState { Normal, Present, LiverGift };

// The item box. In the second and third state the user picks something for another one.
struct ItemBoxParam {
  using Result = void;

  ItemBoxState State = ItemBoxState::Normal;
  // The receiver's character id and name.
  std::string UserID;
  std::string UserName;
  bool IsFriend = false;
  bool IsLiver = false;
  bool IsOpenedBySidemenu = false;
};

// The shop; as a pop-up one particular shop.
struct ShopViewParam {
  using Result = void;

  bool IsPopup = false;
  std::int32_t ShopId = 0;
  std::string ResourceId;
  std::int32_t TutorialTipsTypeId = 0;
};

// The shop for the currency itself.
struct ElShopParam {
  using Result = void;
};

// Ends when the choice is saved.
struct BadgeViewParam {
  using Result = void;
};

// What an owned item is, in a dialog.
struct ItemDetailParam {
  using Result = void;

  Zorvan::ItemDetails ItemDetails;
};

// The player writes on a flower stand for a performer, sees it finished and sends it. Says whether
// it was sent.
struct FlowerStandParam {
  using Result = bool;

  String TargetCharacterId;
  Zorvan::ItemDetails ItemDetails;
};

// Somebody's profile, until it is closed.
struct UserProfileParam {
  using Result = void;

  std::string CharacterId;
  bool UseLiveStatus = false;
  bool IsDisplayPresentBtn = false;
};

// Who is here. A row opens that user's profile.
struct UserListParam {
  using Result = void;

  std::vector<CharacterGetProfileList> Profiles;
};

// Where a link or a notification leads that had to wait. Says whether one did.
struct HeldLinkParam {
  using Result = bool;
};

// The login bonuses that are due, one after another. Says whether there were any.
struct LoginBonusParam {
  using Result = bool;

  // Only if there are any, and before the first one shows: a menu slides out, for example.
  std::function<Task<>()> BeforeFirst;
};

// What the account-link campaign gives is claimed and shown.
struct AccountLinkRewardParam {
  using Result = void;
};

struct LandingEventsParam {
  using Result = void;

  std::vector<SystemInformations> List;
  bool FromButton = false;
};

// For game masters: the months of a forum, with what is planned there.
struct ForumCalendarParam {
  using Result = void;

  std::int32_t AreaId = 0;
};

// The Expo's tutorial, on the way to the Expo, for who has not finished it. Says whether it leads
// there.
struct ExpoTutorialParam {
  using Result = bool;

  // Where the user wants to go.
  std::int32_t SpawnPointId = 0;
};

// The performers who are on air.
struct SignageLiverListParam {
  using Result = void;
};

}  // namespace Zorvan
