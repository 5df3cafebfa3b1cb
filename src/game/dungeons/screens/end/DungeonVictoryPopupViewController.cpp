#include "game/dungeons/screens/end/DungeonVictoryPopupViewController.h"

#include "game/analytics/Analytics.h"
#include "game/critters/ICharacterInstance.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/events/DungeonVictoryEvent.h"
#include "game/events/GameRestartEvent.h"
#include "game/rewards/IRewarder.h"
#include "game/rewards/Reward.h"
#include "game/rules/RewardSource.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/cells/LootCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/RewardFlights.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/picture/Screen.h"

namespace critters {

namespace {
// Until this tutorial is complete, the popup has no buttons, which would distract a new player from it.
constexpr const char* ReplayTutorial = "EquipGear";
} // namespace

Task<> DungeonVictoryPopupViewController::OnLoadComplete(CancellationToken) {
	ReportCompletion();
	SetupButtons();
	PresentRewards();
	SetupTooltip();
	DungeonVictoryEvent::Trigger(SharedFrom(this));
	co_return;
}

void DungeonVictoryPopupViewController::SetupButtons() {
	if (!tutorialCache.IsTutorialDone(ReplayTutorial)) {
		disposables.Add(view->onPanelClicked().Bind(this, [this] {
			// A tap that comes while the popup is still opening was not meant for it.
			if (isOpen()) Close();
		}));
		return view->SimpleContinue();
	}
	const DungeonLevelId level{dungeonCache.selectedDungeonId(), dungeonCache.selectedDungeonDifficulty(),
		dungeonCache.selectedDungeonLevel()};
	const DungeonEntryFee fee = dungeonsRepository.EntryFeeOf(level);
	view->SetupContinue(fee.cost, fee.currency);
	disposables.Add(view->onContinueClicked().Bind(this, &DungeonVictoryPopupViewController::Close));
	disposables.Add(view->onRetryClicked().Bind(this, [this, level, fee] {
		partySelection->WithEntryFee(fee, WhileAlive(this, [this, level] { RetryDungeon(level); }));
	}));
}

void DungeonVictoryPopupViewController::RetryDungeon(const DungeonLevelId& level) {
	if (!std::exchange(reopensPartySelection, false)) return;
	Close();
	const auto party = dungeonCache.GetDungeonProgress(level.dungeonId)->partyIds();
	MustSucceed(gameModeFactory.CreateDungeonGameplay(level.dungeonId, 0, level.level, party));
}

void DungeonVictoryPopupViewController::PresentRewards() {
	OrderedMap<ItemType, std::int64_t> totals;
	for (const auto& reward : rewards) {
		if (reward->rewardType == RewardType::Item) totals[reward->ParseAsItemType()] += reward->rewardAmount;
	}
	std::vector<AdvancedImageCellData> items;
	for (const auto& [item, total] : totals) {
		if (total > 0) items.push_back(LootCellData(item, total, iconCacheProvider()));
	}
	PresentParty(totals.ValueOr(ItemType::Xp, 0));
	view->PresentEquipmentLoot(EquipmentLoot());
	view->PresentItems(items);
}

std::vector<DungeonVictoryPopupViewController::Equipment> DungeonVictoryPopupViewController::EquipmentLoot() {
	const auto inventory = equipmentCache.GetAllEquipments();
	std::vector<Equipment> loot;
	for (const auto& reward : rewards) {
		if (reward->rewardType != RewardType::Equipment) continue;
		// Equipment of a set that was full has been converted into coins.
		const auto piece = std::ranges::find(inventory, reward->GetUniqueId(), &ICharacterEquipmentInstance::uniqueId);
		if (piece != inventory.end())
			loot.push_back(Own(MakeEquipmentHandler(*piece, equipmentInfoManager, iconCacheProvider())));
	}
	return loot;
}

void DungeonVictoryPopupViewController::SetupTooltip() {
	using Self = DungeonVictoryPopupViewController;
	using enum EquipmentDetailsTooltip::Options;
	EquipmentDetailsTooltip& tooltip = *view->equipmentDetailsTooltip;
	tooltip.WithOptions(uiStateCache.equipmentSellEnabled().value() ? Upgrade | Sell : Upgrade);
	tooltip.SetBounds({0, Screen::width()});
	disposables.Add(tooltip.onUpgradePressed.Bind(this, &Self::TriggerEquipmentUpgrade));
	disposables.Add(tooltip.onSellPressed.Bind(this, &Self::SellEquipment));
	disposables.Add(tooltip.onClose().Bind(this, &Self::DeselectEquipmentCard));
	disposables.Add(view->onScroll.Bind(this, &Self::DeselectEquipmentCard));
	disposables.Add(view->onEquipmentCardClicked.Bind(this, &Self::OnEquipmentCardClicked));
}

void DungeonVictoryPopupViewController::OnEquipmentCardClicked(const Ref<EquipmentCard>& card) {
	if (card == selectedEquipmentCard) return DeselectEquipmentCard();
	selectedEquipmentCard = card;
	PresentTooltip();
}

void DungeonVictoryPopupViewController::PresentTooltip() {
	if (!selectedEquipmentCard) return;
	const std::uint8_t rank = selectedEquipmentCard->equipmentInstance()->rank();
	view->equipmentDetailsTooltip->PresentFor(
		*selectedEquipmentCard, equipmentBalanceManager, economy.EquipmentSellPrice(rank));
}

void DungeonVictoryPopupViewController::DeselectEquipmentCard() {
	if (std::exchange(selectedEquipmentCard, nullptr)) view->equipmentDetailsTooltip->Hide();
}

void DungeonVictoryPopupViewController::TriggerEquipmentUpgrade(const Equipment& equipment) {
	view->equipmentDetailsTooltip->Hide();
	const auto upgrade = popupFactory.CreateEquipmentUpgrade(equipment, nullptr, true);
	disposables.Add(upgrade->onDismissComplete().Bind(this, &DungeonVictoryPopupViewController::PresentTooltip));
}

void DungeonVictoryPopupViewController::SellEquipment(const Equipment& equipment) {
	// The button can be tapped again while the tooltip's closing animation plays.
	if (!selectedEquipmentCard) return;
	view->RemoveEquipmentCard(*equipment);
	DeselectEquipmentCard();
	const Vector2 origin = view->equipmentDetailsTooltip->presentedPosition();
	RewardPresentation flight = RewardFlights::Scattered({origin.x, origin.y, 0}, /*forceShowWallet*/ true);
	flight.analyticsParams = OrderedMap<std::string, std::string>{
		{"relicDetail", analytics.GetEquipmentAnalyticsDetails(*equipment->equipmentInstance())}};
	popupFactory.rewarder()->PresentAndApply(
		equipmentService.Sell(equipment->uniqueId()), RewardSource::EquipmentSell, flight);
}

} // namespace critters
