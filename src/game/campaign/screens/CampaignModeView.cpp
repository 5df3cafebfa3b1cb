#include "game/campaign/screens/CampaignModeView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void CampaignModeView::List(Members& m) {
	m("verticalLayoutParent", verticalLayoutParent)("infoTabsParent", infoTabsParent);
}

} // namespace critters
