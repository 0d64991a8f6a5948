#pragma once

#include "app/world/interactables/InteractableObject.h"

namespace Zorvan {

class BookShelfInteractionRange;

// Three books, of which the one that the player stands before can be taken.
class InteractableBookShelf : public InteractableObject {
 public:
  struct Book {
    std::string Title;
    std::string Body;
  };

  static void AddKind();
  // From 0 to 2.
  static Book GetBookDetails(int bookNumber);

  Ref<Outline> OutLineScript;

  void OnChildRangeEnter(const SceneObject* triggeredRange);
  void OnChildRangeExit(const SceneObject* triggeredRange);

  InteractableType Type() const override { return InteractableType::BookShelf; }
  Objects InteractColliders() const override;
  std::string ConfirmMessage() const override { return {}; }

 protected:
  void OnPlayerTriggerEnter() override {}
  void OnPlayerTriggerExit() override {}
  // When the hand has reached the book, the player is offered to read it.
  void OnInteractFinish() override;

 private:
  Task<> OfferBookAsync();

  ELEMENT(SceneObject, _bookShelfActivator);
  std::vector<Ref<BookShelfInteractionRange>> _interactionRange;
  std::vector<Ref<SceneObject>> _interactableBook;
};

}  // namespace Zorvan
