/*
 * Turns the drop weights of a level's chest into one equipment preview. The type is named only if
 * it is certain, while the set is just the likeliest one, so both are worked out by separate
 * helpers. The results then choose the icons, the colour and the localization keys.
 */
#include "game/maps/screens/region/LevelEquipmentPreview.h"

#include "game/equipment/EquipmentSet.h"
#include "game/equipment/EquipmentType.h"
#include "game/rewards/Reward.h"
#include "game/rewards/RewardDraftSpecs.h"

namespace critters {

namespace {

// The equipment type if only one is possible, otherwise Undefined.
EquipmentType OnlyType(const EquipmentDraftSpecs& draft) {
	const auto canDrop = [](const EquipmentTypeWeight& entry) { return entry.weight > 0; };
	// Weights of zero don't count. Weights 0, 3, 0 give the second entry's type, while 1, 3, 0
	// give Undefined because two types can drop.
	if (std::ranges::count_if(draft.equipmentTypeWeights, canDrop) != 1) return EquipmentType::Undefined;
	return std::ranges::find_if(draft.equipmentTypeWeights, canDrop)->equipmentType;
}

EquipmentSet::SetEffect LikeliestSet(const EquipmentDraftSpecs& draft, EquipmentSet::SetEffect fallback) {
	// On a tie the first entry wins: weights 2, 5, 5 give the second set. An empty list or a
	// greatest weight of zero gives the fallback.
	const auto best = std::ranges::max_element(draft.equipmentSetWeights, {}, &EquipmentSetWeight::weight);
	return best != draft.equipmentSetWeights.end() && best->weight > 0 ? best->set : fallback;
}

} // namespace

EquipmentInfoArgs LevelEquipmentPreview(const AreaData& area, const LevelData& level, std::int32_t difficulty,
	const EquipmentInfoManager& equipmentInfo, IconCacheProvider& icons) {
	const SimpleRewardDraftSpec* specific = level.RewardsAt(difficulty);
	// A difficulty without its own rewards uses those of difficulty 0.
	const SimpleRewardDraftSpec& chest = specific ? *specific : level.difficulty0Rewards;
	if (!std::ranges::count(chest.rewards, RewardType::Equipment, &RewardSpec::rewardType))
		return {.backgroundColor = Color::Clear, .setColor = Color::Clear, .equipmentName = "None"};

	const EquipmentDraftSpecs draft = chest.equipmentDraftSpecs.value_or(EquipmentDraftSpecs{});
	const EquipmentType type = OnlyType(draft);
	const bool isKnown = type != EquipmentType::Undefined;
	const EquipmentSet::SetEffect set = LikeliestSet(draft, area.gearType);
	const Color color = equipmentInfo.GetSetColor(set);
	return {.equipmentIconProvider = isKnown ? icons.GetEquipmentIcon(set, type) : icons.GetSetIcon(set),
		.setIconProvider = icons.GetSetIcon(set),
		.backgroundColor = color,
		.setColor = color,
		.setName = ToLocalizationNameKey(set),
		.equipmentName = isKnown ? ToLocalizationKey(type) : "???"};
}

} // namespace critters
