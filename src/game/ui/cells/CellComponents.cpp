#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/cells/IncreaseRosterButtonView.h"
#include "game/ui/cells/SelectableSimpleImageCell.h"
#include "game/ui/cells/XpView.h"
#include "game/ui/charts/RadarChart.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterCellComponents() {
	ComponentTypes::Add<SimpleImageCell>("SimpleImageCell");
	ComponentTypes::Add<AdvancedImageCell>("AdvancedImageCell");
	ComponentTypes::Add<ConsumableCell>("ConsumableCell");
	ComponentTypes::Add<SelectableSimpleImageCell>("SelectableSimpleImageCell");
	ComponentTypes::Add<IncreaseRosterButtonView>("IncreaseRosterButtonView");
	ComponentTypes::Add<XpView>("XpView");
	ComponentTypes::Add<RadarChart>("RadarChart");
	ComponentTypes::Add<RadarChartGraphic>("RadarChartGraphic");
}

} // namespace critters
