/*
 * Builds a button from the shared template and gives it a name, a look and an action, which a
 * click runs after the sound.
 */
#include "app/media/photos/CameraControl.h"

#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"

namespace Zorvan {

CameraControl* CameraControl::Create(const std::string& name, const std::string& icon,
                                     LocalizedText::CatalogueText caption, SceneObject* parent,
                                     std::function<void()> onClick) {
  auto* control = Template::Instantiate<CameraControl>(DefaultTemplateKey, parent);
  control->Owner()->SetName(name);
  control->SetLook(icon, caption);
  control->_onClick = std::move(onClick);
  return control;
}

Task<> CameraControl::OnClickInternal() {
  PlaySe(Se::Ok);
  // Create must be given a callable action, since an empty std::function throws here.
  _onClick();
  co_return;
}

}  // namespace Zorvan
