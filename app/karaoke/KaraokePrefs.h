/*
 * Gathers the karaoke preferences as compile-time constants, each tying a typed C++ name to the
 * string it is stored under.
 */
#pragma once

#include "app/core/Preference.h"

// The volumes are in KaraokeVolumes.inc.
namespace Zorvan::Prefs {

// The string identifies the stored value, not the constant's name: renaming the constant changes
// nothing on a device, while a changed string no longer finds what was saved under the old one.
inline constexpr Integer MuteKaraokeRoom{"Kelmor.MUTE_KARAOKE_ROOM"};
inline constexpr Integer BeforeRecorderState{"Kelmor.BEFORE_RECORDER_STATE"};
inline constexpr Float BeforeBgmVolume{"Kelmor.BEFORE_BGM_VOLUME"};
inline constexpr Float BeforeLiverSpeakerVolume{"Kelmor.BEFORE_LIVER_SPEAKER_VOLUME"};
inline constexpr Float BeforeRemoteSpeakerVolume{"Kelmor.BEFORE_REMOTE_SPEAKER_VOLUME"};
inline constexpr Flag FirstTimeShowMeasurementDialog{"Kelmor.firstTimeShowMeasurementDialogFlg",
                                                     true};
inline constexpr Flag KaraokeArchiveShowScore{"KaraokeArchiveSetting.showScore", true};
inline constexpr Flag KaraokeArchivePublish{"KaraokeArchiveSetting.archivePublish", true};
// What is in it says ReservedSongs.
inline constexpr Text ReservedKaraokeSongs{"Karaoke.ReservedSongs"};
inline constexpr Float LyricSyncValue{"lyric_sync_value", 0, SavedLater};
inline constexpr Integer MicTimingValue{"mic_timing_value", 0, SavedLater};

}  // namespace Zorvan::Prefs
