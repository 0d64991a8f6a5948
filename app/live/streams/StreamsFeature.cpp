/*
 * Plugs the live features into the main system: a global control, a signage renderer, two
 * factories for the area builder, a side menu page and a shared screen. The screen is provided as
 * a function that takes SignageLiverListParam.
 */
#include "app/live/streams/StreamsFeature.h"

#include "app/core/MainSystem.h"
#include "app/live/menu/LiverInfoView.h"
#include "app/live/signs/SignageFactory.h"
#include "app/live/signs/SignageLiverListDialog.h"
#include "app/live/signs/SignageRenderer.h"
#include "app/live/streams/LiveMarks.h"
#include "app/live/streams/LiveToggle.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sidemenu/SideMenuManagementView.h"
#include "app/world/builder/AreaBuilder.h"

namespace Zorvan {

namespace {

Task<> OpenLiverListAsync(SignageLiverListParam) {
  // A request that comes while the list is open leaves it as it is.
  if (!MainSystem::Instance()->Dialog->Contains<SignageLiverListDialog>())
    SignageLiverListDialog::Open();
  // Nothing is awaited, but without this the function would be no coroutine and would have to
  // return a Task itself.
  co_return;
}

}  // namespace

void AddStreamsFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->AddControl<LiveToggle>(ControlType::Live, ControlPlace::Free);
  mainSystem.SignageRenderer = SignageRenderer::AddTo(mainSystem);
  mainSystem.AreaBuilder->AddFactory<SignageFactory>();
  mainSystem.AreaBuilder->AddFactory<LiveMarksFactory>();
  SideMenuManagementView::AddPage(SideMenuManagementView::Page::Liver, &LiverInfoView::OpenAsync);
  SharedScreen<SignageLiverListParam>::Provide(&OpenLiverListAsync);
}

}  // namespace Zorvan
