/*
 * Builds a filled bookshelf and writes the triggers for its three books. Books and boxes change
 * sides from shelf to shelf, and the ornaments stand at heights worked out from the same spacing.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  for (const float x : {-.55f, .55f}) kit.Box({x, 0, 0}, {.04, 1.42, .32}, Oak, .008f);
  kit.Box({0, .04, -.15}, {1.08, 1.36, .015}, Oak.Lighter(.45f));
  for (int shelf = 0; shelf < 5; ++shelf) {
    const float y = .04f + shelf * .3375f, side = shelf % 2 ? 1 : -1;
    kit.Box({0, y, 0}, {1.08, .03, .32}, Oak);
    // The fifth board is the top, ending at 1.42 like the sides, and carries nothing.
    if (shelf == 4) break;
    // On even shelves the books run from -.52 to .22 and the box starts at .26; on odd ones it is
    // mirrored.
    Books(kit, {shelf % 2 * .3f - .52f, y + .03f, .04}, .74f);
    if (shelf < 2)
      kit.Box({side * -.38f, y + .03f, .02}, {.24, .2, .24}, shelf ? Teal : Linen, .02f);
  }
  // Stands on shelf 2: .04 + 2 x .3375 + .03 = .745. The plant below is on shelf 3 in the same
  // way.
  kit.Lathe({.38, .745, .03}, {{0, 0}, {.05, 0}, {.075, .07}, {.03, .16}, {.04, .2}}, Coral, 12);
  PottedLeaves(kit, {-.38, 1.083, .04}, .2f, Linen);
}

// Each of the three books has a range before it; the last letter of its name is its number.
std::string Reading() {
  std::string text = Outlined + R"(object shelf layer=InteractableRange
  BoxCollider center=0,0.5,0.6 size=1.6,1,1.4 trigger=true
  InteractableBookShelf outLineScript=look skipConfirmMessage=true interactionRange=range0;range1;range2 interactableBook=book0;book1;book2
  object bookShelfActivator active=false layer=InteractionObject
)";
  // Shared by books and ranges, so that each range stays in front of its book: x = .37, 0 and
  // -.37.
  const auto at = [](int book) { return " at=" + Written({.37f - book * .37f, 0, 0}); };
  for (int book = 0; book < 3; ++book) {
    text += "    object book" + std::to_string(book) + at(book) + " active=false tag=InteractableBookshelf\n      " +
            TriggerLine(BoxOn({}, {.8, 1.42, .4})) + "\n      object stand at=0,0,0.65 turn=0,180,0\n";
  }
  for (int book = 0; book < 3; ++book) {
    text += "  object range" + std::to_string(book) + at(book) + "\n    " +
            TriggerLine(BoxOn({0, .3, .65}, {.2, .6, .7})) +
            "\n    BookShelfInteractionRange bookshelfObject=shelf\n";
  }
  return text;
}

const Furniture shelf({.Name = "bookshelf",
                       .Build = Build,
                       .Top = BoxOn({0, 1.4, 0}, {1.1, .02, .32}),
                       .Life = Reading()});

}  // namespace
}  // namespace Zorvan::Studio
