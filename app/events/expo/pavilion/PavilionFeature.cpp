/*
 * Makes the pavilion's components known to ComponentKinds, so that a component can be looked up by
 * a string. AddPavilionFeature keeps no state of its own and runs straight through, one
 * registration per type. Each string repeats the class name letter for letter. Data that names a
 * component depends on that string, so renaming a class here without its data would part the two.
 */
#include "app/events/expo/pavilion/PavilionFeature.h"

#include "app/events/expo/pavilion/EffectView.h"
#include "app/events/expo/pavilion/LocalizedImageView.h"
#include "app/events/expo/pavilion/LocalizedObject.h"
#include "app/events/expo/pavilion/LocalizedTextView.h"
#include "app/events/expo/pavilion/PavilionScreen.h"
#include "app/events/expo/pavilion/QuizView.h"
#include "app/events/expo/pavilion/RouteWalker.h"
#include "app/events/expo/pavilion/Stage1Manager.h"
#include "app/events/expo/pavilion/Stage2Manager.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddPavilionFeature() {
  ComponentKinds::Add<PavilionScreen>("PavilionScreen");
  ComponentKinds::Add<Stage1Manager>("Stage1Manager");
  ComponentKinds::Add<Stage2Manager>("Stage2Manager");
  ComponentKinds::Add<InteractableViewObject>("InteractableViewObject");
  ComponentKinds::Add<KeyItem>("KeyItem");
  ComponentKinds::Add<QuizView>("QuizView");
  ComponentKinds::Add<LocalizedTextView>("LocalizedTextView");
  ComponentKinds::Add<LocalizedImageView>("LocalizedImageView");
  ComponentKinds::Add<LocalizedObject>("LocalizedObject");
  ComponentKinds::Add<EffectView>("EffectView");
  // The pages are a plain vector of structs, not TUNED or ELEMENT members, so their fields are
  // spelled out here under "page".
  ComponentKinds::Add<TimeLimitedView>("TimeLimitedView")
      .Group("page", &TimeLimitedView::ViewSettings,
             Fields<TimeLimitedViewSettings>()
                 .Field("view", &TimeLimitedViewSettings::View)
                 .Field("viewLimitTime", &TimeLimitedViewSettings::ViewLimitTime));
  ComponentKinds::Add<AnimatorBoolController>("AnimatorBoolController");
  ComponentKinds::Add<AnimatorFloatController>("AnimatorFloatController");
  ComponentKinds::Add<RouteWalker>("RouteWalker");
}

}  // namespace Zorvan
