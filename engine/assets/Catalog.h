#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct CatalogBundle {
  RECORD(CatalogBundle, (String, Name, Required), (String, Hash, Required),
         (int64_t, Size, Required));
};

// Bundles are named by their place in the catalogue's list; the first is the asset's own, the
// others are those that it depends on.
struct CatalogAsset {
  RECORD(CatalogAsset, (String, Key, Required), (List<int32_t>, Bundles, Required),
         (List<String>, Labels));
};

// What can be downloaded: the files of the app that do not come with it.
struct Catalog {
  RECORD(Catalog, (String, Id, Required), (List<CatalogBundle>, Bundles, Required),
         (List<CatalogAsset>, Assets, Required));
};

}  // namespace Zorvan
