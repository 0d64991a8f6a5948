/*
 * Holds one gauge for each registered source. Register creates it hidden, OnLateFrame lets it
 * place or hide itself by the main camera, and Unregister takes out the entry and destroys the
 * gauge's object.
 */
#include "app/emote/group/GroupEmotePanel.h"

#include "app/emote/group/GroupEmoteTimeGuageElement.h"
#include "app/emote/group/IGroupEmoteSource.h"
#include "engine/assets/Template.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"

namespace Zorvan {

void GroupEmotePanel::Register(std::shared_ptr<IGroupEmoteSource> source) {
  // The lookup adds an empty entry for a new source; a filled one means a repeated call, which
  // changes nothing.
  Ref<GroupEmoteTimeGuageElement>& gauge = _elements[source.get()];
  if (gauge) return;
  gauge = Template::Instantiate<GroupEmoteTimeGuageElement>("Emote/TimeGauge", Owner());
  gauge->Initialize(std::move(source));
  gauge->SetActive(false);
}

void GroupEmotePanel::Unregister(const std::shared_ptr<IGroupEmoteSource>& source) {
  const auto entry = _elements.extract(source.get());
  if (entry && entry.mapped()) Destroy(entry.mapped()->Owner());
}

void GroupEmotePanel::OnLateFrame() {
  const Camera* camera = _elements.empty() ? nullptr : Camera::Main();
  if (!camera) return;
  for (const auto& [source, gauge] : _elements) gauge->DoStep(*camera, MaxDistance * MaxDistance);
}

}  // namespace Zorvan
