/*
 * Sets up a master data store whose downloads are answered from memory. Install puts rows into
 * Response and reloads the store, which calls Answer to get them; setting IsOffline makes that
 * call fail instead.
 */
#pragma once

#include <gtest/gtest.h>

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterDataPrefs.h"
#include "app/masterdata/ServerDateTime.h"
#include "engine/core/App.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

// A store that is filled by hand, on a server clock that a test sets.
class MasterDataTest : public testing::Test {
 protected:
  MasterDataTest() : _scope(_app), Master([this](CancelToken) { return Answer(); }) {
    _app.Time().SetManual();
    Platform::Install(_app);
    SetNow(DateTime(2026, 4, 1, 12));
    UseEnglish(false);
  }

  // A failed try is counted too, and its exception leaves the task Canceled.
  Task<SystemMasterdataGetResponse> Answer() {
    ++Downloads;
    if (IsOffline) throw Canceled();
    co_return Response;
  }
  void Install(AllMasterdata data) {
    Response.Data = std::move(data);
    // Without this the store would keep its valid data and never ask for the new rows.
    Master.Invalidate();
    Master.InitAsync().Result();
  }
  void SetNow(DateTime now) {
    ServerDateTime::SetServerTime(now);
    _app.Time().BeginFrame();
  }
  void UseEnglish(bool english) { Prefs::UserLanguageSetting.Set(english ? 10 : 22); }

  // Declared first because the scope refers to it and the store is built inside that scope. The
  // store's callback uses members declared after Master, so it must not run during construction.
  App _app;
  App::Scope _scope;
  MasterDataManager Master;
  SystemMasterdataGetResponse Response;
  int Downloads = 0;
  bool IsOffline = false;
};

template <class T>
std::vector<int64_t> IdsOf(const Rows<const T*>& rows) {
  std::vector<int64_t> ids;
  for (const T* row : rows) ids.push_back(row->Id);
  return ids;
}
using Ids = std::vector<int64_t>;

inline std::vector<std::string> TextsOf(const Rows<String>& rows) {
  std::vector<std::string> texts;
  for (const String& text : rows) texts.push_back(text);
  return texts;
}
using Texts = std::vector<std::string>;

}  // namespace Zorvan
