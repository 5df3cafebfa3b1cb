#include "game/campaign/screens/CampaignGameplayView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void CampaignGameplayView::List(Members& m) {
	m("leftSideButtons", leftSideButtons)("rightSideButtons", rightSideButtons);
}

} // namespace critters
