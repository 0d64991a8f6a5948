#pragma once

#include <vector>

#include "app/avatar/editor/data/CreateMenuData.h"
#include "app/core/SingletonComponent.h"

namespace Zorvan {

// The bodies that an avatar can start from, and the model of the one on show.
class SelectCharacterManager : public SingletonComponent<SelectCharacterManager> {
 public:
  static constexpr const char* ControllerKey = "Models/Avatar/Animation/EditorPreview";

  // In the order in which they are browsed.
  std::vector<CreateMenuData> CharacterData;
  int SelectNumber = 0;
  // The user has decided on one.
  bool SelectCharacterDecision = false;

  Ref<SceneObject> SelectCharacter() const { return _selectCharacter; }
  const CreateMenuData& SelectData() const { return _selectData; }

  // The bare body, for the editor to dress.
  Task<> CreateCharacter(int index) { return BuildBareAsync(CharacterData.at(index)); }
  // The first whose key has this in it.
  Task<> CreateCharacter(std::string characterID);
  // In the clothes of its preset, for browsing.
  Task<> SelectMenuCharacter(int index);

 private:
  Task<> BuildBareAsync(CreateMenuData preset);
  Task<> ShowAsync(Ref<SceneObject> model, CreateMenuData preset);

  Ref<SceneObject> _selectCharacter;
  CreateMenuData _selectData;
};

}  // namespace Zorvan
