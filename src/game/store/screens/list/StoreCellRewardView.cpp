/*
 * Draws one reward by switching the parts of a card on and off. LayoutCell sorts the reward into
 * critter, equipment or item, gives the picture to the matching icon and then sets identifier,
 * stars, amount and frame. The values come prepared in RewardPresentationArgs.
 */
#include "game/store/screens/list/StoreCellRewardView.h"

#include "game/wallet/AmountText.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

void StoreCellRewardView::List(Members& m) {
	m("frame", frame)("cardImage", cardImage)("equipmentIcon", equipmentIcon)("runeBackground", runeBackground);
	m("critterIcon", critterIcon)("itemIcon", itemIcon)("rankPanel", rankPanel)("rankIcons", rankIcons);
	m("identifier", identifier)("identifierIcon", identifierIcon)("amountLabel", amountLabel)(
		"amountHolder", amountHolder);
}

void StoreCellRewardView::LayoutCell(const RewardPresentationArgs& args, bool showFrame) {
	const Reward& reward = *args.reward;
	const bool isCritter = reward.rewardType == RewardType::Character;
	const bool isEquipment = reward.rewardType == RewardType::Equipment;
	// Reward types other than character and equipment are drawn as items, so one of the three
	// icons is always in use.
	const bool isItem = !isCritter && !isEquipment;

	critterIcon->object().SetActive(isCritter);
	equipmentIcon->object().SetActive(isEquipment);
	runeBackground->object().SetActive(isEquipment);
	itemIcon->object().SetActive(isItem);
	(isCritter ? critterIcon : isEquipment ? equipmentIcon : itemIcon)->SetProvider(args.rewardSpriteProvider);

	identifier->object().SetActive(!isItem);
	identifierIcon->SetProvider(args.additionalSpriteProvider);
	if (isEquipment) {
		for (const auto& image : {cardImage, runeBackground, identifier}) image->SetTint(args.setColor);
	}
	ShowStars(args.stars);
	amountLabel->SetText("x" + ToGroupedString(reward.rewardAmount));
	// An item shows its amount even when it is x1; a critter or equipment shows it only from x2.
	amountHolder->SetActive(isItem || reward.rewardAmount > 1);

	frame->SetTint(args.frameColor);
	frame->object().SetActive(showFrame);
	if (!showFrame) cardImage->object().transform().rectangle()->Stretch();
}

void StoreCellRewardView::ShowStars(int stars) {
	rankPanel->SetActive(stars > 0);
	// With three stars, icons 0 to 2 are on and the rest off. Stars beyond the number of icons are
	// not shown.
	for (int index = 0; const auto& icon : rankIcons) icon->SetActive(index++ < stars);
}

} // namespace critters
