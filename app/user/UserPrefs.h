#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Flag IsIDaaSRegistered{"UserData.IDaaSRegistKey"};
inline constexpr Flag IsIdaasQvIdLinked{"UserData.IDaaSQvIdLinkKey"};
inline constexpr Flag IsQvIdRewardDialogShown{"UserData.QvIdRewardDialogShown"};
inline constexpr Text IdForTitle{"UserData.IdForTitle"};

inline constexpr Flag OfficialUserVisitorInfoDisplay{"OfficialUserVisitorInfoDisplay", true};
inline constexpr Flag AllNotification{"AllNotification", true};
inline constexpr Flag IsStealthState{"IsStealthState"};
inline constexpr Flag IsLiveStreaming{"IsLiveStreaming"};
inline constexpr Flag CreateAvatarTutorial{"CreateAvatarTutorialKey"};
inline constexpr Flag IsMyRoomPublishing{"IsMyRoomPublishing"};
// A bit for each kind of in-app notification.
inline constexpr Integer IsArrowedInAppNotification{"IsArrowedInAppNotification", 1};
inline constexpr Text IsArrowedInAppNotificationIndividual{"IsArrowedInAppNotification.Individual"};
inline constexpr Text BadgeIdsPublishing{"BadgeIdsPublishingKey"};
inline constexpr Integer LiverAudioInputMode{"LiverAudioInputModeKey"};
inline constexpr Integer UserInitializedLanguageSetting{"UserInitializedLanguageSettingKey", 0,
                                                        SavedLater};

inline constexpr Preference<DateTime> LastTextEmotePanelOpenAt{"LastTextEmotePanelOpenAt"};
inline constexpr Preference<std::vector<std::string>> RecentUsedTemoteIds{"RecentUsedTemoteIds"};
// Read when there is no file of seen gifts yet; nothing writes it any more.
inline constexpr Preference<std::vector<std::int64_t>> LiverGiftIsDisplayed{
    "LiverGiftIsDisplayedKey"};

}  // namespace Zorvan::Prefs

// The login token and the guest's credentials lie in the secure store.
namespace Zorvan::SecretKeys {
inline constexpr const char* LoginAccessToken = "NetworkClientManager.Login.AccessToken";
inline constexpr const char* GuestUuid = "UserData.UUID";
inline constexpr const char* GuestPassword = "UserData.Password";
}  // namespace Zorvan::SecretKeys
