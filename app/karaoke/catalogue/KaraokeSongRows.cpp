#include "app/karaoke/catalogue/KaraokeSongRows.h"

#include "app/masterdata/MasterDataManager.h"

namespace Zorvan {

KaraokeSongRows::Rows KaraokeSongRows::All(const std::vector<std::int32_t>& filterIds) {
  Rows rows;
  for (const MasterKaraokeSong* song : MasterDataManager::Current().KaraokeSong->GetOpenSongs())
    rows.push_back({song});
  return Filter(std::move(rows), filterIds);
}

KaraokeSongRows::Rows KaraokeSongRows::Find(KaraokeSongSearchTabType tab, const std::string& word,
                                            const std::vector<std::int32_t>& filterIds) {
  const auto found = MasterDataManager::Current().KaraokeSong->GetDataList(tab, word);
  Rows rows;
  for (const MasterKaraokeSong* song : found.Songs) rows.push_back({song});
  for (const MasterKaraokeSong* song : found.Singers)
    rows.push_back({song, KaraokeSongSearchResultViewType::Singer});
  return Filter(std::move(rows), filterIds);
}

KaraokeSongRows::Rows KaraokeSongRows::Filter(Rows rows,
                                              const std::vector<std::int32_t>& filterIds) {
  if (filterIds.empty()) return rows;
  std::erase_if(rows, [&](const KaraokeSongListScrollData& row) {
    return !KaraokeSongUtility::IsContainsFilter(*row.KaraokeSong, filterIds);
  });
  return rows;
}

void KaraokeSongRows::Add(Rows& rows, std::int32_t songId) {
  if (const auto* song = MasterDataManager::Current().KaraokeSong->GetRecordById(songId))
    rows.push_back({song});
}

}  // namespace Zorvan
