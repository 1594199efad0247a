#include "motion.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <set>
#include <sstream>
#include <stdexcept>

namespace figures {
namespace {

constexpr float FramesPerSecond = 30;
const std::set<std::string> PairedChannels{"hand", "hold", "foot", "sole", "paw", "palm", "ear", "wing", "claw"};
const std::set<std::string> SingleChannels{"root", "spin", "hips", "turn", "chest", "head",  "crouch", "squash", "free",
                                           "grip", "cape", "hair", "tail", "jaw",   "still", "eyes",   "mouth"};
const std::map<std::string, Motion::Ease> Eases{{"in", Motion::Ease::IN},
                                                {"out", Motion::Ease::OUT},
                                                {"back", Motion::Ease::OVERSHOOT},
                                                {"even", Motion::Ease::EVEN}};

float Eased(Motion::Ease ease, float t) {
  float rest = 1 - t;
  switch (ease) {
    case Motion::Ease::IN:
      return t * t;
    case Motion::Ease::OUT:
      return 1 - rest * rest;
    case Motion::Ease::OVERSHOOT:
      return 1 - 2.7f * rest * rest * rest + 1.7f * rest * rest;
    case Motion::Ease::EVEN:
      return t;
    default:
      return smoothstep(0.f, 1.f, t);
  }
}

// Up to three numbers; those left out are zero.
vec3 TakeNumbers(const std::vector<std::string>& words, size_t& at) {
  vec3 numbers{};
  for (int i = 0; i < 3 && at < words.size() && words[at].find_first_not_of("-.0123456789") == std::string::npos; ++i)
    numbers[i] = std::stof(words[at++]);
  return numbers;
}

// "hand" stands for "hand.l" and "hand.r".
std::vector<std::string> ChannelsNamed(const std::string& word) {
  if (PairedChannels.contains(word)) return {word + ".l", word + ".r"};
  bool isSide =
      (word.ends_with(".l") || word.ends_with(".r")) && PairedChannels.contains(word.substr(0, word.size() - 2));
  if (!isSide && !SingleChannels.contains(word)) throw std::runtime_error("no channel \"" + word + "\"");
  return {word};
}

std::string WithVariant(std::string word, const std::string& variant) {
  if (size_t at = word.find('$'); at != word.npos) word.replace(at, 1, variant);
  return word;
}

}  // namespace

vec3 ValueOf(const Pose& pose, const std::string& name) {
  auto found = pose.find(name);
  return found == pose.end() ? vec3(0) : found->second;
}

Pose Motion::At(float time) const {
  time = loops ? mod(time, seconds) : clamp(time, 0.f, seconds);
  auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  Pose pose = std::prev(next)->pose;
  if (next != keys.end()) {
    const Key& last = *std::prev(next);
    float part = Eased(next->ease, (time - last.time) / (next->time - last.time));
    for (auto& [name, value] : next->pose) pose.try_emplace(name);
    for (auto& [name, value] : pose) {
      bool isCell = name == "eyes" || name == "mouth";
      value = mix(value, ValueOf(next->pose, name), isCell ? step(.4f, part) : part);
    }
  }
  for (const Sway& sway : sways) {
    float fade = loops ? 1 : smoothstep(0.f, .15f, min(time - sway.from, sway.to - time));
    pose[sway.channel] +=
        sway.amplitude * fade * sin(2 * Pi * (sway.cycles * (time - sway.from) / (sway.to - sway.from) - sway.phase));
  }
  for (float blink : blinks)
    if (abs(time - blink) < .09f && pose["eyes"].x < 3) pose["eyes"].y = abs(time - blink) < .045f ? 2 : 1;
  return pose;
}

void MotionScript::Read(const std::filesystem::path& file) {
  std::ifstream text(file);
  if (!text) throw std::runtime_error("can't read " + file.string());
  Words variants;
  std::vector<std::pair<Words*, std::string>> open;  // the definitions that the next words go to
  for (std::string line; std::getline(text, line);) {
    std::istringstream stream(line.substr(0, line.find('#')));
    Words words{std::istream_iterator<std::string>(stream), {}};
    if (words.empty()) continue;
    if (words[0] == "each") {
      variants.assign(words.begin() + 1, words.end());
      continue;
    }
    if (words[0] == "pose" || words[0] == "clip") {
      open.clear();
      for (const std::string& variant : words.at(1).find('$') == line.npos ? Words{""} : variants)
        open.emplace_back(&((words[0] == "pose" ? _poses : _clips)[WithVariant(words[1], variant)] = {}), variant);
      words.erase(words.begin(), words.begin() + 2);
    }
    for (auto& [definition, variant] : open)
      for (const std::string& word : words) definition->push_back(WithVariant(word, variant));
  }
}

void MotionScript::TakeChange(Pose& pose, const Words& words, size_t& at) const {
  const std::string& word = words[at++];
  if (word[0] == '=') pose.clear();
  if (word[0] == '=' || word[0] == '+') {
    if (!_poses.contains(word.substr(1))) throw std::runtime_error("no pose \"" + word.substr(1) + "\"");
    const Words& named = _poses.at(word.substr(1));
    for (size_t i = 0; i < named.size();) TakeChange(pose, named, i);
    return;
  }
  vec3 value = TakeNumbers(words, at);
  for (const std::string& channel : ChannelsNamed(word)) pose[channel] = value;
}

Pose MotionScript::PoseOf(const std::string& name) const {
  Pose pose;
  size_t at = 0;
  TakeChange(pose, {"=" + name}, at);
  return pose;
}

Motion MotionScript::MotionOf(const std::string& clip) const try {
  const Words& words = _clips.at(clip);
  size_t at = 0;
  Motion motion;
  motion.seconds = TakeNumbers(words, at).x;
  motion.keys.push_back({0, {}, {}});
  auto takes = [&](const char* word) {
    bool isNext = at < words.size() && words[at] == word;
    at += isNext;
    return isNext;
  };
  while (at < words.size()) {
    if (takes("loop")) {
      motion.loops = true;
    } else if (takes("blink")) {
      motion.blinks.push_back(TakeNumbers(words, at).x);
    } else if (takes("at")) {
      Motion::Key key{TakeNumbers(words, at).x, {}, motion.keys.back().pose};
      if (key.time <= motion.keys.back().time || key.time > motion.seconds)
        throw std::runtime_error("a key is out of order");
      if (at < words.size() && Eases.contains(words[at])) key.ease = Eases.at(words[at++]);
      motion.keys.push_back(key);
    } else if (takes("sway")) {
      auto channels = ChannelsNamed(words.at(at++));
      vec3 amplitude = TakeNumbers(words, at), rhythm = takes("times") ? TakeNumbers(words, at) : vec3(1, 0, 0);
      vec3 span = takes("during") ? TakeNumbers(words, at) : vec3(0, motion.seconds, 0);
      for (auto& channel : channels) motion.sways.push_back({channel, amplitude, rhythm.x, rhythm.y, span.x, span.y});
    } else {
      TakeChange(motion.keys.back().pose, words, at);
    }
  }
  if (motion.loops && motion.keys.back().time < motion.seconds)
    motion.keys.push_back({motion.seconds, {}, motion.keys[0].pose});
  return motion;
} catch (const std::exception& error) {
  throw std::runtime_error("clip " + clip + ": " + error.what());
}

std::vector<Clip> MotionScript::Bake(const Model& model) const {
  // The clip "always" is added to all others: repeated a whole number of times, and weakened by the channel "still".
  Motion always =
      _clips.contains("always") ? MotionOf("always") : Motion{.seconds = 1, .loops = true, .keys = {{0, {}, {}}}};
  std::vector<Clip> clips;
  for (auto& [name, words] : _clips) {
    if (name == "always") continue;
    Motion motion = MotionOf(name);
    float rate = max(round(motion.seconds / always.seconds), 1.f) * always.seconds / motion.seconds;
    auto poseAt = [&](float time) {
      Pose pose = motion.At(time);
      float weight = 1 - ValueOf(pose, "still").x;
      for (auto& [channel, value] : always.At(time * rate)) pose[channel] += value * weight;
      return pose;
    };
    Clip clip{name, motion.seconds, {}};
    int last = round(motion.seconds * FramesPerSecond);
    for (int frame = 0; frame <= last; ++frame) {
      float time = motion.seconds * frame / last;
      BonePlacements bones = PlaceBones(model, [&](float ago) { return poseAt(time - ago); });
      for (size_t i = 0; frame > 0 && i < bones.size(); ++i)
        if (dot(bones[i].turn, clip.frames.back()[i].turn) < 0) bones[i].turn = -bones[i].turn;
      clip.frames.push_back(bones);
    }
    clips.push_back(clip);
  }
  return clips;
}

}  // namespace figures
