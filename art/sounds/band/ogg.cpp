#include "ogg.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>

namespace sounds {

void OggStream::TakePages(double seconds, bool evenUnfilled) {
  for (ogg_page page; (evenUnfilled ? ogg_stream_flush : ogg_stream_pageout)(&_state, &page);) {
    std::string bytes(page.header, page.header + page.header_len);
    _pages.push_back({seconds, bytes.append(page.body, page.body + page.body_len)});
  }
}

// The first pages of all streams come before any other.
void OggStream::AddHeader(ogg_packet& packet) {
  ogg_stream_packetin(&_state, &packet);
  TakePages(_pages.empty() ? -2 : -1, /*evenUnfilled=*/true);
}

void OggStream::Add(ogg_packet& packet, double seconds) {
  ogg_stream_packetin(&_state, &packet);
  TakePages(seconds, packet.e_o_s);
}

void OggStream::AddVorbis(const Sound& sound, float quality) {
  vorbis_info info;
  vorbis_comment comment;
  vorbis_dsp_state encoder;
  vorbis_block block;
  vorbis_info_init(&info);
  vorbis_encode_init_vbr(&info, std::ssize(sound.channels), SampleRate, quality);
  vorbis_comment_init(&comment);
  if (sound.loopStart > 0) vorbis_comment_add_tag(&comment, "LOOPSTART", std::to_string(sound.loopStart).c_str());
  vorbis_analysis_init(&encoder, &info);
  vorbis_block_init(&encoder, &block);
  ogg_packet headers[3];
  vorbis_analysis_headerout(&encoder, &comment, &headers[0], &headers[1], &headers[2]);
  for (ogg_packet& header : headers) AddHeader(header);

  for (std::size_t at = 0, count = 1; count > 0; at += count) {  // an empty last piece ends the stream
    count = std::min<std::size_t>(4096, sound.FrameCount() - at);
    float** planes = vorbis_analysis_buffer(&encoder, static_cast<int>(count));
    for (const auto& channel : sound.channels) std::copy_n(channel.data() + at, count, *planes++);
    vorbis_analysis_wrote(&encoder, static_cast<int>(count));
    for (ogg_packet packet; vorbis_analysis_blockout(&encoder, &block) == 1;) {
      vorbis_analysis(&block, &packet);
      Add(packet, static_cast<double>(packet.granulepos) / SampleRate);
    }
  }
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&encoder);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
}

std::string OggStream::FileOf(const std::vector<const OggStream*>& streams) {
  std::vector<Page> pages;
  for (const OggStream* stream : streams) pages.insert(pages.end(), stream->_pages.begin(), stream->_pages.end());
  std::ranges::stable_sort(pages, {}, &Page::seconds);
  std::string bytes;
  for (const Page& page : pages) bytes += page.bytes;
  return bytes;
}

}  // namespace sounds
