#include "game/campaign/screens/CampaignGameplayView.h"

#include "base/records/Members.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"

namespace critters {

void CampaignGameplayView::List(Members& m) {
	m("leftSideButtons", leftSideButtons)("rightSideButtons", rightSideButtons);
}

} // namespace critters
