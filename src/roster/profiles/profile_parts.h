// The elements of a character's profile, kept out of the header that every thumbnail includes.
#pragma once
#include "roster/cards/rider_detail_panel.h"
#include "roster/cards/tag_card.h"
#include "roster/profiles/character_profile.h"
#include "roster/profiles/profile_illustration.h"
#include "roster/profiles/profile_model_view.h"
#include "roster/profiles/profile_skills.h"
#include "roster/profiles/profile_talk.h"

namespace velden {

struct CharacterProfileController::Parts {
  Component* owner;
  Layout<ProfileSkillList> skills{owner, "_skills"};
  Layout<ProfileModelView> model{owner, "_model"};
  Layout<ProfileIllustration> illustration{owner, "_illustration"};
  Layout<ProfileTalk> talk{owner, "_talk"};

  Layout<TextElement> titleText{owner, "_titleText"}, pageButtonsText{owner, "_pageButtonsText"};
  Layout<GameObject> highestLevelNote{owner, "_highestLevelNote"};
  Layout<TextElement> highestLevelText{owner, "_highestLevelText"};
  Layout<GameObject> page{owner, "_page"}, tabButtons{owner, "_tabButtons"};
  Layouts<Toggle> tabToggles{owner, "_tabToggles", 4};

  Layout<GameObject> skillPage{owner, "_skillPage"};
  Layout<RiderDetailPanel> riderCard{owner, "_riderCard"};
  Layout<TagCard> tavrinCard{owner, "_tavrinCard"};
  Layout<ScrollRect> skillScroll{owner, "_skillScroll"};

  Layout<GameObject> modelPage{owner, "_modelPage"}, blockTapText{owner, "_blockTapText"};
  Layout<TextElement> nameText{owner, "_nameText"}, rarityText{owner, "_rarityText"}, tapText{owner, "_tapText"};
  Layout<AtlasImage> attributeIcon{owner, "_attributeIcon"};
  Layout<GameObject> profileBlock{owner, "_profileBlock"}, voiceListBlock{owner, "_voiceListBlock"};
  Layout<ScrollRect> profileScroll{owner, "_profileScroll"};
  Layout<TextElement> profileText{owner, "_profileText"};
};

}  // namespace velden
