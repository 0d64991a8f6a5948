#include "app/masterdata/AllMasterdata.h"

namespace Zorvan {

const RecordInfo& AllMasterdata::Info() {
#define TABLE(list, record, table) \
  {#list, &FieldTypeOf<List<::Zorvan::record>>, offsetof(AllMasterdata, list), {}},
#define DROPPED_TABLE(list, record) TABLE(list, record, )
  static constexpr FieldInfo fields[] = {
#include "app/masterdata/Tables.inc"
  };
  static const RecordInfo info("AllMasterdata", fields, offsetof(AllMasterdata, Texts));
  return info;
}

}  // namespace Zorvan
