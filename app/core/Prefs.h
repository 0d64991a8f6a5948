/*
 * Ties each stored setting to its key, its default and the moment of saving, as constants that
 * hold no value themselves. Get and Set on an entry go through PrefsX to the preference store each
 * time, so there is no copy here that could grow stale. An entry without the last column saves the
 * store on every Set and Delete; one with SavedLater only changes it and relies on a later
 * PrefsX::Save. The key is what finds the stored value again: a constant may be renamed freely,
 * but a changed key makes its old value read as missing.
 */
#pragma once

#include "app/core/Preference.h"

// Every preference of the app under its fixed key. Those that belong to one of many things (an event,
// a tip, a character) have only the beginning of their key here. The login token and the guest's
// credentials are none of them: SecretKeys below name their entries in the secure store.
namespace Zorvan::Prefs {

using Flag = Preference<bool>;
using Integer = Preference<std::int32_t>;
using Float = Preference<float>;
using Text = Preference<std::string>;
using IntList = Preference<std::vector<std::int32_t>>;

// For the last column.
inline constexpr bool SavedLater = false;

// Account.
inline constexpr Flag IsIDaaSRegistered{"UserData.IDaaSRegistKey"};
// With no default given, a flag reads false until something is stored.
inline constexpr Flag IsIdaasQvIdLinked{"UserData.IDaaSQvIdLinkKey"};
inline constexpr Flag IsQvIdRewardDialogShown{"UserData.QvIdRewardDialogShown"};
// Missing and stored as empty read the same here; Exists tells them apart.
inline constexpr Text IdForTitle{"UserData.IdForTitle"};

// User settings.
inline constexpr Flag OfficialUserVisitorInfoDisplay{"OfficialUserVisitorInfoDisplay", true};
// Reads true until the user's choice is stored, so a new installation starts with it on.
inline constexpr Flag AllNotification{"AllNotification", true};
inline constexpr Flag IsStealthState{"IsStealthState"};
inline constexpr Flag IsLiveStreaming{"IsLiveStreaming"};
// The key ends in Key and the constant does not. Such differences occur throughout and have to
// stay, since values are stored under the key.
inline constexpr Flag CreateAvatarTutorial{"CreateAvatarTutorialKey"};
inline constexpr Flag IsMyRoomPublishing{"IsMyRoomPublishing"};
// A bit for each kind of in-app notification.
inline constexpr Integer IsArrowedInAppNotification{"IsArrowedInAppNotification", 1};
// An entry of its own, although its key begins like the one above: deleting one leaves the other.
inline constexpr Text IsArrowedInAppNotificationIndividual{"IsArrowedInAppNotification.Individual"};
// One text and not an IntList, so Get returns it unsplit and the caller takes the ids out of it.
inline constexpr Text BadgeIdsPublishing{"BadgeIdsPublishingKey"};
inline constexpr Integer LiverAudioInputMode{"LiverAudioInputModeKey"};
// A system language code. While it is missing the device's language counts.
inline constexpr Integer UserLanguageSetting{"UserLanguageSettingKey", 22};
// Unlike the setting above, this one reads 0 when missing, and its Set does not save the store.
inline constexpr Integer UserInitializedLanguageSetting{"UserInitializedLanguageSettingKey", 0,
                                                        SavedLater};
inline constexpr Flag TitleSceneLocalizationSetting{"TitleSceneLocalizationSetting", false,
                                                    SavedLater};
// Saved with the Set itself, so the number does not have to wait until the app goes to the
// background.
inline constexpr Integer LastMigrationRunVersionCode{
    "MigrationManager.lastMigrationRunVersionCode"};

// Emotes.
inline constexpr Preference<DateTime> LastTextEmotePanelOpenAt{"LastTextEmotePanelOpenAt"};
// Stored as one text with a line feed between the ids, so an id must not contain one: it would
// come back as two.
inline constexpr Preference<std::vector<std::string>> RecentUsedTemoteIds{"RecentUsedTemoteIds"};
// Stored as text, {3, 7} as "3|7". If one part is no number, Get returns an empty list and not the
// readable rest.
inline constexpr IntList RecentUsedEmoteId{"RECENT_USED_EMOTE_ID"};

// Friends and items.
inline constexpr Text FriendInviteCharacterId{"Friend.Invite.CharacterId"};
// The value is a word, and so is the default: a reader has to expect List even when nothing was
// ever stored.
inline constexpr Text ItemBoxItemType{"ItemBoxItemType", "List", SavedLater};
inline constexpr Text ItemBoxSortType{"ItemBoxSortType", "Descending", SavedLater};

// What a shop, badge or lottery list has shown already.
inline constexpr IntList AvatarShopPackageIsDisplayed{"AvatarShopPackageIsDisplayed", {},
                                                      SavedLater};
// The empty braces only fill the place of the default, because the columns are given by position
// and SavedLater is the third.
inline constexpr IntList MyRoomShopPackageIsDisplayed{"MyRoomShopPackageIsDisplayed", {},
                                                      SavedLater};
inline constexpr IntList SpecialShopPackageIsDisplayed{"SpecialShopPackageIsDisplayed", {},
                                                       SavedLater};
// The pop-up shops have entries apart from the shops above, so what is noted for one is not noted
// for the other.
inline constexpr IntList AvatarPopupShopPackageIsDisplayed{"AvatarPopupShopPackageIsDisplayedKey",
                                                           {}, SavedLater};
inline constexpr IntList MyRoomPopupShopPackageIsDisplayed{"MyRoomPopupShopPackageIsDisplayedKey",
                                                           {}, SavedLater};
inline constexpr IntList SpecialPopupShopPackageIsDisplayed{"SpecialPopupShopPackageIsDisplayedKey",
                                                            {}, SavedLater};
inline constexpr IntList BadgePackageIsDisplayed{"BadgePackageIsDisplayedKey", {}, SavedLater};
inline constexpr IntList LotteryIsDisplayed{"LotteryIsDisplayed", {}, SavedLater};
// Read when there is no file of seen gifts yet; nothing writes it any more.
inline constexpr Preference<std::vector<std::int64_t>> LiverGiftIsDisplayed{
    "LiverGiftIsDisplayedKey"};

// Each followed by an id.
inline constexpr const char* RangeTipReadPrefix = "RangeTipRead_ID_";
// Here the id follows directly, where the prefix above ends in an underscore: id 12 gives
// "HalloweenEquipItemId12" and "RangeTipRead_ID_12". Both are plain texts, so the caller picks the
// PrefsX functions and does the saving.
inline constexpr const char* HalloweenEquipItemPrefix = "HalloweenEquipItemId";

// Album, currency shop, tips.
inline constexpr Flag FirstTimeAlbumProcess{"FirstTimeAlbumProcessKey", false, SavedLater};
inline constexpr Text FirstTimeAlbumProcessLastSavePath{"FirstTimeAlbumProcessLastSavePathKey", "",
                                                        SavedLater};
// The key says something else than the constant, so look for the stored value by the key.
inline constexpr Integer ElFirstInformation{"el_first_age_confirm_key", 0, SavedLater};
inline constexpr Integer TutorialTips{"TutorialTips", 0, SavedLater};

// Karaoke. The volumes are in KaraokeVolumes.inc.
inline constexpr Integer MuteKaraokeRoom{"Kelmor.MUTE_KARAOKE_ROOM"};
inline constexpr Integer BeforeRecorderState{"Kelmor.BEFORE_RECORDER_STATE"};
// This and the two speaker volumes are saved at once, unlike the volumes under Sound. A missing
// one reads 0, the same as a stored 0.
inline constexpr Float BeforeBgmVolume{"Kelmor.BEFORE_BGM_VOLUME"};
inline constexpr Float BeforeLiverSpeakerVolume{"Kelmor.BEFORE_LIVER_SPEAKER_VOLUME"};
inline constexpr Float BeforeRemoteSpeakerVolume{"Kelmor.BEFORE_REMOTE_SPEAKER_VOLUME"};
// Reads true until false is stored, so a new installation counts as the first time.
inline constexpr Flag FirstTimeShowMeasurementDialog{"Kelmor.firstTimeShowMeasurementDialogFlg",
                                                     true};
inline constexpr Flag KaraokeArchiveShowScore{"KaraokeArchiveSetting.showScore", true};
inline constexpr Flag KaraokeArchivePublish{"KaraokeArchiveSetting.archivePublish", true};
// A float, while the microphone timing below is a whole number. The type chooses the store's
// getter and setter, so it must keep matching what is already stored.
inline constexpr Float LyricSyncValue{"lyric_sync_value", 0, SavedLater};
inline constexpr Integer MicTimingValue{"mic_timing_value", 0, SavedLater};

// Sound.
inline constexpr Flag BgmOn{"volume_flag_bgm", true, SavedLater};
// The switches are stored apart from the volumes: with SeOn set to false, SeVolume keeps its
// number for when it is set to true again.
inline constexpr Flag SeOn{"volume_flag_se", true, SavedLater};
inline constexpr Flag AmbientOn{"volume_flag_ambient", true, SavedLater};
inline constexpr Flag MediaOn{"volume_flag_media", true, SavedLater};
inline constexpr Flag VoiceOn{"volume_flag_voice", true, SavedLater};
inline constexpr Flag MasterVoiceOn{"master_volume_flag_voice", true, SavedLater};
inline constexpr Float BgmVolume{"volume_bgm", 0.25f, SavedLater};
inline constexpr Float SeVolume{"volume_se", 0.5f, SavedLater};
inline constexpr Float AmbientVolume{"volume_ambient", 0.5f, SavedLater};
inline constexpr Float MediaVolume{"volume_media", 0.5f, SavedLater};
inline constexpr Float VoiceVolume{"volume_voice", 0.8f, SavedLater};
// The default lies above 1, so this value must not be held to a range of 0 to 1 like a plain
// volume.
inline constexpr Float MicSensitivity{"volume_micSensitivity", 1.6f, SavedLater};
inline constexpr Float MasterVoiceVolume{"master_volume_voice", 1, SavedLater};
// Both rates start at 0.5, so they are equal until one of them is changed.
inline constexpr Float MicOnVolumeRate{"mic_on_volume_rate", 0.5f, SavedLater};
inline constexpr Float MicOffVolumeRate{"mic_off_volume_rate", 0.5f, SavedLater};
inline constexpr Integer HasLiveMicBeenOpened{"has_been_opened", 0, SavedLater};

// Graphics quality.
inline constexpr Integer NewFPSResolution{"NewFPSResolution"};
inline constexpr Integer QualitySimplify{"QualitySimplify"};
// Whole numbers and not flags, even where the default is 1. Saved on every Set, unlike the sound
// settings.
inline constexpr Integer QualityFXAA{"QualityFXAA", 1};
inline constexpr Integer QualityHDR{"QualityHDR", 1};
inline constexpr Integer QualityLipSync{"QualityLipSync", 1};
inline constexpr Integer QualityVisualEffect{"QualityVisualEffect", 1};
inline constexpr Integer QualityResolution{"QualityResolution", 2};

}  // namespace Zorvan::Prefs

namespace Zorvan::SecretKeys {
// Only names for the secure store. They have no Get, Set or default, and must not be handed to
// PrefsX, which would put the value among the ordinary preferences.
inline constexpr const char* LoginAccessToken = "NetworkClientManager.Login.AccessToken";
// Begins like some preference keys above, but names an entry in the other store.
inline constexpr const char* GuestUuid = "UserData.UUID";
inline constexpr const char* GuestPassword = "UserData.Password";
}  // namespace Zorvan::SecretKeys
