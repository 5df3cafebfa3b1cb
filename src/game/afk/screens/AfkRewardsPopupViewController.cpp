/*
 * Connects the rewards popup with the pending idle rewards: it gathers rates, amounts and a
 * preview of the party, and reacts to selling and collecting. A sale is only marked in
 * equipmentsToSell, while its price flies to the wallet and is summed up in pendingSoftCurrency.
 * Collecting passes the marked ids to the service and sets rewardsCollected. If the popup is
 * dismissed without that, the summed prices are taken back.
 */
#include "game/afk/screens/AfkRewardsPopupViewController.h"

#include "game/afk/AfkService.h"
#include "game/afk/IAfkRewardsReader.h"
#include "game/afk/screens/AfkEquipmentCell.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardsHelper.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Defines.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/RewardFlights.h"
#include "velmora/engine/math/Share.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// Not cancelled when the popup closes, since the coins go on flying then.
Task<> UntilLanded(RewardPresentation flight) { co_await Delay(flight.delay + flight.duration); }

} // namespace

AfkRewardsPopupViewController::AfkRewardsPopupViewController(
	std::shared_ptr<IRewarder> gameplayViewRewarder, ViewControllerContext& context)
	: AnimatedPopupViewController(context), gameplayViewRewarder(std::move(gameplayViewRewarder)) {}

Task<> AfkRewardsPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(resolver.Reference<IGameplayWriter>().HoldCaptureTime());
	SetupTooltip();
	PresentAfkRewards();
	disposables.Add({view->collectButton->clicked().Bind(this, &AfkRewardsPopupViewController::CollectAfkRewards),
		view->onEquipmentCellPressed().Bind(this, &AfkRewardsPopupViewController::PresentTooltip)});
	co_return;
}

void AfkRewardsPopupViewController::SetupTooltip() {
	const Ref<EquipmentDetailsTooltip> tooltip = view->equipmentDetailsTooltip;
	tooltip->WithOptions(EquipmentDetailsTooltip::Options::Sell);
	disposables.Add({tooltip->onClose().Bind(this, [tooltip] { tooltip->Hide(); }),
		view->onScroll().Bind(this, [tooltip](Vector2) { tooltip->Hide(); }),
		tooltip->onSellPressed.Bind(this, &AfkRewardsPopupViewController::SellAfkEquipment)});
}

void AfkRewardsPopupViewController::PresentAfkRewards() {
	const AreaIndex& stage = playerCacheReader.currentStage();
	const AreaData& area = areasManager.GetAreaData(stage);
	const std::int64_t coins = afkRewardsReader.accumulatedSoftCurrency();
	// The rates are the same products of area data and multiplier that OfflineAfkClient credits
	// by.
	AfkRewardsSummary summary{.softRewardsPerHour = area.coinsPerHourAfk * difficultyManager.GetCoinsMultiplier(stage),
		.xpRewardsPerHour = area.xpPerHourAfk * difficultyManager.GetXpMultiplier(stage),
		.party = SimulateParty(),
		.xpPerCharacter = afkRewardsReader.accumulatedXp() / std::max(1, rosterReader.GetActivePartySize()),
		.softRewards = coins,
		.softCurrencySpriteProvider = iconCacheProvider().GetItemIcon(ItemType::SoftCurrency, coins)};
	for (const auto& piece : afkRewardsReader.GetEquipmentRewards())
		summary.equipmentRewards.push_back(Own(MakeEquipmentHandler(piece, equipmentInfoManager, iconCacheProvider())));
	view->Setup(summary);
	UpdateHeader();
}

