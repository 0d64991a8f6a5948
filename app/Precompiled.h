#pragma once

// What many files of the app include anyway and takes the compiler long to read. Each of them still
// names what it uses.
#include <chrono>
#include <filesystem>
#include <set>
#include <variant>

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/PrefsX.h"
#include "app/core/util/TextValue.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/CharacterData.h"
#include "engine/Precompiled.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Callback.h"
#include "engine/core/SceneManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/ReplicatedObject.h"
#include "engine/record/Record.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
