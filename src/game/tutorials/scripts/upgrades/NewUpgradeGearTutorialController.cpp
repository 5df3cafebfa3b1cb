#include "game/tutorials/scripts/upgrades/NewUpgradeGearTutorialController.h"

#include "game/critters/ICharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentType.h"
#include "game/equipment/screens/upgrade/EquipmentUpgradePopupViewController.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/rules/MenuTabType.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/upgrades/NewEquipGearTutorialController.h"
#include "game/wallet/ItemType.h"

namespace critters {

namespace {
constexpr std::int64_t MaxUpgrades = 3;
} // namespace

void NewUpgradeGearTutorialController::Prepare() {
	// The player may get other equipment first, but the dialogues are about headwear.
	const auto lookForHat = [this] {
		if (equipmentsCache.HasEquipmentsForSlot(EquipmentType::HeadWear)) TryStartTutorial();
	};
	AfterTutorial(NewEquipGearTutorialController::TutorialId, [this, lookForHat] {
		disposables.Add(equipmentsCache.equipmentsAddedBinder().BindAndInvoke(this, lookForHat));
	});
}

Task<> NewUpgradeGearTutorialController::Script(std::int8_t) {
	if (!equipmentsCache.HasEquipmentsForSlot(EquipmentType::HeadWear)) co_return Postpone();
	co_await director->Say(TutorialDirector::WillowPose, {"boss_13_beat", "beat_boss_13"});
	const auto roster = co_await SharedLessons::OpenRoster(*director);
	const auto [wearer, card] = roster->GetBestCritter();
	std::vector<TutorialDirector::Target> targets;
	if (roster->selectedCharacter() != wearer) targets.push_back(SharedLessons::Fixed(card));
	targets.push_back([roster] { return roster->GetSlotOfType(EquipmentType::HeadWear); });
	co_await director->PointAt(targets, {.delay = 0.1});

	constexpr auto Hat = EquipmentType::HeadWear;
	co_await director->BlockUntil("wait_for_equipments_load", [&] { return roster->ShowFirstRelic(Hat); });
	co_await director->Pause("wait_for_equipments_load", 0.3);
	const auto [hat, hatCard] = roster->GetFirstRelicAndCard(Hat);
	if (!hat) throw TutorialInterrupted("the hat is gone");
	co_await director->PointAt(
		{SharedLessons::Fixed(hatCard), [roster] { return roster->GetInventoryUpgradeButton(); }}, {.delay = 0.1});
	const auto workshop = co_await director->UntilOpened<EquipmentUpgradePopupViewController>("wait_for_upgrade_load");
	co_await UpgradeRelic(workshop, hat->rank());

	targets = {[workshop] { return workshop->GetCloseButton(); }};
	if (!wearer->equipment().ValueOr(hat->equipmentType(), nullptr))
		targets.push_back([roster] { return roster->GetInventoryEquipButton(); });
	std::vector flags(targets.size(), HandFlags::None);
	flags.front() = HandFlags::FlipHorizontal; // the close button is at the screen's edge
	targets.push_back(director->Tab(MenuTabType::Roster));
	flags.push_back(HandFlags::FlipBoth);
	co_await director->PointAt(targets, {.flags = flags, .delay = 0.1});
	ReleaseQueue();
}

Task<> NewUpgradeGearTutorialController::UpgradeRelic(
	std::shared_ptr<EquipmentUpgradePopupViewController> workshop, std::uint8_t rank) {
	const std::int64_t price = economy.EquipmentUpgradePrice(rank);
	const std::int64_t affordable = price == 0 ? 0 : broker.Get(ItemType::SoftCurrency) / price;
	for (std::int64_t upgrade = 0; upgrade < std::min(MaxUpgrades, affordable); ++upgrade) {
		co_await director->PointAt([workshop] { return workshop->GetUpgradeButton(); });
		Complete(false);
		co_await director->BlockUntil("wait_for_upgrade_motion", [workshop] { return !workshop->isUpgrading(); });
	}
	Complete(false);
}

} // namespace critters
