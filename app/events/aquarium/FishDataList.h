#pragma once

#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

namespace Zorvan {

// What a kind of fish is called, and how it swims.
struct FishData {
  std::string id;
  std::string name;
  std::string nameEnglish;
  std::string scientificName;
  // Its clips are the assets of this key with "_swim01" and "_acceleration01" behind it.
  std::string motionBasePath;
  std::string info;
  std::string infoEnglish;
  // Metres a second, and the size of its model.
  float speed = 1;
  float scale = 1;

  // In the user's language.
  std::string LocalizedName() const;
  std::string LocalizedInfo() const;
};

struct FishDataList : DataAsset<FishDataList> {
  static Fields<FishDataList> FieldList();

  std::vector<FishData> Elements;
};

}  // namespace Zorvan
