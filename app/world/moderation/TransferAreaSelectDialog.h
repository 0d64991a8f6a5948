#pragma once

#include "app/ui/lists/LoopList.h"
#include "app/world/moderation/ModeratorSearchDialog.h"
#include "app/world/moderation/UserInfoData.h"
#include "app/world/move/transfer/AreaInfoScrollItemObject.h"

namespace Zorvan {

using AreaInfoLoopList = LoopList<AreaInfoScrollItemObject>;

// The second step of a transfer: where to. For one user, the events that they may join come first.
class TransferAreaSelectDialog : public ModeratorSearchDialog<TransferAreaSelectDialog> {
 public:
  struct Argument {
    std::vector<UserInfoData> SelectUserInfoList;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  Task<> InitializeAsync(CancelToken token);
  void ListOpenAreas();
  void RefreshList() override;
  Task<> ConfirmAsync(const MasterArea* area);

  std::vector<UserInfoData> _selectUserInfoDataList;
  std::vector<AreaInfoScrollItemDataBase> _areas;

  ELEMENT(AreaInfoLoopList, _areaInfoLoopList);
};

}  // namespace Zorvan
