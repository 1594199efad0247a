#pragma once

namespace cloth {

// The palette of debug drawings and tool windows.
struct Color {
  float r = 0, g = 0, b = 0, a = 0;

  template <class T>
  constexpr T To() const {
    return T{r, g, b, a};
  }

  static const Color Red, Green, Blue, Pink, Magenta, Cyan, Yellow, White, Black, Gray, LightGray, DarkGray, LightGreen,
      LightBlue, LightRed, DarkGreen, DarkBlue, DarkRed, DarkOrange, DarkCyan, Orange, DeepPink, SkyBlue, RoyalBlue,
      MidnightBlue, Indigo, Navy, Brown, Crimson, ForestGreen, SeaGreen, SysWindow, Sys3DFace, Sys3DHiLight,
      Sys3DDkShadow, Sys3DLight, Sys3DShadow, SysHighLight, SysHighLightText, SysWindowFrame, SysWindowText,
      SysWorkSpace, SysBtnText, SysGrayText, SysActiveCaptionLT, SysActiveCaptionRT, SysActiveCaptionLB,
      SysActiveCaptionRB, SysInActiveCaptionLT, SysInActiveCaptionRT, SysInActiveCaptionLB, SysInActiveCaptionRB,
      SysToolTip, SysToolTipText, SysBody;
};

namespace Colors {
constexpr Color Of255(int r, int g, int b, int a = 255) {
  return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
          static_cast<float>(a) / 255};
}
}  // namespace Colors

inline constexpr Color Color::Red = Colors::Of255(255, 0, 0);
inline constexpr Color Color::Green = Colors::Of255(0, 255, 0);
inline constexpr Color Color::Blue = Colors::Of255(0, 0, 255);
inline constexpr Color Color::Pink = Colors::Of255(255, 0, 255);
inline constexpr Color Color::Magenta = Colors::Of255(255, 0, 255);
inline constexpr Color Color::Cyan = Colors::Of255(0, 255, 255);
inline constexpr Color Color::Yellow = Colors::Of255(255, 255, 0);
inline constexpr Color Color::White = Colors::Of255(255, 255, 255);
inline constexpr Color Color::Black = Colors::Of255(0, 0, 0);
inline constexpr Color Color::Gray = Colors::Of255(128, 128, 128);
inline constexpr Color Color::LightGray = Colors::Of255(192, 192, 192);
inline constexpr Color Color::DarkGray = Colors::Of255(64, 64, 64);
inline constexpr Color Color::LightGreen = Colors::Of255(64, 255, 64);
inline constexpr Color Color::LightBlue = Colors::Of255(64, 64, 255);
inline constexpr Color Color::LightRed = Colors::Of255(255, 64, 64);
inline constexpr Color Color::DarkGreen = Colors::Of255(0, 100, 0);
inline constexpr Color Color::DarkBlue = Colors::Of255(0, 0, 139);
inline constexpr Color Color::DarkRed = Colors::Of255(139, 0, 0);
inline constexpr Color Color::DarkOrange = Colors::Of255(255, 140, 0);
inline constexpr Color Color::DarkCyan = Colors::Of255(0, 139, 139);
inline constexpr Color Color::Orange = Colors::Of255(255, 165, 0);
inline constexpr Color Color::DeepPink = Colors::Of255(255, 20, 147);
inline constexpr Color Color::SkyBlue = Colors::Of255(135, 206, 235);
inline constexpr Color Color::RoyalBlue = Colors::Of255(65, 105, 225);
inline constexpr Color Color::MidnightBlue = Colors::Of255(25, 25, 112);
inline constexpr Color Color::Indigo = Colors::Of255(75, 0, 130);
inline constexpr Color Color::Navy = Colors::Of255(0, 0, 128);
inline constexpr Color Color::Brown = Colors::Of255(165, 42, 42);
inline constexpr Color Color::Crimson = Colors::Of255(220, 20, 60);
inline constexpr Color Color::ForestGreen = Colors::Of255(34, 139, 34);
inline constexpr Color Color::SeaGreen = Colors::Of255(46, 139, 87);
inline constexpr Color Color::SysWindow = Colors::Of255(12, 12, 12, 192);
inline constexpr Color Color::Sys3DFace = Colors::Of255(65, 80, 103, 188);
inline constexpr Color Color::Sys3DHiLight = Colors::Of255(74, 77, 114, 224);
inline constexpr Color Color::Sys3DDkShadow = Colors::Of255(10, 10, 10, 224);
inline constexpr Color Color::Sys3DLight = Colors::Of255(107, 107, 107, 224);
inline constexpr Color Color::Sys3DShadow = Colors::Of255(16, 17, 24, 224);
inline constexpr Color Color::SysHighLight = Colors::Of255(0, 17, 255, 64);
inline constexpr Color Color::SysHighLightText = Colors::Of255(0, 203, 255, 224);
inline constexpr Color Color::SysWindowFrame = Colors::Of255(49, 48, 81, 224);
inline constexpr Color Color::SysWindowText = Colors::Of255(224, 224, 224, 236);
inline constexpr Color Color::SysWorkSpace = Colors::Of255(12, 12, 12, 240);
inline constexpr Color Color::SysBtnText = Colors::Of255(0, 227, 255, 224);
inline constexpr Color Color::SysGrayText = Colors::Of255(160, 160, 160, 224);
inline constexpr Color Color::SysActiveCaptionLT = Colors::Of255(94, 129, 216, 240);
inline constexpr Color Color::SysActiveCaptionRT = Colors::Of255(139, 151, 255, 240);
inline constexpr Color Color::SysActiveCaptionLB = Colors::Of255(0, 0, 0, 240);
inline constexpr Color Color::SysActiveCaptionRB = Colors::Of255(0, 0, 0, 240);
inline constexpr Color Color::SysInActiveCaptionLT = Colors::Of255(48, 48, 48, 240);
inline constexpr Color Color::SysInActiveCaptionRT = Colors::Of255(48, 48, 48, 240);
inline constexpr Color Color::SysInActiveCaptionLB = Colors::Of255(0, 0, 0, 240);
inline constexpr Color Color::SysInActiveCaptionRB = Colors::Of255(0, 0, 0, 240);
inline constexpr Color Color::SysToolTip = Colors::Of255(239, 229, 191, 224);
inline constexpr Color Color::SysToolTipText = Colors::Of255(0, 0, 0, 224);
inline constexpr Color Color::SysBody = Colors::Of255(35, 35, 35, 219);

}  // namespace cloth
