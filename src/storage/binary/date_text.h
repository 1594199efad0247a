// Dates as binary files store them: in universal time, "2026/12/26 06:44:00".
#pragma once
#include "basics/date_time.h"
#include "engine/values/string.h"

namespace velden {

String TextOfDate(DateTime date);
DateTime DateOfText(const String& text);  // the beginning of year 1: not a date

}  // namespace velden
