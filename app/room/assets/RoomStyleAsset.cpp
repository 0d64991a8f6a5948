/*
 * Reads a covering of floors or walls by turning its material line into the style's Material
 * through MaterialFrom.
 */
#include "app/room/assets/RoomStyleAsset.h"

#include "engine/render/ReadMaterial.h"

namespace Zorvan {

Fields<RoomStyleAsset> RoomStyleAsset::FieldList() {
  return Fields<RoomStyleAsset>().Lines(
      "material", [](RoomStyleAsset& style, const TemplateNode& line, const ObjectFinder&) {
        style.Material = MaterialFrom(line);
      });
}

}  // namespace Zorvan
