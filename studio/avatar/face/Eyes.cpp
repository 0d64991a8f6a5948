/*
 * Tabulates the eye shapes by name; each entry sets only what departs from the default shape,
 * which "bright" uses as it is.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const EyeShape shapes[] = {
    {"bright", {}},
    {"gentle", {.Top = 1.02, .Corner = -.06, .HasLashes = true}},
    {"sleepy", {.Top = .55, .Corner = .05}},
    {"lashes", {.HasLashes = true}},
    {"sharp", {.Top = .86, .Corner = .38, .Iris = .88}},
    {"starry", {.Top = 1.2, .Corner = .24, .Iris = 1.08, .HasLashes = true, .Sparkles = true}},
};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
