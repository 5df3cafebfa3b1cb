/*
 * Fills the popup for one stage from a single args struct. Setup writes the texts, connects the
 * buttons and creates the portraits, then passes the state and the equipment to helpers that
 * switch layouts on and off. The view makes no decision about travelling itself: it calls the
 * actions it was given.
 */
#include "game/maps/screens/region/LevelSelectPopupView.h"

#include "game/campaign/AreaIndex.h"
#include "game/maps/screens/LocalizeOrKeep.h"
#include "game/maps/screens/region/MapIconView.h"
#include "game/rules/UIButtonStyle.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void LevelSelectPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("levelNameText", levelNameText)("xpText", xpText)("coinsText", coinsText)("checkmark", checkmark);
	m("locked", locked)("travelButton", travelButton)("closeButton", closeButton);
	m("enemiesHolder", enemiesHolder)("crittersHolder", crittersHolder)("iconTemplate", iconTemplate);
	m("equipmentRow", equipmentRow)("equipmentCard", equipmentCard)("questionRune", questionRune);
	m("runeName", runeName)("setName", setName);
}

void LevelSelectPopupView::Setup(
	const LevelSelectPopupViewArgs& args, std::function<void()> travelAction, std::function<void()> closeAction) {
	levelNameText->SetText(Format("{0} {1}", Localizer::Localize(args.area->areaName), args.levelIndex + 1));
	coinsText->SetText(Format("+{0}/h", args.coinsDrop));
	xpText->SetText(Format("+{0}/h", args.xpDrop));
	// A locked stage gets no travel action at all, in addition to the disabled look that ShowState
	// gives the button.
	if (args.state != MiniMapDotState::todo) travelButton->AddListener(std::move(travelAction));
	closeButton->AddListener(std::move(closeAction));
	AddIcons(args.enemiesArgs, *enemiesHolder, true);
	AddIcons(args.crittersArgs, *crittersHolder, false);
	ShowState(args.state);
	// The last level of an area hides its equipment behind the question rune.
	ShowEquipment(args.equipmentInfoArgs, args.levelIndex == AreaIndex::LastLevel);
}

void LevelSelectPopupView::AddIcons(
	const std::vector<LevelSelectPopupViewArgs::IconInfo>& icons, Object& holder, bool areEnemies) {
	for (const auto& icon : icons) {
		// Each entry gets a new portrait and none are removed, so a second Setup would add to the
		// first one's icons.
		MapIconView& portrait = *iconTemplate.Instantiate(&holder).Find<MapIconView>();
		// Levels start at 0 in the data, so level 14 is shown as 15.
		portrait.Setup(icon.handler, icon.isDiscovered, icon.level + 1, areEnemies);
	}
}

void LevelSelectPopupView::ShowState(MiniMapDotState state) {
	const bool isDone = state == MiniMapDotState::done;
	const bool isLocked = state == MiniMapDotState::todo;
	checkmark->SetActive(isDone);
	locked->SetActive(isLocked);
	travelButton->SetInteractable(!isLocked);
	travelButton->SetButtonStyle(isLocked ? UIButtonStyle::Disabled : UIButtonStyle::Action);
	// A stage that is neither done nor locked is the one to fight, and gets the battle label.
	const char* key = isDone ? "patrol_label" : isLocked ? "locked_label" : "battle_label";
	travelButton->SetText(Localizer::Localize(key).ToFirstUpper());
}

void LevelSelectPopupView::ShowEquipment(const EquipmentInfoArgs& equipment, bool isSurprise) {
	equipmentRow->SetActive(equipment.equipmentIconProvider != nullptr);
	// Without an icon the whole row is hidden, so the card and the labels below can keep their old
	// content.
	if (!equipment.equipmentIconProvider) return;
	equipmentCard->Setup(
		equipment.equipmentIconProvider, equipment.setIconProvider, equipment.backgroundColor, equipment.setColor);
	equipmentCard->SetActive(!isSurprise);
	questionRune->SetActive(isSurprise);
	Localizer::ApplyLocalization(runeName, LocalizeOrKeep(equipment.equipmentName).ToFirstUpper());
	Localizer::ApplyLocalization(setName, equipment.setName);
}

} // namespace critters
