#include "engine/video/theora_reader.h"

#include <theora/theoradec.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>

namespace velden {
namespace {

constexpr int TheoraHeaders = 3;

// The packets of a file's first Theora stream.
class TheoraPackets {
 public:
  explicit TheoraPackets(std::string_view bytes) : _rest(bytes) { ogg_sync_init(&_sync); }
  TheoraPackets(const TheoraPackets&) = delete;
  ~TheoraPackets() {
    ogg_stream_clear(&_stream);
    ogg_sync_clear(&_sync);
  }

  bool Next(ogg_packet& packet) {
    for (ogg_page page;;) {
      int result = _isFound ? ogg_stream_packetout(&_stream, &packet) : 0;
      if (result < 0) throw std::runtime_error("a part of the film is missing");
      if (result > 0) return true;
      if (!NextPage(page)) return false;
      std::string_view body(reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len));
      if (!_isFound && body.starts_with("\x80theora"))
        _isFound = ogg_stream_init(&_stream, ogg_page_serialno(&page)) == 0;
      if (_isFound) ogg_stream_pagein(&_stream, &page);  // refuses the pages of other streams
    }
  }

 private:
  bool NextPage(ogg_page& page) {
    constexpr std::size_t Piece = 64 << 10;
    while (ogg_sync_pageout(&_sync, &page) != 1) {
      if (_rest.empty()) return false;
      std::size_t size = _rest.copy(ogg_sync_buffer(&_sync, Piece), Piece);
      ogg_sync_wrote(&_sync, static_cast<long>(size));
      _rest.remove_prefix(size);
    }
    return true;
  }

  std::string_view _rest;
  ogg_sync_state _sync{};
  ogg_stream_state _stream{};
  bool _isFound = false;
};

// Converts the colors by ITU-R BT.601.
std::vector<std::uint8_t> ColorsOf(const th_ycbcr_buffer& planes, const th_info& info) {
  int across = planes[1].width < planes[0].width, down = planes[1].height < planes[0].height;  // 1: color at half size
  int left = static_cast<int>(info.pic_x), right = left + static_cast<int>(info.pic_width);
  int top = static_cast<int>(info.pic_y), bottom = top + static_cast<int>(info.pic_height);
  auto byte = [](int value) { return static_cast<std::uint8_t>(std::clamp(value >> 8, 0, 255)); };
  std::vector<std::uint8_t> pixels(std::size_t{info.pic_width} * info.pic_height * 4);
  std::uint8_t* to = pixels.data();
  for (int y = bottom - 1; y >= top; --y) {
    const std::uint8_t* lights = planes[0].data + y * planes[0].stride;
    const std::uint8_t* blues = planes[1].data + (y >> down) * planes[1].stride;
    const std::uint8_t* reds = planes[2].data + (y >> down) * planes[2].stride;
    for (int x = left; x < right; ++x, to += 4) {
      int light = 298 * (lights[x] - 16) + 128, blue = blues[x >> across] - 128, red = reds[x >> across] - 128;
      to[0] = byte(light + 409 * red);
      to[1] = byte(light - 100 * blue - 208 * red);
      to[2] = byte(light + 516 * blue);
      to[3] = 255;
    }
  }
  return pixels;
}

}  // namespace

struct TheoraReader::Decoder {
  explicit Decoder(std::shared_ptr<const std::string> file) : bytes(std::move(file)), packets(*bytes) {
    th_info_init(&info);
    th_comment_init(&comment);
  }
  ~Decoder() {
    th_decode_free(context);
    th_setup_free(setup);
    th_comment_clear(&comment);
    th_info_clear(&info);
  }

  std::shared_ptr<const std::string> bytes;
  TheoraPackets packets;
  th_info info;
  th_comment comment;
  th_setup_info* setup = nullptr;
  th_dec_ctx* context = nullptr;
};

TheoraReader::TheoraReader(std::shared_ptr<const std::string> bytes) {
  if (bytes->size() > MaxBytes) throw std::runtime_error("the film's file is too large");
  _decoder = std::make_unique<Decoder>(bytes);
  th_info& info = _decoder->info;
  ogg_packet packet;
  for (int i = 0; i < TheoraHeaders; ++i)
    if (!_decoder->packets.Next(packet) ||
        th_decode_headerin(&info, &_decoder->comment, &_decoder->setup, &packet) <= 0)
      throw std::runtime_error("this is no Ogg Theora");

  if (info.frame_width > MaxSide || info.frame_height > MaxSide || info.pic_width == 0 || info.pic_height == 0)
    throw std::runtime_error("the film's size is absurd");
  width = static_cast<int>(info.pic_width);
  height = static_cast<int>(info.pic_height);
  picturesPerSecond = static_cast<double>(info.fps_numerator) / info.fps_denominator;
  if (!(picturesPerSecond >= 1 && picturesPerSecond <= MaxRate)) throw std::runtime_error("the film's speed is absurd");

  pictureCount = -TheoraHeaders;
  bool hasEnd = false;
  for (TheoraPackets all(*bytes); !hasEnd && all.Next(packet); hasEnd = packet.e_o_s)
    if (++pictureCount > picturesPerSecond * MaxSeconds) throw std::runtime_error("the film's length is absurd");
  if (!hasEnd || pictureCount <= 0) throw std::runtime_error("the film is cut off");
  _decoder->context = th_decode_alloc(&info, _decoder->setup);
  if (!_decoder->context) throw std::runtime_error("the film's headers are broken");
}

TheoraReader::~TheoraReader() = default;

std::vector<std::uint8_t> TheoraReader::Read(int picture) {
  for (ogg_packet packet; _next <= picture; ++_next)
    if (!_decoder->packets.Next(packet) || th_decode_packetin(_decoder->context, &packet, nullptr) < 0)
      throw std::runtime_error("a picture of the film is broken");
  th_ycbcr_buffer planes;
  th_decode_ycbcr_out(_decoder->context, planes);
  return ColorsOf(planes, _decoder->info);
}

}  // namespace velden
