// All tables of one side. The client has one set; the sandbox has another, which it swaps in while it answers.
#pragma once
#include <memory>
#include <vector>

#include "master/table.h"

namespace velden {

struct TableSet {
  void (*fill)(TableBase&) = nullptr;  // at a table's first use
  bool throwsForMissingRow = false;    // KeyNotFound, in place of the report

  std::vector<std::unique_ptr<TableBase>> tables;  // by their numbers in AllTables()
  std::vector<TableBase*> inUseByNumber;           // likewise; null if not in inUse
  std::vector<TableBase*> inUse;

  void SwapWithCurrent();  // with the set that every Instance() looks into
};

}  // namespace velden
