// Sorts a frame's commands into few draw calls.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/draw_list.h"

namespace velden {

// One draw call: triangles with the same state, from anywhere in the frame.
struct DrawBatch {
  const DrawList::State* state;
  struct Piece {
    std::uint32_t list;
    std::uint32_t firstIndex;
    std::uint32_t indexCount;
  };
  std::vector<Piece> pieces;
};

// Draws similar things together: a command joins an earlier one with the same state, as long as nothing between them
// covers it or is covered by it. So a list of rows, each with a picture and a text, takes two calls.
class Batcher {
 public:
  Batcher();
  ~Batcher();
  std::span<const DrawBatch> MakeBatches(std::span<const DrawList* const> lists);  // valid until the next call

 private:
  class TopmostBatches;
  // Kept so that the next frame can reuse their memory.
  std::unique_ptr<TopmostBatches> _topmostBatches;
  std::vector<DrawBatch> _batches;
};

}  // namespace velden
