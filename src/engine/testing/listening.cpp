#include "engine/testing/listening.h"

#include <vorbis/vorbisenc.h>

#include <cmath>
#include <numbers>

#include "engine/audio/audio_system.h"
#include "engine/objects/world.h"
#include "engine/platform/worker.h"

namespace velden {

static constexpr int ListeningRate = AudioSystem::LoopbackSampleRate;

std::vector<float> Tone(float hertz, double seconds, int channels) {
  std::vector<float> samples(static_cast<std::size_t>(std::lround(seconds * ListeningRate)) * channels);
  for (std::size_t i = 0; i < samples.size(); ++i) {
    std::size_t frame = i / channels;
    samples[i] = static_cast<float>(std::sin(2 * std::numbers::pi * hertz * frame / ListeningRate) / 2);
  }
  return samples;
}

Ref<AudioClip> ToneClip(float hertz, double seconds, int channels) {
  return AudioClip::Create("tone", channels, ListeningRate, Tone(hertz, seconds, channels));
}

std::string EncodeOgg(const std::vector<float>& samples, int channels, const char* loopStart) {
  vorbis_info info;
  vorbis_comment comment;
  vorbis_dsp_state encoder;
  vorbis_block block;
  ogg_stream_state stream;
  vorbis_info_init(&info);
  vorbis_encode_init_vbr(&info, channels, ListeningRate, 0.3f);
  vorbis_comment_init(&comment);
  if (loopStart) vorbis_comment_add_tag(&comment, "LOOPSTART", loopStart);
  vorbis_analysis_init(&encoder, &info);
  vorbis_block_init(&encoder, &block);
  ogg_stream_init(&stream, 1);

  std::string bytes;
  auto flush = [&] {
    for (ogg_page page; ogg_stream_flush(&stream, &page);) {
      bytes.append(page.header, page.header + page.header_len);
      bytes.append(page.body, page.body + page.body_len);
    }
  };
  ogg_packet headers[3];
  vorbis_analysis_headerout(&encoder, &comment, &headers[0], &headers[1], &headers[2]);
  for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
  flush();
  for (std::size_t at = 0, count = 1; count > 0; at += count * channels) {  // an empty last piece ends the stream
    count = std::min<std::size_t>(ListeningRate / 2, (samples.size() - at) / channels);
    float** planes = vorbis_analysis_buffer(&encoder, static_cast<int>(count));
    for (std::size_t i = 0; i < count * channels; ++i) planes[i % channels][i / channels] = samples[at + i];
    vorbis_analysis_wrote(&encoder, static_cast<int>(count));
    for (ogg_packet packet; vorbis_analysis_blockout(&encoder, &block) == 1;) {
      vorbis_analysis(&block, &packet);
      ogg_stream_packetin(&stream, &packet);
    }
    flush();
  }
  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&encoder);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  return bytes;
}

float Heard::Level(int channel) const {
  double sum = 0;
  for (std::size_t i = channel; i < samples.size(); i += 2) sum += samples[i] * samples[i];
  return static_cast<float>(std::sqrt(sum * 2 / samples.size()));
}

float Heard::Hertz() const {
  int rises = 0;
  for (std::size_t i = 2; i < samples.size(); i += 2) rises += samples[i - 2] < 0 && samples[i] >= 0;
  return static_cast<float>(rises) * ListeningRate * 2 / samples.size();
}

Heard Listen(double seconds) {
  Heard heard;
  for (long frames = std::lround(seconds * 60); frames > 0; --frames) {
    World::Current().Frame(1 / 60.0);
    Worker::WaitForAll();
    std::vector<float> rendered = AudioSystem::Render(ListeningRate / 60);
    heard.samples.insert(heard.samples.end(), rendered.begin(), rendered.end());
  }
  return heard;
}

}  // namespace velden
