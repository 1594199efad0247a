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

using Quarn::QnMatrixEx;
using Quarn::QnQuaternion;

constexpr int kCount = 256;  // stays in the first-level cache

// Both libraries get the same bits: glm's columns are our rows, and its quaternions lie in memory as ours do. They also
// get the same place within a page, or one would stumble over its own stores and the other would not.
template <class T>
struct Data {
  alignas(4096) T samples[kCount];
  std::byte apart[2048];
  T results[kCount];

  Data() {
    std::mt19937 random(1);
    std::uniform_real_distribution<float> angle(-3, 3);
    for (T& sample : samples) {
      QnMatrixEx matrix;
      matrix.setRotTransXYZ({angle(random), angle(random), angle(random)},
                            {angle(random), angle(random), angle(random)});
      if constexpr (sizeof(T) == sizeof(QnMatrixEx)) {
        sample = std::bit_cast<T>(matrix);
      } else {
        QnQuaternion rotation;
        rotation.setRotationMatrix(matrix);
        sample = std::bit_cast<T>(rotation);
      }
    }
  }
};

template <class T, class F>
void Run(benchmark::State& state, F operation) {
  const auto data = std::make_unique<Data<T>>();
  for (auto _ : state) {
    for (int i = 0; i < kCount; ++i) {
      data->results[i] = operation(data->samples[i], data->samples[(i + 1) % kCount]);
    }
    benchmark::DoNotOptimize(data->results);
    benchmark::ClobberMemory();
  }
  state.SetItemsProcessed(state.iterations() * kCount);
}

class Ratios : public benchmark::ConsoleReporter {
 public:
  Ratios() : ConsoleReporter(OO_Tabular) {}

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
    for (auto& [operation, by] : times) {
      std::printf("%-12s %.2f of glm's time\n", operation.c_str(), by["quarn"] / by["glm"]);
    }
  }

 private:
  std::map<std::string, std::map<std::string, double>> times;
};

template <class T, class F>
void Register(const char* name, F operation) {
  benchmark::RegisterBenchmark(name, [operation](benchmark::State& state) { Run<T>(state, operation); })
      ->MinTime(0.02)
      ->Repetitions(15)
      ->ReportAggregatesOnly()
      ->ComputeStatistics("best", [](const std::vector<double>& times) { return *std::ranges::min_element(times); });
}

}  // namespace

int main(int argc, char** argv) {
  Register<QnMatrixEx>("multiply/quarn", [](const auto& a, const auto& b) { return a * b; });
  Register<glm::mat4>("multiply/glm", [](const auto& a, const auto& b) { return b * a; });
  Register<QnMatrixEx>("inverse/quarn", [](const auto& a, const auto&) { return a.inverse(); });
  Register<glm::mat4>("inverse/glm", [](const auto& a, const auto&) { return glm::inverse(a); });
  // Our only way between two rotations is the normalized blend, so it stands beside glm's slerp and beside its own
  // blend.
  Register<QnQuaternion>("slerp/quarn", [](const auto& a, const auto& b) { return QnQuaternion::lerp(a, b, 0.3f); });
  Register<glm::quat>("slerp/glm", [](const auto& a, const auto& b) { return glm::slerp(a, b, 0.3f); });
  Register<QnQuaternion>("blend/quarn", [](const auto& a, const auto& b) { return QnQuaternion::lerp(a, b, 0.3f); });
  Register<glm::quat>("blend/glm", [](const auto& a, const auto& b) {
    return glm::normalize(glm::lerp(a, glm::dot(a, b) < 0 ? -b : b, 0.3f));
  });

  benchmark::Initialize(&argc, argv);
  Ratios ratios;
  benchmark::RunSpecifiedBenchmarks(&ratios);
}
