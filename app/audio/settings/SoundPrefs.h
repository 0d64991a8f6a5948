/*
 * Declares the stored switches and levels of the sound channels, each with its storage key and its
 * default. Changing a key would leave the value stored under the old one behind.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Flag BgmOn{"volume_flag_bgm", true, SavedLater};
inline constexpr Flag SeOn{"volume_flag_se", true, SavedLater};
inline constexpr Flag AmbientOn{"volume_flag_ambient", true, SavedLater};
inline constexpr Flag MediaOn{"volume_flag_media", true, SavedLater};
inline constexpr Flag VoiceOn{"volume_flag_voice", true, SavedLater};
// Despite the word voice, this switch and MasterVoiceVolume serve the master volume in
// MasterVolumeAdjustmentSettings.
inline constexpr Flag MasterVoiceOn{"master_volume_flag_voice", true, SavedLater};
inline constexpr Float BgmVolume{"volume_bgm", 0.25f, SavedLater};
inline constexpr Float SeVolume{"volume_se", 0.5f, SavedLater};
inline constexpr Float AmbientVolume{"volume_ambient", 0.5f, SavedLater};
inline constexpr Float MediaVolume{"volume_media", 0.5f, SavedLater};
inline constexpr Float VoiceVolume{"volume_voice", 0.8f, SavedLater};
// Not a share like the volumes: its slider goes up to VoiceSoundSettings::MaxMicSensitivity, which
// is 4.
inline constexpr Float MicSensitivity{"volume_micSensitivity", 1.6f, SavedLater};
inline constexpr Float MasterVoiceVolume{"master_volume_voice", 1, SavedLater};
// Multiplied by the master volume: at the defaults of 1 and 0.5 the app plays at half its level.
inline constexpr Float MicOnVolumeRate{"mic_on_volume_rate", 0.5f, SavedLater};
inline constexpr Float MicOffVolumeRate{"mic_off_volume_rate", 0.5f, SavedLater};

}  // namespace Zorvan::Prefs
