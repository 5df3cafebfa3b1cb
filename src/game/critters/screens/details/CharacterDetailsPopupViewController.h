#pragma once

#include "game/critters/screens/details/CharacterDetailsPopupView.h"
#include "game/rules/RewardSource.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class ICharacterInstance;
class Reward;

// Shows a saved critter, or the one that a reward would give. To make critters comparable, the stats are those of the
// first level of its rank, without equipment.
class CharacterDetailsPopupViewController final : public AnimatedPopupViewController<CharacterDetailsPopupView> {
public:
	NAMED(CharacterDetailsPopupViewController);
	CharacterDetailsPopupViewController(
		std::shared_ptr<ICharacterInstance> savedCritter, ViewControllerContext& context)
		: AnimatedPopupViewController(context), savedCritter(std::move(savedCritter)) {}

	static std::shared_ptr<CharacterDetailsPopupViewController> ForReward(
		ViewControllerFactory& factory, const Reward& reward, RewardSource source);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	std::shared_ptr<IAsyncSpriteProvider> BackgroundOf(const NewCharacterHandler& critter);

	std::shared_ptr<ICharacterInstance> savedCritter;
};

} // namespace critters
