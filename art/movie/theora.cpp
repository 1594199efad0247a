#include "theora.h"

namespace movie {

constexpr int FrameWidth = (Width + 15) / 16 * 16;  // whole blocks
static_assert(Height % 16 == 0);

Planes::Planes(const Picture& picture) {
  auto add = [](std::vector<unsigned char>& plane, const Picture& from, int width, vec3 weights, float zero) {
    plane.resize(width * from.height);
    for (int y = 0; y < from.height; ++y)
      for (int x = 0; x < from.width; ++x)
        plane[y * width + x] = zero + .5f + dot(weights, clamp(vec3(from.pixels[y * from.width + x]), 0.f, 1.f));
  };
  Picture half = picture.Halved();
  add(bytes[0], picture, FrameWidth, {65.481f, 128.553f, 24.966f}, 16);
  add(bytes[1], half, FrameWidth / 2, {-37.797f, -74.203f, 112}, 128);
  add(bytes[2], half, FrameWidth / 2, {112, -93.786f, -18.214f}, 128);
}

TheoraWriter::TheoraWriter(sounds::OggStream& stream) : _stream(stream) {
  th_info info;
  th_info_init(&info);
  info.frame_width = FrameWidth;
  info.pic_width = Width;
  info.frame_height = info.pic_height = Height;
  info.fps_numerator = FramesPerSecond;
  info.fps_denominator = info.aspect_numerator = info.aspect_denominator = 1;
  info.pixel_fmt = TH_PF_420;
  info.quality = 42;  // of 63
  _encoder = th_encode_alloc(&info);
  if (!_encoder) throw std::runtime_error("Theora refuses the film's format");
  int speed = 2;  // no search for motion: faster, but the file is larger
  th_encode_ctl(_encoder, TH_ENCCTL_SET_SPLEVEL, &speed, sizeof speed);
  th_comment comment;
  th_comment_init(&comment);
  for (ogg_packet packet; th_encode_flushheader(_encoder, &comment, &packet) > 0;) stream.AddHeader(packet);
}

void TheoraWriter::Add(Planes planes, bool isLast) {
  th_ycbcr_buffer buffer;
  for (int i = 0; i < 3; ++i) {
    int width = i ? FrameWidth / 2 : FrameWidth;
    buffer[i] = {.width = width, .height = i ? Height / 2 : Height, .stride = width, .data = planes.bytes[i].data()};
  }
  if (th_encode_ycbcr_in(_encoder, buffer) != 0) throw std::runtime_error("Theora refuses a picture");
  for (ogg_packet packet; th_encode_packetout(_encoder, isLast, &packet) > 0;)
    _stream.Add(packet, th_granule_time(_encoder, packet.granulepos));
}

}  // namespace movie
