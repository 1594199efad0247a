#include "score_review.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <tuple>

namespace sounds {
namespace {

constexpr int EffectClasses[] = {0, 2, 4, 7, 9};  // the five-tone scale on C

bool AreHalfStepApart(int one, int other) { return (one - other + 144) % 12 == 1 || (other - one + 144) % 12 == 1; }

bool Has(const Harmony& harmony, int key) { return std::ranges::count(harmony.classes, key % 12) > 0; }

using Bar = std::vector<std::tuple<long, long, int>>;  // starts and lengths in hundredths of a beat

Bar MelodyOf(const Score& score, double start) {
  Bar melody;
  float loudest = -100;
  for (auto& [name, part] : score.parts) {
    if (part.program >= Part::Drums || part.level <= loudest) continue;
    Bar bar;
    for (const Note& note : part.notes)
      if (note.start > start - 0.01 && note.start < start + score.beatsInBar - 0.01)
        bar.emplace_back(std::lround((note.start - start) * 100), std::lround(note.length * 100), note.key);
    if (bar.empty()) continue;
    melody = std::move(bar);
    loudest = part.level;
  }
  return melody;
}

struct Sounding {
  const std::string* part;
  Note note;
};

std::string Describe(const Sounding& sounding) {
  constexpr const char* Names[] = {"C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"};
  int key = sounding.note.key;
  return *sounding.part + ' ' + Names[key % 12] + std::to_string(key / 12 - 1);
}

}  // namespace

ScoreReview::ScoreReview(const Score& score) {
  std::set<Bar> different;
  for (double start = 0; start < score.beats - 0.01; start += score.beatsInBar, ++bars)
    different.insert(MelodyOf(score, start));
  differentBars = static_cast<int>(different.size());

  double sum = 0;
  for (std::size_t i = 0; i < score.harmonies.size(); ++i) {
    const Harmony& harmony = score.harmonies[i];
    double end = i + 1 < score.harmonies.size() ? score.harmonies[i + 1].start : score.beats;
    for (int effect : EffectClasses)
      if (!Has(harmony, effect) &&
          std::ranges::any_of(harmony.classes, [&](int c) { return AreHalfStepApart(c, effect); }))
        sum += end - harmony.start;
  }
  effectClashPercent = static_cast<int>(std::lround(sum * 100 / std::size(EffectClasses) / score.beats));

  std::vector<Sounding> all;
  for (auto& [name, part] : score.parts)
    if (part.program < Part::Drums)
      for (const Note& note : part.notes) all.push_back({&name, note});
  std::ranges::sort(all, {}, [](const Sounding& sounding) { return sounding.note.start; });
  const double shortest = 0.4 * score.tempo / 60;  // shorter ones pass
  for (std::size_t i = 0; i < all.size(); ++i) {
    const Note& first = all[i].note;
    for (std::size_t j = i + 1; j < all.size() && all[j].note.start < first.start + first.length - shortest; ++j) {
      const Note& second = all[j].note;
      double together = std::min(first.start + first.length, second.start + second.length) - second.start;
      if (together < shortest - 0.01 || !AreHalfStepApart(first.key, second.key)) continue;
      auto after = std::ranges::upper_bound(score.harmonies, second.start + 0.01, {}, &Harmony::start);
      if (after != score.harmonies.begin() && Has(after[-1], first.key) && Has(after[-1], second.key)) continue;
      clashes.push_back("bar " + std::to_string(static_cast<int>(second.start / score.beatsInBar + 0.01) + 1) + ": " +
                        Describe(all[i]) + " and " + Describe(all[j]));
    }
  }
}

}  // namespace sounds
