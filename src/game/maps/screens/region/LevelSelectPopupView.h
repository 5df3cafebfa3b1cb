#pragma once

#include "game/campaign/AreaData.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/maps/screens/dots/MiniMapDotView.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"

namespace critters {

struct LevelSelectPopupViewArgs {
	struct IconInfo {
		std::shared_ptr<IAsyncSpriteProvider> handler;
		std::int32_t level = 0; // starts at 0, but is shown starting at 1
		bool isDiscovered = false;
	};

	const AreaData* area = nullptr;
	std::int32_t levelIndex = 0;
	MiniMapDotState state{};
	std::int32_t coinsDrop = 0; // for one hour
	std::int32_t xpDrop = 0;
	EquipmentInfoArgs equipmentInfoArgs;
	std::vector<IconInfo> enemiesArgs;
	std::vector<IconInfo> crittersArgs;
};

// Shows the details of a stage: its rewards, its enemies and wild critters, and a button to travel there if that is
// possible.
class LevelSelectPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> travelButton;

	void Setup(
		const LevelSelectPopupViewArgs& args, std::function<void()> travelAction, std::function<void()> closeAction);

	void List(Members& m) override;

private:
	void AddIcons(const std::vector<LevelSelectPopupViewArgs::IconInfo>& icons, Object& holder, bool areEnemies);
	void ShowState(MiniMapDotState state);
	void ShowEquipment(const EquipmentInfoArgs& equipment, bool isSurprise);

	Ref<Label> levelNameText;
	Ref<Label> xpText;
	Ref<Label> coinsText;
	Ref<Object> checkmark;
	Ref<Object> locked;
	Ref<UiButton> closeButton;
	Ref<Object> enemiesHolder;
	Ref<Object> crittersHolder;
	Ref<Object> equipmentRow;
	Ref<EquipmentCard> equipmentCard;
	Ref<Object> questionRune;
	Ref<Label> runeName;
	Ref<Label> setName;
	TemplateRef iconTemplate;
};

} // namespace critters
