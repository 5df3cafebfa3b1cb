#pragma once

#include "game/breeding/screens/BreedingGridHandler.h"
#include "game/breeding/screens/BreedingView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class CharacterSkillButtonGridViewController;

// Runs the breeding screen. The player selects two parents and pays for the egg. The popup then plays the hatching,
// presents the baby and closes. BreedingGridHandler decides which critters can be selected.
class BreedingViewController final : public AnimatedPopupViewController<BreedingView> {
public:
	NAMED(BreedingViewController);
	explicit BreedingViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

	// For tutorials. The handler is called at once when the grid has loaded already.
	Token OnGridLoadComplete(std::function<void()> handler);

private:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return SoftCurrencyOnly; }

	BreedingParentView& SideView(std::size_t side) const;
	void BindSide(std::size_t side);
	void SetupCharacter(std::size_t side);
	void RefreshLayout();
	void OnSelectionError(BreedingGridHandler::SelectionError error);
	void ChangeCritterOrdering();
	std::uint32_t BreedingCost() const;

	void OnHatchButtonClicked();
	Task<> Hatch();
	Task<> ExecuteBreedAsync(Critter baby);

	std::shared_ptr<BreedingGridHandler> gridHandler;
	std::array<std::shared_ptr<CharacterSkillButtonGridViewController>, 2> skillButtons;
	OrderingMode orderingMode = OrderingMode::Rarity;
	bool hatching = false;
	BindableEvent<> gridLoadComplete;
};

} // namespace critters
