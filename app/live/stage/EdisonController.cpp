/*
 * Copies its tuned values into the global material properties in each frame, so a change to them
 * reaches the materials without a further call.
 */
#include "app/live/stage/EdisonController.h"

#include "engine/render/RenderSettings.h"

namespace Zorvan {

void EdisonController::UpdateGlobalProp() {
  MaterialProperties& globals = RenderSettings::Current().Globals;
  globals.SetFloat("_MappingColorRatio", _mappingColorRatio);
  globals.SetFloat("_FresnelRatio", _fresnelRatio);
  globals.SetColor("_FresnelColor", _fresnelColor);
  globals.SetFloat("_UseObjectPosX", _useObjectPosX ? 1 : 0);
  globals.SetFloat("_UseObjectPosY", _useObjectPosY ? 1 : 0);
}

}  // namespace Zorvan
