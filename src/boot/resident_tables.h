// The file names of the tables that stay loaded from the loading scene until the player returns to the title.
#pragma once
#include <span>
#include <string_view>

namespace velden {

struct ResidentTable {
  std::string_view name;
  enum { GAME, BOTH, TUTORIAL } neededBy = GAME;  // the tutorial's first steps need only a few
};
std::span<const ResidentTable> ResidentTables();

}  // namespace velden
