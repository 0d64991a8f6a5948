/*
 * Reads a material line of a .data file into the surface's Material; a later line replaces an
 * earlier one.
 */
#include "app/media/screens/ScreenMaterial.h"

#include "engine/render/ReadMaterial.h"

namespace Zorvan {

Fields<ScreenMaterial> ScreenMaterial::FieldList() {
  return Fields<ScreenMaterial>().Lines(
      "material", [](ScreenMaterial& surface, const TemplateNode& line, const ObjectFinder&) {
        surface.Material = MaterialFrom(line);
      });
}

}  // namespace Zorvan
