/*
 * Declares the texts listed in WorldTexts.inc by expanding TEXT to DECLARE_TEXT.
 */
#pragma once

#include "app/text/LocalizedTextList.h"

namespace Zorvan::LocalizedTextList {

#define TEXT DECLARE_TEXT
#include "app/world/WorldTexts.inc"
#undef TEXT

}  // namespace Zorvan::LocalizedTextList
