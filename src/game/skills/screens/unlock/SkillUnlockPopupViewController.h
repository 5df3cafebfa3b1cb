#pragma once

#include "game/skills/screens/unlock/SkillUnlockPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class CharacterService;

// Buys a skill and presents it with a slot machine. The skill is paid for as the popup opens; the other screens learn
// of it when the popup goes, so that nothing behind it gives the result away.
class SkillUnlockPopupViewController final : public AnimatedPopupViewController<SkillUnlockPopupView> {
public:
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
