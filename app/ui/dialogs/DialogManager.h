#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/core/IBackButtonHandle.h"
#include "app/core/input/PlayerHold.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

class Canvas;
class DialogBase;
class Image;
class ReferenceResolutionManager;
class Sprite;

// The open dialogs on one stack, over two layers, with a shade under the topmost one. Dialogs open
// themselves (see BaseDialog); others only close them and ask what is open. The player's character
// stands still behind them.
class DialogManager : public Component, public IBackButtonHandle {
 public:
  // Closes the top dialog, and with it those below that do not stay. Whoever waits for an answer
  // gets it when all of that is done, so a dialog opened in answer ends up on top.
  void CloseDialog();
  // All that are open now. Neither closes a question, which only its own buttons do.
  void CloseDialogAll();
  // The app begins anew: nothing is left to be answered.
  void DropQuestions();

  bool IsOpenDialog() const { return !_dialogs.empty(); }
  bool HasOpenedDialog() const { return IsOpenDialog(); }
  bool HasQuestion() const;
  // The order of the canvas on which the topmost dialog lies.
  std::optional<int> TopLayer() const;
  // The same, while that dialog waits for a request to end.
  std::optional<int> WaitingLayer() const;
  template <class T>
  bool Contains() const {
    return Find<T>() != nullptr;
  }
  // The topmost open dialog of the class.
  template <class T>
  T* Find() const {
    for (auto dialog = _dialogs.rbegin(); dialog != _dialogs.rend(); ++dialog) {
      if (T* found = dialog->Object ? dialog->Object->template Get<T>() : nullptr) return found;
    }
    return nullptr;
  }
  // Once for each closed dialog.
  Stream<Unit>& CloseObservable() { return _closed; }

  // Shown at once, until the next dialog opens or closes.
  void SetBackGroundSprite(std::shared_ptr<const Sprite> sprite);
  SceneObject* DialogRoot() const { return _normalRoot.Get(); }
  SceneObject* PriorityDialogRoot() const { return _priorityRoot.Get(); }

  void Initialize(ReferenceResolutionManager& resolutions);
  // The shields of requests lie below the dialogs, since one may open to tell or ask about a
  // request. What was open before takes neither taps nor the back key until the request has ended,
  // like the screens below. Questions can always be answered: a request may wait for that.
  void FollowShields(ObservableValue<int>& count);
  bool BackButtonPressHandle() override;

 protected:
  void OnCreate() override;

 private:
  friend class DialogBase;

  struct OpenDialogEntry {
    Ref<DialogBase> Dialog;
    Ref<SceneObject> Object;
    Color Shade;
    // The shields that were there before it.
    int Shields = 0;

    bool IsQuestion() const;
  };
  using Entry = std::vector<OpenDialogEntry>::iterator;

  void OpenDialog(DialogBase* dialog);
  void Close(DialogBase& dialog);
  void Close(Entry entry);
  DialogBase* Top() const;
  // The top dialog alone; gives back those who wait for its answer.
  void CloseTop(std::vector<std::function<void()>>& answers);
  void CloseDownTo(std::size_t count);
  void CloseWithFollowers(std::vector<std::function<void()>>& answers);
  void ShowOnlyNearestDialogs();
  void ApplyBackground();
  bool IsWaiting(const OpenDialogEntry& entry) const;
  void CloseToTaps();
  void UpdateBackActions();
  Task<> PlaceBackgroundAsync();
  Task<> CloseByBackKeyAsync();

  std::vector<OpenDialogEntry> _dialogs;
  int _shields = 0;
  PlayerHold _standing;
  Ref<SceneObject> _normalRoot;
  Ref<SceneObject> _priorityRoot;
  Ref<Canvas> _normalCanvas;
  Ref<Canvas> _priorityCanvas;
  Ref<Image> _background;
  Subject<Unit> _closed;
};

}  // namespace Zorvan
