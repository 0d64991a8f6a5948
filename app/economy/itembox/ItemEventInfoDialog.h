/*
 * Lays out a dialog in two halves, the _main elements for a live and the _sub elements for a
 * meegree, each under a root that Initialize turns on or off. Only an item id comes in; the events
 * are found from it.
 */
#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterLive;
struct MasterMeegree;

// What a ticket admits its owner to: a show, a meet-and-greet or both.
//   co_await ItemEventInfoDialog::OpenAsync({masterItemId}, LifeToken());
class ItemEventInfoDialog : public BaseDialog<ItemEventInfoDialog> {
 public:
  struct Argument {
    // The id of the ticket in the master data, not that of an owned copy.
    std::int32_t ItemId = 0;
  };

  // Needs no open dialog, and answers with a general text for an unknown area.
  static std::string GetAreaName(std::int32_t areaId);

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void ShowLabels();
  void ShowLive(const MasterLive& live);
  // The day is passed in because it can't be told from the meegree alone: it also depends on the
  // ticket.
  void ShowMeegree(const MasterMeegree& meegree, DateTime day);

  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _mainTicket);
  ELEMENT(Text, _mainTitle);
  ELEMENT(Text, _mainDescription);
  ELEMENT(Text, _mainPerformer);
  ELEMENT(Text, _mainPlace);
  ELEMENT(Text, _mainDate);
  ELEMENT(Text, _mainOpenAt);
  ELEMENT(Text, _mainStartAt);
  ELEMENT(SceneObject, _subTicket);
  ELEMENT(Text, _subTitle);
  ELEMENT(Text, _subPerformer);
  ELEMENT(Text, _subPlace);
  ELEMENT(Text, _subDate);
  ELEMENT(Text, _livePerformerTagText);
  ELEMENT(Text, _livePlaceTagText);
  ELEMENT(Text, _liveDateTagText);
  ELEMENT(Text, _liveOpengingTagText);
  ELEMENT(Text, _liveStartTagText);
  ELEMENT(Text, _meetgreetPerformerTagText);
  ELEMENT(Text, _meetgreetPlaceTagText);
  ELEMENT(Text, _meetgreetDateTagText);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
