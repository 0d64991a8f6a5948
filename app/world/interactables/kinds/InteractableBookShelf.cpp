/*
 * Lets the player take the book before which they stand. The ranges report entry and exit, which
 * decide the active book and the shelf's outline; when the local player's use finishes, the active
 * book is handed to their emote controller a frame later. Ranges and books are matched by index,
 * so both lists must be in the same order.
 */
#include "app/world/interactables/kinds/InteractableBookShelf.h"

#include <algorithm>
#include <array>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/world/WorldTexts.h"
#include "app/world/interactables/InteractableObjectManager.h"
#include "app/world/interactables/kinds/BookShelfInteractionRange.h"
#include "engine/core/Living.h"
#include "engine/core/Wait.h"
#include "engine/render/Outline.h"

namespace Zorvan {

void InteractableBookShelf::AddKind() {
  ComponentKinds::Add<BookShelfInteractionRange>("BookShelfInteractionRange")
      .Field("bookshelfObject", &BookShelfInteractionRange::bookshelfObject);
  InteractableObject::AddKind<InteractableBookShelf>("InteractableBookShelf")
      .Field("outLineScript", &InteractableBookShelf::OutLineScript)
      .Field("interactionRange", &InteractableBookShelf::_interactionRange)
      .Field("interactableBook", &InteractableBookShelf::_interactableBook);
}

InteractableBookShelf::Book InteractableBookShelf::GetBookDetails(int bookNumber) {
  const std::array<Book, 3> books{{{Texts::FirstBookTitleText(), Texts::FirstBookText()},
                                   {Texts::SecondBookTitleText(), Texts::SecondBookText()},
                                   {Texts::ThirdBookTitleText(), Texts::ThirdBookText()}}};
  // Throws std::out_of_range for a number outside the three; a negative one turns into a huge
  // index and throws as well.
  return books.at(bookNumber);
}

InteractableObject::Objects InteractableBookShelf::InteractColliders() const {
  Objects books{};
  for (SceneObject* book : Living(_interactableBook)) books.push_back(book);
  return books;
}

void InteractableBookShelf::OnInteractFinish() {
  // Read before the base finishes the use, so that it tells who was using the shelf until now.
  const bool isPlayer = ReadyState.Value() == InteractableReadyState::LocalInteracting;
  InteractableObject::OnInteractFinish();
  if (isPlayer && !IsDestroyed()) OfferBookAsync().Forget();
}

// After the motion's own end, which lets the player walk again.
Task<> InteractableBookShelf::OfferBookAsync() {
  co_await NextFrame(LifeToken());
  const Ref<CharacterBase> player = InteractableObjectManager::MyPlayerCharacter();
  // Looked up only after the wait, the player may be missing or without an emote controller; then
  // no book is offered.
  if (!player || !player->EmoteController()) co_return;
  for (const Ref<SceneObject>& book : _interactableBook) {
    if (book->IsActive()) player->EmoteController()->InteractWithObject(book);
  }
}

void InteractableBookShelf::OnChildRangeEnter(const SceneObject* triggeredRange) {
  OutLineScript->SetEnabled(true);
  for (std::size_t i = 0; i < _interactionRange.size(); ++i) {
    // Books of the other spots go off here, even if the player still touches them. With fewer
    // books than ranges, at(i) throws.
    _interactableBook.at(i)->SetActive(_interactionRange[i]->Owner() == triggeredRange);
  }
  _bookShelfActivator->SetActive(true);
}

void InteractableBookShelf::OnChildRangeExit(const SceneObject* triggeredRange) {
  for (std::size_t i = 0; i < _interactionRange.size(); ++i) {
    // Just the left spot's book goes off. If spot 1 is entered before spot 0 is left, the exit
    // from 0 leaves book 1 active.
    if (_interactionRange[i]->Owner() == triggeredRange) _interactableBook.at(i)->SetActive(false);
  }
  const auto isEntered = [](const Ref<BookShelfInteractionRange>& range) {
    return range->IsEntered;
  };
  // The range being left has already cleared its flag, so the outline goes off with the last one.
  if (std::ranges::none_of(_interactionRange, isEntered)) OutLineScript->SetEnabled(false);
}

}  // namespace Zorvan
