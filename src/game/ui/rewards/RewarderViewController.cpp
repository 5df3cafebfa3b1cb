#include "game/ui/rewards/RewarderViewController.h"

#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/Reward.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/MenuTabType.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/rewards/RewarderView.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/wallet/WalletViewController.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr std::int64_t MaxIconsPerReward = 15;
constexpr double ApplicationShare = 0.85; // of the animation's time, after which the rewards are applied
constexpr double WalletLingerTime = 2;    // seconds for which the wallet bar is still shown after the animation

double MotionTime(const RewardPresentation& presentation) { return presentation.delay + presentation.duration; }

} // namespace

RewarderViewController::RewarderViewController(
	std::shared_ptr<WalletViewController> walletViewController, ViewControllerContext& context)
	: ViewController(context), walletViewController(std::move(walletViewController)) {}

void RewarderViewController::PresentAndApply(
	std::shared_ptr<RewardPack> rewardPack, RewardSource rewardSource, const RewardPresentation& presentation) {
	if (!rewardPack) return;
	if (!presentation.allowExceedingEquipments) {
		rewardPack = rewardPack->WithoutExceedingEquipment(
			economy, [this](EquipmentSet::SetEffect set) { return equipmentsReader.GetCountBinder(set).value(); });
	}
	// Started first, so that the rewards are applied even if an animation fails.
	ApplyAfterMotion(rewardPack, rewardSource, presentation).Forget();
	for (const auto& reward : rewardPack->list()) PresentReward(*reward, presentation);
	if (isCovered())
		walletCurrencyOverrides = {};
	else if (presentation.forceShowWallet)
		OverrideWalletCurrencies(MotionTime(presentation), walletOverride.Replace({disposeToken()})).Forget();
}

// Icons that fly over the battle are hidden while a popup is shown, and more cells would cover that popup's title.
bool RewarderViewController::isCovered() const {
	return popupFactory.rewarder().get() != this && popupFactory.popupStack()->hasActivePopups();
}

Task<> RewarderViewController::ApplyAfterMotion(
	std::shared_ptr<RewardPack> pack, RewardSource source, RewardPresentation presentation) {
	const auto& party = presentation.party;
	const auto finish = rewarderService.BeginRewardPack(
		*pack, source, party ? &*party : nullptr, presentation.analyticsParams);
	co_await Delay(MotionTime(presentation) * ApplicationShare, disposeToken());
	finish();
}

void RewarderViewController::PresentReward(const Reward& reward, const RewardPresentation& presentation) {
	if (reward.rewardType == RewardType::Item) {
		if (reward.ParseAsItemType() == ItemType::Xp) return PresentExperience(reward, presentation);
		walletCurrencyOverrides.Add(reward.ParseAsItemType());
	}
	const Target target = TargetOf(reward);
	if (presentation.unifyAmounts) return PresentRewardMotion(reward, reward.rewardAmount, target, presentation);
	for (std::int64_t unit = 0; unit < std::min(reward.rewardAmount, MaxIconsPerReward); ++unit)
		PresentRewardMotion(reward, 1, target, presentation);
}

void RewarderViewController::PresentExperience(const Reward& reward, const RewardPresentation& presentation) {
	const std::int32_t partySize = rosterReader.GetActivePartySize();
	for (std::int32_t slot = 0; slot < partySize; ++slot) {
		const Target target = [&points = pointsOfInterest, slot] { return points.PartySlotUIPosition(slot); };
		PresentRewardMotion(reward, reward.rewardAmount / partySize, target, presentation);
	}
}

RewarderViewController::Target RewarderViewController::TargetOf(const Reward& reward) const {
	const UIPointsOfInterest& points = pointsOfInterest;
	switch (reward.rewardType) {
	case RewardType::Item: {
		const ItemType item = reward.ParseAsItemType();
		if (IsCharacterUpgradeConsumable(item)) return [&points] { return points.MenuTabPosition(MenuTabType::Train); };
		return [&points, item] { return points.WalletCurrencyPosition(item); };
	}
	case RewardType::Equipment: return [&points] { return points.EquipmentsPosition(); };
	case RewardType::Character:
	case RewardType::Undefined: return [] { return Vector3(); };
	default: throw ArgumentException("rewardType: " + NameOf(reward.rewardType) + " is out of range");
	}
}

void RewarderViewController::PresentRewardMotion(
	const Reward& reward, std::int64_t amount, const Target& target, const RewardPresentation& presentation) {
	if (amount < 1) return;
	if (!view || disposed()) return AppLogger::Warn("RewarderView not loaded");
	const auto icon = reward.GetIcon(amount, &equipmentInfoManager, &characterRepository);
	if (!icon) return;
	const auto shortened = [this](float value, float randomization) {
		return value * (1 - random.Range(0.0f, randomization));
	};
	view->PresentSingleUnitMotion(iconCacheProvider().GetIcon(*icon), amount,
		{.origin = presentation.originIsWorld ? Camera::Main()->ToScreen(presentation.origin) : presentation.origin,
			.target = target,
			.delay = shortened(presentation.delay, presentation.delayRandomization),
			.duration = shortened(presentation.duration, presentation.durationRandomization),
			.radius = shortened(presentation.radius, presentation.radiusRandomization),
			.deviation = presentation.maxDeviation});
}

Task<> RewarderViewController::OverrideWalletCurrencies(double duration, CancellationToken cancellation) {
	// What flies to a tab or a button of its own needs no cell in the wallet bar.
	for (const ItemType item : auto(walletCurrencyOverrides)) {
		if (IsCharacterUpgradeConsumable(item) || pointsOfInterest.HasOverrideForCurrency(item))
			walletCurrencyOverrides.Remove(item);
	}
	walletViewController->ShowCurrenciesOverride(walletCurrencyOverrides);
	co_await Delay(duration + WalletLingerTime, cancellation);
	walletViewController->ClearCurrenciesOverride();
	walletCurrencyOverrides = {};
}

} // namespace critters
