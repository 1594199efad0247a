// Does many pieces of work on all cores, each in a copy of this process. The copies share what is already loaded, and
// can't disturb one another; only their results come back. If one of them fails, so does the test.
//
//   std::vector<int> turns = SideBySide<int>(500, [&](int seed) { return TurnsOfABattle(seed); });
#pragma once
#include <functional>
#include <type_traits>
#include <vector>

namespace velden {

class SharedMemory {
 public:
  explicit SharedMemory(std::size_t size);
  SharedMemory(const SharedMemory&) = delete;
  ~SharedMemory();
  void* Start() const { return _start; }

 private:
  std::size_t _size;
  void* _start;
};

void WorkSideBySide(int count, const std::function<void(int)>& work);  // calls `work` with 0, 1, ...

template <class Result, class Work>
std::vector<Result> SideBySide(int count, Work work) {
  static_assert(std::is_trivially_copyable_v<Result>);
  SharedMemory shared(sizeof(Result) * static_cast<std::size_t>(count));
  auto* results = static_cast<Result*>(shared.Start());
  WorkSideBySide(count, [&](int number) { results[number] = work(number); });
  return {results, results + count};
}

}  // namespace velden
