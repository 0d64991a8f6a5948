/*
 * Declares the page with the tabs for the user's recordings and for their total views. OnCreate
 * has to run before InitAsync, which selects a page through the _tabs created there.
 */
#pragma once

#include "app/karaoke/archivelists/SideMenuKaraokeArchiveManagementViewObject.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// The recordings that the user has uploaded, and what they add up to.
class SideMenuKaraokeArchiveManagementView : public UIViewBase {
 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);

 private:
  Task<> OnClickAction(KaraokeArchiveAdminListResponseResult row);

  // Null until OnCreate has built the tabs, and InitAsync uses it without a check.
  TabPages* _tabs = nullptr;

  ELEMENT(Text, _managementTitle);
  ELEMENT(Button, _reloadButton);
  ELEMENT(TabToggle, _archiveToggle);
  ELEMENT(TabToggle, _aggregationToggle);
  ELEMENT(PagedList<SideMenuKaraokeArchiveManagementViewObject>, _archiveList);
  ELEMENT(SceneObject, _aggregationParent);
  ELEMENT(Text, _totalViewCaption);
  ELEMENT(Text, _totalViewText);
};

}  // namespace Zorvan
