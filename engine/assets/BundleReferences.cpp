/*
 * Gathers which keys each bundled file names and reports the bundles that those names lead to
 * without the labels announcing them. Add stores a file with its bundle and its keys. Unannounced
 * then walks from a bundle's files through NamedBy to the files they name, and on to what those
 * name. Keys are matched to files only during that walk, so all files have to be added before it
 * starts.
 */
#include "engine/assets/BundleReferences.h"

#include <vector>

#include "engine/assets/AssetReferences.h"
#include "engine/assets/BundleLabels.h"
#include "engine/assets/ReadTuned.h"
#include "engine/assets/TemplateNode.h"
#include "engine/model/Glb.h"

namespace Zorvan {

namespace {

// A script names a film as it stands, without "@".
void CollectKeys(const TemplateNode& line, std::set<std::string>& keys) {
  std::vector<std::string_view> texts{line.Name};
  for (const auto& [name, text] : line.Values) texts.push_back(text);
  for (const std::string_view text : texts) {
    for (const std::string_view item : SplitTuned(text, ';')) {
      // Of "@Card;films/intro;red" this keeps "Card" and "films/intro"; "red" has neither mark and
      // is dropped.
      if (item.starts_with('@')) {
        keys.emplace(item.substr(1));
      } else if (item.find('/') != item.npos) {
        keys.emplace(item);
      }
    }
  }
  for (const TemplateNode& child : line.Children) CollectKeys(child, keys);
}

// None for a file that can't be read: that shows when it is loaded.
std::set<std::string> KeysIn(std::string_view content, const std::string& file) try {
  std::set<std::string> keys;
  if (AssetReferences::IsModel(file)) {
    const ModelData model = ReadGlb(content);
    for (const ModelImage& image : model.Images) keys.insert(image.Key);
    CollectKeys(TemplateNode::Parse(model.Setup), keys);
  } else if (AssetReferences::CanHaveAny(file)) {
    CollectKeys(TemplateNode::Parse(content), keys);
  }
  return keys;
} catch (const std::runtime_error&) {
  return {};
}

// Of the line in labels.txt that names what comes with a bundle.
std::string Start(const BundleLabels& labels, const std::string& bundle) {
  const std::set<std::string>& own = labels.Of(bundle);
  return own.empty() ? bundle + " < " : *own.begin() + ": ";
}

}  // namespace

void BundleReferences::Add(const std::string& bundle, const std::string& file,
                           std::string_view content) {
  _files[file] = {bundle, KeysIn(content, file)};
  _byKey.Add(file);
}

std::set<std::string> BundleReferences::NamedBy(const std::string& file) const {
  std::set<std::string> files;
  for (const std::string& key : _files.at(file).Keys) {
    // Whatever follows '#' is cut off before the search: "a/b.glb#Door" looks for "a/b.glb".
    // Without a '#', substr gets npos and keeps the whole key.
    for (std::string& named : _byKey.Find(key.substr(0, key.find('#'))))
      files.insert(std::move(named));
  }
  return files;
}

std::string BundleReferences::Unannounced(const BundleLabels& labels) const {
  std::map<std::string, std::vector<std::string>> bundles;
  for (const auto& [name, file] : _files) bundles[file.Bundle].push_back(name);
  std::string lines;
  for (const auto& [bundle, files] : bundles) lines += Unannounced(labels, bundle, files);
  return lines;
}

std::string BundleReferences::Unannounced(const BundleLabels& labels, const std::string& bundle,
                                          std::vector<std::string> open) const {
  std::set<std::string> there = labels.FetchedWith(bundle), reached;
  std::string lines;
  while (!open.empty()) {
    const std::string file = std::move(open.back());
    open.pop_back();
    for (const std::string& named : NamedBy(file)) {
      // Queues a named file at most once, so the loop ends even when files name each other in a
      // circle.
      if (!reached.insert(named).second) continue;
      open.push_back(named);
      const std::string& other = _files.at(named).Bundle;
      // The file was queued before this test, so what it names is followed even if its bundle is
      // already there. A bundle gets one line, for the first file that leads to it.
      if (!there.insert(other).second) continue;
      lines += file + " uses " + named + ", so labels.txt needs \"" + Start(labels, bundle) +
               other + "\"\n";
    }
  }
  return lines;
}

}  // namespace Zorvan
