// The math library beside glm, on the same data in the same run. The ratio is our time over glm's: below 1 we are
// faster.
#define GLM_FORCE_INTRINSICS
#define GLM_FORCE_DEFAULT_ALIGNED_GENTYPES
#include <benchmark/benchmark.h>

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdio>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <map>
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "cloth/math/matrix.h"

namespace {

using cloth::Matrix;
using cloth::Quaternion;

constexpr int Count = 256;  // stays in the first-level cache

// Both libraries get the same bits: glm's columns are our rows, and its quaternions lie in memory as ours do. They also
// get the same place within a page, or one would stumble over its own stores and the other would not.
template <class T>
struct Data {
  alignas(4096) T samples[Count];
  std::byte padding[2048];
  T results[Count];

  Data() {
    std::mt19937 random(1);
    std::uniform_real_distribution<float> angle(-3, 3);
    for (T& sample : samples) {
      Matrix matrix;
      matrix.SetPoseXYZ({angle(random), angle(random), angle(random)}, {angle(random), angle(random), angle(random)});
      if constexpr (sizeof(T) == sizeof(Matrix)) {
        sample = std::bit_cast<T>(matrix);
      } else {
        Quaternion rotation;
        rotation.SetFromMatrix(matrix);
        sample = std::bit_cast<T>(rotation);
      }
    }
  }
};

template <class T, class F>
void MeasureOperation(benchmark::State& state, F operation) {
  const auto data = std::make_unique<Data<T>>();
  for (auto _ : state) {
    for (int i = 0; i < Count; ++i) {
      data->results[i] = operation(data->samples[i], data->samples[(i + 1) % Count]);
    }
    benchmark::DoNotOptimize(data->results);
    benchmark::ClobberMemory();
  }
  state.SetItemsProcessed(state.iterations() * Count);
}

class RatioReporter : public benchmark::ConsoleReporter {
 public:
  RatioReporter() : ConsoleReporter(OO_Tabular) {}

  void ReportRuns(const std::vector<Run>& runs) override {
    ConsoleReporter::ReportRuns(runs);
    for (const Run& run : runs) {
      if (run.aggregate_name == "best") {
        const std::string name = run.run_name.function_name;
        times[name.substr(0, name.find('/'))][name.substr(name.find('/') + 1)] = run.GetAdjustedCPUTime();
      }
    }
  }
  void Finalize() override {
    for (auto& [operation, timeOf] : times) {
      std::printf("%-12s %.2f of glm's time\n", operation.c_str(), timeOf["ours"] / timeOf["glm"]);
    }
  }

 private:
  std::map<std::string, std::map<std::string, double>> times;
};

template <class T, class F>
void Register(const char* name, F operation) {
  benchmark::RegisterBenchmark(name, [operation](benchmark::State& state) { MeasureOperation<T>(state, operation); })
      ->MinTime(0.02)
      ->Repetitions(15)
      ->ReportAggregatesOnly()
      ->ComputeStatistics("best", [](const std::vector<double>& times) { return *std::ranges::min_element(times); });
}

}  // namespace

int main(int argc, char** argv) {
  Register<Matrix>("multiply/ours", [](const auto& a, const auto& b) { return a * b; });
  Register<glm::mat4>("multiply/glm", [](const auto& a, const auto& b) { return b * a; });
  Register<Matrix>("inverse/ours", [](const auto& a, const auto&) { return a.Inverse(); });
  Register<glm::mat4>("inverse/glm", [](const auto& a, const auto&) { return glm::inverse(a); });
  // Our only way between two rotations is the normalized blend, so it stands beside glm's slerp and beside its own
  // blend.
  Register<Quaternion>("slerp/ours", [](const auto& a, const auto& b) { return Quaternion::Lerp(a, b, 0.3f); });
  Register<glm::quat>("slerp/glm", [](const auto& a, const auto& b) { return glm::slerp(a, b, 0.3f); });
  Register<Quaternion>("blend/ours", [](const auto& a, const auto& b) { return Quaternion::Lerp(a, b, 0.3f); });
  Register<glm::quat>("blend/glm", [](const auto& a, const auto& b) {
    return glm::normalize(glm::lerp(a, glm::dot(a, b) < 0 ? -b : b, 0.3f));
  });

  benchmark::Initialize(&argc, argv);
  RatioReporter ratios;
  benchmark::RunSpecifiedBenchmarks(&ratios);
}
