#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "app/core/StoredValue.h"
#include "app/text/EnumsExtensions.h"
#include "engine/device/DeviceInfo.h"

namespace Zorvan {

// A set of bits.
enum class InAppNotificationKind : std::int32_t { None = 0, LiveStart = 1, EquipSoundEnd = 2 };

// What the user has chosen on this device. Every change is stored at once.
//   UserSettings::Current().IsStealthState.Set(true);
class UserSettings {
 public:
  UserSettings();
  UserSettings(const UserSettings&) = delete;

  static UserSettings& Current();

  // Performers see a summary of other users on their nameplates.
  StoredValue<bool> IsVisitorInfoDisplay;
  StoredValue<bool> IsAllNotification;
  // The session of the last login that was no guest's; it lies in the secure store.
  StoredValue<std::string> LoginAccessToken;
  StoredValue<bool> IsStealthState;
  StoredValue<bool> IsLiveStreamingState;
  StoredValue<InAppNotificationKind> InAppNotificationAllowable;
  StoredValue<Zorvan::LiverAudioInputMode> LiveAudioInputMode;
  StoredValue<bool> IsPassCreateAvatarTutorial;
  StoredValue<bool> IsMyRoomPublishing;
  // The item of the badge that others see.
  StoredValue<std::string> BadgeIds;
  ObservableValue<SystemLanguage>& UserLanguageSetting;

  bool IsJa() const { return UserLanguageSetting.Value() == SystemLanguage::Japanese; }
  bool IsEn() const { return UserLanguageSetting.Value() == SystemLanguage::English; }
  static SystemLanguage GetTerminalLanguage();
  // The title has settled the language of a first start.
  static bool IsInitializedLanguageSetting();
  static void SetInitializedLanguageSetting();

  // Performers whose user wants to hear when they go live.
  bool GetEnabledNotification(std::string_view userId) const;
  void EnableNotification(std::string_view userId);
  void DisableNotification(std::string_view userId);

  // The app goes on running, and would hand these settings to the next user.
  void ForgetUser();

 private:
  void StoreNotificationIds();

  StoredValue<std::string> _isArrowedInAppNotificationIndividual;
  std::vector<std::string> _individualNotificationIds;
};

}  // namespace Zorvan
