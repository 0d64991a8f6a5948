/*
 * Loads an accessory and hangs it on the first attach point whose name fits its category.
 * BuildAsync searches the points that the skeleton gathered, while FindAttachPoint walks a model
 * that has no skeleton; both leave the decision to IsMatch.
 */
#include "app/avatar/assembly/AccessoriesPartBuilder.h"

#include <stdexcept>

#include "app/core/util/SceneObjectExtensions.h"
#include "engine/render/Renderer.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

Task<> AccessoriesPartBuilder::BuildAsync(Equip equip, Structure structure,
                                          CancelToken token) const {
  const auto part = co_await InstancePartAsync(structure, std::string(equip.Part.AssetId), token);
  for (const Ref<SceneObject>& point : structure->Skeleton.AttachPoints()) {
    if (!IsMatch(*point, static_cast<EnumAttachCategory>(equip.Part.AttachPos))) continue;
    // With false it keeps its local pose, so it sits at the point as it was set up below the body.
    part->SetParent(point, false);
    SceneObjectExtensions::Identify(*part);
    const auto renderers = ActiveWithin<Renderer>(*part);
    // Listed by category, so that HidePartIfNeeded can later hide it for another part. A second
    // item of the same category replaces the first one's list.
    structure->ItemRenderers[equip.Part.AvatarPartCategory].assign(renderers.begin(),
                                                                   renderers.end());
    break;
  }
}

SceneObject* AccessoriesPartBuilder::FindAttachPoint(SceneObject& model,
                                                     EnumAttachCategory category) {
  for (SceneObject* node : model.Descendants()) {
    if (IsMatch(*node, category)) return node;
  }
  return nullptr;
}

bool AccessoriesPartBuilder::IsMatch(const SceneObject& object, EnumAttachCategory category) {
  const EnumMember* member = InfoOf(category).Find(static_cast<std::int32_t>(category));
  if (!member) throw std::out_of_range("no such attach point: " + NameOf(category));
  const std::string wanted = Ascii::Lower(member->Name);
  const std::string name = Ascii::Lower(object.Name());
  // Ear_L becomes the place "ear" and the side "_l", so "Ear_attach_L" fits. Head has no '_': the
  // place is the whole word and the side is empty, which any name ends with.
  const std::string place = wanted.substr(0, wanted.find('_'));
  const std::string side = wanted.substr(place.size());
  if (!name.starts_with(place) || !name.ends_with(side)) return false;
  return name.find(side.empty() ? "_attach" : "attach", place.size()) != std::string::npos;
}

}  // namespace Zorvan
