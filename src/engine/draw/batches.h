// Sorts a frame's commands into few draw calls.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/draw_list.h"

namespace velden {

// One draw call: triangles of one state, from anywhere in the frame.
struct DrawBatch {
  const DrawList::State* state;
  struct Piece {
    std::uint32_t list;
    std::uint32_t firstIndex;
    std::uint32_t indexCount;
  };
  std::vector<Piece> pieces;
};

// Draws what looks alike together: a command moves forward to an earlier one of its state as long as nothing that it
// covers or is covered by lies between them. So a list of rows, each with a picture and a text, takes two calls.
class Batcher {
 public:
  Batcher();
  ~Batcher();
  std::span<const DrawBatch> MakeBatches(std::span<const DrawList* const> lists);  // valid until the next call

 private:
  class TopmostBatches;
  // Their memory serves the next frame again.
  std::unique_ptr<TopmostBatches> _topmostBatches;
  std::vector<DrawBatch> _batches;
};

}  // namespace velden
