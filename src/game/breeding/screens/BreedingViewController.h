#pragma once

#include "game/breeding/screens/BreedingGridHandler.h"
#include "game/breeding/screens/BreedingView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class CharacterSkillButtonGridViewController;

// The nest. The player chooses a mother and a father and pays for an egg; the popup plays the hatching, presents the
// baby and goes. Who may be chosen is up to the grid's handler.
class BreedingViewController final : public AnimatedPopupViewController<BreedingView> {
public:
	explicit BreedingViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

	// For tutorials. When the grid has loaded already, the handler is called at once.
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
