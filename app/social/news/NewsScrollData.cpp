/*
 * Turns a server notice into a list row by parsing its two date texts and copying the rest,
 * leaving the callbacks for the list to set.
 */
#include "app/social/news/NewsScrollData.h"

#include "app/api/ops/system/SystemInformation.h"

namespace Zorvan {

std::optional<NewsScrollData> NewsScrollData::IfCurrent(const SystemInformations& notice,
                                                        DateTime now) {
  const auto from = DateTime::Parse(notice.PublicationDate);
  const auto until = DateTime::Parse(notice.PeriodDate);
  // The period includes its start but not its end, so a notice is gone at the very moment of
  // PeriodDate.
  if (!from || !until || now < *from || now >= *until) return std::nullopt;
  return NewsScrollData{.Id = notice.Id,
                        .Tag = notice.Tag,
                        .Title = notice.Title,
                        .PublicationDate = *from,
                        .PeriodDate = *until};
}

}  // namespace Zorvan
