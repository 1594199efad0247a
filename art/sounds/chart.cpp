#include "chart.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <stb/stb_image_write.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <complex>
#include <cstring>
#include <numbers>
#include <span>

#include "band/sound.h"
#include "meter.h"
#include "score_review.h"

namespace sounds {
namespace {

constexpr int Width = 1500, Bands = 200, Outline = 40;
constexpr double Pi = std::numbers::pi;
using Spectrum = std::vector<std::complex<double>>;

// What the game wrote with VELDEN_RECORD.
Sound ReadRecording(const std::string& path) {
  constexpr std::size_t Header = 44, Channels = 2;
  std::string bytes = ReadFile(path);
  Sound sound(Channels, (bytes.size() - Header) / sizeof(float) / Channels);
  const char* at = bytes.data() + Header;
  for (std::size_t i = 0; i < sound.FrameCount(); ++i)
    for (auto& channel : sound.channels) {
      std::memcpy(&channel[i], at, sizeof(float));
      at += sizeof(float);
    }
  return sound;
}

Sound Decode(const std::string& path) {
  if (path.ends_with(".wav")) return ReadRecording(path);
  OggVorbis_File file;
  if (ov_fopen(path.c_str(), &file) != 0) throw std::runtime_error("can't read " + path);
  Sound sound(ov_info(&file, 0)->channels, 0);
  if (const char* start = vorbis_comment_query(ov_comment(&file, 0), "LOOPSTART", 0))
    sound.loopStart = std::stoul(start);
  float** planes = nullptr;
  for (long count; (count = ov_read_float(&file, &planes, 4096, nullptr)) > 0;)
    for (std::size_t c = 0; c < sound.channels.size(); ++c)
      sound.channels[c].insert(sound.channels[c].end(), planes[c], planes[c] + count);
  ov_clear(&file);
  return sound;
}

void FourierTransform(Spectrum& values) {
  std::size_t half = values.size() / 2;
  if (half == 0) return;
  Spectrum halves[2];
  for (std::size_t i = 0; i < values.size(); ++i) halves[i % 2].push_back(values[i]);
  for (Spectrum& each : halves) FourierTransform(each);
  for (std::size_t i = 0; i < half; ++i) {
    auto turned = std::polar(1.0, -Pi * i / half) * halves[1][i];
    values[i] = halves[0][i] + turned;
    values[i + half] = halves[0][i] - turned;
  }
}

void DrawColumn(const std::vector<float>& samples, int x, std::span<std::uint8_t> strip) {
  std::size_t size = samples.size() > FramesIn(6) ? 4096 : 1024, middle = samples.size() * x / Width;
  Spectrum spectrum(size);
  for (std::size_t i = 0; i < size; ++i)
    if (std::size_t at = middle + i - size / 2; at < samples.size())
      spectrum[i] = samples[at] * std::pow(std::sin(Pi * i / size), 2) * 4 / size;
  FourierTransform(spectrum);
  for (int y = 0; y < Bands; ++y) {
    double hertz = 16000 * std::pow(40.0 / 16000, static_cast<double>(y) / Bands);
    double decibels = 20 * std::log10(std::abs(spectrum[std::lround(hertz * size / SampleRate)]) + 1e-9);
    strip[y * Width + x] = static_cast<std::uint8_t>(std::clamp((decibels + 75) * 4.5, 0.0, 255.0));
  }
  float peak = 0;
  for (std::size_t i = middle; i < samples.size() * (x + 1) / Width; ++i) peak = std::max(peak, std::abs(samples[i]));
  for (int y = 0; y < Outline; ++y) strip[(Bands + y) * Width + x] = Outline - y <= peak * Outline ? 255 : 60;
}

// The step from the last sample to the first, relative to the usual steps around it: if it is large, the loop clicks.
// If the loop has its own start, the player blends the two.
float Seam(const std::vector<float>& samples) {
  constexpr std::size_t Around = 100;
  auto step = [&](std::size_t i) { return std::abs(samples[(i + 1) % samples.size()] - samples[i % samples.size()]); };
  float sum = 1e-3f;
  for (std::size_t i = samples.size() - Around; i < samples.size() + Around; ++i) sum += step(i);
  return step(samples.size() - 1) * 2 * Around / sum;
}

// What the clip's score says, if it has one.
void PrintReview(const std::filesystem::path& clip) {
  std::filesystem::path score = "art/sounds/scores" / clip.stem().replace_extension(".txt");
  if (!std::filesystem::exists(score)) return;
  ScoreReview review{Score(ReadScore(score))};
  std::printf("              melody %d of %d bars, beside the effects %d %%\n", review.differentBars, review.bars,
              review.effectClashPercent);
  for (const std::string& clash : review.clashes) std::printf("              %s\n", clash.c_str());
}

}  // namespace

bool CheckLoudness(const Words& recordings) {
  bool isRight = true;
  for (const std::string& file : recordings) {
    Sound sound = Decode(file);
    MeasuredLoudness measured = Measure(sound);
    std::printf("%-16s %6.1f s  %6.2f LUFS  peak %6.2f dB%s\n", std::filesystem::path(file).stem().c_str(),
                static_cast<double>(sound.FrameCount()) / SampleRate, measured.loudness, measured.peak,
                measured.IsWithinLimits() ? "" : "  is not right");
    isRight &= measured.IsWithinLimits();
  }
  return isRight;
}

void DrawChart(const std::string& picture, const Words& files) {
  constexpr std::size_t Strip = Width * (Bands + Outline);
  std::vector<std::uint8_t> pixels(Strip * files.size());
  for (std::size_t i = 0; i < files.size(); ++i) {
    Sound sound = Decode(files[i]);
    MeasuredLoudness measured = Measure(sound);
    std::printf("%-13s %6.2f s  %5.1f LUFS  loudest %5.1f  peak %5.1f dB  ",
                std::filesystem::path(files[i]).stem().c_str(), static_cast<double>(sound.FrameCount()) / SampleRate,
                measured.loudness, sound.LoudestMoment(), measured.peak);
    if (sound.loopStart > 0)
      std::printf("loop from %.2f s\n", static_cast<double>(sound.loopStart) / SampleRate);
    else
      std::printf("seam %.1f\n", Seam(sound.channels[0]));
    PrintReview(files[i]);
    for (int x = 0; x < Width; ++x) DrawColumn(sound.channels[0], x, std::span(pixels).subspan(Strip * i, Strip));
  }
  stbi_write_png(picture.c_str(), Width, static_cast<int>(pixels.size() / Width), 1, pixels.data(), Width);
}

}  // namespace sounds
