#pragma once

#include "game/skills/screens/unlock/SkillUnlockPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class CharacterService;

// Purchases a skill and presents it with a roulette. The price is paid when the popup opens, but other screens are
// updated only when it closes, so that they do not reveal the result.
class SkillUnlockPopupViewController final : public AnimatedPopupViewController<SkillUnlockPopupView> {
public:
	NAMED(SkillUnlockPopupViewController);
	SkillUnlockPopupViewController(
		std::shared_ptr<NewCharacterHandler> character, std::int32_t skillIndex, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnPresent() override;
	void OnDismiss() override;
	Set currenciesToPresent() const override { return NoCurrencies; }

	CharacterService& characterService = Inject();
	const std::shared_ptr<NewCharacterHandler> character;
	const std::int32_t skillIndex;
	const std::shared_ptr<NewSkillHandler> skillHandler;
	std::function<void()> updateCacheCallback;
};

} // namespace critters
