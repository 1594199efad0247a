#pragma once

namespace Quarn {

// The palette of debug drawings and tool windows.
struct QnColor {
  float r = 0, g = 0, b = 0, a = 0;

  template <class T>
  constexpr T ToNative() const {
    return T{r, g, b, a};
  }

  static const QnColor Red, Green, Blue, Pink, Magenta, Cyan, Yellow, White, Black, Gray, LtGray, DkGray, LightGreen,
      LightBlue, LightRed, DarkGreen, DarkBlue, DarkRed, DarkOrange, DarkCyan, Orange, DeepPink, SkyBlue, RoyalBlue,
      MidnightBlue, Indigo, Navy, Brown, Crimson, ForestGreen, SeaGreen, SysWindow, Sys3DFace, Sys3DHiLight,
      Sys3DDkShadow, Sys3DLight, Sys3DShadow, SysHighLight, SysHighLightText, SysWindowFrame, SysWindowText,
      SysWorkSpace, SysBtnText, SysGrayText, SysActiveCaptionLT, SysActiveCaptionRT, SysActiveCaptionLB,
      SysActiveCaptionRB, SysInActiveCaptionLT, SysInActiveCaptionRT, SysInActiveCaptionLB, SysInActiveCaptionRB,
      SysToolTip, SysToolTipText, SysBody;
};

namespace Colors {
constexpr QnColor Of255(int r, int g, int b, int a = 255) {
  return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
          static_cast<float>(a) / 255};
}
}  // namespace Colors

inline constexpr QnColor QnColor::Red = Colors::Of255(255, 0, 0);
inline constexpr QnColor QnColor::Green = Colors::Of255(0, 255, 0);
inline constexpr QnColor QnColor::Blue = Colors::Of255(0, 0, 255);
inline constexpr QnColor QnColor::Pink = Colors::Of255(255, 0, 255);
inline constexpr QnColor QnColor::Magenta = Colors::Of255(255, 0, 255);
inline constexpr QnColor QnColor::Cyan = Colors::Of255(0, 255, 255);
inline constexpr QnColor QnColor::Yellow = Colors::Of255(255, 255, 0);
inline constexpr QnColor QnColor::White = Colors::Of255(255, 255, 255);
inline constexpr QnColor QnColor::Black = Colors::Of255(0, 0, 0);
inline constexpr QnColor QnColor::Gray = Colors::Of255(128, 128, 128);
inline constexpr QnColor QnColor::LtGray = Colors::Of255(192, 192, 192);
inline constexpr QnColor QnColor::DkGray = Colors::Of255(64, 64, 64);
inline constexpr QnColor QnColor::LightGreen = Colors::Of255(64, 255, 64);
inline constexpr QnColor QnColor::LightBlue = Colors::Of255(64, 64, 255);
inline constexpr QnColor QnColor::LightRed = Colors::Of255(255, 64, 64);
inline constexpr QnColor QnColor::DarkGreen = Colors::Of255(0, 100, 0);
inline constexpr QnColor QnColor::DarkBlue = Colors::Of255(0, 0, 139);
inline constexpr QnColor QnColor::DarkRed = Colors::Of255(139, 0, 0);
inline constexpr QnColor QnColor::DarkOrange = Colors::Of255(255, 140, 0);
inline constexpr QnColor QnColor::DarkCyan = Colors::Of255(0, 139, 139);
inline constexpr QnColor QnColor::Orange = Colors::Of255(255, 165, 0);
inline constexpr QnColor QnColor::DeepPink = Colors::Of255(255, 20, 147);
inline constexpr QnColor QnColor::SkyBlue = Colors::Of255(135, 206, 235);
inline constexpr QnColor QnColor::RoyalBlue = Colors::Of255(65, 105, 225);
inline constexpr QnColor QnColor::MidnightBlue = Colors::Of255(25, 25, 112);
inline constexpr QnColor QnColor::Indigo = Colors::Of255(75, 0, 130);
inline constexpr QnColor QnColor::Navy = Colors::Of255(0, 0, 128);
inline constexpr QnColor QnColor::Brown = Colors::Of255(165, 42, 42);
inline constexpr QnColor QnColor::Crimson = Colors::Of255(220, 20, 60);
inline constexpr QnColor QnColor::ForestGreen = Colors::Of255(34, 139, 34);
inline constexpr QnColor QnColor::SeaGreen = Colors::Of255(46, 139, 87);
inline constexpr QnColor QnColor::SysWindow = Colors::Of255(12, 12, 12, 192);
inline constexpr QnColor QnColor::Sys3DFace = Colors::Of255(65, 80, 103, 188);
inline constexpr QnColor QnColor::Sys3DHiLight = Colors::Of255(74, 77, 114, 224);
inline constexpr QnColor QnColor::Sys3DDkShadow = Colors::Of255(10, 10, 10, 224);
inline constexpr QnColor QnColor::Sys3DLight = Colors::Of255(107, 107, 107, 224);
inline constexpr QnColor QnColor::Sys3DShadow = Colors::Of255(16, 17, 24, 224);
inline constexpr QnColor QnColor::SysHighLight = Colors::Of255(0, 17, 255, 64);
inline constexpr QnColor QnColor::SysHighLightText = Colors::Of255(0, 203, 255, 224);
inline constexpr QnColor QnColor::SysWindowFrame = Colors::Of255(49, 48, 81, 224);
inline constexpr QnColor QnColor::SysWindowText = Colors::Of255(224, 224, 224, 236);
inline constexpr QnColor QnColor::SysWorkSpace = Colors::Of255(12, 12, 12, 240);
inline constexpr QnColor QnColor::SysBtnText = Colors::Of255(0, 227, 255, 224);
inline constexpr QnColor QnColor::SysGrayText = Colors::Of255(160, 160, 160, 224);
inline constexpr QnColor QnColor::SysActiveCaptionLT = Colors::Of255(94, 129, 216, 240);
inline constexpr QnColor QnColor::SysActiveCaptionRT = Colors::Of255(139, 151, 255, 240);
inline constexpr QnColor QnColor::SysActiveCaptionLB = Colors::Of255(0, 0, 0, 240);
inline constexpr QnColor QnColor::SysActiveCaptionRB = Colors::Of255(0, 0, 0, 240);
inline constexpr QnColor QnColor::SysInActiveCaptionLT = Colors::Of255(48, 48, 48, 240);
inline constexpr QnColor QnColor::SysInActiveCaptionRT = Colors::Of255(48, 48, 48, 240);
inline constexpr QnColor QnColor::SysInActiveCaptionLB = Colors::Of255(0, 0, 0, 240);
inline constexpr QnColor QnColor::SysInActiveCaptionRB = Colors::Of255(0, 0, 0, 240);
inline constexpr QnColor QnColor::SysToolTip = Colors::Of255(239, 229, 191, 224);
inline constexpr QnColor QnColor::SysToolTipText = Colors::Of255(0, 0, 0, 224);
inline constexpr QnColor QnColor::SysBody = Colors::Of255(35, 35, 35, 219);

}  // namespace Quarn
