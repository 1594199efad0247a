// The battle's banners, titles, wipes and fades. Its template is UI/Battle/Prefab/BattleCalls.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class FieldBanner;
class BannerCanvas;

class BattleBanners : public ScreenPart<BattleBanners> {
 public:
  enum class BossEnd { FALLS, IS_SLAIN, ESCAPES, ESCAPES_IN_THE_DARK };
  static BossEnd EndOfBoss();  // of a disaster; its quest decides

  void On(const cue::TurnAnnouncement& turn);
  void On(const cue::Timeline& timeline);
  void On(const cue::Moment& moment);
  void On(const cue::ActionMoment& moment);

  void Init() override;
  bool IsBusy(Lane lane) const override;
  void Update() override;

 private:
  void AnnounceBossWave() const;
  void ShowBossDefeat() const;
  void HideBanners() const;

  Ptr<BannerCanvas> _ui;
  std::vector<FieldBanner*> _banners;
};

}  // namespace velden
