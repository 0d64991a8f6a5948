/*
 * Derives the asset keys of a table from its rows, given one function that names a row's assets
 * and one that tells whether the row is closed.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"

namespace Zorvan {

// A table whose rows name assets, one or several each, until they are closed:
//   MasterAssetController<MasterAbdlTip, MasterAbdlTipExtensions::LocalizedImageAddress>
template <class TRecord, auto KeysOf, auto IsClosed = OpenTermExtension::IsClose<TRecord>>
class MasterAssetController : public MasterController<TRecord> {
 public:
  using MasterController<TRecord>::MasterController;
  using MasterController<TRecord>::Data;

  // Takes the keys of all rows and removes those that a row still in use names. If a closed row
  // names A and B and an open one names B, only A has expired.
  Rows<String> GetExpiredAssetKeys() const override {
    const auto isNotClosed = [](const TRecord* row) { return !IsClosed(*row); };
    return this->FilterKeys(GetAllAssetKeys(), AssetKeys(Data().Where(isNotClosed)));
  }
  Rows<String> GetAllAssetKeys() const override { return AssetKeys(Data()); }

 protected:
  static Rows<String> AssetKeys(const Rows<const TRecord*>& rows) {
    // The braces accept both forms of KeysOf: a single String becomes a vector of one, a vector is
    // taken as it is.
    return rows.SelectMany([](const TRecord* row) { return std::vector<String>{KeysOf(*row)}; });
  }
};

}  // namespace Zorvan
