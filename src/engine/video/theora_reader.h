// Decodes the pictures of an Ogg Theora film in memory, only forwards. Any thread may use it, but one at a time.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace velden {

// Throws std::runtime_error if the film is broken or its size or length is absurd.
class TheoraReader {
 public:
  static constexpr std::size_t MaxBytes = 256 << 20;
  static constexpr int MaxSide = 2048, MaxRate = 120, MaxSeconds = 600;

  explicit TheoraReader(std::shared_ptr<const std::string> bytes);  // reads the headers, and counts the pictures
  ~TheoraReader();

  int width = 0, height = 0, pictureCount = 0;
  double picturesPerSecond = 0;

  // Red, green, blue and alpha, from the bottom row up. After this, earlier pictures can't be read any more.
  std::vector<std::uint8_t> Read(int picture);

 private:
  struct Decoder;
  std::unique_ptr<Decoder> _decoder;
  int _next = 0;
};

}  // namespace velden
