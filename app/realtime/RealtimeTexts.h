/*
 * Turns the entries of the .inc list into declarations.
 */
#pragma once

#include "app/text/LocalizedTextList.h"

namespace Zorvan::LocalizedTextList {

#define TEXT DECLARE_TEXT
#include "app/realtime/RealtimeTexts.inc"
#undef TEXT

}  // namespace Zorvan::LocalizedTextList
