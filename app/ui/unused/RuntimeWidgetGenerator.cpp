/*
 * Waits for scenes to load and puts the configured buttons into those whose name matches. For each
 * it looks up the parent by path, creates the button there, and then sets label, click action and
 * position.
 */
#include "app/ui/unused/RuntimeWidgetGenerator.h"

#include "engine/assets/Template.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/ui/Button.h"

namespace Zorvan {

namespace {

// The part before the first slash names a root, the rest is looked up below it: "Screen/Header"
// finds "Header" under the root "Screen". Without a slash the root itself is the place.
SceneObject* FindPlace(const Scene& scene, std::string_view path) {
  const std::size_t slash = path.find('/');
  for (SceneObject* root : scene.Roots()) {
    if (root->Name() != path.substr(0, slash)) continue;
    if (slash == path.npos) return root;
    // Roots may share a name, so a miss here goes on to the next one.
    if (SceneObject* place = root->FindChild(path.substr(slash + 1))) return place;
  }
  return nullptr;
}

}  // namespace

void RuntimeWidgetGenerator::OnCreate() {
  App::Current().Scenes().OnLoaded().Subscribe(this, [this](const Scene* scene) {
    for (const RuntimeWidget& widget : RuntimeWidgets) {
      if (widget.SceneName == scene->Name()) Generate(widget, *scene);
    }
  });
}

void RuntimeWidgetGenerator::Generate(const RuntimeWidget& widget, const Scene& scene) {
  SceneObject* place = FindPlace(scene, widget.ParentPath);
  if (!place) return;
  auto* button = widget.ButtonTemplate.empty()
                     ? CreateWidget<Button>(widget.Label, place)
                     : Template::Instantiate<Button>(widget.ButtonTemplate, place);
  button->SetLabel(widget.Label);
  // The listener keeps its own copy of the event, so it doesn't depend on the widget reference
  // after this call.
  button->OnClick.AddListener([clicked = widget.OnClicked] { clicked.Invoke(); });
  auto* rect = RectTransform::Of(button->Owner());
  rect->SetAnchors(widget.AnchorMin, widget.AnchorMax);
  rect->SetAnchoredPosition(widget.AnchoredPosition);
}

}  // namespace Zorvan
