// The fixed texts of observation.
#pragma once

namespace velden {

struct ObservationUtility_LocalizationLabel {
  static constexpr const char *RemainTime = "帰還まで ", *OBSERVE_TIME = "派遣時間 ", *OK = "派遣する",
                              *OK_SHORTCUT = "短縮する", *RETIRE = "派遣を中止", *RETURNED = "報酬を受け取る";
  static constexpr const char *NotSetTeamMateTitle = "編成エラー",
                              *NOT_SET_TEAM_MATE_MESSAGE = "観測隊のメンバーが足りません。",
                              *USE_OTHER_OBSERVATION_GROUP = "派遣中の観測メンバーが含まれています。";
  static constexpr auto RetireConfirmTitle = "確認";
  static constexpr auto RetireConfirmMessage =
      "派遣を中止すると\nアイテムを獲得することは出来ません。\nまた、使用済みの時短チケットも戻りません。\n\n"
      "本当に中止しますか？";
  static constexpr auto RetireNg = "観測隊は、もう帰還しています。\n報酬を受け取ってください。";
  static constexpr const char* Observing = "派遣中です";
  static constexpr const char *TagInfoSelect = "タッグを３組編成してください", *TAG_INFO_SELECT_OK = "準備完了",
                              *TAG_INFO_OBSERVING = "派遣中", *TAG_INFO_RETURNED = "帰還済み";
  static constexpr const char *ShortcutTitle = "観測隊派遣　帰還時間短縮", *SHORTCUT_ERROR_TITLE = "観測隊派遣",
                              *RECOVERY_TITLE = "観測隊派遣", *RECOVERY_STARTED_TITLE = ShortcutTitle;
  static constexpr auto ShortcutErrorMessage =
      "観測隊が帰還していたため、\n観測隊派遣時短チケットを\n使用できませんでした。";
};

}  // namespace velden
