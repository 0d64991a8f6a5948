/*
 * Does what the area scenes share: keeps the phone awake, records the current area and tracks
 * whether a session was joined. A scene's InitializeAsync must call Enter before anything reads
 * AreaRecord. OnFormatted takes back the screen and area changes, LeaveLiveServiceAsync the join.
 */
#include "app/core/areas/MasterAreaControlSceneBase.h"

#include "app/core/PlayerDataManager.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/masterdata/Localized.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceScreen.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr int NeverSleeps = -1;

DeviceScreen& PhoneScreen() {
  return *Platform::Current().Device().Screen;
}

}  // namespace

void MasterAreaControlSceneBase::OnCreate() {
  // Read before it is overwritten, because OnFormatted puts this value back.
  _sleepTimeout = PhoneScreen().SleepTimeout();
  PhoneScreen().SetSleepTimeout(NeverSleeps);
}

void MasterAreaControlSceneBase::EnterArea(Box<MasterArea> area) {
  _areaRecord = area;
  playerData().SetCurrentArea(std::move(area));
}

Task<> MasterAreaControlSceneBase::JoinAsync(AreaSession session, CancelToken token) {
  IAreaSessions* sessions = IAreaSessions::Current();
  // Having no service is no failure: the scene goes on, and with the flag still false nothing is
  // left later.
  if (!sessions) co_return;
  const TaskCompletionStatus status = co_await sessions->JoinAsync(std::move(session), token);
  // Timeout, fault and unknown end the same way as a cancellation, and the flag stays false.
  if (status != TaskCompletionStatus::Succeed) throw Canceled();
  _isInSession = true;
}

void MasterAreaControlSceneBase::OnInitialized() {
  AnalyticsEventSender::SendAreaVisitHistory(Localized(AreaRecord().Name, AreaRecord().NameEn));
}

std::optional<GlobalUISetting> MasterAreaControlSceneBase::GetGlobalUISetting() {
  GlobalUISetting setting = CreateGlobalUISetting();
  if (AreaRecord().LandscapeViewAllowed) setting.Control = setting.Control | ControlType::Landscape;
  // The area decides on the camera both ways, whatever the scene asked for; landscape is only ever
  // added. A backstage scene, which asks for nothing, still gets the camera if its area allows it.
  setting.Control = AreaRecord().UiCameraAllowed ? setting.Control | ControlType::Camera
                                                 : Remove(setting.Control, ControlType::Camera);
  return setting;
}

void MasterAreaControlSceneBase::OnFormatted() {
  PhoneScreen().SetSleepTimeout(_sleepTimeout);
  playerData().ClearCurrentArea();
}

Task<> MasterAreaControlSceneBase::LeaveLiveServiceAsync(CancelToken token) {
  // The flag is cleared before the wait, so a second call in the meantime doesn't leave again.
  if (std::exchange(_isInSession, false)) co_await IAreaSessions::Current()->LeaveAsync(token);
}

}  // namespace Zorvan
