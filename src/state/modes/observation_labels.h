// The fixed texts of observation.
#pragma once

namespace velden {

struct ObservationLabels {
  static constexpr const char *RemainTime = "帰還まで ", *ObserveTime = "派遣時間 ", *Send = "派遣する",
                              *Shorten = "短縮する", *CallBack = "派遣を中止", *Collect = "報酬を受け取る";
  static constexpr const char *TeamErrorTitle = "編成エラー", *MembersMissing = "観測隊のメンバーが足りません。",
                              *MemberIsAway = "派遣中の観測メンバーが含まれています。";
  static constexpr auto CallBackTitle = "確認";
  static constexpr auto CallBackQuestion =
      "派遣を中止すると\nアイテムを獲得することは出来ません。\nまた、使用済みの時短チケットも戻りません。\n\n"
      "本当に中止しますか？";
  static constexpr auto AlreadyBack = "観測隊は、もう帰還しています。\n報酬を受け取ってください。";
  static constexpr const char* Observing = "派遣中です";
  static constexpr const char *ChooseTags = "タッグを３組編成してください", *TagsChosen = "準備完了", *Away = "派遣中",
                              *Back = "帰還済み";
  static constexpr const char *ShortenTitle = "観測隊派遣　帰還時間短縮", *ShortenErrorTitle = "観測隊派遣",
                              *SendTitle = "観測隊派遣", *AwayTitle = ShortenTitle;
  static constexpr auto ShortenErrorMessage =
      "観測隊が帰還していたため、\n観測隊派遣時短チケットを\n使用できませんでした。";
};

}  // namespace velden
