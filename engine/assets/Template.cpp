/*
 * Makes an object whose component finds its parts in place. Begin creates it inactive, and Finish
 * has Build lay out the parts before it activates the object. Build takes the first text that
 * FindText gives, from the app's own file, an added source or an asset on the device, and links
 * the parts by name. Without a text it keeps parts that exist already, or falls back to the
 * default template. When Build throws, Finish destroys the object and passes the exception on.
 */
#include "engine/assets/Template.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/DefaultTemplate.h"
#include "engine/assets/Element.h"
#include "engine/assets/TemplateBuilder.h"
#include "engine/core/AppStatic.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

using Source = std::function<std::optional<std::string>(std::string_view)>;
AppStatic<std::vector<Source>> Sources;

// Depth first and with the object itself, so that all parts of one name are found, however deep
// they lie.
void CollectNamed(SceneObject* object, const std::string& name, std::vector<SceneObject*>& found) {
  if (object->Name() == name) found.push_back(object);
  for (SceneObject* child : object->Children()) CollectNamed(child, name, found);
}

// Only what is not authored gets the default template: it lacks what an authored screen's code looks
// for.
std::optional<std::string> ReadOwn(std::string_view key) {
  const std::string file = "templates/" + std::string(key) + ".ui";
  auto text = ReadAssetFile(file);
  std::error_code error;
  // With an error code exists doesn't throw but returns false, and the file then counts as not
  // authored.
  if (!text && std::filesystem::exists(AssetFolder() + "/" + file, error))
    throw TemplateError(file + " can't be read");
  return text;
}

bool Names(const TemplateNode& node, std::string_view name) {
  return node.Name == name || std::ranges::any_of(node.Children, [&](const TemplateNode& child) {
           return Names(child, name);
         });
}

// Around the container of a dialog or a screen there is nothing to author, so most templates only
// say what is in it.
SceneObject* FindPlace(const TemplateNode& node, SceneObject* root,
                       const std::vector<ElementBase*>& elements) {
  // A template that names one of the containers is built right below the root; otherwise a
  // container is added to take what it describes.
  const bool isNamed = std::ranges::any_of(elements, [&](const ElementBase* element) {
    return element->IsContainer() && Names(node, element->Name());
  });
  return isNamed ? root : AddContainer(elements, root);
}

void Link(std::string_view key, SceneObject* root, const std::vector<ElementBase*>& elements) {
  for (ElementBase* element : elements) {
    // Elements with a default count of 0 are not looked for, and those that are linked already
    // stay as they are.
    if (element->DefaultCount() == 0 || element->IsLinked()) continue;
    std::vector<SceneObject*> named;
    CollectNamed(root, element->Name(), named);
    for (SceneObject* object : named) element->Link(*object);
    if (!element->IsLinked() && !element->IsOptional()) {
      throw TemplateError("template \"" + std::string(key) + "\" has no part \"" + element->Name() +
                          "\" of the right kind");
    }
  }
}

// A widget may have built its parts already, all of them or some.
bool LinkExisting(SceneObject* root, const std::vector<ElementBase*>& elements) {
  bool hasParts = false, isWhole = true;
  for (ElementBase* element : elements) {
    if (element->DefaultCount() == 0) continue;
    std::vector<SceneObject*> named;
    if (!element->IsLinked()) CollectNamed(root, element->Name(), named);
    for (SceneObject* object : named) element->Link(*object);
    hasParts = true;
    // One required part that is missing makes the result false, even if others were linked, and
    // Build then turns to the default template.
    isWhole &= element->IsLinked() || element->IsOptional();
  }
  return hasParts && isWhole;
}

}  // namespace

void Template::AddSource(Source source) { Sources->push_back(std::move(source)); }

std::optional<std::string> Template::FindText(std::string_view key) {
  // "Dialog/OkCancelDialog.prefab" and "Dialog/OkCancelDialog" are one template.
  key = WithoutSuffix(key);
  // The dialogs that tell of errors must not depend on what was downloaded.
  if (auto own = ReadOwn(key)) return own;
  for (const Source& source : *Sources) {
    if (auto text = source(key)) return text;
  }
  AssetLoader& loader = AssetLoader::Current();
  const std::optional<std::string> file = loader.Resolve(key, ".ui");
  if (!file || !loader.IsOnDevice(*file)) return std::nullopt;
  return std::string(loader.Read(*file));
}

SceneObject* Template::Begin(std::string_view key, SceneObject* parent) {
  key = WithoutSuffix(key);
  // "Dialog/OkCancelDialog" becomes "OkCancelDialog(Clone)". Without a slash npos + 1 wraps to 0,
  // and the whole key is the name.
  const std::string name(key.substr(key.rfind('/') + 1));
  SceneObject* object = CreateUi(name + "(Clone)", parent);
  object->SetActive(false);
  return object;
}

void Template::Finish(std::string_view key, SceneObject* object) {
  // Instantiate has just added the component, so it is the last one. The Ref is asked again after
  // activation.
  const Ref<Component> component = object->Components().back();
  try {
    Build(key, object);
  } catch (...) {
    Destroy(object);
    throw;
  }
  object->SetActive(true);
  // An object that was destroyed while it was activated is no error; one that is still there
  // without its component is.
  if (component || object->IsDestroyed()) return;
  // A screen without it would lie there for good.
  Destroy(object);
  throw TemplateError("\"" + std::string(key) + "\" could not be made");
}

void Template::Build(std::string_view key, SceneObject* object) {
  std::vector<ElementBase*> elements;
  for (const Component* component : object->Components()) {
    elements.insert(elements.end(), component->Elements().begin(), component->Elements().end());
  }
  if (const auto text = FindText(key)) {
    // Errors of parsing and building get the key added here. Link stands outside because its own
    // error names the key already.
    try {
      const TemplateNode node = TemplateNode::Parse(*text);
      TemplateBuilder(elements).Build(node, FindPlace(node, object, elements));
    } catch (const TemplateError& error) {
      throw TemplateError("template \"" + std::string(key) + "\", " + error.what());
    }
    Link(key, object, elements);
  } else if (!LinkExisting(object, elements)) {
    DefaultTemplate(object, elements).Build();
  }
}

std::string Template::ShortName(std::string_view function) {
  // "... [T = Zorvan::UI::OkCancelDialog]"
  const std::size_t start = function.rfind("T = ") + 4;
  std::string_view name = function.substr(start, function.rfind(']') - start);
  const std::size_t scope = name.rfind("::");
  if (scope != std::string_view::npos) name = name.substr(scope + 2);
  return std::string(name);
}

}  // namespace Zorvan
