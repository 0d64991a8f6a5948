/*
 * Holds the steps around profiles: some go through the screen, such as opening a profile or
 * choosing on a wheel, and others send requests directly as the owner. Whatever depends on a
 * visitor's app runs inside that visitor's In or Await. The screen steps wait before they tap,
 * since a tap on something still moving or loading could miss.
 */
#include "tour/ProfileSteps.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientContent.h"
#include "app/api/ops/badge/BadgeRecords.h"
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/content/ContentApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/ProfileImage.h"
#include "app/user/SignedIn.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Theme.h"
#include "tour/CityOperator.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {

// Finds the other by user id among the members of the watcher's session. The avatar must have
// loaded and stand within 0.1 of where the other's own app has it, so a member still walking there
// doesn't count yet.
bool Sees(Visitor& watcher, Visitor& other) {
  if (!other.Player()) return false;
  // Read before In, because it comes from the other's app and not from the watcher's.
  const Vector3 place = other.Position();
  return watcher.In([&] {
    const auto* member =
        LiveSessionManager::Instance()->MemberManager().TryGetMemberByUserId(other.UserId);
    return member && member->Character() && member->Character()->HasAvatar() &&
           Vector3::Distance(member->Owner()->Position(), place) < 0.1f;
  });
}

void OpenProfile(Visitor& viewer, Visitor& other) {
  // What was open before closes.
  AwaitRest(viewer);
  // The tap goes to a point in the world, so the avatar must have arrived there first.
  viewer.Until([&] { return Sees(viewer, other); }, "the other to be there", 10);
  // One above the ground, to hit the body and not the feet.
  viewer.TapInWorld(other.Position() + Vector3(0, 1, 0));
  WaitForProfile(viewer);
}

void WaitForProfile(Visitor& viewer) {
  viewer.Until([&] { return viewer.CanPress("canvasGroup/closeButton"); }, "the profile", 10);
}

void ChooseOnWheel(Visitor& visitor, int entry) {
  visitor.WaitFor("scrollSnap");
  visitor.Tap("cell" + std::to_string(entry));
  // The wheel has to settle on the tapped cell before its choice is confirmed.
  AwaitRest(visitor);
  visitor.Tap("finishButton");
}

void UploadPicture(Visitor& owner, UserContentType type, const std::string& key) {
  const auto whole = owner.Await(
      [&] { return MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Texture>(key); });
  const int width = whole->Width();
  // A header is 209 wide to 100 high, an icon square. A width of 418 gives a header 200 high; from
  // a picture 300 high it is cut 50 below the top.
  const int height = type == UserContentType::ProfileHeader ? width * 100 / 209 : width;
  Painter painter(width, height);
  const Rect area(0, 0, width, height);
  // The ground shows through wherever the picture is transparent. The colour is the theme's in the
  // owner's app.
  painter.Fill(area, owner.In([] { return Theme::Current().AccentPale; }));
  painter.Draw(*whole, Rect(0, (whole->Height() - height) / 2, width, height), area,
               Color::White());
  const std::shared_ptr<Texture> picture = painter.ToTexture();
  const auto content = owner.Await(
      [&] { return NetworkClientContent::Current().RequestContentRegistration(*picture, type); });
  // A header is done once registered. An icon must also be set on the signed-in character, with
  // the path that the registration gave.
  if (type != UserContentType::ProfileIcon) return;
  owner.In([&] {
    SignedIn::Character().Icon.Set(std::make_shared<ProfileImage>(content.Path, picture));
  });
}

void AddLink(Visitor& owner, const std::string& name, const std::string& url) {
  owner.Await([&] {
    return NetworkClientCharacter::Current().RequestCharacterExternalLinkSetAsync(name, url);
  });
}

void WearBadge(City& city, Visitor& owner, std::int32_t masterItemId) {
  // Equipping takes the id of the owner's own item, which exists once it has been given, and not
  // the master id.
  const std::string item = CityOperator(city).Give(owner, masterItemId);
  owner.Await([&] { return NetworkClientContent::Current().RequestBadgeEquipAsync(item); });
}

void GoLive(Visitor& performer) {
  constexpr std::int32_t Stage = 2;
  // The room comes first, as the stream starts from within it.
  OpenStreamRoom(performer, Stage);
  StartStream(performer);
}

}  // namespace Zorvan
