// The elements of a character's profile, kept out of the header that every thumbnail includes.
#pragma once
#include "roster/cards/rider_detail_panel.h"
#include "roster/cards/tag_card.h"
#include "roster/profiles/character_profile_screen.h"
#include "roster/profiles/profile_illustration.h"
#include "roster/profiles/profile_model_view.h"
#include "roster/profiles/profile_skills.h"
#include "roster/profiles/profile_talk.h"

namespace velden {

struct CharacterProfileScreen::Parts {
  Component* owner;
  Part<ProfileSkillList> skills{owner, "_skills"};
  Part<ProfileModelView> model{owner, "_model"};
  Part<ProfileIllustration> illustration{owner, "_illustration"};
  Part<ProfileTalk> talk{owner, "_talk"};

  Part<TextElement> titleText{owner, "_titleText"}, pageButtonsText{owner, "_sideBtnBlockTxt"};
  Part<GameObject> highestLevelNote{owner, "_blockInfoText"};
  Part<TextElement> highestLevelText{owner, "_attentionBlockInfoText"};
  Part<GameObject> page{owner, "_page"}, tabButtons{owner, "_tabBtnsBlock"};
  PartList<Toggle> tabToggles{owner, "_tabToggles", 4};

  Part<GameObject> skillPage{owner, "_skillPage"};
  Part<RiderDetailPanel> riderCard{owner, "_riderThumbController"};
  Part<TagCard> tavrinCard{owner, "_tavrinThumbController"};
  Part<ScrollRect> skillScroll{owner, "_skillAndCraftScrlBlock"};

  Part<GameObject> modelPage{owner, "_modelPage"}, blockTapText{owner, "_blockTapText"};
  Part<TextElement> nameText{owner, "_nameText"}, rarityText{owner, "_rarityText"}, tapText{owner, "_tapText"};
  Part<AtlasImage> attributeIcon{owner, "_attributeIcon"};
  Part<GameObject> profileBlock{owner, "_profileBlock"}, voiceListBlock{owner, "_voiceListBlock"};
  Part<ScrollRect> profileScroll{owner, "_ProfileScrlBlock"};
  Part<TextElement> profileText{owner, "_profileText"};
};

}  // namespace velden
