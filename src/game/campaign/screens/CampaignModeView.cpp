#include "game/campaign/screens/CampaignModeView.h"

#include "base/records/Members.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"

void CampaignModeView::List(Members& m) {
	m("verticalLayoutParent", verticalLayoutParent)("infoTabsParent", infoTabsParent);
}