std::vector<AfkCritterProgress> AfkRewardsPopupViewController::SimulateParty() {
	const auto party = rosterReader.GetParty();
	std::vector<const ICharacterInstance*> members;
	// Empty slots go in as null, so the list stays aligned with the party.
	for (const auto& critter : party) members.push_back(critter ? critter->instance().get() : nullptr);
	auto simulation = SimulateXpDistribution(
		economy, members, afkRewardsReader.accumulatedXp(), rosterReader.levelCap());
	const std::vector<CharacterXpAndLevel>& outcomes = simulation;

	// The simulation leaves out empty slots.
	std::vector<AfkCritterProgress> progress(party.size());
	// Counts outcomes, not slots. In a party with an empty middle slot, outcome 0 belongs to slot
	// 0 and outcome 1 to slot 2.
	std::size_t next = 0;
	for (std::size_t slot = 0; slot < party.size(); ++slot) {
		if (!party[slot]) continue;
		const CharacterXpAndLevel& outcome = outcomes.at(next++);
		// The requirement is that of the level reached in the simulation, not of the current one,
		// because the remaining experience counts from there.
		const std::int64_t needed = economy.XpRequiredForLevel(party[slot]->rank(), outcome.level);
		progress[slot] = {party[slot], outcome.level, Share(outcome.xp, needed)};
	}
	return progress;
}

void AfkRewardsPopupViewController::UpdateHeader() {
	const EquipmentSet::SetEffect set = areasManager.GetAreaData(playerCacheReader.currentStage()).gearType;
	// Pieces marked for sale are still among the pending rewards and have to be subtracted. With
	// 20 owned, 5 pending and 2 marked, the header shows 23.
	const auto kept = static_cast<int>(afkRewardsReader.GetEquipmentRewards().size() - equipmentsToSell.size());
	view->SetHeaderLocalization(Localizer::Localize(ToLocalizationNameKey(set)),
		equipmentsReader.GetCountBinder(set).value() + kept, Defines::MaxEquipmentsPerSet);
}

void AfkRewardsPopupViewController::PresentTooltip(const Ref<AfkEquipmentCell>& cell) {
	view->equipmentDetailsTooltip->Present(cell->tooltipPosition(), cell->equipment(), balanceManager,
		economy.EquipmentSellPrice(cell->equipment()->equipmentInstance()->rank()));
}

void AfkRewardsPopupViewController::SellAfkEquipment(const std::shared_ptr<EquipmentHandler>& equipment) {
	// A second sale of the same piece would pay its price twice, and after collecting the marked
	// ids have already been handed over.
	if (rewardsCollected || equipmentsToSell.Contains(equipment->uniqueId())) return;
	equipmentsToSell.Add(equipment->uniqueId());
	const std::int64_t price = economy.EquipmentSellPrice(equipment->equipmentInstance()->rank());
	// Has to grow by exactly what is presented below, because RevertSales takes this sum back out
	// of the wallet.
	pendingSoftCurrency += price;
	view->RemoveEquipment(*equipment);
	view->equipmentDetailsTooltip->Hide();
	UpdateHeader();

	const auto coins = std::make_shared<RewardPack>(
		RewardPack::Rewards{std::make_shared<Reward>(ItemType::SoftCurrency, price)});
	const auto flight = RewardFlights::Scattered(
		view->equipmentDetailsTooltip->object().transform().worldPosition(), false);
	popupFactory.rewarder()->PresentAndApply(coins, RewardSource::Afk, flight);
	// Replaces the flight of an earlier sale, so a dismissal waits for the one started last.
	lastSaleFlight = UntilLanded(flight);
}

void AfkRewardsPopupViewController::CollectAfkRewards() {
	// The exchange sets the flag and returns its former value, so a second press does nothing. It
	// is set before Close so that OnDismiss leaves the sales alone.
	if (std::exchange(rewardsCollected, true)) return;
	gameplayViewRewarder->PresentAndApply(service.GetAfkRewardPack(equipmentsToSell), RewardSource::Afk,
		{.origin = view->object().transform().worldPosition(), .unifyAmounts = true, .forceShowWallet = true});
	Close();
}

void AfkRewardsPopupViewController::OnDismiss() {
	// Without sales there is nothing to take back. The task is not awaited, so dismissing does not
	// wait for the coins.
	if (!rewardsCollected && pendingSoftCurrency > 0) RevertSales().Forget();
}

// Waits for the coins in flight, since they can be taken out of the wallet only once they have arrived there.
Task<> AfkRewardsPopupViewController::RevertSales() {
	co_await lastSaleFlight;
	// Taken back as one sum: sales for 30 and 50 revert 80.
	service.RevertSoldEquipment(pendingSoftCurrency);
}

} // namespace critters
