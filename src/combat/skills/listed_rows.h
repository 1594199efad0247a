// The rows that a table lists under one id, for the sets that skills are built from.
#pragma once
#include "basics/id.h"
#include "basics/utility.h"
#include "engine/objects/log.h"
#include "master/table.h"

namespace velden {

// Empty if the table lacks the id. The data is damaged then, and `failure` is logged with the id.
template <class ListTable>
Rows<typename ListTable::Record> ListedRows(const String& id, const char* failure) {
  const ListTable& table = ListTable::Instance();
  if (auto rows = table.GetListOrNone(id); rows.Count() > 0) return rows;
  if (IsId(id)) table.Get(id, {});  // reports the missing key
  Log::Error(Format("{0}\nID : {1}", failure, id));
  return {nullptr, 0};
}

// Visits the packages that those rows name in their PackageId. Missing ones are reported likewise, and left out.
template <class ListTable, class PackageTable, class Visit>
void ForEachListedPackage(const String& id, const char* noRows, const char* noPackage, Visit visit) {
  for (const auto& row : ListedRows<ListTable>(id, noRows)) {
    if (!IsId(row.PackageId)) continue;
    if (auto package = PackageTable::Instance().Get(row.PackageId))
      visit(*package);
    else
      Log::Error(Format("{0}\nID : {1}", noPackage, id));
  }
}

}  // namespace velden
