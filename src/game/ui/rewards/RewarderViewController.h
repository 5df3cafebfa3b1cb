#pragma once

#include "game/rewards/IRewarder.h"
#include "game/ui/controllers/ViewController.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/base/random/Random.h"

namespace critters {

class CharacterRepository;
class Economy;
class EquipmentInfoManager;
class IEquipmentsReader;
class IRewarderService;
class IRosterReader;
class Reward;
class RewarderView;
class UIPointsOfInterest;
class WalletViewController;

// Animates rewards: their icons fly to the wallet bar, the party or a tab. The rewards themselves are applied to the
// caches shortly before the icons arrive, so that the counters run while they land.
class RewarderViewController final : public ViewController<RewarderView>, public IRewarder {
public:
	RewarderViewController(std::shared_ptr<WalletViewController> walletViewController, ViewControllerContext& context);

	void PresentAndApply(std::shared_ptr<RewardPack> rewardPack, RewardSource rewardSource,
		const RewardPresentation& presentation) override;

private:
	using Target = std::function<Vector3()>;

	Task<> ApplyAfterMotion(std::shared_ptr<RewardPack> pack, RewardSource source, RewardPresentation presentation);
	void PresentReward(const Reward& reward, const RewardPresentation& presentation);
	void PresentExperience(const Reward& reward, const RewardPresentation& presentation);
	void PresentRewardMotion(
		const Reward& reward, std::int64_t amount, const Target& target, const RewardPresentation& presentation);
	Target TargetOf(const Reward& reward) const;
	bool isCovered() const;
	Task<> OverrideWalletCurrencies(double duration, CancellationToken cancellation);

	const Economy& economy = Inject();
	IRewarderService& rewarderService = Inject();
	UIPointsOfInterest& pointsOfInterest = Inject();
	IRosterReader& rosterReader = Inject();
	IEquipmentsReader& equipmentsReader = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	const CharacterRepository& characterRepository = Inject();
	const std::shared_ptr<WalletViewController> walletViewController;
	// Of all packs that were seen since the wallet bar was last shown for one.
	PopupCurrencies::Set walletCurrencyOverrides;
	CancellationSource walletOverride;
	RandomEngine random;
};

} // namespace critters
