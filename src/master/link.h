#pragma once
#include "master/table.h"

// Declares a column that holds the key of another table's row, with an accessor for that row.
#define VELDEN_LINK(Column, Target) \
  String Column;                    \
  Target& Column##Table() const { return TableOf<Target>(); }
