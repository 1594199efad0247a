// Shown in place of a list that couldn't be fetched. Each of these screens fetches its list again when it opens.
#pragma once

namespace velden {

inline constexpr auto UnloadedListText = "読み込めませんでした。\n画面を開き直してください。";

}  // namespace velden
