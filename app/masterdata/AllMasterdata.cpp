/*
 * Describes the tables of AllMasterdata at run time. Info builds its fields from the same
 * Tables.inc that declares the members, so a new table needs no change here.
 */
#include "app/masterdata/AllMasterdata.h"

namespace Zorvan {

AllMasterdata::AllMasterdata() = default;
AllMasterdata::AllMasterdata(const AllMasterdata& other) = default;
AllMasterdata::AllMasterdata(AllMasterdata&& other) noexcept = default;
AllMasterdata& AllMasterdata::operator=(const AllMasterdata& other) = default;
AllMasterdata& AllMasterdata::operator=(AllMasterdata&& other) noexcept = default;
AllMasterdata::~AllMasterdata() = default;

const RecordInfo& AllMasterdata::Info() {
#define TABLE(list, record, table) \
  {#list, &FieldTypeOf<List<::Zorvan::record>>, offsetof(AllMasterdata, list), {}},
// The third argument stays empty, as this form of TABLE does not use it.
#define DROPPED_TABLE(list, record) TABLE(list, record, )
  static constexpr FieldInfo fields[] = {
#include "app/masterdata/Tables.inc"
  };
  // Static, so the reference that Info returns stays valid after the call.
  static const RecordInfo info("AllMasterdata", fields, offsetof(AllMasterdata, Texts));
  return info;
}

}  // namespace Zorvan
