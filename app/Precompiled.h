#pragma once

// What most files of the app include anyway. Each of them still names what it uses.
#include "engine/Precompiled.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Callback.h"
#include "engine/core/SceneManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/record/Record.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
