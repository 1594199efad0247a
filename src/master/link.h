#pragma once
#include "master/table.h"

// A column that names a row of another table, and the way there.
#define VELDEN_LINK(Column, Target) \
  String Column;                    \
  Target& Column##Table() const { return TableOf<Target>(); }
