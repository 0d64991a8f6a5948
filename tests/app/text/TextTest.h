#pragma once

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

// An app in Japanese with master data that is filled by hand.
class TextTest : public AppTest {
 protected:
  TextTest() : Master([this](CancelToken) { return Answer(); }) {}

  Task<SystemMasterdataGetResponse> Answer() { co_return _response; }
  void Install(AllMasterdata data) {
    _response.Data = std::move(data);
    Master.Invalidate();
    Master.InitAsync().Result();
  }

  MasterDataManager Master;

 private:
  SystemMasterdataGetResponse _response;
};

}  // namespace Zorvan
