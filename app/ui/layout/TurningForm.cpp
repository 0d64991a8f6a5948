#include "app/ui/layout/TurningForm.h"

#include <utility>

#include "app/ui/layout/FitToScreen.h"
#include "app/ui/layout/FormChange.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Guard.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void TurningForm::Add(SceneObject* root, Source source) {
  auto* form = root->Add<TurningForm>();
  form->_key = source.Key();
  form->_source = std::move(source);
  // One whose other template can't be read stays as it is, and the others still hear of the turn.
  Screen::Current().OnChanged().Subscribe(form,
                                          [form] { RunGuarded([form] { form->FollowScreen(); }); });
}

void TurningForm::FollowScreen() {
  const std::string key = _source.Key();
  if (key == _key) return;
  // Below an inactive object neither form comes to life.
  SceneObject* aside = CreateUi("aside", Owner()->Parent());
  const AtEnd remove([aside] { Destroy(aside); });
  aside->SetActive(false);
  SceneObject* before = _source.Instantiate(_key, aside);
  SceneObject* after = _source.Instantiate(key, aside);
  _key = key;
  FormChange(before, after).Apply(Owner());
  if (Get<ScreenFitter>()) FitToScreen(Owner(), after->Name());
}

}  // namespace Zorvan
