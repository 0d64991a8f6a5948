#pragma once

namespace Zorvan {

// What an answer takes. Each kind has workers of its own, so that slow ones hold up nobody else.
enum class Effort { Little, Password, File, Download, Speech };

}  // namespace Zorvan
