#include "game/campaign/screens/CampaignModeView.h"

#include "base/records/Members.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"

namespace critters {

void CampaignModeView::List(Members& m) {
	m("verticalLayoutParent", verticalLayoutParent)("infoTabsParent", infoTabsParent);
}

} // namespace critters
