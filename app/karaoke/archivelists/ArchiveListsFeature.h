#pragma once

namespace Zorvan {

// Recordings to search, rank, support and manage.
void AddArchiveListsFeature();

}  // namespace Zorvan
