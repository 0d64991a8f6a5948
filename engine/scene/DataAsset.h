#pragma once

// Authored values that are no object in the world, loaded by key from a .data file.
//
//   struct Sky : DataAsset<Sky> {
//     Color Tint;
//     std::vector<Cloud> Clouds;
//     static Fields<Sky> FieldList() {
//       return Fields<Sky>().Field("tint", &Sky::Tint).Group("cloud", &Sky::Clouds, …);
//     }
//   };
//
//   set tint=#88ccff
//   cloud height=40

#include "engine/scene/Fields.h"

namespace Zorvan {

// Throws a TemplateError that names key and line.
void ReadDataAsset(void* target, const FieldTable& fields, std::string_view text,
                   const std::string& key);

template <class T>
struct DataAsset {
  static constexpr std::string_view Suffixes = ".data";

  static std::shared_ptr<T> FromFile(std::string_view text, const std::string& key) {
    auto asset = std::make_shared<T>();
    ReadDataAsset(asset.get(), *T::FieldList().Table(), text, key);
    return asset;
  }
};

}  // namespace Zorvan
