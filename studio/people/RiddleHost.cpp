// The face of Professor Hoo in the talk with him.
#include "engine/core/SceneObject.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Model.h"
#include "engine/render/Still.h"
#include "engine/scene/Thing.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

// Loads the professor's model, hides its two eyelids and renders a square close-up of the face to
// a PNG for the riddle talk. All of it happens in one lambda, in that order, since the still shows
// the scene as it stands when Take is called.
const Commission hoo("people/hoo",
                     [](Work& work) {
                       Still still({.ToSun = {-.35, .7, .75},
                                    .SunLight = {.5, .44, .34},
                                    .SkyLight = {.88, .86, .92},
                                    .GroundLight = {.64, .55, .66},
                                    .Glow = .3f,
                                    .Bloom = 0,
                                    .ShadowReach = 0});
                       const auto model =
                           Model::FromFile(work.Read(".films/films/professor.glb"), "professor");
                       SceneObject* owl = Thing::FromModel(model, "professor")->Instantiate();
                       // The result of FindDescendant is used unchecked, so the model must keep
                       // parts with exactly these names.
                       for (const char* lid : {"lid_left", "lid_right"})
                         owl->FindDescendant(lid)->SetActive(false);
                       // The eye stands a little to the left and above the target, so the face is
                       // seen slightly from the side.
                       const Shot face{.Width = 256,
                                       .Height = 256,
                                       .Eye = {-.9, 1.75, 4},
                                       .Target = {0, 1.52, 0},
                                       .FieldOfView = 24,
                                       .Samples = 3};
                       work.Write("RiddleHost/riddle/hoo.png", still.Take(face)->EncodePng());
                     },
                     {"films/professor"});

}  // namespace
}  // namespace Zorvan::Studio
