#include "game/battle/screens/hud/SettingsButtonView.h"

#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void SettingsButtonView::List(Members& m) { m("badge", badge)("button", button); }

void SettingsButtonView::SetBadgeActive(bool active) { badge->SetActive(active); }

} // namespace critters
