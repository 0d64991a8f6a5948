#pragma once

#include "app/ui/settings/SettingExtensions.h"
#include "app/ui/widgets/MenuRow.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

// The root page of the settings. The general settings, with the tools of game masters, lie one
// step behind it.
class SettingController : public Component {
 public:
  using Flow = std::function<Task<>(CancelToken)>;

  UiEvent<const std::string&> OnClickPage;
  UiEvent<const Flow&> OnClickFlow;

  // False when there is no step to go back.
  bool EnterBackKey();

 protected:
  void OnCreate() override;

 private:
  using Label = LocalizedText::CatalogueText;

  void AddMainRows();
  void AddEnvironmentRows();
  // A white sheet for rows, under its heading if it has one.
  static SceneObject* AddSection(SceneObject* parent, Label heading = nullptr);
  void AddRows(SceneObject* section, const std::vector<SettingExtensions::RowToAdd>& rows);
  MenuRow* AddFlowRow(SceneObject* section, const char* name, const char* icon, Label label,
                      Flow flow);
  static void AddStealthRow(SceneObject* section);
  void ShowEnvironment(bool isShown);

  ELEMENT(Button, _returnButton);
  ELEMENT(SceneObject, _titleIcon);
  ELEMENT(Text, _titleText);
  ELEMENT(ScrollView, _scroll);
  ELEMENT(SceneObject, _mainRows);
  ELEMENT(SceneObject, _environmentRows);
};

}  // namespace Zorvan
