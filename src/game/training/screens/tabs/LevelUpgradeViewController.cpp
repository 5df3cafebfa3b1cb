#include "game/training/screens/tabs/LevelUpgradeViewController.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/OfferingXpHelper.h"
#include "game/data/Economy.h"
#include "game/logging/AppLogger.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"

namespace critters {

namespace {

// Converts offerings into the parameters of Economy and RosterService.
struct Sacrifices {
	explicit Sacrifices(const std::vector<UpgradeOffering>& offerings) {
		for (const UpgradeOffering& offering : offerings) {
			if (offering.character())
				critters.push_back(offering.character()->instance());
			else
				++consumables[offering.consumable()];
		}
	}

	std::vector<std::shared_ptr<ICharacterInstance>> critters;
	RosterService::Items consumables;
};

} // namespace

void LevelUpgradeViewController::Present(Critter critter) {
	AppLogger::BreadCrumb("LevelUpgradeViewController Present");
	BaseUpgradeViewController::Present(critter);
	view->Setup(critter, 0, "level_up_label");
	FollowExperience([this] { UpdateData(); });
}

void LevelUpgradeViewController::Unbind() {
	AppLogger::BreadCrumb("LevelUpgradeViewController Unbind");
	BaseUpgradeViewController::Unbind();
	cantAddOffering = false;
	currentCost = 0;
}

std::uint8_t LevelUpgradeViewController::highestLevel() const {
	return std::min(selectedCharacter->maxLevel(), context.rosterCache.levelCap());
}

bool LevelUpgradeViewController::isAtMaxLevel() const { return selectedCharacter->level() >= highestLevel(); }

bool LevelUpgradeViewController::CanSelectOffering(const UpgradeOffering& offering) {
	if (IsSelected(offering)) return true;
	if (isAtMaxLevel()) return Refuse("critter_max_level_label", {selectedCharacter->name()});
	return !cantAddOffering && BaseUpgradeViewController::CanSelectOffering(offering);
}

void LevelUpgradeViewController::Select(const UpgradeOffering& offering) {
	BaseUpgradeViewController::Select(offering);
	UpdateData();
}

void LevelUpgradeViewController::UpdateData() {
	if (isAtMaxLevel()) return view->SetMaxLevel(selectedCharacter->upgradeHints().CanUpgradeRank());

	// The preview adds the experience to a copy of the critter, with the same code as the request.
	const Economy& economy = context.economy;
	const auto grown = selectedCharacter->CloneInstance();
	const std::int64_t offeredXp = OfferingXpHelper::CalculateOfferingXp(economy, placedOfferings());
	grown->AddXp(offeredXp, economy, context.rosterCache.levelCap());
	expectedLevel = grown->level();
	cantAddOffering = expectedLevel >= highestLevel();
	view->UpdateXpBar(expectedLevel, grown->xp(), economy.XpRequiredForLevel(grown->rank(), expectedLevel));

	std::array<bool, std::tuple_size_v<UpgradeOfferings>> slotLocks{};
	for (std::size_t slot = 0; slot < slotLocks.size(); ++slot)
		slotLocks[slot] = cantAddOffering && offerings[slot].isNull();
	view->LockSlots(slotLocks);

	const Sacrifices sacrifices(placedOfferings());
	currentCost = economy.LevelUpCost(sacrifices.critters, sacrifices.consumables);
	view->SetButtonCost(currentCost);
}

void LevelUpgradeViewController::Upgrade() {
	// A tutorial may have changed the level cap since the preview was updated.
	UpdateData();
	if (isAtMaxLevel() || placedCount() == 0 || !CanAfford(currentCost)) return;
	const Sacrifices sacrifices(placedOfferings());
	const Result result{.sacrificeXp = OfferingXpHelper::CalculateOfferingXp(context.economy, placedOfferings()),
		.levelIncreased = selectedCharacter->level() < expectedLevel};
	context.rosterService.UpgradeCharacterLevel(
		expectedLevel, selectedCharacter, sacrifices.critters, sacrifices.consumables);
	upgradeCompleted.Set(result);
}

} // namespace critters
