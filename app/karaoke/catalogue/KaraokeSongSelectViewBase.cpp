#include "app/karaoke/catalogue/KaraokeSongSelectViewBase.h"

#include <cmath>

#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveSongSearchSubView.h"
#include "app/karaoke/archivelists/KaraokeArchiveTabSongSearchSubView.h"
#include "app/karaoke/catalogue/KaraokeSongPageParam.h"
#include "app/karaoke/sing/KaraokeSongSetting.h"
#include "app/karaoke/singview/KaraokeTimingMeasurementUtil.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

void KaraokeSongSelectViewBase::Init(const KaraokeRoomParts& room) {
  _room = room;
  AddPages(*_subViewPanel);
  _subViewPanel->Init();
}

void KaraokeSongSelectViewBase::SetFirstPageParam(KaraokeContentSubViewType viewType,
                                                  KaraokeSubViewBase::Param viewParam) {
  _nextSubViewType = viewType;
  _nextViewParam = std::move(viewParam);
}

void KaraokeSongSelectViewBase::BeginAtSong(const MasterKaraokeSong& song,
                                            std::function<void()> onBack) {
  SetFirstPageParam(SongSubViewType(),
                    std::make_shared<KaraokeSongPageParam>(song, std::move(onBack)));
}

void KaraokeSongSelectViewBase::OnShow() {
  if (_nextSubViewType != KaraokeContentSubViewType::None) {
    _subViewPanel
        ->Reset(std::exchange(_nextSubViewType, KaraokeContentSubViewType::None),
                std::exchange(_nextViewParam, nullptr))
        .Forget();
  } else if (!_isMicTesting) {
    InitialCheckTimingMeasurementAsync().Forget();
    _subViewPanel->Reset(DefaultSubViewType()).Forget();
  }
}

void KaraokeSongSelectViewBase::AddArchivePages(KaraokeSubViewPanel& panel) {
  panel.AddPage<KaraokeArchiveTabSongSearchSubView>()->SetSelectArchiveCallBack(
      _room.SelectArchive);
  panel.AddPage<KaraokeArchiveSongSearchSubView>()->SetSelectArchiveCallBack(_room.SelectArchive);
}

void KaraokeSongSelectViewBase::ReserveSong(const ReserveSongParam& song) {
  _isMicTesting = false;
  if (_room.ReserveSong) _room.ReserveSong(song);
}

void KaraokeSongSelectViewBase::TestMic(const MicTestParam& test) {
  _isMicTesting = true;
  if (_room.TestMic) _room.TestMic(test);
}

Task<> KaraokeSongSelectViewBase::InitialCheckTimingMeasurementAsync() {
  if (!Prefs::FirstTimeShowMeasurementDialog.Get()) co_return;
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::KaraokeDelayTitleText(),
                                          .Message = Texts::KaraokeDelayText(),
                                          .OKButtonText = Texts::KaraokeMeasureDelayText(),
                                          .CancelButtonText = Texts::KaraokeGoOnChoosingText()},
                                         {.DialogType = EDialogType::Leave}, LifeToken());
  Prefs::FirstTimeShowMeasurementDialog.Set(false);
  if (!answer.SelectOK) co_return;
  const auto measured = co_await KaraokeTimingMeasurementUtil::OpenAsnc(LifeToken());
  if (measured.IsCanceled || !_room.SongSetting) co_return;
  _room.SongSetting->MicTimingSetting.SetNumber(
      static_cast<int>(std::lround(measured.MeasurementValue * 1000)));
}

}  // namespace Zorvan
