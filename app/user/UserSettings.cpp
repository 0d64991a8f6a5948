/*
 * Binds each of the user's settings to the place where it is kept: most to a preference, the login
 * token to the secure store, the language to the value that UserLanguage() hands out. Callers
 * reach the shared instance through Current(). The performers to be notified about are held twice,
 * as a vector that the queries read and as one comma-joined text that is stored. The constructor
 * splits that text once, and later changes to the vector write it back.
 */
#include "app/user/UserSettings.h"

#include <algorithm>

#include "app/core/util/StringExtensions.h"
#include "app/text/UserLanguage.h"
#include "app/user/Secret.h"
#include "app/user/UserPrefs.h"
#include "engine/core/AppStatic.h"
#include "engine/device/Device.h"
#include "engine/device/Languages.h"

namespace Zorvan {

namespace {

const AppStatic<UserSettings> Settings;

// Earlier versions stored the kinds without the newer one, which nobody can switch off.
struct NotificationKinds {
  // The bit is added on reading only: a stored 1 reads as 1 | 2 = 3, and a stored 0 as 2.
  std::int32_t Get() const {
    return Prefs::IsArrowedInAppNotification.Get() |
           static_cast<std::int32_t>(InAppNotificationKind::EquipSoundEnd);
  }
  void Set(std::int32_t kinds) const { Prefs::IsArrowedInAppNotification.Set(kinds); }
  void Delete() const { Prefs::IsArrowedInAppNotification.Delete(); }
};

// Empty pieces are dropped, so "a,,b" gives a and b, and an empty text gives no ids.
std::vector<std::string> ReadIds(const std::string& text) {
  std::vector<std::string> ids = StringExtensions::Split(text, ',');
  std::erase(ids, "");
  return ids;
}

}  // namespace

// Members are initialised in the order of their declaration, so the stored text must stay declared
// before the vector that is read from it.
UserSettings::UserSettings()
    : IsVisitorInfoDisplay(Prefs::OfficialUserVisitorInfoDisplay),
      IsAllNotification(Prefs::AllNotification),
      LoginAccessToken(Secret{SecretKeys::LoginAccessToken}),
      IsStealthState(Prefs::IsStealthState),
      IsLiveStreamingState(Prefs::IsLiveStreaming),
      InAppNotificationAllowable(NotificationKinds()),
      LiveAudioInputMode(Prefs::LiverAudioInputMode),
      IsPassCreateAvatarTutorial(Prefs::CreateAvatarTutorial),
      IsMyRoomPublishing(Prefs::IsMyRoomPublishing),
      BadgeIds(Prefs::BadgeIdsPublishing),
      UserLanguageSetting(UserLanguage()),
      _isArrowedInAppNotificationIndividual(Prefs::IsArrowedInAppNotificationIndividual),
      _individualNotificationIds(ReadIds(_isArrowedInAppNotificationIndividual.Value())) {}

UserSettings& UserSettings::Current() {
  return *Settings;
}

SystemLanguage UserSettings::GetTerminalLanguage() {
  return LanguageOf(Platform::Current().Device().Info.Language).Code;
}

// What counts is that the key exists, not its value.
bool UserSettings::IsInitializedLanguageSetting() {
  return Prefs::UserInitializedLanguageSetting.Exists();
}
void UserSettings::SetInitializedLanguageSetting() {
  Prefs::UserInitializedLanguageSetting.Set(1);
}

bool UserSettings::GetEnabledNotification(std::string_view userId) const {
  return std::ranges::find(_individualNotificationIds, userId) != _individualNotificationIds.end();
}

void UserSettings::EnableNotification(std::string_view userId) {
  // Keeps each id in the list once, and spares a write when nothing changes.
  if (GetEnabledNotification(userId)) return;
  _individualNotificationIds.emplace_back(userId);
  StoreNotificationIds();
}

void UserSettings::DisableNotification(std::string_view userId) {
  if (std::erase(_individualNotificationIds, userId)) StoreNotificationIds();
}

void UserSettings::ForgetUser() {
  for (StoredValue<bool>* setting :
       {&IsVisitorInfoDisplay, &IsAllNotification, &IsStealthState, &IsLiveStreamingState,
        &IsPassCreateAvatarTutorial, &IsMyRoomPublishing}) {
    setting->Forget();
  }
  InAppNotificationAllowable.Forget();
  LiveAudioInputMode.Forget();
  BadgeIds.Forget();
  _isArrowedInAppNotificationIndividual.Forget();
  // Without this the next EnableNotification would store the former user's ids again.
  _individualNotificationIds.clear();
}

void UserSettings::StoreNotificationIds() {
  std::string joined;
  for (const std::string& id : _individualNotificationIds) {
    // The comma goes before each id but the first, as in "a,b"; ReadIds splits there, so an id
    // must not contain one.
    if (!joined.empty()) joined += ',';
    joined += id;
  }
  _isArrowedInAppNotificationIndividual.Set(joined);
}

}  // namespace Zorvan
