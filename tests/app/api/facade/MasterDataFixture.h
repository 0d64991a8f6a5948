#pragma once

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "engine/platform/Platform.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {

// A client whose app has its device and a store of master data, which a test fills.
class MasterDataFixture : public ClientFixture {
 protected:
  MasterDataFixture() : Device(Platform::Install(_app).Device()) {}

  void LoadMasterData(AllMasterdata data) {
    Downloaded.Data = std::move(data);
    Master.Invalidate();
    ASSERT_EQ(Finish(Master.InitAsync()), TaskStatus::Succeeded);
  }

  Zorvan::Device& Device;
  SystemMasterdataGetResponse Downloaded;
  MasterDataManager Master{
      [this](CancelToken) -> Task<SystemMasterdataGetResponse> { co_return Downloaded; }};
};

}  // namespace Zorvan
