/*
 * Provides two scrolling lists, one of search results to choose from and one of present moderators
 * to remove. A press travels from the button to the row's subject, from there to the list's own
 * subject, and so to whoever subscribed to the list. Both lists use the same row template and
 * differ in their data and in the button's label. Neither changes its rows in answer to a press.
 */
#pragma once

#include "app/text/LocalizedTextList.h"
#include "app/ui/lists/LoopList.h"
#include "engine/core/Stream.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The two lists of an event's moderator editor. They only pass on which row was pressed.

struct ModeratorSearchScrollData {
  std::string userId;
  std::string characterName;
  bool operator==(const ModeratorSearchScrollData&) const = default;
};

struct EventManageModeratorScrollData {
  std::string moderatorName;
  std::string moderatorId;
  bool operator==(const EventManageModeratorScrollData&) const = default;
};

template <class TData>
class ModeratorRow : public ScrollItemBase<TData> {
 protected:
  // Meant to be called once per view, from OnCreate, since each call adds another listener.
  // `presses` is held by reference and so has to live as long as the button; both callers pass a
  // member of the same row.
  void PublishPresses(Subject<TData>& presses, std::string label) {
    _button->SetLabel(std::move(label));
    _button->OnClick.AddListener([this, &presses] {
      // The row is looked up at the moment of the press, not when the listener is added, so a view
      // that has been given other data reports what it shows now. Without a row the press is
      // dropped.
      if (const auto row = this->Row()) presses.Publish(*row);
    });
  }
  void Show(const std::string& name, const std::string& id) {
    _nameText->SetPlainText(name);
    _idText->SetPlainText("ID:" + id);
  }

 private:
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _idText);
  ELEMENT(Button, _button);
};

class ModeratorSearchScrollBase : public ModeratorRow<ModeratorSearchScrollData> {
 public:
  Subject<Data> DecideSubject;

 protected:
  void OnCreate() override { PublishPresses(DecideSubject, Texts::DecisionText()); }
  void OnUpdateItemData(const Data& row) override { Show(row.characterName, row.userId); }
};

class EventManageModeratorScrollBase : public ModeratorRow<EventManageModeratorScrollData> {
 public:
  Subject<Data> SelectSubject;

 protected:
  void OnCreate() override { PublishPresses(SelectSubject, Texts::DeleteText()); }
  void OnUpdateItemData(const Data& row) override { Show(row.moderatorName, row.moderatorId); }
};

class ModeratorSearchScroll : public LoopList<ModeratorSearchScrollBase> {
 public:
  ModeratorSearchScroll() {
    Items.Template = "ModeratorRow";
    // Subscribes when a view is created rather than when its data changes; otherwise one press
    // would be published several times after a few updates.
    Items.OnItemCreated = [this](ModeratorSearchScrollBase& view) {
      view.DecideSubject.Subscribe(this, [this](const Row& row) { _editDataSubject.Publish(row); });
    };
  }

  Stream<Row>& EditDataSubject() { return _editDataSubject; }

 private:
  Subject<Row> _editDataSubject;
};

class EventManageModeratorScroll : public LoopList<EventManageModeratorScrollBase> {
 public:
  EventManageModeratorScroll() {
    Items.Template = "ModeratorRow";
    Items.OnItemCreated = [this](EventManageModeratorScrollBase& view) {
      view.SelectSubject.Subscribe(this, [this](const Row& row) { DeleteModeratorDialog(row); });
    };
  }

  Stream<Row>& ModeratorDeleteSubject() { return _moderatorDeleteSubject; }
  // Opens no dialog itself: it only publishes the row, and asking the user and deleting are left
  // to the subscribers.
  void DeleteModeratorDialog(const Row& moderator) { _moderatorDeleteSubject.Publish(moderator); }

 private:
  Subject<Row> _moderatorDeleteSubject;
};

}  // namespace Zorvan
