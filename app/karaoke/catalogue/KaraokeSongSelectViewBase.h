#pragma once

#include "app/karaoke/roomview/KaraokeRoomParts.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"
#include "app/karaoke/roomview/KaraokeViewBase.h"

namespace Zorvan {

// The view of the side panel in which songs are chosen, page by page.
class KaraokeSongSelectViewBase : public KaraokeViewBase {
 public:
  KaraokeContentViewType ContentViewType() const override {
    return KaraokeContentViewType::SongSelectView;
  }
  // At its first page, except after a test of the microphone: that ends where it began.
  void OnShow() override;
  void OnHide() override {}
  bool GoBackWithin() override { return _subViewPanel->GoBackWithin(); }
  void Init(const KaraokeRoomParts& room) override;
  // Only for the next showing.
  void SetFirstPageParam(KaraokeContentSubViewType viewType, KaraokeSubViewBase::Param viewParam);

 protected:
  virtual KaraokeContentSubViewType DefaultSubViewType() const = 0;
  // The page at which BeginAtSong begins.
  virtual KaraokeContentSubViewType SongSubViewType() const = 0;
  virtual void AddPages(KaraokeSubViewPanel& panel) = 0;
  void BeginAtSong(const MasterKaraokeSong& song, std::function<void()> onBack) override;

  void AddArchivePages(KaraokeSubViewPanel& panel);
  void ReserveSong(const ReserveSongParam& song);
  void TestMic(const MicTestParam& test);

  KaraokeRoomParts _room;

 private:
  // Once on each device: voices can come late.
  Task<> InitialCheckTimingMeasurementAsync();

  KaraokeContentSubViewType _nextSubViewType = KaraokeContentSubViewType::None;
  KaraokeSubViewBase::Param _nextViewParam;
  bool _isMicTesting = false;

  ELEMENT(KaraokeSubViewPanel, _subViewPanel);
};

}  // namespace Zorvan
