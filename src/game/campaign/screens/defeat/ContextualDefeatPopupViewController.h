#pragma once

#include "game/campaign/screens/defeat/ContextualDefeatPopupView.h"
#include "game/campaign/screens/defeat/DefeatGuidance.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/roster/IRosterReader.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/wallet/IWalletReader.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// After a lost campaign battle, suggests how to improve the party. Selecting a suggestion closes the popup and guides
// the player to the right screen.
class ContextualDefeatPopupViewController final : public AnimatedPopupViewController<ContextualDefeatPopupView> {
public:
	NAMED(ContextualDefeatPopupViewController);
	ContextualDefeatPopupViewController(std::shared_ptr<DefeatGuidance> guidance, ViewControllerContext& context)
		: AnimatedPopupViewController(context), guidance(std::move(guidance)) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }
	void EvaluateImprovementOpportunities();
	void AddOption(const std::string& descriptionKey, const std::string& spriteName, std::function<void()> onSelected);

	IRosterReader& rosterCache = Inject();
	IWalletReader& walletCache = Inject();
	IEquipmentsReader& equipmentsCache = Inject();
	const Economy& economy = Inject();
	const std::shared_ptr<DefeatGuidance> guidance;
	bool hasChosen = false;
};

} // namespace critters
