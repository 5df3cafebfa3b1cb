#pragma once

#include "game/critters/OrderingMode.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/picture/Sprite.h"

namespace velmora {
class Graphic;
class Label;
} // namespace velmora

namespace critters {

class AsyncImage;
class CharacterEquipmentView;
class CharacterInformationView;
class CharacterSkillButtonView;
class IncreaseRosterButtonView;
class NewCharacterHandler;
class SkillTooltip;
class UiButton;
class VirtualVerticalGridScrollV2;

// Shows the selected critter with its equipment or its skills, and the grid of all critters below. The inventory slides
// up over that grid.
class RosterPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> relicsButton;
	Ref<UiButton> skillsButton;
	Ref<UiButton> critterFilterButton;
	Ref<UiButton> closeRelicsButton;
	Ref<UiButton> sellEquipmentButton;
	Ref<UiButton> totalStatsButton;
	Ref<UiButton> lockButton;
	Ref<CharacterEquipmentView> equipmentView;
	Ref<VirtualVerticalGridScrollV2> critterGrid;
	Ref<IncreaseRosterButtonView> increaseRosterButtonView;
	std::vector<Ref<CharacterSkillButtonView>> skillButtonViews; // by skill index
	Ref<SkillTooltip> skillTooltip;

	// Raised with the index of a skill that the critter has or can learn now.
	BindableEvent<int> onSkillSelected{true};

	void SetSelectedCharacter(const std::shared_ptr<NewCharacterHandler>& critter);
	void SwitchLock(bool locked);
	void SetPower(float powerScore);
	void SetFilter(OrderingMode mode);
	void DeselectSkills();

	void ShowCritterRelics() { ShowCritters(true); }
	void ShowCritterSkills() { ShowCritters(false); }
	bool showsRelicsGrid() const;
	void ShowRelicsGrid(bool instant);

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	void ShowSkills(const NewCharacterHandler& critter);
	void ShowCritters(bool withRelics);
	void ShowTab(bool relics);
	void HideRelicsGrid();
	// The panel that slides. When it is open, it fills its parent.
	Rectangle& relicsGrid() const;

	std::vector<Ref<Object>> critterDetails; // hidden until a critter is selected
	Ref<AsyncImage> critterSprite;
	std::vector<Ref<Graphic>> rarityColored;
	Ref<CharacterInformationView> characterInformationView;
	Ref<Label> powerLabel;
	Ref<Label> critterFilterName;
	Sprite lockIcon;
	Sprite unlockIcon;
	Ref<Object> relicsButtonBG;
	Ref<Object> skillsButtonBG;
	Ref<Group> critterRelicsCanvasGroup;
	Ref<Group> skillsCanvasGroup;
	Ref<Group> relicsGridCanvasGroup;
	Ref<Group> crittersGridCanvasGroup;

	Tween relicsMotion;
};

} // namespace critters
