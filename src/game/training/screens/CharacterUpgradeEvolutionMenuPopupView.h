#pragma once

#include "game/critters/OrderingMode.h"
#include "game/features/IUIStateReader.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/tabs/TabButton.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

class BaseUpgradeView;
class LevelUpgradeView;
class NewCharacterHandler;
class RankEvolutionView;
class RankStars;
class SkillUpgradeView;
class UpgradeSlots;
class VirtualVerticalGridScrollV2;

// The training popup: three tabs, the selected critter with six slots, the panel of the selected tab, and a grid of
// critters.
class CharacterUpgradeEvolutionMenuPopupView final : public BaseAnimatedPopupView {
public:
	Ref<VirtualVerticalGridScrollV2> characterGridView;
	Ref<RankEvolutionView> rankEvolutionView;
	Ref<LevelUpgradeView> levelUpgradeView;
	Ref<SkillUpgradeView> skillUpgradeView;
	TemplateRef consumableCellPrefab;
	Ref<UiButton> upgradeButton;
	Ref<UiButton> closeButton;
	Ref<UiButton> filterButton;
	Ref<UiButton> unselectButton;
	Ref<UiButton> informationButton;

	IEventBinder<std::size_t>& onSlotPressed() { return slotPressed; }
	TabButton& ButtonOf(UpgradeTab tab) const { return *PartsOf(tab).button; }

	// Highlights the tab and shows its description instead of its panel.
	void ShowTip(UpgradeTab tab);
	void SwitchTo(UpgradeTab tab);
	void SwitchToCharacterSelection();
	// Null shows the layout for no critter.
	void PresentCharacter(const std::shared_ptr<NewCharacterHandler>& critter);
	void RankUpgradeAvailable(bool available) { ButtonOf(UpgradeTab::Rank).HasNotifications(available); }
	void SkillUpgradeAvailable(bool available) { ButtonOf(UpgradeTab::Skill).HasNotifications(available); }
	void SetFilter(OrderingMode orderingMode);

	void List(Members& m) override;
	void OnCreated() override;

private:
	struct Tab {
		UpgradeTab tab{};
		Ref<TabButton> button;
		Ref<BaseUpgradeView> panel;
		std::string tipKey;

		void List(Members& m);
	};

	// Throws ArgumentException for Undefined.
	const Tab& PartsOf(UpgradeTab tab) const;
	// Undefined hides all panels.
	void ShowPanel(UpgradeTab tab);

	std::vector<Tab> tabs;
	Ref<UpgradeSlots> slots;
	Ref<Image> backgroundImage;
	Ref<Object> missingCharacterPanel;
	Ref<Object> selectedCharacterPanel;
	Ref<AsyncImage> characterImage;
	Ref<Label> characterName;
	Ref<Label> characterLevel;
	Ref<RankStars> rankStars;
	Ref<Label> filterName;
	Ref<Label> tipText;
	std::vector<Ref<Object>> characterSelectionComponents;
	BindableEvent<std::size_t> slotPressed{true};
};

} // namespace critters
