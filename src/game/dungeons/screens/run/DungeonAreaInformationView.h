#pragma once

#include "game/campaign/screens/progress/AreaInformationView.h"
#include "game/campaign/screens/progress/FarmProgressView.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// The header of a dungeon run: the rewards at stake, the level's name, and the progress through the waves.
class DungeonAreaInformationView final : public Component {
public:
	Ref<AdvancedImageCell> imageCell;
	Ref<FarmProgressView> farmProgressView;
	Ref<AreaInformationView> areaInformationView;

	void List(Members& m) override {
		m("imageCell", imageCell)("farmProgressView", farmProgressView)("areaInformationView", areaInformationView);
	}
};

} // namespace critters
