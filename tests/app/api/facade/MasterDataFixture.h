#pragma once

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {

// A client with a store of master data, which a test fills.
class MasterDataFixture : public ClientFixture {
 protected:
  void LoadMasterData(AllMasterdata data) {
    Downloaded.Data = std::move(data);
    Master.Invalidate();
    ASSERT_EQ(Finish(Master.InitAsync()), TaskStatus::Succeeded);
  }

  SystemMasterdataGetResponse Downloaded;
  MasterDataManager Master{
      [this](CancelToken) -> Task<SystemMasterdataGetResponse> { co_return Downloaded; }};
};

}  // namespace Zorvan
